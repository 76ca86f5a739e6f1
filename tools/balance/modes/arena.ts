import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { ArenaRewardVo } from '../../../src/modes/arena/tables';
import type { Mode } from '../parts';

const bands = rows<RowOf<typeof ArenaRewardVo>>('wf_jjc_tt');
/**
 * The band of places in which the player begins, counted from the best. After some days the player reaches the next
 * better one.
 */
const FIRST_BAND = 6;
const DAYS_TO_RISE = 14;

/** Duels, and the daily reward for the player's place. */
export default {
  fun: Functions.arena,
  tries: Attempts.arena,
  day(walker, tries) {
    const { reward, challenge_reward } = bands.all[FIRST_BAND - Number(walker.day > DAYS_TO_RISE)];
    walker.receive(challenge_reward, tries);
    walker.receive(reward);
  },
} satisfies Mode;
