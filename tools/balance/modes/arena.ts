import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { ArenaRewardVo } from '../../../src/modes/arena/tables';
import type { Mode } from '../parts';

const bands = rows<RowOf<typeof ArenaRewardVo>>('wf_jjc_tt');
/** The band of places, counted from the best, in which this player begins. After some days it is the one before. */
const FIRST_BAND = 6;
const DAYS_TO_RISE = 14;

/** Duels for a place, and what the place brings. */
export default {
  fun: Functions.arena,
  tries: Attempts.arena,
  day(walker, tries) {
    const { reward, challenge_reward } = bands.all[FIRST_BAND - Number(walker.day > DAYS_TO_RISE)];
    walker.receive(challenge_reward, tries);
    walker.receive(reward);
  },
} satisfies Mode;
