import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { STEPS_OF_SHAPE } from '../../src/growth/pets/rules';
import type { ShenChongPeiYuVo } from '../../src/growth/pets/tables';
import type { Table } from '../data/tables';
import { attributes, values } from './heroGrowth';
import { grades } from './pet_level';
import { spread } from './worth';

const LAST = 50;
/** Values of step 0. They are written out, as the window shows them beside those of the next step. */
const nothing = attributes(Object.fromEntries(values.map((key) => [key, 0])));

/** Steps from 0 on. `evolve_need` is the level that a pet needs to change its shape: 25 for the fifth and last time. */
const rows: RowOf<typeof ShenChongPeiYuVo>[] = grades.flatMap((quality) =>
  Array.from({ length: LAST + 1 }, (_, cultivate) => {
    const shape = Math.floor(cultivate / STEPS_OF_SHAPE);
    const evolves = cultivate % STEPS_OF_SHAPE === STEPS_OF_SHAPE - 1;
    const percent = shape * (quality - 2) * 100;
    return {
      id: quality * 100 + cultivate,
      effect: cultivate ? spread(cultivate * (quality - 2) * 160) : nothing,
      cultivate_cost: some({ petPill: (shape + 1) * (quality - 2) * 2 }),
      evolve_cost: some({ shapePill: (shape + 1) * (quality - 2) }),
      evolve_effect: attributes({ att_percent: percent, hp_percent: percent }),
      quality,
      cultivate,
      evolve_need: evolves ? 1 + Math.floor(cultivate / 2) : 0,
      max_cultivate: Number(cultivate === LAST),
    };
  }),
);

export default { table: 'pet_cultivate', part: 2, rows } satisfies Table;
