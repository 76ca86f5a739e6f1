import { GOLD } from '../../art/brush/colour';
import { at, list, over } from '../../art/brush/place';
import { sparks } from '../../art/effects/glows';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { during } from '../../art/effects/time';
import { hammer } from '../../art/things/rarities';
import { anvil } from '../../art/things/tools';
import { clips } from '../make';
import { frames } from '../sequences';
import { sign } from './wilds';

/** Places of the glitter, and when each one shows. */
const places = [
  [-34, -26, 0],
  [30, -14, 0.3],
  [-12, 22, 0.55],
  [36, 28, 0.8],
];

/** "chongzhi": coins glitter here and there. */
const glitter = (t: number): string =>
  over(
    list(places.length, (k) => {
      const [x, y, start] = places[k];
      const age = (t - start + 1) % 1;
      const size = 1.2 * Math.sin((age / 0.4) * Math.PI);
      return age < 0.4 && size > 0.1 ? at(x, y, shard('gleam', looks.gold, size, 1), size) : '';
    }),
  );

/** "datie": a hammer strikes an anvil, and sparks fly. */
const forge = (t: number): string => {
  const lift = t < 0.5 ? t / 0.5 : Math.max(0, 1 - (t - 0.5) / 0.1);
  return over(
    at(0, -60, anvil(), 1.5),
    at(84, -76, at(0, -48, hammer(), 1), 1, -62 + 54 * lift),
    at(0, -98, sparks('forge', 14, during(t, 0.6, 1), { color: GOLD, reach: 90, angles: [190, 350], fall: 60 })),
  );
};

export default [
  // Signs on the envelopes that open a payout.
  ...clips({}, { keTiXian: sign('可提现', '#e0522e'), QuanETiXian: sign('全额提现', '#a25ad6') }),
  ...clips({ chongzhi: frames(16, 10, glitter) }, {}, ['273']),
  ...clips({ datie: frames(14, 12, forge, { pixels: 1.25 }) }),
];
