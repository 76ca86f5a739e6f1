import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { ArenaStepVo } from '../../../src/modes/arena/tables';
import type { Mode } from '../parts';

const gradings = rows<RowOf<typeof ArenaStepVo>>('wf_jjc_dw');
/** Days for a grading, and the last one that everybody reaches. */
const [PACE, LAST, WEEK] = [4, 16, 7];

/** Duels with equals, and the season's pay. */
export default {
  fun: Functions.ladder,
  tries: Attempts.ladder,
  day(walker, tries) {
    const { reward, challenge_reward } = gradings.find(Math.min(LAST, 1 + Math.floor(walker.day / PACE)))!;
    walker.receive(challenge_reward, tries);
    if (walker.day % WEEK === 0) walker.receive(reward);
  },
} satisfies Mode;
