import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import { Bosses } from '../../../src/modes/bosses/rules';
import type { BossRewardVo, WorldBossVo } from '../../../src/modes/bosses/tables';
import type { Mode } from '../parts';

const bosses = rows<RowOf<typeof WorldBossVo>>('boss_world', 'boss_level');
const rewards = rows<RowOf<typeof BossRewardVo>>('boss_reward');
/** How many times a day the boss comes. */
const VISITS_A_DAY = 2;
/** The campaign stage at which the boss has level 1. */
const FIRST_STAGE = 40;
/** Campaign stages for each further level of the boss. */
const STAGES_PER_LEVEL = 55;
/** The player's place, just behind the first ten. */
const USUAL_PLACE = 11;

/** The boss of the whole game server, without the reward for the last blow. */
export default {
  fun: Functions.worldBoss,
  day(walker) {
    const level = Math.min(bosses.all.length, Math.max(1, Math.round((walker.stage - FIRST_STAGE) / STAGES_PER_LEVEL)));
    const place = rewards.all.find(
      (row) => row.type === Bosses.world && row.boss_level === level && row.rank_min === USUAL_PLACE,
    );
    walker.receive(place?.reward, VISITS_A_DAY);
  },
} satisfies Mode;
