/*
 * Draws two unrelated backdrops. The first stacks summits, cloud banks and a camp from far to
 * near, above a plain of snow. The second cuts the screen in two along one jagged path, which
 * serves both as the edge of the two coloured halves and as the lightning drawn over their seam.
 */
import { mix } from '../brush/colour';
import { fill, line, solid } from '../brush/ink';
import { band, glow, rays } from '../brush/light';
import { at, each, over, quiet, spots, times } from '../brush/place';
import { tent } from '../buildings/outskirts';
import { cloudBank, puff } from '../land/sky';
import { pine } from '../plants/trees';
import { fireBowl, pennon } from '../things/village';
import { heaven, scene } from './scene';

// Places of the peak battles: snowy summits, and a ground with a red and a blue side.

/** A steep summit. Snow runs down it in tongues, and its right side lies in the shade. */
function summit(x: number, foot: number, half: number, high: number, color: string) {
  // Turns shares of the mountain into a point: `side` runs from -1 to 1 across the foot, `down`
  // from 0 at the top to 1 at the foot. With x 196, foot 640, half 190 and high 190, to(-1, 1)
  // gives "6 640".
  const to = (side: number, down: number) => `${x + side * half} ${foot - high * (1 - down)}`;
  const d = `M${to(-1, 1)}Q${to(-0.42, 0.52)} ${to(-0.1, 0.06)}Q${to(0, -0.04)} ${to(0.1, 0.06)}Q${to(0.4, 0.5)} ${to(1, 1)}Z`;
  // Starts above the top and zigzags back along its lower edge, where the tongues hang to 0.56,
  // 0.62 and 0.5 of the way down. Like the shade, it sticks out past the outline and counts on
  // `solid` to cut it off there.
  const snow = `M${to(-0.5, -0.1)}H${x + half * 0.5}V${foot - high * 0.62}L${to(0.34, 0.44)}L${to(0.24, 0.34)}L${to(0.12, 0.56)}L${to(0.02, 0.38)}L${to(-0.1, 0.62)}L${to(-0.2, 0.36)}L${to(-0.34, 0.5)}L${to(-0.5, 0.3)}Z`;
  const shade = `M${to(0.02, -0.1)}L${to(0.1, 0.3)}L${to(0.04, 0.5)}L${to(0.22, 0.76)}L${to(0.16, 1.02)}H${x + half}V${foot - high}Z`;
  return solid(d, color, { on: fill(snow, '#ffffff') + fill(shade, '#26407a', 0.22), width: 3 });
}

/** A camp of climbers below the summits. Only high screens show it. */
const camp = over(
  spots('44 650 1, 118 662 0.74, 598 652 1, 528 664 0.7', (x, y, size) =>
    at(x, y, pine('#4f8a8c', { snow: '#ffffff' }), size),
  ),
  spots('196 660, 444 660', (x, y) => at(x, y, pennon(84, '#e2502e'), 0.9)),
  spots('248 662, 392 662', (x, y) => at(x, y, fireBowl())),
  at(320, 660, tent),
);

export const peakGround = scene(
  heaven('#2f7fd0', '#6fb4ea', '#c4e6f8', '#eef8fd', '#dcecf8'),
  glow(320, 320, 330, '#fffbe4', 0.9),
  rays(320, 320, 560, '#ffffff', 0.5, 18),
  at(96, 214, puff, 0.9),
  at(566, 262, puff, 0.8),
  quiet(
    '#6f92c4',
    summit(196, 640, 190, 190, '#a9c6ea'),
    summit(452, 640, 200, 214, '#a9c6ea'),
    summit(322, 660, 210, 150, '#bdd4f0'),
  ),
  quiet('#35548c', summit(16, 700, 190, 380, '#6f93cc'), summit(632, 700, 196, 410, '#6f93cc')),
  cloudBank(61, 680, 640, 58, '#ffffff', '#b4cfe8'),
  camp,
  cloudBank(62, 680, 760, 70, '#f4fafe', '#c4d9ec'),
  band(760, 520, '#f4fafe', '#d4e6f4'),
);

/** The border between the two sides: a bolt of lightning across the screen. */
const [LEFT, RIGHT] = [622, 500];
/**
 * The path stays open so that a caller can close it upwards or downwards. The steps back from x
 * 196 to 182 and from 380 to 366 make the kinks, and both ends lie 10 outside a screen 640 wide.
 */
const bolt = (by: number) =>
  `M-10 ${LEFT + by}L196 ${590 + by * 0.7}L182 ${608 + by}L380 ${536 + by}L366 ${560 + by * 0.6}L650 ${RIGHT + by}`;

/**
 * Has no outline of its own, since the bolt covers the seam. Both sides centre their light on 320,
 * 560, so the rays seem to burst from one point on the border.
 */
const side = (colors: [string, string], d: string, beam: string) =>
  over(
    solid(d, mix(...colors, 0.5), {
      width: 0,
      on: over(glow(320, 560, 620, colors[0], 1), rays(320, 560, 900, beam, 0.34, 22)),
    }),
  );

/**
 * The three strokes follow the same path from widest to narrowest, which leaves a dark rim of (22
 * - 14) / 2 = 4 and then a yellow one of 4 around the pale core.
 */
export const draftGround = scene(
  side(['#f0644a', '#8e1f28'], `${bolt(0)}V-110H-10Z`, '#ffc08a'),
  side(['#4aa4f0', '#1b3f9a'], `${bolt(0)}V1250H-10Z`, '#c4ecff'),
  each(
    [
      [22, '#7a2c08', 0.35],
      [14, '#ffd94a', 1],
      [6, '#fffbe0', 1],
    ],
    ([width, color, opacity]) => line(bolt(0), String(color), Number(width), `opacity="${opacity}"`),
  ),
  times(14, (k) => {
    // The remainders scatter the sparks the same way on every run, within x 40 to 599 and y 500 to
    // 629: k 4 lands at 172, 614.
    const [x, y] = [40 + ((k * 173) % 560), 500 + ((k * 61) % 130)];
    return fill(`M${x} ${y - 7}L${x + 3} ${y}L${x} ${y + 7}L${x - 3} ${y}Z`, '#fff3b0', 0.9);
  }),
);
