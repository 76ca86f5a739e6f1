import { at, list, over } from '../../art/brush/place';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { clips } from '../make';
import { frames } from '../sequences';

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

export default clips({ chongzhi: frames(16, 10, glitter) }, {}, ['273']);
