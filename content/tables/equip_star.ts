import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { EquipStarVo } from '../../src/player/equip/tables';
import type { Table } from '../data/tables';
import { gradesOf, growthOf, mainOf, slots, stages } from './equipList';

/** A star adds a value that grows with the stage, and 1 % of the slot's main attribute. */
const rows: RowOf<typeof EquipStarVo>[] = stages.flatMap((stage) =>
  gradesOf(stage).flatMap((quality) =>
    slots.map((type) => ({
      type,
      quality,
      stage,
      effect: `${growthOf(type, quality, 10 * stage)};[${mainOf(type)}_percent:100]`,
      cost: some({ iron: stage * (quality - 2) * 10 }),
      cost2: some({ starIron: Math.ceil((stage * (quality - 2)) / 5) }),
    })),
  ),
);

export default { table: 'equip_star', part: 2, rows } satisfies Table;
