/*
 * Turns the ordered list of offices into table rows and badge pictures. The place in the list,
 * from 0, becomes id, level and picture name, so an office inserted in the middle renumbers all
 * behind it.
 */
import type { OfficeVo } from '../../src/activity/targets/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { PictureOf } from '../art/pictures';
import type { Table } from '../data/tables';

/** Offices in their order, and their badges. */
const offices: [name: string, badge: PictureOf][] = [
  ['布衣', ['shirt', 'wood']],
  ['亭长', ['wooden-sign', 'wood']],
  ['县尉', ['rank-1', 'copper']],
  ['县令', ['rank-2', 'copper']],
  ['都尉', ['rank-3', 'copper']],
  ['校尉', ['rank-1', 'silver']],
  ['太守', ['rank-2', 'silver']],
  ['中郎将', ['rank-3', 'silver']],
  ['州牧', ['rank-1', 'gold']],
  ['镇国将军', ['rank-2', 'gold']],
  ['大将军', ['rank-3', 'gold']],
  ['大司马', ['laurel-crown', 'gold']],
  ['丞相', ['crown', 'gold']],
  ['国公', ['queen-crown', 'purple']],
  ['川王', ['jewel-crown', 'red']],
];
const pictureOf = (id: number): string => `office_${id}`;

/**
 * Attributes grow with the square of the id: office 2 gives 4 * 600 = 2400 att. The price rises
 * from 100 at office 0 to 400 * 4 = 1600 at office 1, and is empty at the last.
 */
const rows: RowOf<typeof OfficeVo>[] = offices.map(([name], id) => ({
  id,
  level: id,
  name,
  pic: pictureOf(id),
  effect: id ? `[att:${id * id * 600}];[def:${id * id * 300}];[m_def:${id * id * 300}];[hp:${id * id * 6000}]` : '',
  consume: id + 1 < offices.length ? some({ gongxun: id ? 400 * (id + 1) ** 2 : 100 }) : '',
  reward: some({ gold: 20 + id * 10, copper: 10000 * (id + 1) }),
}));

export default {
  table: 'position',
  part: 2,
  rows,
  pictures: Object.fromEntries(offices.map(([, badge], id) => [pictureOf(id), badge])),
} satisfies Table;
