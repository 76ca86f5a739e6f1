import { filters } from '../../art/brush/document';
import { glow, rays } from '../../art/brush/light';
import { at } from '../../art/brush/place';
import { picture } from '../../art/kit/pictures';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';

// Chests of the tower: one that waits on its floor, and one that the player has won.

const LOOP = { times: 0 };
const LIGHT = '#ffe27a';

/** "xiaobaoxiang": a closed chest on its floor, 78 wide. */
const closed: Puppet = {
  ...parts(['chest', { y: 34 }]),
  animations: {
    daiji: motion(
      { duration: 2600, ...LOOP },
      { chest: { scale: '0 1 1, 1300 1.03 0.97, 2600 1 1', turn: '0 0, 2000 0, 2080 -3, 2180 3, 2280 0, 2600 0' } },
    ),
  },
  drawings: { chest: filters + picture('redChest', 0, -34, 74) },
};

/** "boxmc1": a chest that the player has won and can open. */
const won: Puppet = {
  ...parts(['rays'], ['chest', { y: 40 }]),
  animations: {
    daiji: motion(
      { duration: 1600, ...LOOP },
      {
        rays: { turn: '0 0 linear, 1600 30' },
        chest: {
          move: '0 0 0 out, 260 0 -14 in, 520 0 0, 1600 0 0',
          turn: '0 0, 260 -6, 520 0, 760 5, 900 -4, 1040 0, 1600 0',
          scale: '0 1.06 0.92, 260 0.96 1.06, 520 1.08 0.92, 700 1 1, 1500 1 1, 1600 1.06 0.92',
        },
      },
    ),
  },
  drawings: {
    rays: glow(0, 0, 84, LIGHT, 0.8) + rays(0, 0, 100, LIGHT, 1, 12),
    chest: filters + at(0, 0, picture('redChest', 0, -40, 96)),
  },
  pixels: 1.2,
};

export default clips({}, { xiaobaoxiang: closed, boxmc1: won }, ['226']);
