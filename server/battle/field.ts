import type { Camp } from '../../src/battle/records';

// Places and cells. 1 to 3 stand in front, 4 to 7 behind them, and from 8 on fighters wait until a place is free.

const LAST_PLACE = 7;
const LAST_IN_FRONT = 3;
export const isOnField = (place: number): boolean => place <= LAST_PLACE;
export const isInFront = (place: number): boolean => place <= LAST_IN_FRONT;

/** How far down a place is: those behind stand between those in front. */
export const rankOf = (place: number): number => (isInFront(place) ? place + 0.5 : place - LAST_IN_FRONT);

export interface Cell {
  x: number;
  y: number;
}

/**
 * For each place how far it lies behind the front, and how high: from the top down, as players have lined them up. Places
 * use the whole floor, and each lies in a gap between those before: wings and tails have room, and no bar lies on another's
 * boots.
 */
const cells = [
  [0, 1.2],
  [0, 3.15],
  [0, 5.1],
  [1.25, 2.15],
  [2.45, 3.15],
  [1.25, 4.1],
  [2.45, 5.05],
];
/** How much further back a rank stands that has nobody behind it, in parts of a step. */
const ALONE_BACK = 0.45;
/** How much further back the middle of such a rank stands. */
const MIDDLE_BACK = 0.9;
/** Columns of the attacker's and the defender's front. */
const front = [3.95, 6.05];

/** Where a boss stands that fights alone. */
export const LONE: Cell = { x: 7.5, y: 2.95 };

/** Ranks lean back towards the near edge, so that nobody is hidden behind another. */
const LEAN = 0.04;

export function homeOf(place: number, camp: Camp, hasBack = true): Cell {
  const [behind, y] = cells[place - 1];
  const step = hasBack ? behind : ALONE_BACK + (place === 2 ? MIDDLE_BACK : 0);
  const x = front[camp] + (camp ? 1 : -1) * (LEAN * (y - LONE.y) + step);
  return { x: Math.round(100 * x) / 100, y };
}
