/*
 * Four puppets and one frame sequence are built here and joined into the default export. A puppet
 * ties its parts, its `daiji` animation and its drawings together by name, so a part that is
 * renamed in one of them must be renamed in the others. The key strings hold a time in ms, then
 * the values, then sometimes the way to the next key. The shield works differently: it has no
 * bones, and a function draws it whole for each moment `t`. `fight` is also exported by itself.
 */
import { filters } from '../../art/brush/document';
import { cel, inked } from '../../art/brush/ink';
import { glow, rays } from '../../art/brush/light';
import { paper, steel } from '../../art/brush/materials';
import { at, list, over } from '../../art/brush/place';
import { looks } from '../../art/effects/looks';
import { ring, spark } from '../../art/effects/parts';
import { shard } from '../../art/effects/shards';
import { arc } from '../../art/effects/ways';
import { picture } from '../../art/kit/pictures';
import { sword } from '../../art/things/arms';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

// Clips that several features use.

const LOOP = { times: 0 };
/**
 * Colours the rays and the glow of the chest, but only the rays of the burst.
 */
const SUN = '#ffe27a';

/** "gongjitexiao": two crossed swords, some 100 wide, on buttons that lead to a fight. */
export const fight: Puppet = {
  ...parts(
    ['spark', { y: -14, alpha: 0 }],
    ['left', { turn: -42 }],
    ['right', { turn: 42 }],
    ['gleam', { y: -14, alpha: 0 }],
  ),
  animations: {
    daiji: motion(
      { duration: 1600, ...LOOP },
      {
        left: { turn: '0 0, 300 -16 in, 460 5 out, 620 0, 1600 0', move: '0 0 0, 300 -5 0 in, 460 2 0 out, 620 0 0' },
        right: { turn: '0 0, 300 16 in, 460 -5 out, 620 0, 1600 0', move: '0 0 0, 300 5 0 in, 460 -2 0 out, 620 0 0' },
        spark: { scale: '0 0.3 0.3 step, 430 0.5 0.5 out, 560 1 1 in, 860 0.1 0.1' },
        gleam: { scale: '0 0.2 0.2 step, 430 0.4 0.4 out, 540 1 1 in, 700 0.2 0.2' },
      },
      {
        spark: { alpha: '0 0 step, 430 1 step, 860 0' },
        gleam: { alpha: '0 0 step, 430 1 step, 700 0' },
      },
    ),
  },
  drawings: {
    spark: spark(looks.sun, { size: 58, points: 10, seed: 'clash' })(0.2),
    left: filters + inked(sword(steel)),
    right: filters + inked(sword(steel)),
    gleam: spark(looks.steel, { size: 26, points: 6, seed: 'gleam', ink: 0 })(0.1),
  },
};

/** "bboxmc3": a golden chest that the player can open. It trembles. */
const chest: Puppet = {
  ...parts(['rays'], ['chest', { y: 30 }], ...Object.entries(alike('star', 3, starAt))),
  animations: {
    daiji: motion(
      { duration: 1800, ...LOOP },
      {
        rays: { turn: '0 0 linear, 1800 30' },
        chest: {
          turn: '0 0, 900 0, 980 -6, 1080 6, 1180 -5, 1280 4, 1380 0, 1800 0',
          move: '0 0 0, 860 0 0, 1000 0 -9, 1140 0 0, 1260 0 -5, 1380 0 0, 1800 0 0',
          scale: '0 1 1, 780 1.05 0.94, 900 0.98 1.04, 1380 1.04 0.96, 1500 1 1',
        },
        ...alike('star', 3, (k) => ({ scale: twinkle(k, '0.2 0.2', '1 1') })),
      },
      alike('star', 3, (k) => ({ alpha: twinkle(k, '0', '1') })),
    ),
  },
  drawings: {
    rays: glow(0, 0, 62, SUN, 0.8) + rays(0, 0, 76, SUN, 1, 12),
    chest: filters + picture('goldChest', 0, -30, 78),
    ...alike('star', 3, () => shard('gleam', looks.gold, 3)),
  },
  pixels: 1.2,
};
/**
 * Where star `k` rests around the chest, hidden until `twinkle` shows it. The lists hold three
 * places, so `k` must stay within 0 to 2, and the 3 that is passed to `alike` must change along
 * with them. This must remain a function declaration: `chest` above calls it while the module
 * loads, when a `const` down here would not be set yet.
 */
