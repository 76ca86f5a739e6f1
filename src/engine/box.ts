import type { Rectangle } from 'pixi.js';

/** Left, top, right and bottom edge. */
export type Box = [left: number, top: number, right: number, bottom: number];

/** How much of two boxes is the same place. */
export function shared(a: Box, b: Box): number {
  const width = Math.min(a[2], b[2]) - Math.max(a[0], b[0]);
  const height = Math.min(a[3], b[3]) - Math.max(a[1], b[1]);
  return Math.max(0, width) * Math.max(0, height);
}

/** How much of a box lies under others. */
export const covered = (box: Box, others: Box[]): number => others.reduce((sum, other) => sum + shared(box, other), 0);

export const boxOf = ({ left, top, right, bottom }: Rectangle): Box => [left, top, right, bottom];
