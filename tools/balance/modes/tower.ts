/*
 * Collects a daily reward for the floor reached so far, then fights upwards floor by floor. Both
 * steps share one floor number per player, so the reward rests on earlier days' climbing.
 */
import { COUNTED } from '../../../content/tables/towerSquads';
import { transient } from '../../../server/core/feature';
import { rows, tuned } from '../../../server/core/tables';
import { Conditions } from '../../../src/config/conditions';
import { Functions } from '../../../src/config/functions';
import { some } from '../../../src/config/items';
import type { RowOf } from '../../../src/config/loading/table';
import { Tuning } from '../../../src/config/tuning';
import type { TowerVo } from '../../../src/modes/tower/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const floors = rows<RowOf<typeof TowerVo>>('stage_tower');
const MOST_FIGHTS = 20;

const climb = transient((_walker: Walker) => ({ level: 0 }));

/** Claims the daily reward, the larger one if there is enough gold. Then climbs until a floor is too strong. */
export default {
  fun: Functions.tower,
  day(walker) {
    const record = climb(walker);
    // `isOpen` calls this getter, so floors won later today count at once.
    walker.reached[Conditions.towerFloor] = () => record.level;
    const paid = floors.find(record.level);
    // Gold is spent only if the reached floor has a row.
    if (paid)
      walker.receive(
        walker.bag.pay(some({ gold: tuned(Tuning.towerSecondReward) })) ? paid.gold_reward : paid.daily_reward,
      );
    for (let k = 0; k < MOST_FIGHTS; k++) {
      const next = floors.find(record.level + 1);
      // Past the last floor or after a lost fight the day ends, and the next day starts at the
      // same floor.
      if (!next || !beats(walker, next.monster_group!, { power: COUNTED })) return;
      record.level++;
      walker.receive(next.reward);
      walker.receive(next.boss_reward);
    }
  },
} satisfies Mode;
