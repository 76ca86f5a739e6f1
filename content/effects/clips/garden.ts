/*
 * Makes three clips: two puppets moved by keyframes, and lights drawn anew for each frame. The
 * gourd and its arrow have come to rest by 1200 ms, which leaves a pause of 400 ms before the next
 * round. The ring around the disc grows to 1.25 and fades out by 1300 ms, which hides its jump
 * back to 0.7.
 */
import { GOLD } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { inked } from '../../art/brush/ink';
import { shine } from '../../art/brush/light';
import { green } from '../../art/brush/materials';
import { at, over } from '../../art/brush/place';
import { motes, ripple } from '../../art/effects/glows';
import { rise } from '../../art/things/lights';
import { gourd } from '../../art/things/vessels';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

// Clips of the garden: ripe plants, and the garden's next level.

const LOOP = { times: 0 };

/** "yaoyuanlevel": a growing gourd with an arrow, when the garden can reach the next level. */
const level: Puppet = {
  ...parts(['gourd', { x: -8, y: 10 }], ['arrow', { x: 28, y: 2 }]),
  animations: {
    daiji: motion(
      { duration: 1600, ...LOOP },
      {
        gourd: { scale: '0 1 1, 300 1.08 0.94, 520 0.96 1.06, 760 1 1, 1600 1 1', turn: '0 0, 400 -4, 800 3, 1200 0' },
        arrow: { move: '0 0 0 out, 500 0 -8 in, 1000 0 0, 1600 0 0' },
      },
    ),
  },
  drawings: {
    gourd: filters + at(0, -24, inked(gourd(green)), 0.62),
    arrow: filters + inked(at(0, 0, rise(green), 0.44)),
  },
  pixels: 1.5,
};

/** "yaoyuandianji": lights around the disc over a bed. */
const call: Puppet = {
  ...parts(['light'], ['ring', { alpha: 0 }]),
  animations: {
    daiji: motion(
      { duration: 1500, ...LOOP },
      { light: { scale: '0 0.9 0.9, 750 1.1 1.1, 1500 0.9 0.9' }, ring: { scale: '0 0.7 0.7 out, 1300 1.25 1.25' } },
      { ring: { alpha: '0 0.9, 1300 0, 1500 0' } },
    ),
  },
  drawings: {
    light: shine(0, 0, 56, GOLD, 0.9),
    ring: `<circle r="40" fill="none" stroke="#fff3b0" stroke-width="5"/>`,
  },
};

/**
 * The lights come as 16 frames at 12 a second, so a round lasts about 1.33 seconds. Motes and
 * ripple take the same t and need no state between frames, while the puppets' drawings are made
 * once and then moved by their tracks.
 */
export default clips(
  {
    /** Lights over a ripe bed. */
    HerbsMc_mc: frames(
      16,
      12,
      (t) =>
        over(
          motes('ripe', 9, t, { color: '#d8ff8a', width: 210, height: 70, size: 5, y: 16 }),
          ripple(t, 30, 110, 4, '#fff3b0', 0.3, 4),
        ),
      { pixels: 0.6 },
    ),
  },
  { yaoyuanlevel: level, yaoyuandianji: call },
  ['214'],
);
