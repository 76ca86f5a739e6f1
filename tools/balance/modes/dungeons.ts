/*
 * Pays one reward a day for each dungeon type, from the last row that the walker has opened.
 */
import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { CopyVo } from '../../../src/modes/expedition/tables';
import type { Mode } from '../parts';

const dungeons = rows<RowOf<typeof CopyVo>>('stage_daily');
const types = [...new Set(dungeons.all.map(({ type }) => type!))];

/** Daily dungeons. The player can beat every stage that is open. */
export default {
  fun: Functions.dungeons,
  tries: 1,
  day(walker, tries) {
    for (const type of types) {
      // `open_level` is compared with the campaign stage, and strictly: a row with 10 opens at
      // stage 11.
      walker.receive(
        dungeons.all.findLast((row) => row.type === type && row.open_level! < walker.stage)?.reward,
        tries,
      );
    }
  },
} satisfies Mode;
