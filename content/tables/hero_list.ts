import type { Table } from '../data/tables';
import { heightOf } from '../figures/posed';
import { heroes } from './heroes';

// The heights of the heroes' figures stand here and not in heroes.ts, for the reason that monster_model.ts gives.

const rows = heroes.map((hero) => ({ ...hero, pic_size: heightOf(hero.pic!) }));

export default { table: 'hero_list', part: 2, rows } satisfies Table;
