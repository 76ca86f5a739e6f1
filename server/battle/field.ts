import type { Camp } from '../../src/battle/records';

// Places and cells. 1 to 3 stand in front, 4 to 7 behind them, and from 8 on somebody waits until a place is free.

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

/** Over the whole floor: who stands before somebody hides legs, and no face. */
const heights = [1.65, 3.15, 4.65, 0.9, 2.4, 3.9, 5.4];
/** With nobody behind them the front has all the room, and whoever is in its middle stands back: no bar lies on another's boots. */
const aloneAt = [1.25, 3.15, 5.05];
const BACK = 0.9;
/** Columns of the attacker's and the defender's ranks. Heroes need room for wings, and a boss before the edge. */
const [front, back] = [
  [3.8, 6.2],
  [1.75, 8.05],
];

/** Of a boss that stands alone. */
export const LONE: Cell = { x: 7.5, y: 2.95 };

/** Ranks lean back towards the near edge, so that nobody hides who stands behind. */
const LEAN = 0.1;

export function homeOf(place: number, camp: Camp, hasBack = true): Cell {
  const y = (hasBack ? heights : aloneAt)[place - 1];
  const away = camp ? 1 : -1;
  const step = hasBack || place !== 2 ? 0 : BACK;
  const x = (isInFront(place) ? front : back)[camp] + away * (LEAN * (y - LONE.y) + step);
  return { x: Math.round(100 * x) / 100, y };
}
