/*
 * For each hero of `everybody` this makes one puppet with the sign of the great skill, then gives
 * the built files the path of that hero's striking file. The five motions in `ways` are shared,
 * and the skill's table entry picks one. The last step finds the hero by index alone, so sources
 * and heroes must stay in the same order.
 */
import type { AnimationData } from '../../../src/engine/clipData';
import { elements } from '../../art/effects/elements';
import { looks } from '../../art/effects/looks';
import { struckSign } from '../../art/effects/signs';
import { strikingFile } from '../../figures/clip';
import { type Moves, motion } from '../../figures/motions';
import { skillIds } from '../../tables/heroes';
import { everybody, picOf } from '../../tables/heroRoster';
import { type SignWay, skillSigns } from '../../tables/skillSigns';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';

// The sign of each great skill, which appears on all its targets. It strikes 630 ms after the caster has begun.

const once = (sign: Moves, from: number): AnimationData =>
  motion({ duration: 1250, times: 1 }, { sign }, { sign: { alpha: `0 0 step, ${from} 1 step, 1240 0` } });

/** Ways in which a sign comes, seen from the middle of its target. */
const ways: Record<SignWay, AnimationData> = {
  falls: once(
    {
      move: '0 0 -300, 380 0 -300 in, 630 0 0 out, 690 0 -12 in, 750 0 0',
      scale: '0 1.3 1.3, 630 1.3 1.3 out, 660 1.35 0.8, 740 1.1 1.1, 1000 1.1 1.1 in, 1240 1.1 0',
    },
    400,
  ),
  rises: once(
    {
      move: '0 0 60, 460 0 60 out, 630 0 -6, 720 0 0',
      scale: '0 1.2 0, 460 1.2 0 out, 630 1.2 1.35, 720 1.2 1.15, 1000 1.2 1.15 in, 1240 1.2 0',
    },
    460,
  ),
  closes: once(
    {
      scale: '0 1.7 1.7, 400 1.7 1.7 in, 630 1 1 out, 690 1.2 1.2, 760 1.1 1.1, 1000 1.1 1.1 in, 1240 0 0',
      turn: '0 -20, 630 0',
    },
    440,
  ),
  cuts: once(
    {
      move: '0 -170 -110, 440 -170 -110 in, 630 0 0 out, 900 60 30',
      turn: '0 -70, 440 -70 in, 630 20 out, 900 40',
      scale: '0 1.2 1.2, 630 1.25 1.25, 860 1.1 1.1 in, 1100 0 0',
    },
    450,
  ),
  shines: once(
    {
      move: '0 0 -40, 420 0 -40 out, 640 0 -76, 1240 0 -84',
      scale: '0 0 0, 420 0 0 out, 630 1.15 1.15, 720 1 1, 1060 1 1 in, 1240 0 0',
    },
    420,
  ),
};

/**
 * Upwards is negative, so the sign rests 58 above the clip's place, and the moves in `ways` start
 * from there.
 */
const MIDDLE = -58;
/** Signs of the best heroes are larger. */
const sizeOf = (quality: number): number => (quality < 7 ? 96 : 128);

/**
 * Each hero must give exactly one entry with a key of its own. A skipped hero or a repeated key
 * would shift the index `k` below.
 */
const signs = everybody.flatMap(({ id, skill, aim, quality }): [string, Puppet][] => {
  const [, great] = skillIds(id);
  const [name, way] = skillSigns[skill];
  // '愈' gets its look directly and is not looked up in `elements`; the first letter of any other
  // aim must be a key there.
  const look = aim[0] === '愈' ? looks.bloom : elements[aim[0]].look;
  // The sign is a still picture, taken at 0.3; `ways` does all the moving.
  const drawings = { sign: struckSign(look, { name, size: sizeOf(quality) })(0.3) };
  const { bones, slots } = parts(['sign', { y: MIDDLE, alpha: 0 }]);
  return [[`sign_${great}`, { bones, slots, animations: { daiji: ways[way] }, drawings, pixels: 1.25 }]];
});

/** Each sign comes with the rest of what its caster shows then. */
export default clips({}, Object.fromEntries(signs)).map((source, k) => ({
  ...source,
  async build() {
    const path = strikingFile(picOf(everybody[k].id));
    // Copies each built file with the new path, whatever path it had.
    return (await source.build()).map((file) => ({ ...file, path }));
  },
}));
