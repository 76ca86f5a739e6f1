import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { PeopleBossVo } from '../../../src/modes/bosses/tables';
import type { Mode } from '../parts';

const openBosses = rows<RowOf<typeof PeopleBossVo>>('boss_people');
/** How many bosses fall in a day that the player has attacked. */
const BOSSES_A_DAY = 4;

/** Bosses that everybody on a game server attacks. */
export default {
  fun: Functions.openBosses,
  day(walker) {
    const there = openBosses.all.findLast(
      (boss) => boss.open_level! <= walker.level && walker.level <= boss.close_level!,
    );
    walker.receive(there?.play_reward, BOSSES_A_DAY);
  },
} satisfies Mode;
