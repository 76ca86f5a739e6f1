/*
 * Draws the arena as SVG from back to front: sky, far towers, stands full of people, sand, gate,
 * banners and falling confetti. `watchers` makes one row of the crowd, and `arenaGround` calls it
 * once for each of its four rows with another seed and a growing size. `pedestal` isn't part of
 * that scene: it is a drawing around 0, 0 that must be placed separately.
 */
import { GOLD, INK } from '../brush/colour';
import { dice } from '../brush/dice';
import { flat, line, oval, pen, rod, solid } from '../brush/ink';
import { inlay } from '../brush/lettering';
import { glow } from '../brush/light';
import { at, each, pair, quiet, times, turned } from '../brush/place';
import { pagoda, roof, tiled } from '../buildings/halls';
import { arch, block } from '../buildings/walls';
import { puff } from '../land/sky';
import { hanging, smallSword } from '../things/village';
import { heaven, scene } from './scene';

/** A row of spectators, in many colours. */
export function watchers(seed: number, y: number, size: number) {
  // Each spectator takes rolls in a fixed order: hair, robe, arms, then the shifts in x and y. An
  // extra roll anywhere changes everyone who comes after it in the row.
  const roll = dice(seed);
  const pick = (list: string[]) => list[Math.floor(roll() * list.length)];
  // Spectators stand 24 * size apart from x -20, so smaller ones need more to fill the row. At
  // size 0.86 the step is 20.64 and 33 of them reach just past x 640.
  return times(Math.ceil(680 / (24 * size)), (k) => {
    const hair = pick(['#3a2418', '#5a3a24', '#2a2a38', '#8a5a34', '#b0b0b8']);
    const robe = pick(['#c9563e', '#4a86b8', '#d9a93e', '#6f9c4a', '#8f6ab0', '#e6d6b4']);
    // About one in five raises both arms. They are drawn before the robe, which hides where they
    // begin.
    const arms = roll() < 0.22 ? line('M-9 8L-13 -14M9 8L13 -14', robe, 5) : '';
    return at(
      k * 24 * size - 20 + roll() * 6,
      y - roll() * 5,
      [
        arms,
        flat('M-12 20Q-12 4 0 4T12 20Z', robe),
        `<circle cy="-3" r="9.5" fill="#f4c89a"/>`,
        flat('M-10 -3Q-11 -15 0 -15T10 -3Q4 -8 0 -8T-10 -3Z', hair),
      ],
      size,
    );
  });
}

/** The stone on which an opponent stands. */
export const pedestal = [
  oval(4, 26, 108, 26, INK, 'opacity=".2"'),
  block(98, 26, 14, '#b89a78', '#e8d8b8', oval(0, 0, 76, 18, 'none', 'stroke="#c9ac84" stroke-width="4"')),
];

/**
 * Order matters, as later parts cover earlier ones. Each stand is 34 high but starts only 30 below
 * the one behind, so no gap shows between them, and the wall from 380 covers the foot of the last
 * one, which ends at 386. Banners hang towards the middle: 22 right of the left pole and 22 left
 * of the right one. Confetti is spread by remainders instead of rolls; piece 5 lies at x 755 % 640
 * = 115 and y 110 + 415 % 300 = 225.
 */
export const arenaGround = scene(
  heaven('#4aa6e0', '#9cd8f2', '#fff0d0', '#fff0d0'),
  glow(320, 170, 260, '#fffbe0', 0.8),
  at(80, 170, puff, 0.8),
  at(560, 150, puff, 0.9),
  quiet(
    '#6a5a60',
    at(110, 262, pagoda(35, 3, tiled('#7f9cc0')), 0.9),
    at(530, 262, pagoda(35, 3, tiled('#7f9cc0')), 0.9),
  ),
  // Full stands on both sides of the gate.
  quiet(
    '#6a3a30',
    each(
      [0, 1, 2, 3],
      (row) =>
        solid(`M-20 ${262 + row * 30}H660V${296 + row * 30}H-20Z`, row % 2 ? '#a8503c' : '#b8604a', { width: 2 }) +
        watchers(41 + row, 258 + row * 30, 0.86 + row * 0.06),
    ),
    solid('M-20 380H660V424H-20Z', '#c9865a', {
      on:
        line('M-20 392H660', '#e8b484', 4) +
        line(
          times(17, (k) => `M${k * 40} 396V424`),
          '#8f5434',
          3,
        ),
      width: 2.5,
    }),
  ),
  quiet(
    '#6a4a30',
    solid('M-20 422H660V1260H-20Z', '#f0d498', {
      on:
        oval(320, 650, 470, 250, '#f8e2ae') +
        oval(320, 650, 470, 250, 'none', 'stroke="#d9ae6c" stroke-width="9"') +
        oval(320, 640, 400, 206, 'none', 'stroke="#fff3cc" stroke-width="4"') +
        times(26, (k) => oval((k * 173) % 640, 470 + ((k * 97) % 380), 46, 5, k % 2 ? '#e4c384' : '#fdeec2')),
    }),
  ),
  // The gate through which fighters enter.
  at(320, 424, [
    solid('M-98 0V-150H98V0Z', '#c9482e', {
      on: flat('M-98 -150H98V-128H-98Z', '#8f2c20') + flat('M62 -150H98V0H70Z', '#a8341f'),
    }),
    arch(44, 104, '#3a1418'),
    solid('M-36 0V-58A36 36 0 0 1 36 -58V0Z', '#5a2420', {
      on: line('M-24 -88V0M-8 -95V0M8 -95V0M24 -88V0M-40 -62H40M-40 -30H40', '#c9973f', 4),
    }),
    pair(72, -118, hanging(84, '#2f74b8', 'crossed-swords')),
    at(0, -148, roof(126, 84, 44, tiled('#2c6f8a'))),
    at(0, -126, [turned(45, smallSword(96)), turned(-45, smallSword(96))]),
    `<circle cy="-124" r="17" fill="${GOLD}" ${pen(3)}/>`,
    at(0, -124, inlay('laurel-crown', 24, '#8a3a1c')),
  ]),
  each(
    [
      [40, 440],
      [600, 440],
    ],
    ([x, y]) =>
      at(x, y, [
        rod('M0 0V-210', '#a8703c', 7),
        `<circle cy="-216" r="8" fill="${GOLD}" ${pen(3)}/>`,
        at(x < 320 ? 22 : -22, -196, hanging(92, '#c9382a', 'crossed-swords'), 1.5),
      ]),
  ),
  times(
    26,
    (k) =>
      `<rect x="${(k * 151) % 640}" y="${110 + ((k * 83) % 300)}" width="7" height="10" fill="${['#f25a4a', '#ffd65c', '#5ab8f0', '#8fd05a'][k % 4]}" transform="rotate(${(k * 47) % 90} ${(k * 151) % 640} ${110 + ((k * 83) % 300)})"/>`,
  ),
);
