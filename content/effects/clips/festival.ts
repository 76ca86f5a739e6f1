import { at, each, over } from '../../art/brush/place';
import { type Look, looks } from '../../art/effects/looks';
import { shard, shards } from '../../art/effects/shards';
import { swell } from '../../art/effects/time';
import { lit, next, unlit } from '../../art/windows/256';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

/** Firecrackers. `reach` tells how far their sparks fly. */
const burst = (look: Look, reach: number) =>
  frames(14, 24, (t) =>
    over(
      shards(look, { kind: 'gleam', count: 12, reach, size: 1.4, seed: `inner ${reach}` })(t),
      shards(looks.gold, { kind: 'star', count: 9, reach: reach * 0.7, size: 1.2, seed: `outer ${reach}` })(t),
    ),
  );

/** Bubbles in the water of a beach. Each begins to rise at another time. */
const bubbles = [
  { x: -24, size: 1, begin: 0 },
  { x: 4, size: 1.5, begin: 0.4 },
  { x: 26, size: 0.8, begin: 0.75 },
];
const rising = frames(24, 12, (t) =>
  each(bubbles, ({ x, size, begin }) => {
    const p = (t + begin) % 1;
    return at(x + 4 * Math.sin(9 * p), 20 - 44 * p, shard('bubble', looks.ice, 1, 2), size * swell(1.2 * p));
  }),
);

/** Lanterns that sway in the wind. Each animation shows another one: "daiji0", "daiji1" and so on. */
const lanterns = (shapes: string[]): Puppet => ({
  ...parts(['lamp']),
  animations: alike('daiji', shapes.length, (k) =>
    motion(
      { duration: 2800 + 260 * k, times: 0 },
      { lamp: { turn: `0 -4, ${1400 + 130 * k} 4, ${2800 + 260 * k} -4` } },
      { lamp: { picture: [[0, `lamp${k}`]] } },
    ),
  ),
  drawings: alike('lamp', shapes.length, (k) => shapes[k]),
});

export default [
  ...clips({}, { denglong1: lanterns(lit), denglong2: lanterns(unlit), denglong3: lanterns(next) }, ['256']),
  ...clips(
    {
      bianpao_a: burst(looks.fire, 90),
      bianpao_b: burst(looks.rage, 130),
      bianpao_c: burst(looks.thunder, 180),
    },
    {},
    ['260'],
  ),
  ...clips({ sk_qipao: rising }, {}, ['255']),
];
