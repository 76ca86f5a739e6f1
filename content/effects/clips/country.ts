/*
 * Builds two one-shot puppets from one recipe, in which the mark shrinks from 2.4 to 0.8 by 180 ms
 * and the ring appears at that same moment, as if the impact had sent it out.
 */
import { rod } from '../../art/brush/ink';
import { looks } from '../../art/effects/looks';
import { ring } from '../../art/effects/parts';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';

/** A mark on the answer that the player has given. It lands like a stamp, and stays. */
const verdict = (d: string, color: string, turn: string): Puppet => ({
  ...parts(['ring', { alpha: 0 }], ['mark']),
  animations: {
    daiji: motion(
      { duration: 700, times: 1 },
      {
        mark: { scale: '0 2.4 2.4 in, 180 0.8 0.8 out, 300 1.12 1.12, 420 1 1', turn },
        ring: { scale: '0 0.4 0.4 step, 180 0.5 0.5 out, 560 1.3 1.3' },
      },
      { mark: { alpha: '0 0, 120 1' }, ring: { alpha: '0 0 step, 180 1, 560 0' } },
    ),
  },
  drawings: {
    ring: ring(looks.gold, { from: 20, to: 34, wide: 7 })(0.3),
    mark: rod(d, color, 9, undefined, 6),
  },
  pixels: 1.5,
});

/**
 * The cross starts to shake at 480 ms, once its scale has settled at 420; the tick only
 * straightens from -14 degrees while it lands.
 */
export default clips(
  {},
  {
    daantrue: verdict('M-20 0L-6 14L20 -17', '#6fce45', '0 -14, 300 0'),
    daanfalse: verdict('M-15 -15L15 15M15 -15L-15 15', '#e0432c', '0 0, 420 0, 480 -12, 540 10, 600 -6, 700 0'),
  },
);
