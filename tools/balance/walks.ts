import { idleOf, strengthOf } from '../../content/tables/campaign';
import { LAST } from '../../content/tables/cities';
import type { Side } from '../../server/battle/team';
import { some } from '../../src/config/items';
import { entriesOf } from './bag';
import { growth } from './parts';
import { type Habits, Walker } from './walker';

export const free: Habits = { idle: 0, quickHours: 1, bought: '', joins: {}, moreTries: 0 };

/**
 * A player with the paid cards, who takes all quick rewards. Every day this player buys gold, a pack and some attempts.
 */
export const paying: Habits = {
  idle: 50,
  quickHours: 4,
  bought: some({ gold: 900, highToken: 2, advancePill: 30, starStone: 20, trainingPill: 100, refiningStone: 100 }),
  joins: { 1: 1068, 2: 1079, 3: 1097 },
  moreTries: 3,
};

export interface Evening {
  stage: number;
  level: number;
  power: number;
  /** The power that the next stage needs. */
  needed: number;
  /** What each mode has brought today, in gold. */
  income: Record<string, number>;
  /** The share of the power that would be missing without each way to grow. */
  shares: Record<string, number>;
  /** The share of the power that each way to grow has added today. */
  grown: Record<string, number>;
  /** How many steps the player has noticed today, and how many things were new. */
  felt: number;
  news: number;
  /** How many heroes were drawn, and how many came into the line-up. */
  recruits: number;
  fielded: number;
  /** The largest stock of unused idle goods, measured in days of idle rewards. */
  unused: number;
}
/** The evening of a single player, with the line-up as it fights. */
export type OwnEvening = Evening & { side: Side };

const STEPS_A_DAY = 288;
function unusedOf({ bag, stage }: Walker): number {
  const goods = entriesOf(idleOf(stage)).filter(([coding]) => coding !== 'lord_exp');
  return Math.max(...goods.map(([coding, id, count]) => bag.count(coding, id) / (count * STEPS_A_DAY)));
}

const MOST_EVENINGS = 120;

/**
 * All evenings of a player, until only the last stage is left, which can't be fought. Ends early if that takes far too
 * long.
 */
function walk(habits: Habits, seed: number): OwnEvening[] {
  const walker = new Walker(habits, seed);
  const evenings: OwnEvening[] = [];
  while (walker.stage < LAST && evenings.length < MOST_EVENINGS) {
    const [income, grown] = [{ ...walker.income }, { ...walker.grown }];
    const { looks, felt, recruits, fielded } = walker;
    walker.playDay();
    const { stage, level, power } = walker;
    // Heroes may have joined since the line-up was measured.
    const whole = walker.powerWithout();
    const today = (now: Record<string, number>, before: Record<string, number>) =>
      mapped(now, (sum, name) => sum - (before[name] ?? 0));
    evenings.push({
      stage,
      level,
      power,
      needed: strengthOf(stage),
      side: walker.side,
      income: today(walker.income, income),
      shares: mapped(growth, (system) => 1 - walker.powerWithout(system) / whole),
      grown: today(walker.grown, grown),
      felt: walker.felt - felt,
      news: walker.looks - looks,
      recruits: walker.recruits - recruits,
      fielded: walker.fielded - fielded,
      unused: unusedOf(walker),
    });
  }
  return evenings;
}

const PLAYER_COUNT = 4;

/**
 * Several players who differ only in their luck. A single one tells little, as one lost fight at the end of a city
 * moves all days after it. So does any small change of a table.
 */
export const walks = (habits: Habits): OwnEvening[][] =>
  Array.from({ length: PLAYER_COUNT }, (_, k) => walk(habits, k));

/** The average of each day, as long as most players are still on the way. */
export function usual(all: readonly Evening[][]): Evening[] {
  const lengths = all.map(({ length }) => length).sort((a, b) => a - b);
  return Array.from({ length: lengths[Math.floor(all.length / 2)] }, (_, day) =>
    meanOf(all.flatMap((evenings) => evenings[day] ?? [])),
  );
}

function meanOf(evenings: readonly Evening[]): Evening {
  const mean = (of: (evening: Evening) => number | undefined): number =>
    evenings.reduce((sum, evening) => sum + (of(evening) ?? 0), 0) / evenings.length;
  const means = (key: 'income' | 'shares' | 'grown') =>
    mapped(Object.assign({}, ...evenings.map((evening) => evening[key])), (_, name) => mean((one) => one[key][name]));
  return {
    stage: mean(({ stage }) => stage),
    level: mean(({ level }) => level),
    power: mean(({ power }) => power),
    needed: mean(({ needed }) => needed),
    income: means('income'),
    shares: means('shares'),
    grown: means('grown'),
    felt: mean(({ felt }) => felt),
    news: mean(({ news }) => news),
    recruits: mean(({ recruits }) => recruits),
    fielded: mean(({ fielded }) => fielded),
    unused: mean(({ unused }) => unused),
  };
}

const mapped = <T, U>(all: Record<string, T>, change: (one: T, name: string) => U): Record<string, U> =>
  Object.fromEntries(Object.entries(all).map(([name, one]) => [name, change(one, name)]));
