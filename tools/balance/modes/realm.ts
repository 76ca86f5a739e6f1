/*
 * Pays for one way through a realm on days that are a multiple of `PERIOD_DAYS`, and does nothing
 * on others. The realm chosen names the drops, and `onTheWay` says how many of each there are.
 */
import { rows } from '../../../server/core/tables';
import { PERIOD_DAYS } from '../../../server/modes/realm/journey';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { MiJingVo } from '../../../src/modes/realm/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';

const stages = rows<RowOf<typeof MiJingVo>>('secret_main', 'stage');
/** What a player finds on one way through the realm. */
const onTheWay = {
  box_reward: 5,
  cardbox_reward: 3,
  wj_reward: 5,
  city_reward: 3,
  hole_reward: 4,
  village_reward: 4,
  monster_reward: 8,
  boss_reward: 1,
  summon_reward1: 1,
} as const;

/** Goes through the last realm whose boss the player can beat. */
export default {
  fun: Functions.realm,
  day(walker) {
    if (walker.day % PERIOD_DAYS) return;
    // Only the first id of the list counts. `String` lets plain numbers through as well, so 12 and
    // '12;13' both give 12.
    const bossOf = ({ boss_monster }: (typeof stages.all)[number]) => Number(String(boss_monster).split(';')[0]);
    // Searches from the end and checks the level first, so no fight is tried for a realm above the
    // player's level.
    const realm = stages.all.findLast((realm) => realm.lord_level! <= walker.level && beats(walker, bossOf(realm)));
    if (!realm) return;
    for (const [column, count] of Object.entries(onTheWay)) {
      walker.receive(`[drop:${realm[column as keyof typeof onTheWay]}:${count}]`);
    }
  },
} satisfies Mode;
