/*
 * Draws a globe, a constellation and the sky behind them. One list of points feeds both the dotted
 * line and the stars, so the two cannot drift apart.
 */
import { dot, flat, line } from '../brush/ink';
import { glow } from '../brush/light';
import { at, each, over } from '../brush/place';
import type { Point } from '../brush/shape';
import { ground, windowSheet } from '../make';
import { armillary, skyGround } from '../places/sky';

/** Stars of the constellation. The client draws its own lights on the same points. */
const sisters: Point[] = [
  [54, 99],
  [162, 66],
  [271, 80],
  [343, 160],
  [451, 198],
  [559, 170],
  [591, 67],
];
/**
 * A star with four points, drawn around 0, 0 and reaching 22 each way.
 */
const ray = 'M0 -22Q3 -3 22 0Q3 3 0 22Q-3 3 -22 0Q-3 -3 0 -22Z';

/**
 * Stars 0, 3 and 6 are larger. The last one's glow reaches 591 + 40 * 1.2 = 639, just inside the
 * width of 640.
 */
export default [
  windowSheet('221', {
    globe: { width: 190, height: 210, body: at(95, 200, armillary, 0.96) },
    sisters: {
      width: 640,
      height: 250,
      body: over(
        line(
          `M${sisters.map((point) => point.join(' ')).join('L')}`,
          '#b9c8ff',
          4,
          'opacity=".55" stroke-dasharray="3 11"',
        ),
        each(sisters, ([x, y], k) =>
          at(
            x,
            y,
            [
              glow(0, 0, 40, '#b9c8ff', 0.6),
              flat(ray, '#dfe6ff', 0, 'opacity=".9"'),
              dot(0, 0, 5, '#ffffff', { width: 0 }),
            ],
            k % 3 ? 0.9 : 1.2,
          ),
        ),
      ),
    },
  }),
  ground('221_bg_jpg', skyGround, { groups: ['221'] }),
];
