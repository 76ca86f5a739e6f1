/*
 * Draws the night hill as a background and exports five lanterns in three states. Neighbouring
 * stops are joined by flights of steps, drawn before the trees and clouds so that these can
 * overlap them. The lanterns combine a list of shape functions with a set of three colours, so a
 * state is a change of paint and glow while the outlines stay the same.
 */
import { dark, light } from '../brush/colour';
import { dot, line, rect, solid } from '../brush/ink';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { at, each, list, over, times, turned } from '../brush/place';
import { box } from '../brush/shape';
import { hall, tiled } from '../buildings/halls';
import { cloud, starlight } from '../land/sky';
import { ground } from '../make';
import { pine } from '../plants/trees';
import { disk, ridge } from '../vista';

// The hill of the challenge at night: steps lead from lantern to lantern up to a hall below the moon.

/** Feet of the lanterns, the lowest first. The picture begins 100 above the stage. */
const stops = [
  [194, 900],
  [333, 765],
  [518, 686],
  [128, 585],
  [327, 433],
  [540, 406],
];

/**
 * The ground below y 1080 is a lighter tint of this ridge colour, so both change together.
 */
const NEAR = '#2f3068';

/**
 * Lays eleven steps between two stops, beginning at the upper one, so that a lower step paints
 * over the one above it.
 */
const stairs = ([x1, y1]: number[], [x2, y2]: number[]) =>
  list(11, (k) => {
    // Runs from 1 at the upper stop down to 1/11, so no step lies on the lower stop itself.
    const share = 1 - k / 11;
    // Half of the step's width, from 30 at the upper stop to about 22.7 at the last step.
    const half = 22 + 8 * share;
    // For the first flight, from 194, 900 to 333, 765, the first step lands on 333, 765 and the
    // last near 206.6, 887.7.
    return at(x1 + (x2 - x1) * share, y1 + (y2 - y1) * share, [
      solid(`M${-half} -7H${half}V8H${-half}Z`, '#8a86b8', { ink: '#2a2448', width: 2.4 }),
      line(`M${3 - half} 4H${half - 3}`, dark('#8a86b8', 0.3), 4),
    ]);
  });

/**
 * Because the stops are sliced from the second on, index k in the full list is the stop before
 * each target, which gives five flights for six stops. The pines grow from 0.7 at y 480 to 1.6 at
 * y 1300 for depth. The glow follows the hall so that its light falls over the building.
 */
