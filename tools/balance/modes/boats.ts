/*
 * Pays all boat attempts of a day with the reward of a single kind of boat, chosen by price and
 * level.
 */
import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { BoatVo } from '../../../src/modes/boats/tables';
import type { Mode } from '../parts';

const boatKinds = rows<RowOf<typeof BoatVo>>('wf_caochuan');

/** Boats that are free, in the furthest waters. */
export default {
  fun: Functions.boats,
  tries: Attempts.boats,
  day(walker, tries) {
    // The last match wins, so the rows have to ascend by `level_lord`.
    const boat = boatKinds.all.findLast(({ price, level_lord }) => !price && Number(level_lord) <= walker.level);
    walker.receive(boat?.base_reward, tries);
  },
} satisfies Mode;
