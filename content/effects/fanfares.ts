/*
 * Builds the puppets for big battle moments: stamped words, rushing strips, a countdown, a duel
 * sign, a victory crest and two signs for automatic play. Two makers cover the clips that differ
 * only in words or colours; the others are written out in the table at the end. Pieces that enter
 * late start with alpha 0, and their fade brings them in on the beat of the movement. The table
 * calls the makers while the module loads, so it must stay below the constants and helpers they
 * use. Staggered keys start 1 ms late, which keeps the first item's key apart from its key at 0.
 */
import { motion } from '../figures/motions';
import { cel, dot, stroke } from '../figures/paint';
import { beams, glow, star } from './light';
import { named, type Puppet, parts, title } from './puppet';

/**
 * Shared by the flashes, the rays and the turning ring, so these lights change colour together.
 * Titles, dots and the crest carry their own colours.
 */
const GOLD = '#ffc23a';

/** Words that strike the screen like a stamp and then fade, or stay. */
const stamp = (words: string, size: number, stays = false): Puppet => ({
  ...parts(['band', { alpha: 0 }], ['flash', { alpha: 0 }], ['words', { alpha: 0 }]),
  animations: named(
    ['daiji'],
    motion(
      { duration: 1300, times: 1 },
      {
        words: { scale: '0 3.2 3.2 in, 170 0.94 0.94 out, 260 1.06 1.06, 340 1 1, 1300 1.03 1.03' },
        flash: { scale: '0 0.4 0.4, 170 0.4 0.4 out, 460 1.8 1.8' },
        band: { scale: '0 0.2 1 out, 200 1 1, 1300 1.05 1' },
      },
      {
        words: { alpha: `0 0, 120 1, 1050 1, 1300 ${stays ? 1 : 0}` },
        flash: { alpha: '0 0 step, 160 1, 460 0' },
        band: { alpha: `0 0, 170 1, 1050 1, 1300 ${stays ? 1 : 0}` },
      },
    ),
  ),
  drawings: {
    band: '<path d="M-330 -52 Q-120 -74 0 -60 Q160 -80 330 -46 L300 0 L330 52 Q130 72 0 60 Q-160 76 -330 48 L-296 4z" fill="#1a0d0a" opacity=".78"/><path d="M-316 -44 Q-100 -62 310 -42 M-316 42 Q90 64 312 44" fill="none" stroke="#f2a53a" stroke-width="4"/>',
    flash: glow(0, 0, 260, GOLD, 1, 120) + star(0, 0, 230, GOLD),
    words: title(words, size),
  },
  pixels: 1.2,
});

/** The strip behind a hero who shows a special skill; it rushes by. */
const rush = (color: string, dark: string, way: 1 | -1): Puppet => ({
  ...parts(['strip', { alpha: 0 }], ['streaks', { alpha: 0 }], ['streaks2', { alpha: 0, y: 20 }]),
  animations: named(
    ['daiji'],
    motion(
      { duration: 1400, times: 1 },
      {
        strip: { scale: '0 1 0 out, 160 1 1.06, 240 1 1, 1200 1 1 in, 1400 1 0' },
        streaks: { move: `0 ${-way * 300} 0 linear, 1400 ${way * 300} 0` },
        streaks2: { move: `0 ${-way * 500} 0 linear, 1400 ${way * 500} 0` },
      },
      {
        strip: { alpha: '0 1' },
        streaks: { alpha: '0 0, 160 0.9, 1200 0.9, 1340 0' },
        streaks2: { alpha: '0 0, 160 0.7, 1200 0.7, 1340 0' },
      },
    ),
  ),
  drawings: {
    strip: `<path d="M-340 -150 L340 -190 V150 L-340 190z" fill="${dark}" opacity=".92"/><path d="M-340 -110 L340 -150 V110 L-340 150z" fill="${color}" opacity=".9"/><path d="M-340 -150 L340 -190 M-340 190 L340 150" stroke="#ffe9b0" stroke-width="7"/>`,
    streaks: streaks(0),
    streaks2: streaks(3),
  },
  pixels: 0.8,
});

