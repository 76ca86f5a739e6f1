import { blue } from '../../art/brush/materials';
import { looks } from '../../art/effects/looks';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';
import { flying } from './expedition';
import { sign } from './wilds';

// The light below the player's own towns, the flag above them, and a tag on the town that is the easiest to win.

const light: Puppet = {
  ...parts(['light']),
  animations: {
    daiji: motion(
      { duration: 1800, times: 0 },
      { light: { scale: '0 1 1, 900 1.08 1.08, 1800 1 1' } },
      { light: { alpha: '0 0.7, 900 1, 1800 0.7' } },
    ),
  },
  drawings: {
    light: `<ellipse rx="86" ry="34" fill="${looks.sun.body}" opacity=".45"/><ellipse rx="66" ry="24" fill="#fff6c8" opacity=".7"/>`,
  },
};

export default clips({}, { qizi1: flying(blue), chengci: light, tuijian1: sign('最易攻', '#e0522e') });
