import { over } from '../../art/brush/place';
import { type Look, looks } from '../../art/effects/looks';
import { shards } from '../../art/effects/shards';
import { clips } from '../make';
import { frames } from '../sequences';

/** Crackers burst: the larger, the further the sparks fly. */
const burst = (look: Look, reach: number) =>
  frames(14, 24, (t) =>
    over(
      shards(look, { kind: 'gleam', count: 12, reach, size: 1.4, seed: `inner ${reach}` })(t),
      shards(looks.gold, { kind: 'star', count: 9, reach: reach * 0.7, size: 1.2, seed: `outer ${reach}` })(t),
    ),
  );

export default clips(
  {
    bianpao_a: burst(looks.fire, 90),
    bianpao_b: burst(looks.rage, 130),
    bianpao_c: burst(looks.thunder, 180),
  },
  {},
  ['260'],
);
