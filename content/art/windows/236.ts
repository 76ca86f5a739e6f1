/*
 * Draws the parts of the gauntlet's window and the ground on which they lie. The round places for
 * the next, past and later opponents come from one function and have the same size, so one can
 * replace another without a shift. The ground stacks a field, a shade along the upper edge and a
 * meadow that carries the road and a camp. The meadow has its own coordinates and is moved down as
 * a whole when the ground is put together.
 */
import { dark, INK, light } from '../brush/colour';
import { document } from '../brush/document';
import { dot, flat, line, oval, pen, rect, solid } from '../brush/ink';
import { glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { at, each, over, quiet } from '../brush/place';
import { tent } from '../buildings/outskirts';
import { fields } from '../fields/fields';
import { ground, windowSheet } from '../make';
import { bush, flowers, grassTufts } from '../plants/herbs';
import { panda } from '../things/animals';
import { campfire, pennon, smallCrate, smallJar } from '../things/village';

// Pictures of the gauntlet: a road over a meadow, with a round place for each opponent.

const tab = (color: string) => ({
  width: 88,
  height: 60,
  body: over(
    solid('M12 3H76L85 30L76 57H12L3 30Z', color, { shade: 5, width: 3.6 }),
    line('M15 9H73', light(color, 0.5), 3),
  ),
});

/** The round place of an opponent. The next opponent's place shines. */
const place = (color: string, rim: string, isNext = false) => ({
  width: 184,
  height: 184,
  body: over(
    isNext ? glow(92, 92, 92, '#ffe27a', 0.9) : '',
    dot(92, 92, 84, rim, { width: 4 }),
    '<clipPath id="round"><circle cx="92" cy="92" r="76"/></clipPath><g clip-path="url(#round)">',
    rect(0, 0, 184, 184, 0, color),
    isNext ? rays(92, 92, 130, '#fff6d0', 0.9, 16) : '',
    flat('M0 132Q92 120 184 132V184H0Z', dark(color, 0.24)),
    oval(92, 150, 52, 8, dark(color, 0.45), 'opacity=".6"'),
    '</g>',
    `<circle cx="92" cy="92" r="76" fill="none" ${pen(3)}/>`,
  ),
});

/** The place of the player's waiting hero. */
const hero = {
  width: 152,
  height: 180,
  body: over(
    solid('M6 14Q76 -6 146 14V172Q76 184 6 172Z', '#f5b93f', { shade: 6, width: 4 }),
    '<clipPath id="card"><path d="M16 22Q76 6 136 22V163Q76 173 16 163Z"/></clipPath><g clip-path="url(#card)">',
    rect(0, 0, 152, 180, 0, '#8fd0ec'),
    rays(76, 90, 150, '#e8f8ff', 0.9, 16),
    flat('M0 146Q76 136 152 146V180H0Z', '#5a9ab8'),
    '</g>',
    `<path d="M16 22Q76 6 136 22V163Q76 173 16 163Z" fill="none" ${pen(3)}/>`,
  ),
};

/**
 * The tick is stroked twice, 21 wide in ink and then 12 wide in green, which leaves an outline of
 * 4.5 on either side.
 */
const CHECK = 'M12 34L30 50L60 14';
/**
 * The road runs right along y = 448, swings back to the left and ends going right at (520, 730).
 * These are the meadow's coordinates. The ground adds 100 to y, so on the screen the road starts
 * at 548 and ends at 830.
 */
const ROAD = 'M120 448H512Q640 470 590 540C560 606 150 560 66 650Q20 690 120 730H520';
/**
 * Later entries cover earlier ones, so the road comes last, above the grass and the bushes. Its
 * three strokes share one path: 25 of ink, 19 of brown, which leaves a rim of 3, and a pale one
 * whose dashes of 0.1 and gaps of 22 make a row of points. The lower layers of grass each reach
 * down to 1260 and hide the ones before them, so they must stay in the order from far to near.
 */
const meadow = over(
  quiet(
    '#5c8a44',
    solid('M-20 452Q150 424 330 446T660 436V1260H-20Z', '#a8d878', {
      on: line('M-20 458Q150 430 330 452T660 442', '#d4f0a0', 8),
    }),
    flat('M-20 560Q200 530 400 566T660 550V1260H-20Z', '#9ccf6c'),
    flat('M-20 860Q220 836 420 864T660 852V1260H-20Z', '#8cc25e'),
    grassTufts(36, 60, [10, 470, 630, 980], '#74a84c'),
    each(
      [
        [20, 850],
        [610, 846],
        [300, 596],
        [90, 880],
      ],
      ([x, y]) => at(x, y, bush('#74b04a'), 0.9),
    ),
    each(
      [
        [230, 868],
        [430, 862],
        [560, 600],
      ],
      ([x, y]) => at(x, y, flowers(), 0.8),
    ),
  ),
  // The team's camp. Only tall screens show it.
  quiet('#4a5a3a', [
    at(112, 960, tent, 1.25),
    at(212, 972, campfire, 1.3),
    at(318, 970, panda()),
    at(440, 972, smallCrate, 1.9),
    at(480, 974, smallJar, 1.7),
    at(566, 970, pennon(118, '#e0483c', 'crossed-swords')),
  ]),
  line(ROAD, INK, 25),
  line(ROAD, '#6b4a2c', 19),
  line(ROAD, '#ffeec4', 9, 'stroke-dasharray="0.1 22"'),
);

/** The shade of leaves along the upper edge. */
const shade = over(
  '<linearGradient id="leaves" x2="0" y2="1"><stop offset=".3" stop-color="#4f9a80"/><stop offset="1" stop-color="#4f9a80" stop-opacity="0"/></linearGradient>',
  `<rect width="${WIDTH}" height="400" fill="url(#leaves)"/>`,
);

/**
 * Only the next opponent's place passes true, which adds the glow behind the rim and the rays
 * inside the clip. In the ground, the shade is solid for the first 30% of its 400 units, down to
 * 120, and is gone at 400, above the meadow's upper edge.
 */
export default [
  windowSheet('236', {
    '236_1': tab('#8f8088'),
    '236_6': tab('#2f7a6c'),
    '236_7': tab('#f5b93f'),
    /** The arrow below the tab whose stage the window shows. */
    chosen: { width: 32, height: 18, body: solid('M3 3H29L16 16Z', '#f5b93f', { width: 3 }) },
    next: place('#ffd27a', '#ffc638', true),
    past: place('#7fb8ae', '#3f9484'),
    later: place('#b4aebc', '#a08c70'),
    won: { width: 72, height: 64, body: line(CHECK, INK, 21) + line(CHECK, '#7fe04a', 12) },
    hero,
    light: { width: 216, height: 250, body: glow(108, 125, 108, '#fff0a0', 1, 125) },
  }),
  ground('236_bg_jpg', document(WIDTH, HEIGHT, over(fields[7][0](), fields[7][1](), shade, at(0, 100, meadow))), {
    groups: ['236'],
  }),
];