/**
 * Scatters nine white glows over one layer of the strip. The remainders act as a fixed scatter, so
 * a seed gives the same picture each time, with x from -310 to 309 and y from -110 to 109. With
 * seed 0 the first glows sit at -310 -110, -137 -49 and 36 12; seed 3 moves the first to -19 -23.
 * The seed shifts places only, and must not be negative, because a negative remainder would leave
 * that range. The two layers of a strip use different seeds and travel 600 and 1000 units in the
 * same 1400 ms, which gives a sense of depth.
 */
const streaks = (seed: number) =>
  Array.from({ length: 9 }, (_, i) =>
    glow(
      ((i * 173 + seed * 97) % 620) - 310,
      ((i * 61 + seed * 29) % 220) - 110,
      120 + (i % 3) * 60,
      '#ffffff',
      0.5,
      3 + (i % 3),
      -3,
    ),
  ).join('');

/**
 * Draws sixteen glows on a circle of radius 40, outside the button's face of radius 30. Their
 * strength climbs twice around the circle, which makes two tails opposite each other. The picture
 * itself is still; the clip turns it by a full 360 degrees at constant speed, so the loop closes
 * without a jump.
 */
const ringOf = (color: string) =>
  Array.from({ length: 16 }, (_, i) => {
    // Dividing by the same 16 as the length spaces the glows 22.5 degrees apart, and the last
    // stops at 337.5 instead of covering the first. As y grows downwards, rising i runs clockwise:
    // glow 4 lies straight below the middle.
    const a = (i / 16) * 2 * Math.PI;
    // The remainder restarts the climb at glow 8. Dividing by 7, the largest remainder, lets each
    // tail reach full strength: glow 0 has 0.25, glow 3 about 0.57, glow 7 has 1, and glow 8 falls
    // back to 0.25. If the 8 changes, the 7 must stay one below it.
    return glow(Math.cos(a) * 40, Math.sin(a) * 40, 10, color, 0.25 + 0.75 * ((i % 8) / 7));
  }).join('');

