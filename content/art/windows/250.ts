/*
 * Draws the background of the hall and the picture above its ranking, and exports both for window
 * 250. One curtain serves both sides of the background through mirroring.
 */
import { dark, GOLD } from '../brush/colour';
import { document } from '../brush/document';
import { inked, line, rod, solid } from '../brush/ink';
import { sign } from '../brush/lettering';
import { band, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { at, over } from '../brush/place';
import { ground, windowSheet } from '../make';
import { rosette } from '../things/signals';
import { hungLantern } from '../things/yard';

// Pictures of the country's hall, where players donate and are honoured.

const HEART = 240;

/**
 * The straight side lies on x 0 and the free side swings inward. Mirrored at WIDTH, the same shape
 * hangs on the right edge, so x 0 must stay the outer side.
 */
const curtain = solid('M0 90H56Q64 240 30 392H0Z', '#b8302a', {
  shade: 8,
  width: 3.5,
  on: line('M20 90Q26 250 10 390M40 90Q48 220 24 330', '#8a1c1e', 5),
});

/**
 * Rays and glow share one centre, so HEART moves the light as a whole.
 */
const hall = document(
  WIDTH,
  HEIGHT,
  over(
    band(0, HEIGHT, '#8a4a24', '#a8602c', '#5a2418', '#3a1610'),
    rays(WIDTH / 2, HEART, 620, '#ffca7a', 0.45, 20),
    glow(WIDTH / 2, HEART, 260, '#ffd890', 0.7),
    at(0, 0, curtain),
    at(WIDTH, 0, curtain, [-1, 1]),
  ),
);

/**
 * The knob is drawn last to cover the top of the pole at x 0.
 */
const banner = (word: string, color: string) =>
  over(
    rod('M0 0V168', GOLD, 6),
    solid('M4 6H48L40 26L50 48H4Z', color, { shade: 4, width: 3 }),
    at(24, 27, sign(word, 26)),
    `<circle cx="0" cy="-2" r="6" fill="${GOLD}" stroke="${dark(GOLD, 0.6)}" stroke-width="3"/>`,
  );

/**
 * The honour picture is balanced around x 280: lanterns at 64 and 496, banners at 172 and 388.
 */
export default [
  ground('250_bg_jpg', hall, { groups: ['250'] }),
  windowSheet(
    'hall',
    {
      /** The picture above the ranking of honour. */
      honour: {
        width: 560,
        height: 176,
        body: over(
          at(64, 34, hungLantern(), 0.6),
          at(496, 34, hungLantern(), 0.6),
          at(172, 12, banner('荣', '#c9382a')),
          at(388, 12, banner('誉', '#2f74b8'), [-1, 1]),
          at(280, 84, inked(rosette()), 1.5),
        ),
      },
    },
    '250',
  ),
];