function starAt(k: number): object {
  return { x: [-34, 36, 22][k], y: [-22, -6, -36][k], alpha: 0 };
}
/** Moments at which star `k` shows. The stars follow each other. */
function twinkle(k: number, gone: string, there: string): string {
  // The stars start at 100, 620 and 1140. The last one is gone at 1560, before the loop ends at
  // 1800. A fourth would end at 2080, behind the closing key.
  const at = 100 + k * 520;
  // The value is `gone` at 0 and at 1800, so the loop joins without a jump. Scale and alpha both
  // take their moments from here, so star 1 is largest and brightest at 820 and is gone again at
  // 1040.
  return `0 ${gone}, ${at} ${gone}, ${at + 200} ${there}, ${at + 420} ${gone}, 1800 ${gone}`;
}

/** "recruit_light": a burst of light in the middle of the screen. Half a second later a hero steps out of it. */
const burst: Puppet = {
  ...parts(['rays', { alpha: 0 }], ['ring', { alpha: 0 }], ['star', { alpha: 0 }]),
  animations: {
    daiji: motion(
      { duration: 900, times: 1 },
      {
        rays: { scale: '0 0.1 0.1 out, 420 1 1, 900 1.15 1.15', turn: '0 0 linear, 900 24' },
        ring: { scale: '0 0.1 0.1 step, 180 0.2 0.2 out, 800 1.7 1.7' },
        star: { scale: '0 0.1 0.1 in, 160 0.35 0.35 out, 380 1.25 1.25 in, 760 0.1 0.1', turn: '0 -30 out, 760 20' },
      },
      {
        rays: { alpha: '0 0, 160 1, 560 1 in, 900 0' },
        ring: { alpha: '0 0 step, 180 1, 480 1 in, 800 0' },
        star: { alpha: '0 1 step, 760 0' },
      },
    ),
  },
  drawings: {
    rays: glow(0, 0, 320, '#fff3b0', 1) + rays(0, 0, 400, SUN, 1, 16),
    ring: ring(looks.gold, { from: 120, to: 180, wide: 34 })(0.2),
    star: spark(looks.sun, { size: 210, points: 12, seed: 'burst', ink: 7 })(0.2),
  },
  pixels: 0.6,
};

/** "bosstishi" beside the chat: a friend calls for help in a fight. */
const help: Puppet = {
  ...parts(['bubble']),
  animations: {
    daiji: motion(
      { duration: 1200, ...LOOP },
      {
        bubble: {
          scale: '0 1 1, 150 1.12 1.12, 300 1 1, 1200 1 1',
          turn: '0 0, 150 -7, 300 6, 450 -4, 600 0, 1200 0',
          move: '0 0 0, 150 0 -5, 300 0 0, 1200 0 0',
        },
      },
    ),
  },
  drawings: {
    bubble: over(
      filters,
      inked(cel('M-38 -34Q0 -44 38 -34Q48 0 36 22Q14 30 -8 28L-30 44L-26 24Q-36 22 -40 14Q-47 -10 -38 -34Z', paper, 5)),
      picture('swords', 0, -6, 56),
    ),
  },
};

/** "baohuzhao": plates of light around a place that nobody can attack. A gleam runs over them. */
const PLATES = 12;
/**
 * Draws the ring at moment `t`. Only the fraction of `t` counts, so 1 gives the same picture as 0
 * and the sequence can repeat.
 */
const shield = (t: number): string =>
  over(
    list(PLATES, (k) => {
      // Neighbours stand 30 degrees apart, so plate 3 is at 90. The place does not depend on `t`:
      // the plates stay where they are and only the light travels.
      const [x, y] = arc(80, (k * 360) / PLATES, (k * 360) / PLATES, 0.74)(0);
      // A plate is lit while it lies less than a fifth of the ring ahead of `t`. At 0 these are
      // plates 0, 1 and 2, with 0, 0.08 and 0.17. Adding 1 before the second remainder is needed
      // because `%` keeps the minus sign: for plate 0 at 0.5 it turns -0.5 into 0.5, which is
      // dark, while -0.5 would pass as lit.
      const isLit = (((k / PLATES - t) % 1) + 1) % 1 < 0.2;
      // A lit plate is also drawn larger, so the gleam shows by size as well as by colour.
      return at(x, y, shard('plate', isLit ? looks.gold : looks.ice, 2), isLit ? 1.8 : 1.6);
    }),
  );

/**
 * The two calls differ in their last argument: the fight button goes with 'windows', the others
 * name no such group.
 */
export default [
  // Many windows have buttons that lead to a fight.
  ...clips({}, { gongjitexiao: fight }, ['windows']),
  ...clips({ baohuzhao: frames(PLATES, 12, shield) }, { bboxmc3: chest, recruit_light: burst, bosstishi: help }),
];
