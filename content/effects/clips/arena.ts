/*
 * Draws a victory clip whose twelve beams turn by 30 degrees, one beam's distance, so its end
 * meets its start.
 */
import { at, list, over, turned } from '../../art/brush/place';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { clips } from '../make';
import { frames } from '../sequences';

/** "gongchengbazhai": a victory. Beams turn, and sparks fly out between them. */
const triumph = (t: number): string =>
  over(
    list(12, (k) =>
      turned(30 * (k + t), `<path d="M-7 -30L-20 -104H20L7 -30Z" fill="${looks.sun.body}" opacity=".45"/>`),
    ),
    list(6, (k) => {
      // Sparks k and k + 3 share a phase and fly opposite ways, from 44 to 106.
      const way = (t + k / 3) % 1;
      const size = 0.3 + 0.6 * (1 - way);
      return turned(60 * k + 12, at(0, -44 - 62 * way, shard('gleam', looks.gold, size), size));
    }),
  );

export default clips({ gongchengbazhai: frames(14, 12, triumph) }, {});
