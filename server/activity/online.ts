import type { HDZaiXianVo } from '../../src/activity/online/tables';
import { Functions } from '../../src/config/functions';
import { assign } from '../../src/engine/assign';
import { SECOND } from '../../src/engine/units';
import { id } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';

// Rewards for the minutes that a player has been online today.

const rewards = rows<Row<typeof HDZaiXianVo>>('hd_zx');

/** `before` is how long today's earlier visits were, in milliseconds. `since` is when the present visit began. */
const saved = slice('online', () => ({ before: 0, since: 0, claimed: new Set<number>() }));

/** Today's visits. For players who are online at midnight, the time starts again then. */
function today(player: Player) {
  const record = saved(player);
  const midnight = player.world.today();
  if (record.since < midnight) assign(record, { before: 0, since: midnight, claimed: new Set() });
  return record;
}

function secondsOf(player: Player): number {
  const { before, since } = today(player);
  return Math.floor((before + player.world.now() - since) / SECOND);
}

export const onlineFeature = {
  requests: {
    WAR_ZAIXIAN: request({}, (player) => ({
      onlineSec: secondsOf(player),
      onlineRewarded: [...today(player).claimed],
    })),
    WAR_ZAIXIANLINGQU: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.targets);
      const reward = rewards.find(id);
      const { claimed } = today(player);
      if (!reward || claimed.has(id) || secondsOf(player) < reward.time * 60) throw new Refusal(Codes.missing);
      claimed.add(id);
      grantQuietly(player, reward.reward);
    }),
  },
  entered(player) {
    const isFirst = !saved(player).since;
    const record = today(player);
    if (!isFirst) record.before += Math.max(0, player.leftAt - record.since);
    record.since = player.world.now();
  },
} satisfies Feature;
