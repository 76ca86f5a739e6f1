import type { Picture } from '../../tools/pack/sheet';
import { shine } from '../art/brush/light';
import { at } from '../art/brush/place';
import { beams, pillar, twinkle } from '../art/effects/glows';
import { fullCard } from '../figures/cards/fullCard';
import { motion } from '../figures/motions';
import { everybody } from '../tables/heroRoster';
import { type Puppet, parts } from './puppet';

// Clips of recruitment: cards before a draw, and the light around rare heroes.

/** A card as large as the screen allows. `BEYOND` is room around its frame, into which the hero can reach. */
const SIZE = 0.62;
const BEYOND = { x: 62, y: 84 };
const cardOf = (id: number, size?: number): Picture => ({
  width: (400 + 2 * BEYOND.x) * SIZE,
  height: (676 + 2 * BEYOND.y) * SIZE,
  anchor: { x: 0.5, y: 0.5 },
  body: at(
    BEYOND.x * SIZE,
    BEYOND.y * SIZE,
    fullCard(`hero${id}`, everybody.find((person) => person.id === id)!, size),
    SIZE,
  ),
});

/** Cards of three heroes whom a draw can bring. */
const waiting = (color: string, [left, middle, right]: number[]): Puppet => ({
  ...parts(
    ['light', { y: -10, add: true }],
    ['left', { x: -140, y: 48, turn: -9, scale: 0.68 }],
    ['right', { x: 140, y: 48, turn: 9, scale: 0.68 }],
    ['middle', {}],
    ['gleam', { x: -80, y: -150, alpha: 0, add: true }],
  ),
  animations: {
    daiji: motion(
      { duration: 3600, times: 0 },
      {
        light: { turn: '0 0 linear, 3600 30', scale: '0 1 1, 1800 1.08 1.08, 3600 1 1' },
        left: { move: '0 0 0, 1500 -4 -9, 3600 0 0', turn: '0 0, 1500 -2, 3600 0' },
        right: { move: '0 0 0, 2100 4 -9, 3600 0 0', turn: '0 0, 2100 2, 3600 0' },
        middle: { move: '0 0 0, 1800 0 -12, 3600 0 0' },
        gleam: { move: '0 0 0 linear, 900 160 280', scale: '0 0.4 0.4, 450 1.3 1.3, 900 0.3 0.3' },
      },
      { gleam: { alpha: '0 0, 450 1, 900 0' } },
    ),
  },
  drawings: {
    light: beams(14, 0, 300, color, 0.5) + shine(0, 0, 260, color, 0.5),
    left: cardOf(left),
    right: cardOf(right),
    middle: cardOf(middle, 1.2),
    gleam: twinkle(0, 0, 46, '#fff6d0'),
  },
  pixels: 1.4,
});

/** Lights that rise around a rare hero: where each begins, and when. */
const RISING: [x: number, y: number, start: number][] = [
  [-190, 10, 0],
  [150, -30, 350],
  [-110, -50, 800],
  [210, 0, 1150],
  [-230, -120, 1500],
  [90, 20, 1900],
  [240, -180, 2200],
];
const rising = RISING.map((_, i) => `spark${i}`);

/** The light behind a rare hero, whose feet are at 0, 0. A column of light comes down, and rays stay. */
const glory = (color: string): Puppet => {
  const lights = RISING.map(([x, y], i): [string, object] => [`spark${i}`, { x, y, alpha: 0, add: true }]);
  const stays = { duration: 3000, times: 0 };
  return {
    ...parts(
      ['rays', { y: -230, add: true }],
      ['column', { alpha: 0, add: true }],
      ['wave', { alpha: 0, add: true }],
      ['wave2', { alpha: 0, add: true }],
      ...lights,
    ),
    animations: {
      chuchang: {
        ...motion(
          { duration: 900, times: 1 },
          {
            rays: { scale: '0 0.1 0.1 out, 420 1.2 1.2, 900 1 1', turn: '0 -40 out, 900 0' },
            column: { scale: '0 2.2 1 out, 160 1 1.05, 520 0.55 1.1, 900 0.1 1.15' },
            wave: { scale: '0 0.3 0.3 out, 620 3.4 3.4' },
            wave2: { scale: '0 0.3 0.3, 140 0.3 0.3 out, 860 2.7 2.7' },
          },
          {
            rays: { alpha: '0 0, 120 1' },
            column: { alpha: '0 1, 420 0.9, 900 0' },
            wave: { alpha: '0 1, 620 0' },
            wave2: { alpha: '0 0 step, 140 1, 860 0' },
          },
        ),
        next: 'daiji',
      },
      daiji: motion(
        stays,
        {
          rays: { turn: '0 0 linear, 3000 22.5', scale: '0 1 1, 1500 1.06 1.06, 3000 1 1' },
          ...Object.fromEntries(
            RISING.map(([, , start], i) => [
              rising[i],
              { move: `${start} 0 0 out, ${start + 750} 0 -190`, turn: `${start} 0, ${start + 750} 90` },
            ]),
          ),
        },
        Object.fromEntries(
          RISING.map(([, , start], i) => [rising[i], { alpha: `${start} 0, ${start + 250} 1, ${start + 750} 0` }]),
        ),
      ),
    },
    drawings: {
      rays: beams(16, 0, 430, color, 0.6) + shine(0, 0, 330, color, 0.55),
      column: pillar(130, 980, color, 1),
      wave: ripple(color),
      wave2: ripple('#ffffff'),
      ...Object.fromEntries(rising.map((name) => [name, twinkle(0, 0, 26, color)])),
    },
    pixels: 0.6,
  };
};

/** The light in the gap of a door, just before a rare hero opens it. */
const gap = (color: string): Puppet => ({
  ...parts(['seam', { alpha: 0, add: true }], ['heart', { alpha: 0, add: true }]),
  animations: {
    daiji: motion(
      { duration: 800, times: 1 },
      {
        seam: { scale: '0 0.5 1, 120 1.6 1, 200 0.8 1, 320 2 1 in, 800 14 1' },
        heart: { scale: '0 0.2 0.2, 320 1 1 in, 620 2.4 2.4', turn: '0 0 linear, 800 60' },
      },
      { seam: { alpha: '0 0, 100 0.8, 180 0.5, 320 1, 480 0.8, 800 0' }, heart: { alpha: '0 0, 320 1, 620 0' } },
    ),
  },
  drawings: { seam: shine(0, 0, 22, color, 1, 700), heart: twinkle(0, 0, 170, color) + shine(0, 0, 90, color) },
  pixels: 0.5,
});

const ripple = (color: string) =>
  [16, 5]
    .map(
      (width, i) =>
        `<ellipse rx="90" ry="26" fill="none" stroke="${i ? '#ffffff' : color}" stroke-width="${width}" opacity="${i ? 0.9 : 0.5}"/>`,
    )
    .join('');

export const recruitPuppets: Record<string, Puppet> = {
  denglin6: glory('#ff5a3a'),
  menfeng6: gap('#ff5a3a'),
  denglin7: glory('#ffc23a'),
  menfeng7: gap('#ffc23a'),
  denglin8: glory('#ffe89a'),
  menfeng8: gap('#ffe89a'),
  zhaomu1: waiting('#fff0b0', [1007, 1050, 1030]),
  zhaomu3: waiting('#ffc23a', [1080, 1106, 1104]),
};
