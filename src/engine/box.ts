import type { Rectangle } from 'pixi.js';

export type Box = [left: number, top: number, right: number, bottom: number];

/** The area that two boxes share. */
export function shared(a: Box, b: Box): number {
  const width = Math.min(a[2], b[2]) - Math.max(a[0], b[0]);
  const height = Math.min(a[3], b[3]) - Math.max(a[1], b[1]);
  return Math.max(0, width) * Math.max(0, height);
}

/** The area of a box that lies under others. Where the others overlap, the area counts several times. */
export const covered = (box: Box, others: Box[]): number => others.reduce((sum, other) => sum + shared(box, other), 0);

export const boxOf = ({ left, top, right, bottom }: Rectangle): Box => [left, top, right, bottom];