/** Clips of the battle's great moments. */
export const battlePuppets: Record<string, Puppet> = {
  zhandou: stamp('战斗', 130),
  sfyf: stamp('胜负已分', 110),
  countDown: {
    ...parts(...['3', '2', '1', '战'].map((n): [string, object] => [n, { alpha: 0 }])),
    animations: named(
      ['daiji'],
      motion(
        { duration: 3200, times: 1 },
        Object.fromEntries(
          ['3', '2', '1', '战'].map((n, i) => [
            n,
            { scale: `0 2.4 2.4, ${i * 800 + 1} 2.4 2.4 out, ${i * 800 + 180} 1 1, ${i * 800 + 790} 0.86 0.86` },
          ]),
        ),
        Object.fromEntries(
          ['3', '2', '1', '战'].map((n, i) => [
            n,
            { alpha: `0 0 step, ${i * 800 + 1} 0, ${i * 800 + 120} 1, ${i * 800 + 560} 1, ${i * 800 + 790} 0` },
          ]),
        ),
      ),
    ),
    drawings: { 3: title('3', 170), 2: title('2', 170), 1: title('1', 170), 战: title('战', 180) },
  },
  vsmc: {
    ...parts(['flash', { alpha: 0 }], ['v', { x: -52 }], ['s', { x: 52, y: 14 }]),
    animations: named(
      ['daiji'],
      motion(
        { duration: 1400, times: 1 },
        {
          v: { move: '0 -380 -60 in, 200 0 0 out, 260 -10 -4, 330 0 0' },
          s: { move: '0 380 60 in, 200 0 0 out, 260 10 4, 330 0 0' },
          flash: { scale: '0 0.3 0.3, 200 0.3 0.3 out, 620 1.7 1.7', turn: '0 0, 1400 50' },
        },
        {
          flash: { alpha: '0 0 step, 195 1, 900 0.3, 1400 0' },
          v: { alpha: '0 1, 1150 1, 1400 0' },
          s: { alpha: '0 1, 1150 1, 1400 0' },
        },
      ),
    ),
    drawings: {
      flash: beams(12, 0, 190, GOLD, 1) + glow(0, 0, 130, GOLD),
      v: title('V', 170),
      s: title('S', 170, 'url(#steel)'),
    },
  },
  arenaResult: {
    ...parts(['rays', { alpha: 0 }], ['wings', { alpha: 0 }], ['shield', { alpha: 0 }], ['words', { alpha: 0, y: 8 }]),
    animations: named(
      ['daiji'],
      motion(
        { duration: 1500, times: 1 },
        {
          rays: { scale: '0 0.2 0.2, 240 0.2 0.2 out, 600 1 1', turn: '0 0 linear, 1500 50' },
          shield: { scale: '0 2.4 2.4 in, 200 0.92 0.92, 300 1 1' },
          wings: { scale: '0 0.1 0.6, 200 0.1 0.6 out, 460 1.08 1.05, 580 1 1' },
          words: { scale: '0 3 3, 300 3 3 in, 480 0.95 0.95, 580 1 1' },
        },
        {
          rays: { alpha: '0 0, 240 0, 500 1' },
          shield: { alpha: '0 0, 140 1' },
          wings: { alpha: '0 0 step, 200 1' },
          words: { alpha: '0 0, 300 0, 420 1' },
        },
      ),
    ),
    drawings: {
      rays: beams(16, 0, 270, GOLD, 0.9) + glow(0, 0, 190, GOLD, 0.9),
      wings: [1, -1]
        .map(
          (side) =>
            `<g transform="scale(${side} 1)">${cel('M40 40 Q90 -70 240 -96 Q222 -66 232 -48 Q206 -40 208 -20 Q182 -14 180 6 Q152 8 148 26 Q110 40 40 60z', '#ffe9a8', 6, 9)}${stroke('M84 10 Q140 -46 206 -64 M88 28 Q136 -8 186 -20 M90 42 Q124 22 160 12', '#c8862e', 5)}</g>`,
        )
        .join(''),
      shield:
        cel('M-92 -84 Q0 -112 92 -84 Q104 40 0 108 Q-104 40 -92 -84z', '#c23a2a', 8, 10) +
        stroke('M-74 -68 Q0 -92 74 -68 Q82 32 0 86 Q-82 32 -74 -68z', '#ffd65c', 8) +
        dot(0, -88, 14, '#ffd65c', 5),
      words: title('胜利', 108),
    },
    pixels: 1.2,
  },
  zdzdou: {
    ...parts(['words'], ['dot1', { x: 128, y: 10 }], ['dot2', { x: 150, y: 10 }], ['dot3', { x: 172, y: 10 }]),
    animations: named(
      ['daiji'],
      motion(
        { duration: 1200, times: 0 },
        Object.fromEntries(
          [0, 1, 2].map((i) => [
            `dot${i + 1}`,
            { move: `0 0 0, ${i * 160 + 1} 0 0 out, ${i * 160 + 180} 0 -16 in, ${i * 160 + 360} 0 0` },
          ]),
        ),
      ),
    ),
    drawings: {
      words: title('自动战斗中', 44),
      dot1: dot(0, 0, 7, '#ffd65c', 4),
      dot2: dot(0, 0, 7, '#ffd65c', 4),
      dot3: dot(0, 0, 7, '#ffd65c', 4),
    },
    pixels: 1.5,
  },
  autoBtn: {
    ...parts(['ring'], ['face'], ['words']),
    animations: named(['daiji'], motion({ duration: 1400, times: 0 }, { ring: { turn: '0 0 linear, 1400 360' } })),
    drawings: {
      ring: ringOf(GOLD),
      face: `${dot(0, 0, 30, '#8a2a1c', 5)}<circle r="24" fill="none" stroke="#f2c14e" stroke-width="3"/>`,
      words: title('自动', 26),
    },
    pixels: 2,
  },
  jinengbf01: rush('#c2502a', '#3a140c', 1),
  jinengbf02: rush('#3a5ab0', '#101a3a', -1),
};
