/*
 * Hands out gifts that depend on the day and the player's level. Only the level gifts need a
 * memory, the highest level already paid.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import type { HDZaiXianVo } from '../../../src/activity/online/tables';
import type { EveryDayRewardVo, EveryDayVo, LevelRewardVo } from '../../../src/activity/welfare/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const days = rows<RowOf<typeof EveryDayVo>>('hd_everyday_signin');
const chests = rows<RowOf<typeof EveryDayRewardVo>>('hd_everyday_accumulate');
const rewards = rows<RowOf<typeof HDZaiXianVo>>('hd_zx');
const levels = rows<RowOf<typeof LevelRewardVo>>('hd_levelreward');
const MONTH_DAYS = 30;

const claimed = transient((_walker: Walker) => ({ level: 0 }));

/** Gifts for signing in, for time online, and for new levels. */
export default {
  fun: Functions.signIn,
  day(walker) {
    const record = claimed(walker);
    // Day 1 takes the first row, and after the last row the list starts over.
    walker.receive(days.all[(walker.day - 1) % days.all.length].reward);
    // Day 31 gives 30 % 30 + 1 = 1 again. Days without a chest pass undefined, which brings
    // nothing.
    walker.receive(chests.all.find(({ day }) => day === ((walker.day - 1) % MONTH_DAYS) + 1)?.reward);
    for (const { reward } of rewards.all) walker.receive(reward);
    for (const { level, reward } of levels.all) {
      // With 10 claimed and level 25, a row for 20 pays and one for 30 waits. Rows must rise by
      // level, as each claim shuts out lower ones.
      if (level! <= record.level || level! > walker.level) continue;
      record.level = level!;
      walker.receive(reward);
    }
  },
} satisfies Mode;
