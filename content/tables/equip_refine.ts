/*
 * Gives each pair of slot and grade the attribute that a refining step adds and its price in
 * refining stones.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { EquipReiningVo } from '../../src/player/equip/tables';
import type { Table } from '../data/tables';
import { grades, growthOf, slots } from './equipList';

/**
 * `growthOf` scales 25 to the slot and rounds at the end. Slot 3 at grade 3 gets 25 * 20 / 40 =
 * 12.5, so 13, for one stone; slot 2 at grade 5 gets 610 for three.
 */
const rows: RowOf<typeof EquipReiningVo>[] = slots.flatMap((type) =>
  grades.map((quality) => ({
    type,
    quality,
    effect: growthOf(type, quality, 25),
    cost: some({ refiningStone: quality - 2 }),
  })),
);

export default { table: 'equip_refine', part: 2, rows } satisfies Table;
