import { mallet } from '../../art/banners/propsLuck';
import { GOLD } from '../../art/brush/colour';
import { at, over } from '../../art/brush/place';
import { runner } from '../../art/effects/glows';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { clips } from '../make';
import { frames } from '../sequences';

/** "cuizi": a mallet that swings back and hits the egg, and light that bursts out of it. */
const blow = (t: number): string => {
  const swing = t < 0.35 ? -60 * (t / 0.35) : -60 + 100 * Math.min(1, (t - 0.35) / 0.2);
  const burst = Math.max(0, (t - 0.55) / 0.45);
  return over(
    t < 0.9 ? at(40, 20, at(0, -40, mallet, 0.8), 1, swing) : '',
    burst > 0 ? at(0, 0, shard('gleam', looks.gold, 1 + burst, 1 - burst)) : '',
  );
};

/** "chinaGuang": two lights that run around a card that the player can turn over. */
const invite = (t: number): string =>
  `<g transform="scale(1 1.14)">${runner(t / 2, 61, GOLD)}${runner(t / 2 + 0.5, 61, GOLD)}</g>`;

export default clips({ cuizi: frames(14, 24, blow), chinaGuang: frames(24, 14, invite) }, {}, ['luck']);
