import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { CopyGloryVo } from '../../src/modes/expedition/tables';
import type { Table } from '../data/tables';
import { levelFor, strengthOf } from './campaign';
import { LAST } from './cities';
import { upTo } from './heroGrowth';
import { trialAt } from './trials';

const STAGES = 10;
const chapters = ['旧战场', '沉剑潭', '断弓坡', '铁衣冢', '听琴崖', '藏锋谷', '无名祠', '万刃山', '归鞘台', '铸神炉'];
const MAPS = 5;

/** The stage of the campaign that has the same strength as a chapter. */
export const metAt = (chapter: number): number => 80 + (chapter - 1) * 110;

/**
 * The first and last squad's share of the chapter's strength. The player's heroes fight all squads one after the other.
 */
const FIRST_SHARE = 0.3;
const LAST_SHARE = 0.88;
/** The squads of a chapter. */
export const squadsOf = (chapter: number): number[] =>
  upTo(STAGES).map((stage) => {
    const share = FIRST_SHARE + ((LAST_SHARE - FIRST_SHARE) * (stage - 1)) / (STAGES - 1);
    return trialAt(upTo(LAST).find((at) => strengthOf(at) >= share * strengthOf(metAt(chapter)))!);
  });

/** Stages that bring the seal of a divine weapon: two in each chapter, and the last stage but one. */
const sealAt = (id: number): number | undefined => {
  if (id === chapters.length * STAGES - 1) return 921;
  return id % 5 ? undefined : 900 + id / 5;
};

const rows: RowOf<typeof CopyGloryVo>[] = chapters.flatMap((stage_name, k) =>
  Array.from({ length: STAGES }, (_, s) => {
    const id = k * STAGES + s + 1;
    const seal = sealAt(id);
    const pay = some({
      weaponIron: 5 + Math.floor(id / 2),
      weaponFluid: 1 + Math.floor(id / 10),
      weaponHeart: Math.ceil(id / 40),
    });
    // Other stages bring fragments of a seal. Here the last three weapons have only fragments.
    const next = k > 6 && s < 8 ? 922 + (k - 7) : 900 + Math.ceil(id / 5);
    return {
      id,
      stage: k + 1,
      stage_name,
      open_level: levelFor(metAt(k + 1)),
      map: String((k % MAPS) + 1),
      reward: seal ? `[item:${seal}:1];${pay};${some({ weaponSoul: k + 1 })}` : `${pay};[chip:${600000 + next}:2]`,
    };
  }),
);

export default { table: 'stage_expedition', part: 3, rows } satisfies Table;
