import type { RowOf } from '../../src/config/loading/table';
import type { SingleBossVo } from '../../src/config/tables/bosses';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { stages } from './equipList';
import { alone } from './trials';

/** One for each stage of equipment, met on the road some time before. */
const FIRST_GROUP = 2400;
const metAt = (tier: number): number => 20 + (tier - 1) * 115;
export const singleBosses = stages.map((tier) => alone(FIRST_GROUP + tier, 100 + tier, metAt(tier), 0.5));

const rows: RowOf<typeof SingleBossVo>[] = stages.map((tier) => {
  const reward = `[item:${42000 + tier}:1];[item:301:${tier * 10}];[item:341:${tier * 5}];[copper:-1:${tier * 10000}]`;
  return {
    id: tier,
    open_level: levelFor(metAt(tier)),
    monster_group: FIRST_GROUP + tier,
    reward_show: reward,
    reward,
    time: 2,
  };
});

export default { table: 'boss_single', part: 3, rows } satisfies Table;
