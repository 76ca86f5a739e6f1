import type { RowOf } from '../../src/config/loading/table';
import type { EquipjewelVo } from '../../src/config/tables/equipGrowth';
import type { PictureOf, Tint } from '../art/pictures';
import type { Table } from '../data/tables';

const gems: [effect: string, value: number, item: number, tint: Tint][] = [
  ['att', 12, 302, 'red'],
  ['def', 6, 303, 'blue'],
  ['m_def', 6, 304, 'purple'],
  ['hp', 120, 305, 'green'],
];

/** A gem looks different every ten levels, up to the tenth look. */
const looks = [
  'rupee',
  'emerald',
  'saphir',
  'topaz',
  'gems',
  'crystal-bars',
  'floating-crystal',
  'crystal-growth',
  'crystal-cluster',
  'fire-gem',
];

const rows: RowOf<typeof EquipjewelVo>[] = gems.map(([effect, value, item], k) => ({
  gem: k + 1,
  effect: `[${effect}:${value}]`,
  cost: `[item:${item}:1]`,
}));

export default {
  table: 'equip_gem',
  part: 2,
  rows,
  pictures: Object.fromEntries(
    gems.flatMap(([effect, , , tint]) =>
      looks.map((icon, k): [string, PictureOf] => [`baoshi_${effect}${k + 1}`, [icon, tint]]),
    ),
  ),
} satisfies Table;
