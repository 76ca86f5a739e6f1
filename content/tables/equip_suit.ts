/*
 * Writes three bonus rows for each set, one each for two, three and four pieces. The set's number
 * and the ids of its pieces follow the formulas of equipList.ts, so both sides have to change
 * together.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { EquipSuitVo } from '../../src/player/equip/tables';
import type { Table } from '../data/tables';
import { equipId, setNameOf, slots, stages } from './equipList';

/** Bonuses for two, three and four pieces of a set, in hundredths of a percent at the first stage. */
const bonuses = [
  ['hp_percent', 300],
  ['def_percent', 400],
  ['att_percent', 500],
] as const;

/**
 * `type` must equal the `suit_id` that `pieceOf` gives the pieces. Grade 7, stage 6, mold 2 makes
 * 7062 with pieces 70621 to 70624, and its bonuses are 900, 1000 and 1100, as 300 for the stage
 * and 300 for the grade are added to the first values.
 */
const setsOf = (quality: number, from: number): RowOf<typeof EquipSuitVo>[] =>
  stages
    .filter((stage) => stage >= from)
    .flatMap((stage) =>
      [1, 2, 3].flatMap((mold) =>
        bonuses.map(([key, first], k) => ({
          type: quality * 1000 + stage * 10 + mold,
          suit_name: setNameOf(quality, stage, mold),
          suit_num: k + 2,
          effect: `[${key}:${first + stage * 50 + (quality - 6) * 300}]`,
          suit_equip: slots.map((slot) => equipId(quality, stage, mold, slot)).join(';'),
        })),
      ),
    );

/**
 * The first stages repeat the rule in `gradesOf`. Starting grade 7 before stage 6 would read its
 * names at a negative index and leave `suit_name` undefined.
 */
export default { table: 'equip_suit', part: 2, rows: [...setsOf(6, 1), ...setsOf(7, 6)] } satisfies Table;
