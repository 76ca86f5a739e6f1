/*
 * Turns a short list into four rows, each pairing an attribute bonus with the single item that it
 * costs.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { EquipjewelVo } from '../../src/player/equip/tables';
import type { Table } from '../data/tables';

const gems: [effect: string, value: number, item: number][] = [
  ['att', 24, 302],
  ['def', 12, 303],
  ['m_def', 12, 304],
  ['hp', 240, 305],
];

/**
 * The number of a gem is its place in the list, so a new gem belongs at the end. The fourth entry
 * becomes gem 4 with `[hp:240]` for `[item:305:1]`.
 */
const rows: RowOf<typeof EquipjewelVo>[] = gems.map(([effect, value, item], k) => ({
  gem: k + 1,
  effect: `[${effect}:${value}]`,
  cost: `[item:${item}:1]`,
}));

export default { table: 'equip_gem', part: 2, rows } satisfies Table;
