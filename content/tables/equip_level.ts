/*
 * Gives each of the twenty pairs of slot and grade the attribute that a step adds and the copper
 * that it costs.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { EquipUpVo } from '../../src/player/equip/tables';
import type { Table } from '../data/tables';
import { grades, growthOf, slots } from './equipList';

/**
 * The effect rises with the fourth power of the grade's gain, the price only in a straight line. A
 * weapon of grade 3 gets 7 attack for 40 copper, one of grade 7 gets 46 for 200.
 */
const rows: RowOf<typeof EquipUpVo>[] = slots.flatMap((type) =>
  grades.map((quality) => ({
    type,
    quality,
    effect: growthOf(type, quality, 7),
    cost: some({ copper: (quality - 2) * 40 }),
  })),
);

export default { table: 'equip_level', part: 2, rows } satisfies Table;
