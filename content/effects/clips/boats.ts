/*
 * Makes a looping fire for a boat's deck, drawn frame by frame from a time `t`, and one swinging
 * puppet for each drawing in `boats`.
 */
import { filters } from '../../art/brush/document';
import { inked } from '../../art/brush/ink';
import { shine } from '../../art/brush/light';
import { at, over } from '../../art/brush/place';
import { motes } from '../../art/effects/glows';
import { boats } from '../../art/things/boats';
import { flame } from '../../art/things/lights';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

// Boats on the river, and what happens to them.

/** A boat that swings on the water. Larger boats swing more slowly. */
const boat = (drawing: string, k: number): Puppet => {
  // The first boat takes 2400 ms for a swing and the third 3200, so boats side by side don't move
  // in step.
  const duration = 2400 + k * 400;
  const mid = duration / 2;
  // The boat dips by 3 twice in each swing, whenever it passes the upright position. First and
  // last keys are equal, so the loop has no jump.
  return {
    ...parts(['boat']),
    animations: {
      daiji: motion(
        { duration, times: 0 },
        {
          boat: {
            turn: `0 -1.6, ${mid} 1.6, ${duration} -1.6`,
            move: `0 0 0, ${mid / 2} 0 3, ${mid} 0 0, ${mid * 1.5} 0 3, ${duration} 0 0`,
          },
        },
      ),
    },
    drawings: { boat: drawing },
    pixels: 1.5,
  };
};

/** Height of the boat's deck above the clip's place. */
const DECK = -182;
const tongue = (t: number, x: number, y: number, size: number, late: number) => {
  // One full wave while t goes from 0 to 1, so the fire closes its loop. `late` shifts the flames
  // against each other.
  const swing = Math.sin((t + late) * Math.PI * 2);
  return at(x, y - 4 * swing, inked(flame()), [size * (1 - 0.08 * swing), size * (1 + 0.14 * swing)], 5 * swing);
};

/**
 * The position in `boats` sets both name and pace, so a new drawing put in between renames the
 * boats after it.
 */
export default clips(
  {
    /** The fire on a robbed boat. */
    boat_fire_mc: frames(
      12,
      14,
      (t) =>
        filters +
        over(
          shine(0, DECK, 70, '#ff9a2c', 0.7),
          tongue(t, -24, DECK + 2, 0.62, 0.3),
          tongue(t, 22, DECK + 6, 0.5, 0.7),
          tongue(t, 0, DECK + 10, 0.42, 0),
          at(0, DECK, motes('fire', 8, t, { color: '#ffd65c', width: 80, height: 70, size: 5 })),
        ),
      { pixels: 1 },
    ),
  },
  Object.fromEntries(Object.values(boats).map((drawing, k) => [`biaoche${k + 1}`, boat(drawing, k)])),
  ['209'],
);
