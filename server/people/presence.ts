import { HOUR } from '../../src/engine/units';
import { seeded } from '../core/seeded';
import type { Zone } from '../core/world';

/**
 * How long a neighbour who has left still counts as online for friends. Players can only begin a conversation with
 * somebody who is online.
 */
export const LINGERING_TIME = 6 * HOUR;

const SPAN_TIME = 2 * HOUR;
const SPANS_A_DAY = 12;

/** How likely a neighbour plays in each two hours of the day, from midnight on. */
const likely = [0.4, 0.12, 0.08, 0.25, 0.5, 0.5, 0.7, 0.5, 0.55, 0.8, 0.9, 0.75];
/** How often neighbours play: 1 is every day, 2 every other day, and so on. */
const rhythms = [1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 4, 7];

/** When a neighbour plays. The answers are always the same, whenever they are asked for. */
export class Presence {
  private readonly seed: number;
  private readonly rhythm: number;
  private readonly first: number;
  /** Milliseconds by which this neighbour's hours begin later, so that not all come on the full hour. */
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

  /** The last day, up to this one, on which the neighbour played. All have played on the first day. */
  lastDay(day: number): number {
    return Math.max(1, day - ((day + this.first) % this.rhythm));
  }

  /** When the neighbour was last online: now, if they still are. */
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
