import { priceOfMore } from '../../src/config/attempts';
import { some } from '../../src/config/items';
import { assign } from '../../src/engine/assign';
import { count, id, list } from './body';
import { midnight } from './days';
import { type Feature, request, slice } from './feature';
import { grantQuietly, pay } from './goods';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { rows } from './tables';

/**
 * How many attempts of one kind a player has a day. Some are free. More can be bought for gold, each dearer than the
 * last, as far as the VIP level allows.
 */
interface Permission {
  id: number;
  base_num?: number;
  price?: number;
  price_add?: number;
  /** What each purchase gives, where goods are sold instead of attempts. */
  base_reward?: string;
  /** How many more attempts can be bought at a VIP level, and with each paid tier. */
  [column: `vip_${number}_num` | `tq_${number}`]: number;
}

/** Attempts of one kind that were used and bought today. */
interface Tally {
  useNum: number;
  vipBuyNum: number;
}

const permissions = rows<Permission>('vip_permission');

const saved = slice('attempts', () => ({
  day: 0,
  counts: new Map<number, Tally>(),
  last: { day: 0, counts: new Map<number, Tally>() },
}));

/** Attempts used and bought since midnight, by the id of their permission. */
function today(player: Player): Map<number, Tally> {
  const record = saved(player);
  if (record.day !== player.day) {
    record.last = { day: record.day, counts: record.counts };
    assign(record, { day: player.day, counts: new Map() });
  }
  return record.counts;
}

const attempts = (player: Player, type: number): Tally => today(player).get(type) ?? { useNum: 0, vipBuyNum: 0 };

function freeAttempts(player: Player, type: number): number {
  for (const feature of player.world.features) {
    const free = feature.freeAttempts?.(player, type);
    if (free) return free;
  }
  return permissions.find(type)?.base_num ?? 0;
}

/**
 * Counts for the client, which takes the table's number as the free attempts. Where a feature gives more, `useNum` is
 * lower by the difference.
 */
function toldOf(player: Player, type: number): Tally {
  const { useNum, vipBuyNum } = attempts(player, type);
  const usual = permissions.find(type)?.base_num ?? 0;
  return { useNum: useNum + usual - freeAttempts(player, type), vipBuyNum };
}

export function attemptsLeft(player: Player, type: number): number {
  const { useNum, vipBuyNum } = attempts(player, type);
  return freeAttempts(player, type) + vipBuyNum - useNum;
}

/** Runs something, and returns the kinds of attempts that were used by it. */
export function usedBy(player: Player, run: () => void): number[] {
  const before = new Map([...today(player)].map(([type, { useNum }]) => [type, useNum]));
  run();
  return [...today(player)].flatMap(([type, { useNum }]) => (useNum > (before.get(type) ?? 0) ? type : []));
}

/** Refuses when too few attempts are left today. */
export function requireAttempts(player: Player, type: number, refusal: number = Codes.noAttempts, times = 1): void {
  if (attemptsLeft(player, type) < times) throw new Refusal(refusal);
}

/** Uses up attempts of today, if enough are left. */
export function useAttempts(player: Player, type: number, times = 1): void {
  requireAttempts(player, type, Codes.noAttempts, times);
  countAttempts(player, type, times);
}

/** Attempts used on the last day that the player was there before today. */
export function usedLastDay(player: Player, type: number): number {
  today(player);
  return saved(player).last.counts.get(type)?.useNum ?? 0;
}

/** Free attempts that were left over yesterday: all of them if the player wasn't there. */
export function unusedYesterday(player: Player, type: number): number {
  today(player);
  const { day, counts } = saved(player).last;
  const used = day === midnight(player.day, -1) ? (counts.get(type)?.useNum ?? 0) : 0;
  return Math.max(0, freeAttempts(player, type) - used);
}

/** `usedAttempts` and `countAttempts` are for attempts whose limit isn't in "vip_permission". */
export const usedAttempts = (player: Player, type: number): number => attempts(player, type).useNum;
export function countAttempts(player: Player, type: number, times = 1): void {
  const { useNum, vipBuyNum } = attempts(player, type);
  today(player).set(type, { useNum: useNum + times, vipBuyNum });
}

/** How many attempts the player may buy a day, by VIP level and paid tiers. */
export function allowance({ vip, tier }: Player, type: number): number {
  const permission = permissions.find(type);
  let sum = permission?.[`vip_${vip}_num`] ?? 0;
  // The first paid tier alone adds no attempts.
  for (let k = 1; tier > 1 && k <= tier; k++) sum += Math.max(0, permission?.[`tq_${k}`] ?? 0);
  return sum;
}

/** Sells attempts for gold, up to the player's allowance. */
export function buyAttempts(player: Player, type: number, times: number): Tally {
  const row = permissions.find(type);
  const { useNum, vipBuyNum } = attempts(player, type);
  if (!row?.price || vipBuyNum + times > allowance(player, type)) throw new Refusal(Codes.noAttempts);
  pay(player, some({ gold: priceOfMore(row, vipBuyNum, times) }));
  // The client adds the purchase to its total by itself, so the server's total has to arrive after the reply.
  player.world.afterReply(() => grantQuietly(player, row.base_reward ?? '', times));
  today(player).set(type, { useNum, vipBuyNum: vipBuyNum + times });
  return toldOf(player, type);
}

export const attemptsFeature = {
  goods: {
    /** More attempts today, by the id of their permission. */
    permission: {
      exists: (type) => permissions.find(type) !== undefined,
      held: attemptsLeft,
      add(player, type, count) {
        const { useNum, vipBuyNum } = attempts(player, type);
        today(player).set(type, { useNum: useNum - count, vipBuyNum });
      },
    },
  },
  requests: {
    WAR_VIPNUM: request({ types: list(id) }, (player, { types }) => {
      for (const feature of player.world.features) feature.recoverAttempts?.(player);
      return types.map((type) => ({ type, ...toldOf(player, type) }));
    }),
    WAR_VIPBUYNUM: request({ type: id, num: count }, (player, { type, num }) => buyAttempts(player, type, num)),
  },
} satisfies Feature;
