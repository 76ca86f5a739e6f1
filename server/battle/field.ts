import type { Camp } from '../../src/battle/records';
import { LAST_FRONT, LAST_IN_ROW } from '../../src/player/lineUp/rules';

// Places and cells of the battlefield. Places 1 to 3 are in front, 4 to 7 behind them. Fighters from place 8 on wait
// until a place is free.

export const isOnField = (place: number): boolean => place <= LAST_FRONT;
export const isInFront = (place: number): boolean => place <= LAST_IN_ROW;

/** How far down the field a place lies. Places in the back rank lie between those in front. */
export const rankOf = (place: number): number => (isInFront(place) ? place + 0.5 : place - LAST_IN_ROW);

export interface Cell {
  x: number;
  y: number;
}

/**
 * For each place, how far it lies behind the front, and how far down the field. Players have lined up their heroes in
 * the same order from top to bottom. Each place lies in a gap between those in front of it. So wings and tails have
 * room, and no health bar covers another fighter's boots.
 */
const cells = [
  [0, 1.1],
  [0, 3.3],
  [0, 5.5],
  [1.15, 2.2],
  [2.3, 3.3],
  [1.15, 4.4],
  [2.3, 5.5],
];
/** How much further back the front rank stands if nobody is behind it, in parts of a step. */
const ALONE_BACK = 0.45;
/** How much further back the middle place of the front rank stands if nobody is behind the rank. */
const MIDDLE_BACK = 0.9;
/** Columns of the attacker's and the defender's front. */
const front = [3.8, 6.2];

/** Where a boss stands who fights alone. */
export const LONE: Cell = { x: 7.5, y: 3.3 };

/** How far a rank moves back per row, towards the near edge, so that nobody hides behind another. */
const LEAN = 0.04;

export function homeOf(place: number, camp: Camp, hasBack = true): Cell {
  const [behind, y] = cells[place - 1];
  const step = hasBack ? behind : ALONE_BACK + (place === 2 ? MIDDLE_BACK : 0);
  const x = front[camp] + (camp ? 1 : -1) * (LEAN * (y - LONE.y) + step);
  return { x: Math.round(100 * x) / 100, y };
}
