import type { RowOf } from '../../src/config/loading/table';
import type { SoulVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { attributes, qualities } from './heroGrowth';

/** Lights up at a star, and what it raises. The last one raises everything. */
const souls: [name: string, star_lv: number, keys: string[]][] = [
  ['初明', 3, ['hp']],
  ['映水', 6, ['def']],
  ['照壁', 9, ['m_def']],
  ['破云', 12, ['att']],
  ['引潮', 15, ['hp']],
  ['满天', 18, ['def', 'm_def']],
  ['不落', 21, ['att']],
  ['永辉', 25, ['att', 'def', 'm_def', 'hp']],
];

const rows: RowOf<typeof SoulVo>[] = qualities.flatMap((quality) =>
  souls.map(([name, star_lv, keys], k) => ({
    id: quality * 10 + k + 1,
    name,
    quality,
    star_lv,
    effect: attributes(Object.fromEntries(keys.map((key) => [`${key}_percent`, quality * 50 + star_lv * 10]))),
  })),
);

export default { table: 'hero_soul', part: 2, rows } satisfies Table;
