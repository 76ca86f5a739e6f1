import { MAGIC } from '../../battle/rules';
import { atEnd, type Cost } from '../../config/growth';
import { LAST_LEAD } from '../hero/rules';
import type { TacticalVo } from './tables';

/**
 * Functions that open the places of the line-up. A function for the front opens one more place there. A function for
 * the reserve opens the place that is its key.
 */
export const frontGates = [63, 64, 65, 66, 67, 10068];
export const reserveGates: Record<number, number> = { 8: 68, 9: 69, 10: 70, 11: 10071 };

/** Levels of a formation that make a tier. Level 19 is tier 1, step 9. */
export const STEPS_OF_TIER = 10;

/** What the next level of a formation costs: the first entry of its price, times the present level. */
export const formationCost = ({ consume }: Pick<TacticalVo, 'consume'>, level: number, last: number): Cost =>
  level < last ? { price: consume.split(';')[0], times: level } : atEnd;

/** At least this many heroes have to stand on the field, all from one country, to make each other stronger. */
const UNITED = 3;
export const areUnited = (countries: readonly number[]): boolean =>
  countries.length >= UNITED && countries.every((country) => country === countries[0]);

/** Places 1 to 7 are in front; 8 to 11 are in reserve. */
export const [LAST_FRONT, LAST_RESERVE] = [7, 11];
/** The most heroes in front, though there is one more place. */
export const MOST_IN_FRONT = 6;
/** The last place of the front row. */
export const LAST_IN_ROW = 3;
/** The place in the middle of the front row. */
const ROW_MIDDLE = 2;

/** Everything about a line-up that a foe's weakness can depend on. */
export interface Order {
  /** The heroes on the field. */
  heroes: readonly { heroId: number; place: number; country: number; act_type: number }[];
  formation: number;
  /** The beast that strikes first. */
  beast: number | undefined;
}

const inRow = ({ heroes }: Order): number => heroes.filter(({ place }) => place <= LAST_IN_ROW).length;
const casters = ({ heroes }: Order): number => heroes.filter(({ act_type }) => act_type === MAGIC).length;

/**
 * Whether a line-up uses a weakness of the foe, by the weakness's name in the stage's row. A value may follow the name,
 * such as the 3 in `country_3`. In `country_3_1.6`, the foe is also 1.6 times as strong as usual, unless the line-up uses
 * the weakness.
 */
const weaknesses = {
  /** The player's own figure doesn't stand in the front row, or with `bold` it does. */
  hidden: ({ heroes }: Order) => heroes.every(({ heroId, place }) => heroId > LAST_LEAD || place > LAST_IN_ROW),
  bold: ({ heroes }: Order) => heroes.every(({ heroId, place }) => heroId > LAST_LEAD || place <= LAST_IN_ROW),
  /** The player's own figure doesn't stand in the middle of the front row. */
  aside: ({ heroes }: Order) => heroes.every(({ heroId, place }) => heroId > LAST_LEAD || place !== ROW_MIDDLE),
  lone: (order: Order) => inRow(order) <= 1,
  thin: (order: Order) => inRow(order) < LAST_IN_ROW,
  wide: (order: Order) => inRow(order) === LAST_IN_ROW,
  spells: (order: Order, value: number) => casters(order) >= value,
  /** A hero who casts spells stands in the front row. */
  near: ({ heroes }: Order) => heroes.some(({ act_type, place }) => act_type === MAGIC && place <= LAST_IN_ROW),
  arms: (order: Order, value: number) => casters(order) <= value,
  formation: (order: Order, value: number) => order.formation === value,
  beast: (order: Order, value: number) => order.beast === value,
  country: ({ heroes }: Order, value: number) => heroes.filter(({ country }) => country === value).length > 1,
};
export type Weakness = keyof typeof weaknesses;

/** How many times as strong as usual a foe is while the player doesn't use the weakness, if the row names no number. */
export const DARING = 1.25;
export function weaknessOf(entry: string): [kind: Weakness, value: number, daring: number] | undefined {
  const [kind, value, daring = DARING] = entry.split('_');
  return kind ? [kind as Weakness, Number(value), Number(daring)] : undefined;
}

/** How many times as strong as usual the foe is against this order. */
export function strengthAgainst(order: Order, entry: string): number {
  const [kind, value, daring] = weaknessOf(entry) ?? [];
  return !kind || weaknesses[kind](order, value!) ? 1 : daring!;
}
