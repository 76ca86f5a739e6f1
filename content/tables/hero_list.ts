import type { Table } from '../data/tables';
import { heightOf } from '../figures/posed';
import { heroes } from './heroes';

// Only this file asks for the heights of figures, as in monster_model.ts.

const rows = heroes.map((hero) => ({ ...hero, pic_size: heightOf(hero.pic!) }));

export default { table: 'hero_list', part: 2, rows } satisfies Table;
