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

/** The costs of each price text. They are kept, as the same few prices are asked for again and again. */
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

/** The level that the player would have with `more` experience. */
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

/** Tries steps of growth before the server is asked to take them. Each step leaves fewer goods for the next one. */
export class Purse {
  private left = new Map<string, number>();
  /** The player's level, which limits the levels of heroes and pieces. */
  readonly lord: number;

  /** `more` lists goods that the player doesn't have yet: they count as owned. */
  constructor(more = '') {
    for (const [coding, id, count] of entriesOf(more)) {
      const good = { key: `${coding}:${id}`, coding, id: Number(id) };
      this.left.set(good.key, this.leftOf(good) + Number(count));
    }
    this.lord = levelWith(this.left.get('lord_exp:-1') ?? 0);
  }

  /** Pays for a step of growth. Returns false if the step is refused or costs too much. */
  take({ price, times }: Cost): boolean {
    return this.pay(price, times);
  }

  /** Pays a price `times` times, if the purse holds all of it. Returns false where there is no price. */
  pay(price: string | undefined, times = 1): boolean {
    const costs = costsOf(price ?? '');
    // Counts that are `NaN` fail here, too. Otherwise callers that buy until the money ends would never stop.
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

/**
 * The level that the player can pay for, from the level `from` on. `costOf` returns the cost of the step from a level.
 */
export function levelInReach(from: number, costOf: (level: number) => Cost): number {
  const purse = new Purse();
  return from + timesTaken((done) => purse.take(costOf(from + done)));
}

/** How many times in a row `take` succeeds. `take` gets the number of steps taken so far. */
export function timesTaken(take: (done: number) => boolean): number {
  let done = 0;
  while (take(done)) done++;
  return done;
}
