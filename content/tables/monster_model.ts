import type { Table } from '../data/tables';
import { heightOf } from '../figures/posed';
import { models } from './monsters';

// Only this file asks for the heights of figures. That draws all of them and takes a second, which the game server
// needn't wait for.

const rows = models.map((model) => ({ ...model, pic_size: heightOf(model.pic!) }));

export default { table: 'monster_model', part: 2, rows } satisfies Table;
