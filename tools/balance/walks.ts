import { idleOf, LAST, strengthOf } from '../../content/tables/campaign';
import type { Side } from '../../server/battle/team';
import { entriesOf } from './bag';
import { growth } from './parts';
import { type Habits, Walker } from './walker';

export const free: Habits = { idle: 0, quickHours: 1, bought: '', joins: {}, moreTries: 0 };

/** Has the cards, takes all quick rewards, and buys gold, a pack and some tries every day. */
export const paying: Habits = {
  idle: 50,
  quickHours: 4,
  bought: '[gold:-1:900];[item:107:2];[item:101:30];[item:102:20];[item:104:100];[item:301:100]',
  joins: { 1: 1068, 2: 1079, 3: 1097 },
  moreTries: 3,
};

export interface Evening {
  stage: number;
  level: number;
  power: number;
  /** By the stage that comes next. */
  needed: number;
  side: Side;
  /** What each mode brought today, in gold. */
  income: Record<string, number>;
  /** How much of the power there would not be without each way to grow. */
  shares: Record<string, number>;
  /** Steps of today that are felt, by what they brought; and what is new to look at. */
  felt: number[];
  news: number;
  /** Of what idle time brings, the most that lies unused, in days. */
  unused: number;
}

const STEPS_A_DAY = 288;
function unusedOf({ bag, stage }: Walker): number {
  const goods = entriesOf(idleOf(stage)).filter(([coding]) => coding !== 'lord_exp');
  return Math.max(...goods.map(([coding, id, count]) => bag.count(coding, id) / (count * STEPS_A_DAY)));
}

const PATIENCE = 120;

/** Where somebody stands every evening, until only the last row is left, which nobody can fight, or it has taken far too long. */
export function walk(habits: Habits): Evening[] {
  const walker = new Walker(habits);
  const evenings: Evening[] = [];
  while (walker.stage < LAST && evenings.length < PATIENCE) {
    const before = { ...walker.income };
    const { looks } = walker;
    const steps = walker.felt.length;
    walker.playDay();
    const { stage, level, power, income } = walker;
    evenings.push({
      stage,
      level,
      power,
      needed: strengthOf(stage),
      side: walker.side(),
      income: mapped(income, (gold, name) => gold - (before[name] ?? 0)),
      shares: mapped(growth, (system) => 1 - walker.powerWithout(system) / power),
      felt: walker.felt.slice(steps),
      news: walker.looks - looks,
      unused: unusedOf(walker),
    });
  }
  return evenings;
}

const mapped = <T, U>(all: Record<string, T>, change: (one: T, name: string) => U): Record<string, U> =>
  Object.fromEntries(Object.entries(all).map(([name, one]) => [name, change(one, name)]));
