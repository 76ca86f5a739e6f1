import type { RowOf } from '../../src/config/loading/table';
import type { SingleBossVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { stages } from './equipList';
import { alone } from './trials';

/** One for each stage of equipment, met on the road some time before. */
const FIRST_GROUP = 2400;
/** Before this stage of the campaign one is strong enough for it. */
export const metAt = (tier: number): number => 20 + (tier - 1) * 120;
export const singleBosses = stages.map((tier) => alone(FIRST_GROUP + tier, 100 + tier, metAt(tier)));

const rows: RowOf<typeof SingleBossVo>[] = stages.map((tier) => {
  const reward = `[item:${42000 + tier}:1];[lord_points:-1:${2 + tier}];[item:341:1];[copper:-1:${tier * 5000}]`;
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
