import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { BossRewardVo, WorldBossVo } from '../../../src/modes/bosses/tables';
import type { Mode } from '../parts';

const bosses = rows<RowOf<typeof WorldBossVo>>('boss_world', 'boss_level');
const places = rows<RowOf<typeof BossRewardVo>>('boss_reward');
const WORLD = 1;
/** The boss comes twice a day, with a level for so many stages, and the player comes behind the first ten. */
const [VISITS, FIRST, APART, PLACE] = [2, 40, 55, 11];

/** The boss of the whole game server; the last blow has a reward of its own. */
export default {
  fun: Functions.worldBoss,
  day(walker) {
    const level = Math.min(bosses.all.length, Math.max(1, Math.round((walker.stage - FIRST) / APART)));
    const place = places.all.find((row) => row.type === WORLD && row.boss_level === level && row.rank_min === PLACE);
    walker.receive(place?.reward, VISITS);
  },
} satisfies Mode;
