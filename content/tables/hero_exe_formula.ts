import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { RefiningVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';

const effects = ['[att:16]', '[def:8]', '[m_def:8]', '[hp:160]'];

/** A day's harvest in the garden and a day's pills are enough for about as many steps. */
const rows: RowOf<typeof RefiningVo>[] = effects.map((effect, k) => ({
  id: k + 1,
  consume: some({ trainingPill: 22, bodyTonic: 1, [`item:${201 + k}`]: 4 }),
  effect,
}));

export default { table: 'hero_exe_formula', part: 2, rows } satisfies Table;
