/*
 * Builds one background as a complete SVG, painted from back to front: wall, floor, spotlight,
 * sparks, curtains and the upper curtain. The text is put together once when the module loads, so
 * the constants and the curtain must stand above it. Wall, floor, light and side curtains take
 * their heights from `FLOOR`, so the stage can be raised or lowered in one place.
 */
import { hues } from '../banners/hues';
import { valance } from '../banners/indoors';
import { dark, light } from '../brush/colour';
import { fill, line, oval, solid } from '../brush/ink';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { at, flipped, over, times } from '../brush/place';
import { spark, strewn } from '../land/air';
import { ground } from '../make';

// The stage of the day's hero, with a red curtain and a spotlight.

const [deep, , shine] = hues.jade;
const RED = '#c8342c';
/** Height at which the floor of the stage begins. */
const FLOOR = 880;
/**
 * The axis of the spotlight: both beams, the glow and the bright oval on the floor are centred on
 * it.
 */
const MIDDLE = WIDTH / 2;

/**
 * The left curtain, which is mirrored for the right side. It starts at x -10, so its outer outline
 * falls outside the picture. Each dark fold has a light one 9 units to its left. Folds lie 26
 * apart at the top but 22 at the foot, as the cloth narrows from 112 to 96.
 */
const curtain = solid(`M-10 0H112Q120 420 86 700Q70 860 96 ${FLOOR + 40}H-10Z`, RED, {
  width: 4,
  on: times(4, (k) =>
    over(
      line(`M${14 + k * 26} 0Q${20 + k * 27} 420 ${6 + k * 22} ${FLOOR + 40}`, dark(RED, 0.4), 7),
      line(`M${5 + k * 26} 0Q${11 + k * 27} 420 ${-3 + k * 22} ${FLOOR + 40}`, light(RED, 0.25), 3),
    ),
  ),
});

/**
 * The lines of the floor lie at `k * k * 9` below its start, at 0, 9, 36, 81 and so on, and the
 * growing gaps make the floor seem to come nearer. The floor begins 6 above `FLOOR`, over the end
 * of the wall, and its height has the same 6 added so that it still ends at `HEIGHT`.
 */
const theatre = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, FLOOR, dark(deep, 0.4), deep),
  times(17, (k) => line(`M${k * 40} 0Q${k * 40 + 9} 440 ${k * 40} ${FLOOR}`, dark(deep, 0.35), 8, 'opacity=".6"')),
  band(FLOOR - 6, HEIGHT - FLOOR + 6, '#d89a5c', '#7a4028'),
  times(7, (k) => line(`M0 ${FLOOR + k * k * 9}H${WIDTH}`, '#6a3820', 3)),
  fill(`M${MIDDLE - 50} 0H${MIDDLE + 50}L${MIDDLE + 250} ${FLOOR + 6}H${MIDDLE - 250}Z`, shine, 0.2),
  fill(`M${MIDDLE - 26} 0H${MIDDLE + 26}L${MIDDLE + 180} ${FLOOR + 10}H${MIDDLE - 180}Z`, shine, 0.22),
  glow(MIDDLE, 560, 300, shine, 0.5),
  oval(MIDDLE, FLOOR + 8, 250, 36, light(shine, 0.5), 'opacity=".7"'),
  strewn(33, 26, spark, { x0: 130, x1: 510, from: 260, to: 820, size: [0.6, 1.5] }),
  curtain,
  at(WIDTH, 0, flipped(curtain)),
  // The upper curtain hangs low enough to show under the header of the lowest screens.
  at(0, 196, valance(RED, 56)),
  fill(`M0 0H${WIDTH}V196H0Z`, RED),
)}</svg>`;

export default [ground('270_bg_jpg', theatre, { groups: ['270'] })];
