import { atEnd, type Cost } from '../../config/growth';
import type { TacticalVo } from './tables';

/** Functions that open the places of the line-up: in front one after another, in reserve each its own. */
export const frontGates = [63, 64, 65, 66, 67, 10068];
export const reserveGates: Record<number, number> = { 8: 68, 9: 69, 10: 70, 11: 10071 };

/** What the next level of a formation takes: the first entry of its price, once for each level that it has. */
export const formationCost = ({ consume }: Pick<TacticalVo, 'consume'>, level: number, last: number): Cost =>
  level < last ? { price: consume.split(';')[0], times: level } : atEnd;

/**
 * Heroes on the field make each other stronger if there are so many, all from one country. The reserve doesn't count.
 */
const UNITED = 3;
export const areUnited = (countries: readonly number[]): boolean =>
  countries.length >= UNITED && countries.every((country) => country === countries[0]);

/** Places 1 to 7 are in front, where six may stand; 8 to 11 are in reserve. */
export const [LAST_FRONT, LAST_RESERVE] = [7, 11];
