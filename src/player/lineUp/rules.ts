import { atEnd, type Cost } from '../../config/growth';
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
