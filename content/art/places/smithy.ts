/*
 * Draws a furnace and an anvil as separate pieces around their own origin, and a whole room as a
 * backdrop in two moods. The room does not include the two pieces, so whoever uses them has to
 * place them. The furnace is a list from back to front: legs and handles first, then belly, rim
 * and lid, and the glowing door last, enlarged by 1.35.
 */
import { GOLD, INK } from '../brush/colour';
import { flat, line, oval, pen, rod, solid } from '../brush/ink';
import { inlay } from '../brush/lettering';
import { glow, soft } from '../brush/light';
import { at, each, pair, quiet, times, turned } from '../brush/place';
import { even } from '../brush/shape';
import { slabs } from '../buildings/walls';
import { smallCrate, smallJar, smallLantern, smallSword, spear } from '../things/village';
import { scene } from './scene';

/**
 * Serves twice, as the dark opening that holds the flames and as a gold line of 3 on top of its
 * outline of 5, so both stay in step. The flames start at y -50, 4 below the opening, and leave no
 * dark strip under the fire.
 */
const MOUTH = 'M-46 -54V-100Q-46 -136 0 -136T46 -100V-54Z';
/** The open door of the furnace, with its fire. */
const door = [
  solid(MOUTH, '#4a1410', {
    on:
      flat('M-40 -50V-84Q-24 -112 -14 -92Q0 -132 14 -94Q28 -110 40 -82V-50Z', '#f7622a') +
      flat('M-28 -50V-72Q-14 -92 -6 -76Q4 -104 12 -76Q22 -88 28 -70V-50Z', '#ffc23a') +
      flat('M-12 -50Q-12 -74 0 -80Q12 -74 12 -50Z', '#fff3b0'),
    width: 5,
  }),
  line(MOUTH, GOLD, 3),
];
/** A bronze furnace on three legs. Its open door has room for a figure. */
export const furnace = [
  pair(78, 0, solid('M-16 -44Q-2 -20 -6 6H20Q24 -20 14 -48Z', '#a8702c')),
  pair(116, -150, rod('M-20 22Q24 30 22 -12T-16 -26', '#d99a3c', 12, INK, 7)),
  solid(even(-196, '60 -196 96 -190 100 -178', '126 -150 134 -70 92 -34', '60 -14 20 -12 0 -12'), '#c98a34', {
    on:
      flat('M40 -200H140V0H0Q96 -60 40 -200Z', '#965c20') +
      flat('M-92 -172Q-116 -110 -84 -56Q-72 -50 -66 -54Q-96 -110 -70 -176Z', '#f0c878') +
      line('M-130 -158H130M-130 -58H130', '#7a4a1c', 5),
  }),
  pair(92, -104, inlay('sea-dragon', 30, '#7a4a1c')),
  solid('M-112 -176H112V-194H-112Z', '#e8b04a', { on: flat('M30 -200H120V-170H30Z', '#b87a2c') }),
  solid('M-92 -194Q-80 -240 0 -242T92 -194Z', '#d99a3c', {
    on: flat('M20 -250H100V-190H10Q50 -214 20 -250Z', '#a86a24') + line('M-90 -208Q0 -226 90 -208', '#7a4a1c', 4),
  }),
  solid(even(-276, '14 -276 20 -264 14 -254', '12 -248 14 -244 16 -240'), '#f2c14e'),
  times(5, (k) => at(-56 + k * 28, -214 - (k % 2) * 5 - (2 - Math.abs(k - 2)) * 4, oval(0, 0, 5, 3.5, '#ff9a3a'))),
  at(0, 18, door, 1.35),
].join('');

/** An anvil on its block, with its horn to the right. */
export const anvil =
  solid('M-40 -8H44Q54 -20 70 -22V-32H-50Q-46 -14 -40 -8Z', '#8a94ac', { on: flat('M10 -40H80V0H10Z', '#626c88') }) +
  solid('M-20 -8H24L32 22H-28Z', '#626c88') +
  solid('M-44 22H48V52H-44Z', '#8a5a34', { on: line('M-44 36H48', '#6a4026', 3) });

/** Colours of the smithy by its fire: a normal one, and a blue one. */
const lights = {
  fire: { light: '#ff9a4a', wall: '#4a2c30', bricks: ['#6a4444', '#5e3a3e', '#74504a'], floor: ['#7a5450', '#654240'] },
  spirit: {
    light: '#5aa8ff',
    wall: '#242c50',
    bricks: ['#46507e', '#3c4672', '#505c88'],
    floor: ['#565e86', '#464e74'],
  },
};

