import type { Table } from '../data/tables';
import { heightOf } from '../figures/posed';
import { models } from './monsters';

// Only this file draws them to know how tall they are: that takes a second, which the game server needn't wait for.

const rows = models.map((model) => ({ ...model, pic_size: heightOf(model.pic!) }));

export default { table: 'monster_model', part: 2, rows } satisfies Table;
