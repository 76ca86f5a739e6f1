import { Attempts, priceOfMore } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR, MINUTE, SECOND } from '../../src/engine/units';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import type { GuaJiRwEvent } from '../../src/mainscene/idle/GuaJiEvents';
import { IDLE_STEP, STEPS_PER_HOUR } from '../../src/mainscene/idle/rules';
import { cardsGain } from '../activity/monthCards';
import { allowance, countAttempts, usedAttempts } from '../core/attempts';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice, transient } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grantQuietly, pay, readGoods, writeGoods } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';

interface Power {
  id: number;
  price: number;
  price_add: number;
}

const stages = rows<Row<typeof BattleVo>>('wf_battle');
const permissions = rows<Power>('vip_permission');

const STATE: Push<GuaJiRwEvent> = 1313;

const MOST_LOST_TIME = 12 * HOUR;

const saved = slice('idleRewards', ({ createdAt }: Player) => ({
  since: createdAt,
  /** How many intervals the goods already contain. Each was paid by the stage at its time. */
  steps: 0,
  goods: '',
}));
const waits = transient(() => ({ stop: () => {} }));

/** What a number of intervals brings at the player's stage. */
const idleGoods = (player: Player, steps: number): string =>
  writeGoods(
    readGoods(stages.find(player.dungeonId)!.offline_reward).map((entry) => ({
      ...entry,
      count: Math.floor(
        (entry.count * steps * (100 + allowance(player, Attempts.idleGains) + cardsGain(player, 'rate'))) / 100,
      ),
    })),
  );

/** How much idle time the chest can hold, in milliseconds. */
const room = (player: Player): number => (tuned(Tuning.idleChestFull) + cardsGain(player, 'hours')) * HOUR;
const idleTime = (player: Player): number => Math.min(player.world.now() - saved(player).since, room(player));

/** What was lost because the chest was full, for at most twelve hours. */
export function lostIdleGoods(player: Player): string {
  const lost = player.world.now() - saved(player).since - room(player);
  return lost < IDLE_STEP ? '' : idleGoods(player, Math.floor(Math.min(lost, MOST_LOST_TIME) / IDLE_STEP));
}

/** Adds the idle time until now to the goods. Call it before anything changes the value of idle time. */
export function bankIdleTime(player: Player): void {
  const record = saved(player);
  const steps = Math.floor(idleTime(player) / IDLE_STEP);
  // If an idle card has run out, the chest holds less than before. What is in it stays.
  if (steps <= record.steps) return;
  record.goods = writeGoods(readGoods(`${record.goods};${idleGoods(player, steps - record.steps)}`));
  record.steps = steps;
}

/**
 * Fills the chest for at least one interval, and makes the next quick rewards free, as the lesson about them takes both.
 */
export function ripen(player: Player): void {
  countAttempts(player, Attempts.quickClaims, -usedAttempts(player, Attempts.quickClaims));
  const record = saved(player);
  if (record.steps) return;
  record.since = Math.min(record.since, player.world.now() - IDLE_STEP);
  bankIdleTime(player);
}

function stateOf(player: Player) {
  bankIdleTime(player);
  return { onHookTime: Math.floor(idleTime(player) / SECOND), award: saved(player).goods || undefined };
}

/** Tells the client what the chest holds, now and once more when the chest is ready. `show` opens its window. */
export function sendIdleRewards(player: Player, show = false): void {
  const { world } = player;
  const record = saved(player);
  player.push(STATE, { ...stateOf(player), show });
  waits(player).stop();
  const left = record.since + tuned(Tuning.idleChestReady) * MINUTE - world.now();
  if (left > 0) waits(player).stop = world.after(left, () => player.push(STATE, stateOf(player)));
}

export const idleRewardsFeature = {
  requests: {
    GUAJI_RWCHAX: request({}, stateOf),

    /** Gives the rewards of one hour at once. The first time each day is free. */
    GUAJI_RWKSLQ: request({}, (player) => {
      requireOpen(player, Functions.idleRewards);
      const used = usedAttempts(player, Attempts.quickClaims);
      if (used >= allowance(player, Attempts.quickClaims) + cardsGain(player, 'claims'))
        throw new Refusal(Codes.noAttempts);
      if (used) pay(player, some({ gold: priceOfMore(permissions.find(Attempts.quickClaims)!, used) }));
      countAttempts(player, Attempts.quickClaims);
      countDeed(player, 'quickIdle');
      return { award: grantQuietly(player, idleGoods(player, STEPS_PER_HOUR)) };
    }),

    /** Takes everything out of the chest. */
    GUAJI_RWLQ: request({}, (player) => {
      requireOpen(player, Functions.idleRewards);
      const record = saved(player);
      const { award } = stateOf(player);
      if (!award) throw new Refusal(Codes.missing);
      assign(record, { since: player.world.now(), steps: 0, goods: '' });
      player.world.afterReply(() => sendIdleRewards(player));
      return { award: grantQuietly(player, award), onHookTime: 0 };
    }),
  },
  entered(player) {
    const away = player.world.now() - (player.leftAt || player.createdAt);
    sendIdleRewards(player, isOpen(player, Functions.idleRewards) && away > tuned(Tuning.idleChestReady) * MINUTE);
  },
} satisfies Feature;
