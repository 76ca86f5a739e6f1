import type { Cost } from '../../src/config/growth';

type Entry = readonly [coding: string, id: number, count: number];
const known = new Map<string, readonly Entry[]>();

/** Takes a reward or a price apart: "[gold:-1:100];[item:106:5]". */
export function entriesOf(text = ''): readonly Entry[] {
  let entries = known.get(text);
  if (!entries) {
    const parts = text.matchAll(/\[(\w+):(-?\d+):(\d+)\]/g);
    entries = Array.from(parts, ([, coding, id, count]) => [coding, Number(id), Number(count)]);
    known.set(text, entries);
  }
  return entries;
}

const keyOf = (coding: string, id: number): string => `${coding}:${id}`;

/** Resources and items. */
export class Bag {
  private counts: Record<string, number> = {};
  /** Called after each purchase. */
  paid?: () => void;

  add(coding: string, id: number, count: number): void {
    this.counts[keyOf(coding, id)] = this.count(coding, id) + count;
  }

  count(coding: string, id = -1): number {
    return this.counts[keyOf(coding, id)] ?? 0;
  }

  /** Takes what a step of growth costs, if it can be taken. */
  take({ price, times }: Cost): boolean {
    return this.pay(price, times);
  }

  /** Pays a price `times` over, or nothing when any part of it is short. */
  pay(price: string | undefined, times = 1): boolean {
    const parts = entriesOf(price);
    if (!parts.length || parts.some(([coding, id, count]) => this.count(coding, id) < count * times)) return false;
    for (const [coding, id, count] of parts) this.add(coding, id, -count * times);
    this.paid?.();
    return true;
  }
}
