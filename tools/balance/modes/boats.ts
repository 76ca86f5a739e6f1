import { rows } from '../../../server/core/tables';
import type { RowOf } from '../../../src/config/loading/table';
import type { BoatVo } from '../../../src/modes/boats/tables';
import type { Mode } from '../parts';

const boats = rows<RowOf<typeof BoatVo>>('wf_caochuan');

/** Boats that cost nothing, in the farthest waters. */
export default {
  fun: 23,
  tries: 8,
  day(walker, tries) {
    const boat = boats.all.findLast(({ price, level_lord }) => !price && Number(level_lord) <= walker.level);
    walker.receive(boat?.base_reward, tries);
  },
} satisfies Mode;
