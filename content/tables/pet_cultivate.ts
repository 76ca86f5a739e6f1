import type { RowOf } from '../../src/config/loading/table';
import type { ShenChongPeiYuVo } from '../../src/config/tables/pets';
import type { Table } from '../data/tables';
import { percents } from './heroGrowth';
import { grades } from './pet_level';
import { spread } from './worth';

const LAST = 50;

/** From 0 on. A pet that has changed its shape five times has reached its twenty-fifth level on the way. */
const rows: RowOf<typeof ShenChongPeiYuVo>[] = grades.flatMap((quality) =>
  Array.from({ length: LAST + 1 }, (_, cultivate) => {
    const shape = Math.floor(cultivate / 10);
    return {
      id: quality * 100 + cultivate,
      effect: cultivate ? spread(cultivate * (quality - 2) * 30) : '',
      cultivate_cost: `[item:1104:${(shape + 1) * (quality - 2) * 2}]`,
      evolve_cost: `[item:1105:${(shape + 1) * (quality - 2)}]`,
      evolve_effect: cultivate && cultivate % 10 === 0 ? percents(shape * (quality - 2) * 50) : '',
      quality,
      cultivate,
      evolve_need: 1 + Math.floor(cultivate / 2),
      max_cultivate: Number(cultivate === LAST),
    };
  }),
);

export default { table: 'pet_cultivate', part: 2, rows } satisfies Table;