/**
 * The kind changes nothing but four colour values; shapes and positions are the same for both. The
 * window, lanterns, tools and sparks keep their own colours, so they look alike in either light.
 */
export function smithy(kind: keyof typeof lights): string {
  // A further kind needs three bricks and two floor colours, because the wall picks with % 3 and
  // the floor uses one colour for the ground and one for the slabs. Row 0 starts with bricks 0, 1,
  // 2 and row 1 with 2, 0, 1, so neighbours in a row differ. Odd rows shift left by 46, half a
  // step of 92, and the eight bricks still reach x 646.
  const { light, wall, bricks, floor } = lights[kind];
  // The order matters in several places. The glow follows the bricks so that it tints them, the
  // crossbeam follows the posts and covers them where they meet, and the floor from y 470 hides
  // the bottom of the posts, which end at 482. The light on the ground has to come after the
  // floor. The tools are picked by index from a list of four, so a fifth position needs a fifth
  // drawing. Lanterns hang 38 inwards from their post on either side.
  return scene(
    `<rect y="-100" width="640" height="1336" fill="${wall}"/>`,
    quiet(
      '#2c161c',
      times(26, (row) =>
        times(
          8,
          (k) =>
            `<rect x="${k * 92 - (row % 2) * 46 - 40}" y="${-100 + row * 36}" width="88" height="32" rx="5" fill="${bricks[(row * 5 + k * 7) % 3]}"/>`,
        ),
      ),
    ),
    glow(320, 400, 420, light, 0.62),
    // A round window with the night sky, and tools on the walls.
    quiet(
      '#2c161c',
      at(
        158,
        206,
        [
          `<circle r="58" fill="#2a3470" ${pen(12, '#8f5c34')}/><circle cx="16" cy="-14" r="17" fill="#fff3d0"/>`,
          line('M-54 0H54M0 -54V54', '#8f5c34', 6),
        ],
        0.8,
      ),
    ),
    at(484, 176, [
      rod('M-70 0H70', '#a8703c', 8),
      each([-50, -18, 16, 50], (x, k) =>
        at(
          x,
          12,
          [
            turned(180, spear(46)),
            turned(180, at(0, -30, smallSword(80), 0.7)),
            rod('M0 -6V44', '#8a5a34', 5) + solid('M-17 40H17V62H-17Z', '#8a94ac'),
            solid('M0 -4L20 6V26Q20 44 0 52Q-20 44 -20 26V6Z', '#4f86c8', { on: line('M0 0V52M-20 22H20', GOLD, 4) }),
          ][k],
        ),
      ),
    ]),
    each(
      [
        [22, 476],
        [618, 476],
      ],
      ([x, y]) =>
        at(x, y, [
          rod('M0 0V-700', '#7a4a30', 26),
          line('M-6 0V-700', '#a06a44', 5),
          solid('M-24 6H24V-12H-24Z', '#6a5a60'),
          at(x < 320 ? 38 : -38, -316, [glow(0, 0, 60, '#ffb03a', 0.7), smallLantern('#f7a83a')], 1.1),
        ]),
    ),
    rod('M-10 120H650', '#7a4a30', 24) + line('M-10 114H650', '#a06a44', 5),
    quiet('#2c161c', solid('M-20 470H660V1260H-20Z', floor[0], { on: slabs(320, 470, 900, 330, floor[1]) })),
    soft(20, oval(320, 610, 280, 64, light, 'opacity=".6"')),
    at(554, 600, [
      solid('M-46 40L-20 -30H26L52 40Z', '#a8683a', { on: line('M-40 24H46M-34 8H40M-28 -8H34', '#6a3c20', 4) }),
      solid('M-24 -28H30L24 -44H-18Z', '#c9884c'),
    ]),
    at(584, 690, smallJar, 1.1),
    at(558, 706, smallJar),
    at(46, 720, smallCrate, 1.1),
    at(74, 732, smallCrate),
    at(58, 698, smallCrate, 0.9),
    times(
      34,
      (k) =>
        `<circle cx="${120 + ((k * 97) % 400)}" cy="${190 + ((k * 61) % 420)}" r="${1.6 + (k % 3)}" fill="#ffcf6b" opacity="${0.5 + (k % 4) * 0.12}"/>`,
    ),
  );
}
