/*
 * Holds ready-made drawings for maps, built once at load from shapes joined in painting order,
 * where a later part covers an earlier one. Since they stand on 0, 0, heights are negative y
 * values and a caller can place and scale them without knowing their size. Some parts reach a
 * little below 0 so that the foot looks round or sunk in.
 */
import { GOLD, INK } from '../brush/colour';
import { flat, line, oval, pen, rod, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { at, each, over, quiet, times, turned } from '../brush/place';
import { house, roof, tiled } from '../buildings/halls';
import { block, platform } from '../buildings/walls';
import { crag } from '../land/stones';
import { tree, tufts } from '../plants/trees';

// Landmarks on maps, with their foot at 0, 0.

export const volcano =
  solid('M-86 4Q-52 -20 -34 -84Q-26 -100 -16 -98H18Q28 -100 36 -84Q54 -20 88 4Q0 16 -86 4Z', '#9a5048', {
    on:
      flat('M10 -110H100V16H20Q44 -40 10 -110Z', '#74383c') +
      flat('M-24 -100H26Q30 -70 20 -52Q12 -40 10 -62Q4 -30 -6 -34Q-10 -60 -16 -56Q-26 -66 -24 -100Z', '#ff8a2e') +
      flat('M-14 -100H14Q14 -76 6 -70Q-2 -56 -6 -74Q-14 -80 -14 -100Z', '#ffe07a'),
  }) +
  quiet(
    '#5a3a3c',
    tufts('#a87878', [
      [14, -122, 16],
      [-8, -114, 14],
      [34, -140, 20],
      [10, -146, 15],
    ]),
  );

/**
 * Twelve rays stand 30 degrees apart, from radius 38 to 56. The disc of radius 38 is painted after
 * them and hides their flat bases, so a smaller disc would leave a gap.
 */
export const sundial =
  block(62, 20, 10, '#c9984c', '#f2d088') +
  block(42, 13, 8, '#c9984c', '#f8e2a8') +
  at(0, -46, [
    times(12, (k) => turned(k * 30, solid('M-7 -38L0 -56L7 -38Z', '#ffb53a', { width: 2.5 }))),
    `<circle r="38" fill="${GOLD}" ${pen(3)}/><circle r="27" fill="#fff0b0" ${pen(2.5, '#a8702a')}/>`,
    line('M0 0V-20M0 0L13 8', '#a8502c', 5),
  ]);

/**
 * The lamp room starts at y -104, exactly where the tower ends, and reaches -126, two units behind
 * the roof placed at -124. Change the height of the tower and the glow, lamp room and roof must
 * move with it.
 */
export const lighthouse = over(
  crag(50, 26, '#8fa4b4'),
  solid('M-20 -10L-13 -104H13L20 -10Z', '#fdf6ea', {
    on: flat('M3 -110H24V0H6Z', '#cfd4e4') + flat('M-24 -34H24V-52H-24ZM-24 -72H24V-90H-24Z', '#e0523a'),
  }),
  glow(0, -116, 60, '#fff0a0', 0.9),
  solid('M-13 -104H13V-126H-13Z', '#ffe680'),
  at(0, -124, roof(20, 9, 18, tiled('#3f7fc0'))),
);

/**
 * The eight gold marks sit at radius 50, the middle of the ring between 42 and 58. The platform
 * comes last and covers the bottom of the ring.
 */
export const moonDoor =
  at(0, -66, [
    glow(0, 0, 90, '#d9c4ff', 0.7),
    `<circle r="58" fill="#8a7ac8" ${pen(3)}/><circle r="42" fill="#1f1a5a" ${pen(3)}/>`,
    flat('M18 -32A38 38 0 1 0 18 32A30 30 0 0 1 18 -32Z', '#fff6d0'),
    times(8, (k) => turned(k * 45, at(0, -50, flat('M0 -6 5 0 0 6 -5 0Z', GOLD)))),
  ]) + at(0, -4, platform(42, 12, '#b8acdc'));

/**
 * The pink dots read x and y from two parallel lists by the same index: k = 3 gives 44 and -162.
 * Both lists need nine entries to match the count.
 */
export const worldTree =
  rod('M-4 4Q-14 -40 0 -76M0 -30Q26 -50 34 -70M-4 -44Q-30 -58 -36 -74', '#9a6844', 17) +
  tufts('#7fc84a', [
    [-10, -168, 30],
    [30, -154, 32],
    [-48, -142, 30],
    [6, -134, 36],
    [60, -118, 28],
    [-62, -104, 28],
    [26, -100, 32],
    [-22, -98, 34],
  ]) +
  times(
    9,
    (k) =>
      `<circle cx="${[-50, -20, 14, 44, 66, -64, 0, 30, -34][k]}" cy="${[-140, -168, -150, -162, -116, -100, -110, -92, -88][k]}" r="6" fill="#ff9ab8" ${pen(2)}/>`,
  );

/** An old turtle that carries an island. */
export const turtleIsle =
  oval(0, 6, 92, 12, '#dff8fa', 'opacity=".7"') +
  solid('M58 -6Q70 -34 92 -34Q110 -32 108 -16Q104 -2 84 -2Z', '#6fb08a') +
  `<circle cx="94" cy="-20" r="4" fill="${INK}"/>` +
  solid('M-70 4Q-64 -46 0 -48Q64 -46 70 4Q0 16 -70 4Z', '#b8864a', {
    on:
      flat('M10 -50H80V16H20Q50 -20 10 -50Z', '#8f6234') +
      line('M-40 -34L-20 6M0 -50V10M40 -34L24 6M-66 -12H66', '#7a5028', 4),
  }) +
  solid('M-48 -32Q-30 -56 0 -56T50 -32Q0 -22 -48 -32Z', '#a6d468') +
  at(-18, -44, tree(), 0.5) +
  at(16, -42, house('#c23a26'), 0.44);

/**
 * Each hump is a band given by its centre, half width and height. For -14, 30, 44 it runs from x
 * -44 to 16, with its top at -44 and the inner edge at -27. The half width must stay above 18 or
 * the inner curve turns over. The water lines come last, across the feet.
 */
export const serpent =
  quiet(
    '#1f4a6a',
    each(
      [
        [-70, 26, 34],
        [-14, 30, 44],
        [44, 24, 30],
      ],
      ([x, half, high]) =>
        solid(
          `M${x - half} 2Q${x - half} ${-high} ${x} ${-high}T${x + half} 2H${x + half - 16}Q${x + half - 18} ${-high + 17} ${x} ${-high + 17}T${x - half + 16} 2Z`,
          '#4fb89a',
          { on: line(`M${x - half + 6} -4Q${x - half + 6} ${-high + 8} ${x} ${-high + 8}`, '#a8ecc8', 4) },
        ),
    ),
    solid('M78 2Q74 -50 96 -62Q124 -72 134 -50L128 -42L108 -42Q98 -36 100 2Z', '#4fb89a', {
      on: flat('M92 2Q88 -40 104 -50L112 -40Q102 -30 104 2Z', '#d8f4c0'),
    }),
    solid('M96 -62Q90 -78 78 -80Q82 -66 86 -54Z', GOLD),
  ) +
  `<circle cx="112" cy="-54" r="4" fill="${INK}"/>` +
  line('M-100 4h70M-36 6h60M20 4h50M74 6h36', '#e6fbff', 4);
