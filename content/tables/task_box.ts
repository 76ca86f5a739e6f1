import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Chests } from '../../src/config/chests';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

type Box = RowOf<typeof TaskBoxVo>;

/** The prize for beasts driven off on most evenings of the event: the hero 金鳞. */
const DRAGON = some({ 'hero:1093': 1, highToken: 5 });

/** Chests of a kind. Their numbers end with their place. */
const chests = (type: number, count: number, boxOf: (place: number) => Box): Box[] =>
  upTo(count).map((level) => ({ id: type * 100 + level, type, level, ...boxOf(level) }));

const PLACES = 30;
const isMilestone = (place: number): boolean => place % 5 === 0;

/** Extra content of some achievement chests: blueprints to choose from, and ten draws. */
const treasures: Record<number, string> = {
  10: `;${some({ 'item:21100': 1 })}`,
  20: `;${some({ 'item:21200': 1 })}`,
  30: `;${some({ highTokenRoll: 1 })}`,
};

/** Gifts for all players of a country, when its trades grow. */
const countryGifts = [
  some({ trainingPill: 30 }),
  some({ highToken: 1 }),
  some({ advancePill: 20 }),
  some({ starStone: 20 }),
  some({ highToken: 5 }),
];

const rows: Box[] = [
  ...chests(Chests.achievements, 30, (level) => ({
    value: 20 + level * 3,
    reward: `${some({ gold: 50 + level * 10, highToken: 1 + Math.floor(level / 5) })}${treasures[level] ?? ''}`,
  })),
  ...chests(Chests.activity, PLACES, (place) => ({
    value: place * 80,
    // The page of daily tasks announces the next of these chests. Each one can be reached within a day.
    tab: 1,
    reward: isMilestone(place)
      ? some({ highToken: Math.ceil(place / 10), eggHammer: 1 })
      : some({ starStone: 15 + place }),
  })),
  ...chests(Chests.activityPass, PLACES, (place) => ({
    value: place * 80,
    reward: isMilestone(place)
      ? some({ highToken: 3 + place / 5, gold: 200 + place * 10 })
      : some({ advancePill: 5 + place, starStone: 5 + place }),
  })),
  ...chests(Chests.challenges, 5, (level) => ({
    value: [2, 4, 7, 10, 14][level - 1],
    reward: `${some({ ms_medal: level * 12 })}${level === 4 ? `;${some({ anyJade: 1 })}` : ''}`,
  })),
  ...chests(Chests.trades, 5, (level) => ({
    value: [5000, 15000, 40000, 100000, 200000][level - 1],
    reward: `${countryGifts[level - 1]};${some({ gold: level * 100 })}`,
  })),
  ...chests(Chests.matches, 3, (level) => ({ value: [3, 6, 10][level - 1], reward: some({ ms_medal: level * 20 }) })),
  ...chests(Chests.season, 20, (level) => ({ value: level * 50, reward: some({ starStone: 5 + level }) })),
  ...chests(Chests.seasonPass, 20, (level) => ({
    value: level * 50,
    reward: some({ highToken: 1 + Math.floor(level / 5) }),
  })),
  ...chests(Chests.yearBeast, 5, (level) => ({
    // The firecrackers of a short day are enough for the first chest, those of five evenings for the last.
    value: [1, 3, 5, 7, 10][level - 1],
    // Only these chests have fireworks.
    reward:
      level < 5
        ? some({ highToken: level, ...(level % 2 ? { hd_paozhang3: 1 } : { hd_paozhang1: level * 2 }) })
        : DRAGON,
  })),
];

export default { table: 'task_box', part: 2, rows } satisfies Table;