const hill = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#1c1a4a', '#2f2f7a', '#4a4a9a', '#2a2a5a'),
  starlight(5, 60, 620),
  disk(420, 250, 48),
  ridge(700, '#3a3a7c', [60, 240], [330, 420], [600, 300]),
  ridge(980, NEAR, [-20, 520, 320], [320, 660, 360], [660, 560, 320]),
  rect(0, 1080, WIDTH, 306, 0, light(NEAR, 0.45)),
  at(548, 402, hall(84, tiled('#2f5f80')), 0.72),
  glow(548, 376, 130, '#ffca7a', 0.4),
  stops.slice(1).map((to, k) => stairs(stops[k], to)),
  [
    [40, 780, 1],
    [604, 900, 1.1],
    [590, 560, 0.8],
    [30, 480, 0.7],
    [70, 1030, 1.2],
    [570, 1110, 1.3],
    [180, 1190, 1.4],
    [470, 1270, 1.5],
    [30, 1300, 1.6],
  ].map(([x, y, size]) => at(x, y, pine('#2f5a5a'), size)),
  [
    [70, 690],
    [590, 800],
    [250, 600],
    [330, 1090],
    [600, 1220],
  ].map(([x, y], k) => at(x, y, cloud(k + 3, 62, { shade: '#5a5aa0' }), 0.8)),
)}</svg>`;

/**
 * The three colours are roles, not fixed areas: the drum takes heart for its large surface and
 * body for its bars, while the round lantern does the reverse. Caps and tassels use trim.
 */
interface Paint {
  body: string;
  heart: string;
  trim: string;
}
/**
 * Here y is the upper edge and the height is 13. On the round lantern -58 and 46 therefore cover
 * the body's edges at -50 and 50.
 */
const cap = (y: number, trim: string, half = 32) => solid(box(-half, y, 2 * half, 13, 4), trim, { width: 3 });
/**
 * The default of 60 starts just below a cap that ends at 59. The carp has no cap and passes 50, as
 * its body ends at 46.
 */
const tassels = ({ trim }: Paint, y = 60) => line(`M-8 ${y}V${y + 24}M0 ${y}V${y + 30}M8 ${y}V${y + 24}`, trim, 4);
/**
 * The tip lies at 16 - long, so a length of 84 reaches up to -68, while the base stays at 22. The
 * lotus draws its outer petals first, and the more upright ones cover their inner edges.
 */
const petal = (turn: number, color: string, long = 74) =>
  turned(turn, solid(`M0 ${16 - long}Q26 -20 0 22Q-26 -20 0 ${16 - long}Z`, color, { shade: 5, width: 3.2 }));

/** Large lanterns: a round one, a drum, a lotus, a palace lantern and a carp. Lanterns next to each other differ. */
const shapes: ((paint: Paint) => string)[] = [
  (paint) =>
    solid('M-40 -50H40Q76 -34 76 0T40 50H-40Q-76 34 -76 0T-40 -50Z', paint.body, { shade: 8, width: 3.6 }) +
    dot(0, 0, 34, paint.heart, { width: 0 }) +
    times(3, (k) => line(`M${-34 + 34 * k} -49Q${-52 + 52 * k} 0 ${-34 + 34 * k} 49`, dark(paint.body, 0.3), 3)) +
    cap(-58, paint.trim) +
    cap(46, paint.trim) +
    tassels(paint),
  (paint) =>
    solid('M-46 -46H46Q54 0 46 46H-46Q-54 0 -46 -46Z', paint.heart, { shade: 7, width: 3.6 }) +
    each([-30, 0, 30], (x) => solid(box(x - 5, -44, 10, 88), paint.body, { width: 2.4 })) +
    cap(-58, paint.trim, 56) +
    cap(44, paint.trim, 56) +
    each([-46, 46], (x) => line(`M${x} 58V82`, paint.trim, 4)) +
    tassels(paint),
  (paint) =>
    each([-78, 78, -52, 52], (turn) => at(0, 26, petal(turn, paint.body, 84))) +
    each([-26, 26, 0], (turn) => at(0, 26, petal(turn, light(paint.body, 0.3), 88))) +
    at(0, 30, petal(0, paint.heart, 56)) +
    solid('M-50 40Q0 28 50 40Q36 60 0 60T-50 40Z', paint.trim, { width: 3 }) +
    tassels(paint),
  (paint) =>
    solid('M-44 -30H44L36 44H-36Z', paint.body, { shade: 7, width: 3.6 }) +
    each([-23, 0, 23], (x) => solid(box(x - 9, -20, 18, 54, 3), paint.heart, { width: 2.4 })) +
    solid(
      'M-78 -22Q-50 -32 -34 -58H34Q50 -32 78 -22Q80 -34 84 -36Q84 -16 66 -14H-66Q-84 -16 -84 -36Q-80 -34 -78 -22Z',
      paint.trim,
      { width: 3.4 },
    ) +
    each([-72, 72], (x) => line(`M${x} -12V14`, paint.trim, 4) + dot(x, 18, 5, paint.body, { width: 2.4 })) +
    cap(44, paint.trim) +
    tassels(paint),
  (paint) =>
    solid('M34 0Q58 -40 82 -40Q70 -14 74 0Q70 14 82 40Q58 40 34 0Z', paint.trim, { shade: 4, width: 3.4 }) +
    solid('M-24 -40Q0 -70 26 -54L16 -30Z', paint.trim, { width: 3.2 }) +
    solid('M-76 4Q-56 -46 -6 -44Q36 -40 50 0Q36 42 -6 46Q-54 46 -76 4Z', paint.body, { shade: 8, width: 3.6 }) +
    times(3, (k) => line(`M${-8 + k * 18} ${-26 + k * 4}q12 13 0 26q12 13 0 ${26 - k * 6}`, paint.heart, 4.5)) +
    dot(-44, -8, 11, '#fff6dc', { width: 3 }) +
    dot(-46, -8, 5, '#2a1408', { width: 0 }) +
    solid('M-14 14Q8 18 14 36Q-6 38 -18 28Z', paint.heart, { width: 2.6 }) +
    tassels(paint, 50),
];
/** The lanterns in one state, below the points where they hang. */
const lanterns = (paint: Paint, isLit = true): string[] =>
  shapes.map((shape) =>
    at(0, 74, [isLit ? glow(0, 0, 84, '#ffb45a', 0.75) : '', line('M0 -74V-50', '#2a1408', 5), shape(paint)]),
  );
/** Lanterns whose fights are won, the one that is next, and those after it. */
export const lit = lanterns({ body: '#e8432c', heart: '#ffcf6a', trim: '#f2c14e' });
/**
 * The three lists keep the order of the shapes, so one index picks the same lantern in another
 * state.
 */
export const next = lanterns({ body: '#f2a93a', heart: '#fff0a8', trim: '#ffd873' });
/**
 * Passing false puts an empty string in place of the glow; position and cord stay the same, so the
 * states can be swapped without a jump.
 */
export const unlit = lanterns({ body: '#5a5a92', heart: '#7d7db8', trim: '#8a86a8' }, false);

export default [ground('256_bg_jpg', hill, { groups: ['256'] })];
