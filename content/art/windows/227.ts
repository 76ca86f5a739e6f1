/*
 * Makes three panels for a player's profile. Two come from beams, which derives the rays and glow
 * from one base colour and centres them on a chosen point, here left of the middle. The third is a
 * small stage with bamboo.
 */
import { dark, light } from '../brush/colour';
import { oval, pen, rect } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, over } from '../brush/place';
import { JADE } from '../kit/colours';
import { windowSheet } from '../make';
import { bamboo } from '../plants/bamboo';

// The background of the player whose profile is open.

const beams = (width: number, height: number, color: string, x: number, y: number) => ({
  width,
  height,
  body: over(
    rect(0, 0, width, height, 12, color),
    rays(x, y, width, light(color, 0.6), 0.55, 18),
    glow(x, y, height * 0.8, light(color, 0.8), 0.6),
  ),
});

/**
 * On the stage the floor starts at y 292 and is painted after the bamboo, so it covers the stems'
 * feet at 296. The two ovals come last and form a low platform on it.
 */
export default [
  windowSheet('227', {
    head: beams(600, 208, '#8a2f24', 92, 120),
    jade: beams(568, 196, dark(JADE, 0.25), 118, 98),
    stage: {
      width: 552,
      height: 346,
      body: over(
        rect(0, 0, 552, 346, 12, '#f6e6bf'),
        glow(276, 170, 190, '#bfe6f0', 0.95),
        at(100, 296, bamboo(3, 270, 9, '#8cc152')),
        at(452, 296, bamboo(5, 270, 9, '#8cc152')),
        rect(0, 292, 552, 54, 0, '#c98f52'),
        oval(276, 306, 130, 20, '#8a3a24', pen(3)),
        oval(276, 302, 112, 14, '#b8523a'),
      ),
    },
  }),
];
