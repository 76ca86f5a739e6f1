import { periodOf } from '../activity/hub/periods';
import { readGoods, writeGoods } from '../core/goods';
import type { Zone } from '../core/world';
import { bonusOf } from './siege/rights';

// What boats and mines bring: it is settled when they set out, and thieves may take some of it on the way.

/** A reward with what a bonus period of that kind and a capital's right add to it now. */
export function enriched(zone: Zone, reward: string, period: number, right: 1 | 2): string {
  const rate = ((periodOf(zone, period)?.effect2 || 100) * (100 + bonusOf(zone, right))) / 10_000;
  return writeGoods(readGoods(reward).map((one) => ({ ...one, count: Math.floor(one.count * rate) })));
}

/** The part of a reward that is left when others have taken some of it. */
export function without(reward: string, taken: string[]): string {
  const gone = readGoods(taken.join(';'));
  const goneOf = (coding: string, id: number) => gone.find((one) => one.coding === coding && one.id === id)?.count ?? 0;
  return writeGoods(readGoods(reward).map((one) => ({ ...one, count: one.count - goneOf(one.coding, one.id) })));
}
