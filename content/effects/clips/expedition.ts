/*
 * Builds four flags and a cup sign as looping puppets. The flags share one exported recipe, which
 * takes a colour and an optional mark; the cloth sways while the foot stands still. The cup's ring
 * has faded out by 1300 ms, so its jump from 1.35 back to 0.5 is not seen.
 */
import { tone } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { cel, inked } from '../../art/brush/ink';
import { gold, red, steel } from '../../art/brush/materials';
import { at } from '../../art/brush/place';
import { disc, star } from '../../art/brush/shape';
import { looks } from '../../art/effects/looks';
import { flag } from '../../art/things/signals';
import { trophy } from '../../art/things/vessels';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';

// The flags of the expedition, and the cup beside the last flag that the player has reached.

const LOOP = { times: 0 };
/**
 * The recipe above the crown compares its colour with this constant to give a steel foot; any
 * other tone gets a gold one, so pass slate itself.
 */
const slate = tone('#6a7a9c', '#a8b8d4', '#44506e');

/** A flag in the wind, with its foot at 0, 0. */
export const flying = (colour: typeof red, mark = ''): Puppet => ({
  ...parts(['foot'], ['flag']),
  animations: {
    daiji: motion(
      { duration: 2000, ...LOOP },
      { flag: { turn: '0 -2, 900 3, 2000 -2', scale: '0 1 1, 500 0.97 1.02, 1000 1 1, 1500 0.98 1.01, 2000 1 1' } },
    ),
  },
  drawings: {
    foot: filters + cel(disc(10), colour === slate ? steel : gold, 3, 3),
    flag: filters + at(18, -32, inked(flag(colour, mark)), 0.68),
  },
});
/**
 * Handed over as the mark, it becomes part of the flag's own drawing, so it is scaled by 0.68 and
 * sways with the cloth.
 */
const crown = at(4, -1, cel(star(15, 7), gold, 3, 2));

/** "copyrecord": the sign of the player's best stage. */
const record: Puppet = {
  ...parts(['light'], ['ring'], ['cup']),
  animations: {
    daiji: motion(
      { duration: 1600, ...LOOP },
      {
        light: { scale: '0 1 1, 800 1.12 1.12, 1600 1 1' },
        ring: { scale: '0 0.5 0.5 out, 1300 1.35 1.35, 1600 1.35 1.35' },
      },
      { ring: { alpha: '0 1, 900 0.7, 1300 0, 1600 0' } },
    ),
  },
  drawings: {
    light: `<ellipse rx="62" ry="24" fill="${looks.sun.body}" opacity=".45"/><ellipse rx="44" ry="16" fill="#fff6c8" opacity=".7"/>`,
    ring: `<ellipse rx="52" ry="20" fill="none" stroke="#fffbe0" stroke-width="5"/>`,
    cup: filters + at(0, -24, inked(trophy), 0.6),
  },
};

export default clips(
  {},
  {
    qizi2: flying(red),
    qizi3: flying(slate),
    qizi4: flying(red, crown),
    qizi5: flying(slate, crown),
    copyrecord: record,
  },
);
