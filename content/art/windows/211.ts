/*
 * Draws the badges, stamps and discs for a sheet and the two full grounds that go with it. The
 * ladder's ground is composed here from back to front, while the arena's is imported ready-made.
 * Stamp and disc are small factories that take colours, so that variants share one geometry.
 */
import { rung } from '../badges/badges';
import { GOLD } from '../brush/colour';
import { dot, flat, inked, oval, pen, rect } from '../brush/ink';
import { write } from '../brush/lettering';
import { glow } from '../brush/light';
import { at, list, over, pair, quiet, spots, turned } from '../brush/place';
import { pagoda, roof, tiled } from '../buildings/halls';
import { cloud, cloudBank, starlight } from '../land/sky';
import { ground, windowSheet } from '../make';
import { arenaGround, pedestal } from '../places/arena';
import { heaven, scene } from '../places/scene';

// The grounds of the arena and of the ladder, which leads up through the clouds to a gate in the moon.

const haze = { color: '#ffe9f2', shade: '#c99ac8' };

/**
 * Layers go from far to near: sky, moon, gate, then banks of cloud with the towers between them.
 * The three ovals at the end each lie 20 above the anchor of a haze cloud, such as 612 over 632 at
 * x = 140, so a cloud and its oval must move together.
 */
const ladderGround = scene(
  heaven('#1d1748', '#3b2a78', '#6f4a9c', '#b877b0', '#f0b4bc', '#ffd8cc'),
  starlight(26, 150, 420),
  glow(320, 350, 300, '#fff3c8', 0.6),
  dot(320, 350, 176, '#fff2cf', { width: 0 }),
  dot(262, 300, 26, '#f6e2b4', { width: 0 }),
  dot(396, 398, 34, '#f6e2b4', { width: 0 }),
  quiet(
    '#4a2a4a',
    at(320, 436, [
      pair(108, 0, rect(-9, -128, 18, 128, 3, '#c9482e', pen(3))),
      rect(-124, -118, 248, 12, 4, GOLD, pen(3)),
      at(0, -120, roof(150, 110, 40, tiled('#3d5f9c'))),
    ]),
  ),
  cloudBank(31, 660, 560, 50, '#d9a0c4', '#9a6aa8'),
  at(320, 448, cloud(5, 130, haze)),
  cloudBank(32, 660, 700, 62, '#f4c4cc', '#c98ab4'),
  // Towers of a city that rise from below. Taller screens show more of them.
  quiet(
    '#8a5a8a',
    spots('320 836 30, 236 872 20, 408 876 20', (x, y, half) => at(x, y, pagoda(half, 4, tiled('#8a6ab0')))),
  ),
  cloudBank(33, 660, 800, 46, '#ffe0e0', '#d99ab8'),
  at(140, 632, cloud(7, 132, haze)),
  at(500, 632, cloud(9, 132, haze)),
  oval(140, 612, 70, 10, '#8a5a8a', 'opacity=".25"'),
  oval(500, 612, 70, 10, '#8a5a8a', 'opacity=".25"'),
  oval(320, 428, 70, 10, '#8a5a8a', 'opacity=".25"'),
);

/**
 * The box is drawn around the origin so that it turns about its own middle, and only then moves to
 * 58, 32, the middle of the picture. Tilted, it reaches about 52 sideways and 27 up, which leaves
 * room for the outline.
 */
const stamp = (word: string, color: string) => ({
  width: 116,
  height: 64,
  body: at(
    58,
    32,
    turned(
      -9,
      rect(-50, -19, 100, 38, 6, '#fff8e8', `opacity=".86" ${pen(4, color)}`),
      write(word, 0, -1, 25, { to: 'middle', color, ink: 0 }),
    ),
  ),
});

/**
 * The rim stays 5 wide at any size, because both radii subtract fixed amounts: for size 64 they
 * are 30 and 25. The highlight is given in fractions of the size and grows with the disc.
 */
const disc = (size: number, color: string, rim: string) => ({
  width: size,
  height: size,
  body: over(
    dot(size / 2, size / 2, size / 2 - 2, rim, { width: 3 }),
    dot(size / 2, size / 2, size / 2 - 7, color, { width: 2 }),
    flat(
      `M${size * 0.24} ${size * 0.38}Q${size / 2} ${size * 0.1} ${size * 0.76} ${size * 0.38}Z`,
      '#fff',
      0,
      'opacity=".16"',
    ),
  ),
});

/**
 * Rungs count from 0 but names from 1, so rung(0) becomes 211_1 and rung(6) becomes 211_7.
 */
export default [
  windowSheet('211', {
    ...Object.fromEntries(
      list(7, (k) => [`211_${k + 1}`, { width: 120, height: 120, body: at(60, 60, inked(rung(k)), 1.06) }]),
    ),
    '211_10': stamp('惜败', '#5a6a8a'),
    '211_11': stamp('已击败', '#d8402c'),
    disc: disc(64, '#d8402c', GOLD),
    place: disc(56, '#742e1e', '#f0b04a'),
    pedestal: { width: 224, height: 84, body: at(110, 30, pedestal) },
  }),
  ground('211_bg2_jpg', arenaGround, { groups: ['211'] }),
  ground('211_bg3_jpg', ladderGround),
];
