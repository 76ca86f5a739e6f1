import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { PeopleBossVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { stages } from './equipList';
import { alone } from './trials';

const FIRST_GROUP = 2420;
const FIRST_MODEL = 110;
const metAt = (tier: number): number => 54 + (tier - 1) * 115;
/** Groups of the bosses that all players fight together. */
export const peopleBosses = stages.map((tier) => alone(FIRST_GROUP + tier, FIRST_MODEL + tier, metAt(tier), 20));

/** Each boss is open to players of twenty-five levels. The next boss opens before the old one closes. */
const rows: RowOf<typeof PeopleBossVo>[] = stages.map((tier) => {
  const reward = some({ [`item:${42000 + tier}`]: 1, starIron: 2 + tier, gold: 20 });
  return {
    id: tier,
    boss_level: tier,
    open_level: tier * 20 - 10,
    close_level: tier === stages.length ? 200 : tier * 20 + 15,
    monster_group: FIRST_GROUP + tier,
    reward_show: reward,
    reborn: 1800 + tier * 600,
    play_reward: reward,
    model_id: FIRST_MODEL + tier,
  };
});

export default { table: 'boss_people', part: 3, rows } satisfies Table;
