import type { Table } from '../data/tables';
import { heightOf } from '../figures/posed';
import { models } from './monsters';

// The heights of the opponents' figures stand here and not in monsters.ts, which the game server reads. Measuring them
// draws all figures and takes a second, and the server needn't wait for that.

const rows = models.map((model) => ({ ...model, pic_size: heightOf(model.pic!) }));

export default { table: 'monster_model', part: 2, rows } satisfies Table;
