import { CREAM, GOLD, INK } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { flat, inked, line, pen, rect, solid } from '../../art/brush/ink';
import { write } from '../../art/brush/lettering';
import { shine } from '../../art/brush/light';
import { at, over } from '../../art/brush/place';
import { ripple, twinkle } from '../../art/effects/glows';
import { chest, openChest } from '../../art/things/vessels';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

// Clips of the main screen, except those of the fight that the main screen shows.

const LOOP = { times: 0 };
const SUN = '#ffd65a';
const RED = '#ff5a3c';

/** A chest on the ground. Its lower edge lies at 0, 0. */
const chestOf = (drawing: string): string => filters + at(0, -47, inked(drawing), 1.16);

const twinkles = [
  { x: -38, y: -84, alpha: 0 },
  { x: 40, y: -66, alpha: 0 },
  { x: -4, y: -104, alpha: 0 },
];

/** "kelingqu": a full chest, which shines. */
const full: Puppet = {
  ...parts(['light', { y: -50 }], ['chest'], ...Object.entries(alike('star', twinkles.length, (k) => twinkles[k]))),
  animations: {
    daiji: motion(
      { duration: 2400, ...LOOP },
      {
        light: { scale: '0 0.9 0.9, 1200 1.1 1.1, 2400 0.9 0.9' },
        chest: { scale: '0 1 1, 200 1.05 0.94, 360 0.96 1.05, 500 1 1, 2400 1 1' },
        ...alike('star', twinkles.length, (k) => ({
          scale: `${k * 600} 0 0, ${k * 600 + 350} 1 1, ${k * 600 + 700} 0 0`,
        })),
      },
      alike('star', twinkles.length, (k) => ({ alpha: `0 0 step, ${k * 600} 1 step, ${k * 600 + 700} 0` })),
    ),
  },
  drawings: {
    light: shine(0, 0, 84, SUN, 0.9),
    chest: chestOf(openChest()),
    ...alike('star', twinkles.length, () => twinkle(0, 0, 15, '#fff6c8')),
  },
};

/** "bukelingqu": a chest that is still filling. It swells a little now and then. */
const filling: Puppet = {
  ...parts(['chest']),
  animations: {
    daiji: motion(
      { duration: 3200, ...LOOP },
      { chest: { scale: '0 1 1, 2500 1 1, 2640 1.03 0.96, 2780 0.98 1.03, 2920 1 1, 3200 1 1' } },
    ),
  },
  drawings: { chest: chestOf(chest()) },
};

/** "kelingjiang": a tag on the full chest, which says that the player can take the rewards. */
const tag: Puppet = {
  ...parts(['tag', { x: -30, y: 14 }]),
  animations: {
    daiji: motion({ duration: 1800, ...LOOP }, { tag: { turn: '0 -3, 900 4, 1800 -3' } }),
  },
  drawings: {
    tag: over(
      solid('M8 -34H74V0H22L0 12L8 0Z', CREAM, { width: 3.5 }),
      write('可领', 41, -17, 22, { to: 'middle', color: '#d8321c', ink: 0 }),
    ),
  },
  pixels: 1.5,
};

/** "zidong": stands in place of the fight's button while fights begin by themselves. */
const auto: Puppet = {
  ...parts(['pill'], ['gleam', { x: -46, alpha: 0 }]),
  animations: {
    daiji: motion(
      { duration: 2000, ...LOOP },
      { gleam: { move: '0 0 0, 700 92 0' } },
      { gleam: { alpha: '0 0, 100 0.8, 600 0.8, 700 0' } },
    ),
  },
  drawings: {
    pill: over(
      rect(-62, -17, 124, 34, 17, '#3d8a2c', pen(3)),
      rect(-59, -14, 118, 28, 14, 'none', pen(2, '#8ade5c')),
      line('M-48 0L-41 8L-29 -8', INK, 9),
      line('M-48 0L-41 8L-29 -8', '#d8ffb8', 5),
      write('自动：开', 14, 0, 20, { to: 'middle', color: '#ffffff' }),
    ),
    gleam: flat('M-3 -13H9L3 13H-9Z', '#ffffff', 0, 'opacity=".45"'),
  },
  pixels: 1.5,
};

/** "task_effect": two lights that run around the frame of the next task. */
const WIDTH = 226;
const HEIGHT = 80;
const around = 2 * (WIDTH + HEIGHT);
const frame = (width: number, color: string, more: string) =>
  `<rect x="${-WIDTH / 2 + 3}" y="${-HEIGHT / 2 + 3}" width="${WIDTH - 6}" height="${HEIGHT - 6}" rx="9" fill="none" stroke="${color}" stroke-width="${width}" ${more}/>`;
const running = (t: number) =>
  frame(4, GOLD, 'opacity=".9"') +
  [9, 5]
    .map((width, k) =>
      frame(
        width,
        k ? '#ffffff' : SUN,
        `stroke-linecap="round" stroke-dasharray="44 ${around / 2 - 56}" stroke-dashoffset="${((-t * (around - 24)) / 2).toFixed(1)}"`,
      ),
    )
    .join('');

export default clips(
  {
    task_effect: frames(16, 16, running, { pixels: 1 }),
    /** The light behind an icon whose offer ends soon. */
    huodongtexiao: frames(
      14,
      16,
      (t) => shine(0, 0, 40, RED, 0.8) + ripple(t, 14, 44, 5, RED) + ripple((t + 0.5) % 1, 14, 44, 5, SUN),
      { pixels: 0.6 },
    ),
  },
  { kelingqu: full, bukelingqu: filling, kelingjiang: tag, zidong: auto },
  ['2'],
);
