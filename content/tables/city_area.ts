/*
 * Lists the areas of the siege map as table rows.
 */
import type { RowOf } from '../../src/config/loading/table';
import { landCountries } from '../../src/modes/siege/lands';
import type { SeigeAreaVo } from '../../src/modes/siege/tables';
import type { Table } from '../data/tables';
import { areas } from './siegeMap';

/**
 * Ids must follow the order of `landCountries` from 1 on: area 1 takes element 0.
 */
const rows: RowOf<typeof SeigeAreaVo>[] = areas.map(({ id, name, level, main }) => ({
  id,
  level,
  area_name: name,
  center_city: main,
  map: String(landCountries[id - 1]),
  open: id,
}));

export default { table: 'city_area', part: 3, rows } satisfies Table;
