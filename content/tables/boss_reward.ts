import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { Bosses } from '../../src/modes/bosses/rules';
import type { BossRewardVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { worldLevels } from './boss_world';
import { oneOf } from './drop_list';
import { piecesOf, stages } from './equipList';

/** The places of a ranking. `times` multiplies the reward of the last place. */
const ranks: [first: number, last: number, times: number][] = [
  [1, 1, 10],
  [2, 2, 7],
  [3, 3, 5],
  [4, 10, 3],
  [11, 50, 2],
];

/** Chance in percent to find a piece of equipment. */
const LUCK = 30;
const FIRST_DROP = 2900;
export const bossDrops = stages.map((tier) => oneOf(FIRST_DROP + tier, piecesOf(5, tier), [], LUCK));

/** Rewards for a boss. Everybody who fought it can also find a piece of equipment. */
const rewardsOf = (type: number, boss_level: number, tier: number): RowOf<typeof BossRewardVo>[] => {
  const share = (times: number) =>
    type === Bosses.world
      ? some({ gold: times * (5 + boss_level), starStone: times * (2 + tier) })
      : some({ starIron: times * tier, copper: times * tier * 5000 });
  return [
    ...ranks.map(([rank_min, rank_max, times]) => ({ rank_min, rank_max, reward: share(times) })),
    { rank_min: 0, rank_max: 0, reward: `${share(1)};[drop:${FIRST_DROP + tier}:1]` },
  ].map((row) => ({ type, boss_level, ...row }));
};

const rows = [
  ...worldLevels.flatMap((level) => rewardsOf(Bosses.world, level, Math.ceil(level / 2))),
  ...stages.flatMap((tier) => rewardsOf(Bosses.open, tier, tier)),
].map((row, k) => ({ id: k + 1, ...row }));

export default { table: 'boss_reward', part: 3, rows } satisfies Table;
