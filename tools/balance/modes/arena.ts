import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { ArenaRewardVo } from '../../../src/modes/arena/tables';
import type { Mode } from '../parts';

const bands = rows<RowOf<typeof ArenaRewardVo>>('wf_jjc_tt');
/** The place of a player who isn't among the best: a band further ahead after two weeks. */
const [BAND, WEEKS] = [6, 14];

/** Duels for a place, and what the place brings. */
export default {
  fun: Functions.arena,
  tries: Attempts.arena,
  day(walker, tries) {
    const { reward, challenge_reward } = bands.all[BAND - Number(walker.day > WEEKS)];
    walker.receive(challenge_reward, tries);
    walker.receive(reward);
  },
} satisfies Mode;
