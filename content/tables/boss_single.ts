import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { SingleBossVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { stages } from './equipList';
import { upTo } from './heroGrowth';
import { alone } from './trials';

/**
 * Each stage of equipment has two bosses. With a single boss for each stage, an advanced player would wait ten days for
 * the next boss.
 */
const bosses = upTo(stages.length * 2);
const tierOf = (boss: number): number => Math.ceil(boss / 2);
const FIRST_GROUP = 2400;
/** The stage of the campaign at whose strength players can beat a boss. */
export const metAt = (boss: number): number => 20 + (boss - 1) * 60;
/**
 * New players are stronger than their stage when they meet the first boss. This factor makes that boss strong enough to
 * last ten seconds.
 */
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
