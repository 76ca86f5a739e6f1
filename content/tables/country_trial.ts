/*
 * Lays out the country's trial as chapters of five fights, four against ordinary foes and the last
 * against a boss. Opponents, their level and their group are borrowed from a stage of the
 * campaign, which is computed from the chapter and the fight.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { CountryTrialVo } from '../../src/country/tables';
import { STAGES } from '../../src/mainscene/campaign/rules';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { cities } from './cities';
import { upTo } from './heroGrowth';

const CHAPTERS = 12;
/** Fights in a chapter. The last one is against the boss. */
const IN_CHAPTER = 5;
const FIRST_STAGE = 80;

const rows = upTo(CHAPTERS).flatMap((chapter) =>
  upTo(IN_CHAPTER).map((k): RowOf<typeof CountryTrialVo> => {
    const isBoss = k === IN_CHAPTER;
    // Numbers run on through the chapters: the third fight of chapter 2 is 8.
    const id = (chapter - 1) * IN_CHAPTER + k;
    // Each chapter has the opponents from the end of every second city of the campaign.
    const group = FIRST_STAGE + chapter * STAGES * 2 - (IN_CHAPTER - k);
    // `cities` counts from 0, hence the - 1. Rounding up keeps a city's last stage within that
    // city.
    const { foes, boss } = cities[Math.ceil(group / STAGES) - 1];
    // reward_box is the same in all rows of a chapter, while reward_stage is filled only for the
    // boss.
    return {
      id,
      stage: chapter,
      monster_modle: isBoss ? boss : foes[k - 1],
      monster_level: levelFor(group),
      monster_group: group,
      reward: some({ devote: 12 + Math.ceil(id / 2), copper: (IN_CHAPTER + id) * 2000 }),
      reward_box: some({ devote: 20 + chapter * 5, gold: 3 + Math.ceil(chapter * 1.7) }),
      reward_stage: isBoss ? some({ gold: 15 + chapter * 7, highToken: Math.ceil(chapter / 3) }) : '',
    };
  }),
);

export default { table: 'country_trial', part: 3, rows } satisfies Table;
