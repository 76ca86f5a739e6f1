import { COUNTED } from '../../../content/tables/towerSquads';
import { passing } from '../../../server/core/feature';
import { rows, tuned } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import { Tuning } from '../../../src/config/tuning';
import type { TowerVo } from '../../../src/modes/tower/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const floors = rows<RowOf<typeof TowerVo>>('stage_tower');
const PATIENCE = 20;
const REACHED = 5;

const climb = passing((_walker: Walker) => ({ level: 0 }));

/** The day's pay, the larger one where gold is left, then floor by floor until one is too high. */
export default {
  fun: Functions.tower,
  day(walker) {
    const own = climb(walker);
    walker.reached[REACHED] = () => own.level;
    const paid = floors.find(own.level);
    if (paid)
      walker.receive(
        walker.bag.pay(`[gold:-1:${tuned(Tuning.towerSecondReward)}]`) ? paid.gold_reward : paid.daily_reward,
      );
    for (let k = 0; k < PATIENCE; k++) {
      const next = floors.find(own.level + 1);
      if (!next || !beats(walker, next.monster_group!, { power: COUNTED })) return;
      own.level++;
      walker.receive(next.reward);
      walker.receive(next.boss_reward);
    }
  },
} satisfies Mode;
