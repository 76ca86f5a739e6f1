import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import { WEEK_DAYS } from '../../../src/engine/units';
import type { ArenaStepVo } from '../../../src/modes/arena/tables';
import type { Mode } from '../parts';

const gradings = rows<RowOf<typeof ArenaStepVo>>('wf_jjc_dw');
/** Days in which the player rises by one grading. */
const DAYS_PER_GRADING = 4;
/** The last grading that everybody reaches. */
const LAST_GRADING = 16;

/** Duels on the ladder, and the weekly reward. */
export default {
  fun: Functions.ladder,
  tries: Attempts.ladder,
  day(walker, tries) {
    const { reward, challenge_reward } = gradings.find(
      Math.min(LAST_GRADING, 1 + Math.floor(walker.day / DAYS_PER_GRADING)),
    )!;
    walker.receive(challenge_reward, tries);
    if (walker.day % WEEK_DAYS === 0) walker.receive(reward);
  },
} satisfies Mode;
