/*
 * Builds one row for each level of a country, with the experience it needs and two rewards that
 * grow with the level.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { CountryMainVo } from '../../src/country/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

const LAST_LEVEL = 20;

/**
 * Level 1 needs 48000. The last level has 0, as no level follows it.
 */
const rows: RowOf<typeof CountryMainVo>[] = upTo(LAST_LEVEL).map((id) => ({
  id,
  contry_exp: id === LAST_LEVEL ? 0 : 40000 + 8000 * id,
  contry_reward: some({ gold: id * 50, devote: id * 100, highToken: Math.ceil(id / 2) }),
  sign_reward: some({ devote: 20 + id * 5, copper: id * 5000 }),
}));

export default { table: 'contry', part: 3, rows } satisfies Table;
