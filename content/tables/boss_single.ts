import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { SingleBossVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { stages } from './equipList';
import { upTo } from './heroGrowth';
import { alone } from './trials';

/** Two bosses for each stage of equipment: with one, a player who has come far would wait ten days for the next. */
const bosses = upTo(stages.length * 2);
const tierOf = (boss: number): number => Math.ceil(boss / 2);
const FIRST_GROUP = 2400;
/** The stage of the campaign before which players are strong enough for a boss. */
export const metAt = (boss: number): number => 20 + (boss - 1) * 60;
/** Newcomers have run ahead of the road when they meet the first boss: so many times as strong, it holds out for ten seconds. */
const FIRST_STRENGTH = 2.8;
export const singleBosses = bosses.map((boss) =>
  alone(FIRST_GROUP + boss, 100 + boss, metAt(boss), boss === 1 ? FIRST_STRENGTH : 1),
);

const rows: RowOf<typeof SingleBossVo>[] = bosses.map((boss) => {
  const tier = tierOf(boss);
  const reward = some({ [`item:${42000 + tier}`]: 1, lord_points: 2 + tier, bookScrap: 1, copper: boss * 2500 });
  return {
    id: boss,
    open_level: levelFor(metAt(boss)),
    monster_group: FIRST_GROUP + boss,
    reward_show: reward,
    reward,
    time: 1,
  };
});

export default { table: 'boss_single', part: 3, rows } satisfies Table;
