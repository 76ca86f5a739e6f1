/*
 * Builds three weapon effects as puppets: two slow loops of light and one burst that plays once.
 * In each, the same name ties together a part, its timeline and its drawing, so a renamed piece
 * must change in all of these places. The loops end on the scale they began with, and their beams
 * turn 60 or 90 degrees, a multiple of the 30 between twelve beams.
 */
import { solid } from '../../art/brush/ink';
import { rays, shine } from '../../art/brush/light';
import { star } from '../../art/brush/shape';
import { beams } from '../../art/effects/glows';
import { looks } from '../../art/effects/looks';
import { ring } from '../../art/effects/parts';
import { shard } from '../../art/effects/shards';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';

/**
 * Spark k starts at k * 800 and is gone 1900 ms later, so the sixth ends at 5900, just inside the
 * 6000 ms loop. A seventh would overrun the loop and find no x in the list of six.
 */
const SPARKS = 6;

/** "shenqiguang": the light around a floating weapon, with rising sparks. */
const aura: Puppet = {
  ...parts(
    ['rays'],
    ['halo'],
    ...Object.entries(alike('spark', SPARKS, (k) => ({ x: [-92, 84, -52, 112, -118, 40][k], y: 60, alpha: 0 }))),
  ),
  animations: {
    daiji: motion(
      { duration: 6000, times: 0 },
      {
        rays: { turn: '0 0 linear, 6000 60' },
        halo: { scale: '0 1 1, 1500 1.08 1.08, 3000 1 1, 4500 1.08 1.08, 6000 1 1' },
        ...alike('spark', SPARKS, (k) => ({ move: `${k * 800} 0 40 out, ${k * 800 + 1900} 0 -170` })),
      },
      alike('spark', SPARKS, (k) => ({
        alpha: `0 0, ${k * 800} 0, ${k * 800 + 400} 1, ${k * 800 + 1300} 1, ${k * 800 + 1900} 0, 6000 0`,
      })),
    ),
  },
  drawings: {
    rays: beams(12, 0, 230, '#fffbe0', 0.8),
    halo: shine(0, 0, 170, '#fff6c8', 0.85),
    ...alike('spark', SPARKS, () => shard('gleam', looks.gold, 3)),
  },
  pixels: 0.75,
};

const SCRAPS = 14;
/** "shenbingLv": the burst when a weapon gains a star. */
const burst: Puppet = {
  ...parts(
    ['rays', { alpha: 0 }],
    ['ring', { alpha: 0 }],
    ['star', { alpha: 0 }],
    ...Object.entries(alike('scrap', SCRAPS, () => ({ alpha: 0 }))),
  ),
  animations: {
    daiji: motion(
      { duration: 1500, times: 1 },
      {
        rays: { scale: '0 0.1 0.1 out, 420 1 1, 1500 1.2 1.2', turn: '0 0 linear, 1500 30' },
        ring: { scale: '0 0.1 0.1 step, 260 0.2 0.2 out, 900 1.9 1.9' },
        star: { scale: '0 0.1 0.1 in, 260 0.5 0.5 out, 520 1.3 1.3 in, 900 0.1 0.1', turn: '0 -40 out, 900 20' },
        ...alike('scrap', SCRAPS, (k) => {
          // Splits the full circle evenly, about 26 degrees per scrap, whatever the count.
          const angle = (k / SCRAPS) * 2 * Math.PI;
          // Scatters the distances between 190 and 279 without chance, so the burst is the same
          // each time: scraps 0 to 3 get 190, 257, 234 and 211.
          const far = 190 + ((k * 67) % 90);
          // The factor 0.8 squashes the circle into an ellipse. Rounding keeps the keyframe text
          // short: scrap 1 lands at 232 89.
          const [x, y] = [Math.cos(angle) * far, Math.sin(angle) * far * 0.8].map(Math.round);
          // Scraps wait in the middle until 300, just after the star starts to swell, fly out
          // until 900, then drop 120 straight down, since y grows downwards.
          return { move: `300 0 0 out, 900 ${x} ${y} in, 1500 ${x} ${y + 120}`, turn: '300 0, 1500 240' };
        }),
      },
      {
        rays: { alpha: '0 0, 240 1, 1000 1 in, 1500 0' },
        ring: { alpha: '0 0 step, 260 1, 560 1 in, 900 0' },
        star: { alpha: '0 1 step, 900 0' },
        ...alike('scrap', SCRAPS, () => ({ alpha: '300 0 step, 320 1, 1100 1, 1500 0' })),
      },
    ),
  },
  drawings: {
    rays: rays(0, 0, 400, '#ffe27a', 1, 16),
    ring: ring(looks.gold, { from: 120, to: 180, wide: 34 })(0.2),
    star: solid(star(150, 72), '#ffd24a', { shade: 18, width: 13 }),
    ...alike('scrap', SCRAPS, (k) => shard('gleam', k % 2 ? looks.gold : looks.rage, 3)),
  },
  pixels: 0.6,
};

/** "shenbingLvGuang": turning beams behind a weapon that has just gained a star. */
const glory: Puppet = {
  ...parts(['rays'], ['halo']),
  animations: {
    daiji: motion(
      { duration: 8000, times: 0 },
      { rays: { turn: '0 0 linear, 8000 90' }, halo: { scale: '0 1 1, 4000 1.1 1.1, 8000 1 1' } },
    ),
  },
  drawings: {
    rays: beams(12, 0, 290, '#ffe27a', 0.9),
    halo: shine(0, 0, 220, '#fff3b0', 0.9),
  },
  pixels: 0.6,
};

export default clips({}, { shenqiguang: aura, shenbingLv: burst, shenbingLvGuang: glory }, ['219']);
