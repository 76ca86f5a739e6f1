import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { SingleBossVo } from '../../../src/modes/bosses/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';

const singleBosses = rows<RowOf<typeof SingleBossVo>>('boss_single');

/** The player's own bosses. Uses all attempts at each one that the player can beat. */
export default {
  fun: Functions.soloBosses,
  day(walker) {
    for (const { open_level, monster_group, reward, time } of singleBosses.all) {
      if (open_level! > walker.level || !beats(walker, monster_group!)) break;
      walker.receive(reward, time);
    }
  },
} satisfies Mode;
