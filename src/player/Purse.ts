import { entriesOf } from '../config/formats/entries';
import type { Cost } from '../config/growth';
import { ShenChongData } from '../growth/pets/ShenChongData';
import { BagData } from './bag/BagData';
import { RoleData } from './RoleData';
import { LordDefinition } from './tables';

interface Good {
  key: string;
  coding: string;
  id: number;
  count: number;
}

/** Prices that were taken apart before: the tables have only a few, and they are asked for again and again. */
const known = new Map<string, Good[]>();
function costsOf(price: string): Good[] {
  let costs = known.get(price);
  if (!costs) {
    costs = entriesOf(price).map(([coding, id, count]) => {
      return { key: `${coding}:${id}`, coding, id: Number(id), count: Number(count) };
    });
    known.set(price, costs);
  }
  return costs;
}

function held(coding: string, id: number): number {
  if (coding === 'item') return BagData.instance.getCount(id);
  if (coding === 'chip') return BagData.instance.getDebrisCount(id);
  if (coding === 'pet') return ShenChongData.instance.getCount(id);
  return (RoleData.instance as Record<string, any>)[coding] ?? 0;
}

/** The player's level with so much more experience. */
function levelWith(more: number): number {
  let { level, exp } = RoleData.instance;
  exp += more;
  for (let need = needAt(level); more && exp >= need; need = needAt(level)) {
    exp -= need;
    level++;
  }
  return level;
}
const needAt = (level: number): number => LordDefinition.instance.find(level)?.exp || Number.POSITIVE_INFINITY;

/** A purse to try steps with: each takes from what those before it have left. */
export class Purse {
  private left = new Map<string, number>();
  /** The player's level, which holds heroes and pieces back. */
  readonly lord: number;

  /** `more` are goods that the player doesn't have yet. */
  constructor(more = '') {
    for (const [coding, id, count] of entriesOf(more)) {
      const good = { key: `${coding}:${id}`, coding, id: Number(id) };
      this.left.set(good.key, this.leftOf(good) + Number(count));
    }
    this.lord = levelWith(this.left.get('lord_exp:-1') ?? 0);
  }

  /** Takes what a step of growth costs, if it can be taken at all. */
  take({ price, times }: Cost): boolean {
    return this.pay(price, times);
  }

  /** Takes a price `times` over, if all of it is there. What has no price can't be paid. */
  pay(price: string | undefined, times = 1): boolean {
    const costs = costsOf(price ?? '');
    // A price that is no number can't be paid, either: callers that buy until the money ends would never stop.
    if (!costs.length || !costs.every((cost) => this.leftOf(cost) >= cost.count * times)) return false;
    for (const cost of costs) this.left.set(cost.key, this.leftOf(cost) - cost.count * times);
    return true;
  }

  private leftOf({ key, coding, id }: Omit<Good, 'count'>): number {
    let left = this.left.get(key);
    if (left === undefined) {
      left = held(coding, id);
      this.left.set(key, left);
    }
    return left;
  }
}

/** The level that something comes to by what the player has; `costOf` tells what the step from a level takes. */
export function levelInReach(from: number, costOf: (level: number) => Cost): number {
  const purse = new Purse();
  return from + timesOf((done) => purse.take(costOf(from + done)));
}

/** How often a step can be taken in a row. `take` gets the number of steps so far, and tells whether it goes on. */
export function timesOf(take: (done: number) => boolean): number {
  let done = 0;
  while (take(done)) done++;
  return done;
}
