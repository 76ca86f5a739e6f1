import { HOUR } from '../../src/engine/units';
import { seeded } from '../core/seeded';
import type { Zone } from '../core/world';

const SPAN_TIME = 2 * HOUR;
const SPANS_A_DAY = 12;

/** How likely a neighbour plays, by the two hours of the day from midnight on. In all it is a third of the time. */
const likely = [0.4, 0.12, 0.08, 0.25, 0.5, 0.5, 0.7, 0.5, 0.55, 0.8, 0.9, 0.75];
/** Most look in every day, some every other, some on one of four or seven. */
const rhythms = [1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 4, 7];

/** When a neighbour plays: the days and hours are always the same, whenever they are asked for. */
export class Presence {
  private readonly seed: number;
  private readonly rhythm: number;
  private readonly first: number;
  /** Spreads comings and goings, so that they don't fall on the full hour. */
  private readonly shift: number;

  constructor(
    readonly zone: Zone,
    place: number,
  ) {
    this.seed = zone.id * 1000 + place;
    const chance = seeded(this.seed);
    this.rhythm = rhythms[Math.floor(chance() * rhythms.length)];
    this.first = Math.floor(chance() * this.rhythm);
    this.shift = chance() * SPAN_TIME;
  }

  /** The last day, up to this one, on which they played; all began on the first. */
  lastDay(day: number): number {
    return Math.max(1, day - ((day + this.first) % this.rhythm));
  }

  /** When the neighbour was here last: now, if they are here. */
  seenAt(): number {
    const { opensAt, world } = this.zone;
    const now = world.now();
    for (let span = Math.floor((now - opensAt - this.shift) / SPAN_TIME); span >= 0; span--) {
      const day = Math.floor(span / SPANS_A_DAY) + 1;
      const chance = seeded(this.seed * 10_007 + span);
      if (this.lastDay(day) !== day || chance() > likely[span % SPANS_A_DAY]) continue;
      return Math.min(now, opensAt + this.shift + (span + 0.6 + 0.4 * chance()) * SPAN_TIME);
    }
    return opensAt;
  }
}
