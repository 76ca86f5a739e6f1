import type { RowOf } from '../../src/config/loading/table';
import type { BossRewardVo } from '../../src/config/tables/bosses';
import type { Table } from '../data/tables';
import { worldLevels } from './boss_world';
import { equipId, stages } from './equipList';

/** Places, and how many times the last one's reward they get. */
const ranks: [first: number, last: number, times: number][] = [
  [1, 1, 10],
  [2, 2, 7],
  [3, 3, 5],
  [4, 10, 3],
  [11, 50, 2],
];
const WORLD = 1;
const OPEN = 2;

/** Who only took part has some luck with a piece of equipment besides. */
const rewardsOf = (type: number, boss_level: number, tier: number): RowOf<typeof BossRewardVo>[] => {
  const share = (times: number) =>
    type === WORLD
      ? `[gold:-1:${times * (10 + boss_level * 2)}];[item:102:${times * (2 + tier)}]`
      : `[item:306:${times * tier}];[copper:-1:${times * tier * 5000}]`;
  return [
    ...ranks.map(([rank_min, rank_max, times]) => ({ rank_min, rank_max, reward: share(times) })),
    { rank_min: 0, rank_max: 0, reward: `${share(1)};[drop:${equipId(5, tier, 0, 0)}:1]` },
  ].map((row) => ({ type, boss_level, ...row }));
};

const rows = [
  ...worldLevels.flatMap((level) => rewardsOf(WORLD, level, Math.ceil(level / 2))),
  ...stages.flatMap((tier) => rewardsOf(OPEN, tier, tier)),
].map((row, k) => ({ id: k + 1, ...row }));

export default { table: 'boss_reward', part: 3, rows } satisfies Table;
