/*
 * Draws small marks that are laid over other pictures: a dot, rating stars and a tilted stamp.
 */
import { dot, pen, rect, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { at, list, over } from '../brush/place';
import { star } from '../brush/shape';

/** The red dot on things that wait for the player. */
export const redDot = (x: number, y: number) =>
  over(dot(x, y, 10, '#ff3b2f', { width: 3 }), dot(x - 3, y - 3, 2.8, '#ffc9bd', { width: 0 }));

export const UNREACHED = '#b9a07c';

/**
 * The star is 76 across plus its outline, about 84 in all, so size is roughly its final width.
 */
export const starMark = (x: number, y: number, size = 30, color = '#ffc83a') =>
  at(x, y, solid(star(38, 17.5), color, { shade: 6, width: 7 }), size / 84);

/**
 * The x is the middle of the first star. With reached 3, stars 0 to 2 pass undefined and get the
 * default gold.
 */
export const starRow = (x: number, y: number, reached: number, size = 30) =>
  over(list(5, (k) => starMark(x + k * size * 0.96, y, size, k < reached ? undefined : UNREACHED)));

export const stamp = (x: number, y: number, label: string) =>
  at(
    x,
    y,
    [
      rect(-58, -24, 116, 48, 8, 'none', pen(4, '#c8402a')),
      rect(-52, -18, 104, 36, 4, 'none', pen(1.5, '#c8402a')),
      write(label, 0, 0, 26, { to: 'middle', ink: 0, color: '#c8402a' }),
    ],
    1,
    -9,
  );
