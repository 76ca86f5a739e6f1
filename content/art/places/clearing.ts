/*
 * Draws a leafy ground whose light and grass are scattered by multiply-and-remainder sums on the
 * index, so it comes out the same on every load.
 */
import { dark, light } from '../brush/colour';
import { oval } from '../brush/ink';
import { glow } from '../brush/light';
import { at, each, quiet, times } from '../brush/place';
import { tuft } from '../plants/grass';
import { tufts } from '../plants/trees';
import { heaven, scene } from './scene';

/**
 * Also tints the light patches, the tufts and the dark outline.
 */
const LEAVES = '#5fae62';
/**
 * The colours swap sides: for k = 3 the left bush is '#4a9a70' and the right one LEAVES.
 */
const bush = (color: string) =>
  tufts(color, [
    [-34, -8, 26],
    [0, -26, 34],
    [36, -10, 28],
    [4, 6, 30],
  ]);

/** A clearing between trees, seen from above. The adventure's board lies on it. */
export const clearing = scene(
  heaven('#3f8f5c', '#57a86c', '#6fbf78', '#57a86c'),
  glow(320, 500, 420, '#c8f0a0', 0.5, 520),
  times(26, (k) => oval(((k * 197) % 700) - 20, ((k * 331) % 1300) - 90, 60, 9, light(LEAVES, 0.2), 'opacity=".35"')),
  quiet(
    dark(LEAVES, 0.55),
    times(30, (k) => at((k * 211) % 640, ((k * 149) % 1300) - 80, tuft(dark(LEAVES, 0.12)), 0.7)),
    each([-60, 110, 300, 470, 650, 820, 1010, 1180], (y, k) => [
      at(k % 2 ? -8 : 18, y, bush(k % 3 ? LEAVES : '#4a9a70'), 1.3),
      at(k % 2 ? 626 : 652, y + 60, bush(k % 3 ? '#4a9a70' : LEAVES), 1.3),
    ]),
  ),
);
