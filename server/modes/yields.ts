import { periodOf } from '../activity/periods';
import { readGoods, writeGoods } from '../core/goods';
import type { Zone } from '../core/world';
import { bonusOf } from './siege/rights';

// Rewards of boats and mines. They are fixed at the start, and thieves may take some before the end.

/** A reward with what is added to it now, by a bonus period and by a capital's right. */
export function enriched(zone: Zone, reward: string, period: number, right: 1 | 2): string {
  const rate = ((periodOf(zone, period)?.effect2 || 100) * (100 + bonusOf(zone, right))) / 10_000;
  return writeGoods(readGoods(reward).map((one) => ({ ...one, count: Math.floor(one.count * rate) })));
}

/** What is left of a reward when others have taken some of it. */
export function without(reward: string, taken: string[]): string {
  const gone = readGoods(taken.join(';'));
  const goneOf = (coding: string, id: number) => gone.find((one) => one.coding === coding && one.id === id)?.count ?? 0;
  return writeGoods(readGoods(reward).map((one) => ({ ...one, count: one.count - goneOf(one.coding, one.id) })));
}
