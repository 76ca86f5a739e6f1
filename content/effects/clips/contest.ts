import { filters } from '../../art/brush/document';
import { inked } from '../../art/brush/ink';
import { green } from '../../art/brush/materials';
import { at } from '../../art/brush/place';
import { looks } from '../../art/effects/looks';
import { ring } from '../../art/effects/parts';
import { swell } from '../../art/effects/time';
import { ticket } from '../../art/things/papers';
import { motion } from '../../figures/motions';
import { honour } from '../honours';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';
import { busy } from '../puppets';
import { frames } from '../sequences';

/** "cross_mc0": a ticket, some 60 wide, on a fight of the final that players can bet on. */
const bet: Puppet = {
  ...parts(['ring', { alpha: 0 }], ['ticket']),
  animations: {
    daiji: motion(
      { duration: 1500, times: 0 },
      {
        ring: { scale: '0 0.3 0.3 out, 900 1 1, 1500 1 1' },
        ticket: {
          turn: '0 0, 200 -10, 400 8, 600 -5, 800 0, 1500 0',
          scale: '0 1 1, 300 1.14 1.14, 800 1 1, 1500 1 1',
        },
      },
      { ring: { alpha: '0 0.9, 900 0, 1500 0' } },
    ),
  },
  drawings: {
    ring: ring(looks.gold, { from: 30, to: 44, wide: 10 })(0.2),
    ticket: filters + at(0, 0, inked(ticket(green)), 0.52),
  },
  pixels: 1.4,
};

export default clips(
  {
    /** The title above the champion's name. */
    ch_dfwz: honour('天下第一', 'gold'),
    /** The ring around the feet of the player who holds a seat. */
    quanfuguanquan: frames(12, 12, (t) =>
      ring(looks.gold, { from: 28, to: 62, flat: 0.3, wide: 11 })(0.2 + 0.06 * swell(t)),
    ),
  },
  // "snzz_a" stands for both fighters of a duel.
  { cross_mc0: bet, snzz_a: busy('hero1044', 'daiji', 0.42) },
  ['240'],
);
