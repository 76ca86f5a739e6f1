/*
 * Draws two looping arrows and a throw of dice. An arrow is a puppet whose body stands still while
 * separate sign parts change their alpha one after another. The dice are drawn from the time t
 * alone, without chance, so each run looks the same.
 */
import { dark, GOLD, light } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { dot, line, solid } from '../../art/brush/ink';
import { at, each, list, over } from '../../art/brush/place';
import { box } from '../../art/brush/shape';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

// Clips of the countries' war: arrows on its map, and the dice that draw a new number.

const RED = '#d9382a';
/**
 * At most 4 fit: sign k dims again at 620 + 220 * k, which has to stay below the loop's 1400 ms.
 */
const CHEVRONS = 3;

/** An arrow across the field, `length` long. Signs light up along it. */
function attack(length: number, turn: number): Puppet {
  const half = length / 2;
  const shape = `M${-half} -13H${half - 34}V-27L${half} 0L${half - 34} 27V13H${-half}L${12 - half} 0Z`;
  // The 70 leaves 30 free at the tail and 40 at the tip. For a length of 132 the signs lie at
  // about -25.7, -5 and 15.7.
  const step = (length - 70) / CHEVRONS;
  const places = list(CHEVRONS, (k) => 30 - half + step * (k + 0.5));
  const angle = (turn * Math.PI) / 180;
  const on = (x: number) => ({ x: x * Math.cos(angle), y: x * Math.sin(angle), turn });
  const shine = (k: number) => `0 0.35, ${200 + k * 220} 0.35, ${320 + k * 220} 1, ${620 + k * 220} 0.35, 1400 0.35`;
  return {
    ...parts(['arrow', on(0)], ...places.map((x, k): [string, object] => [`sign${k}`, { ...on(x), alpha: 0.35 }])),
    animations: {
      daiji: motion(
        { duration: 1400, times: 0 },
        {},
        Object.fromEntries(places.map((_, k) => [`sign${k}`, { alpha: shine(k) }])),
      ),
    },
    drawings: {
      arrow: filters + solid(shape, RED, { width: 4, on: line(`M${18 - half} -8H${half - 30}`, light(RED, 0.5), 4) }),
      ...Object.fromEntries(places.map((_, k) => [`sign${k}`, line('M-5 -9L5 0L-5 9', '#ffe9a8', 5)])),
    },
  };
}

const pips: Record<number, number[][]> = {
  1: [[0, 0]],
  2: [
    [-9, -9],
    [9, 9],
  ],
  3: [
    [-10, -10],
    [0, 0],
    [10, 10],
  ],
  5: [
    [-10, -10],
    [10, -10],
    [0, 0],
    [-10, 10],
    [10, 10],
  ],
};
const faces = [1, 5, 2, 3];
const die = (face: number) =>
  over(
    solid(box(-26, -26, 52, 52, 12), '#fff6dc', { shade: 6, width: 4 }),
    each(pips[face], ([x, y]) => dot(x, y, face === 1 ? 8 : 5, face === 1 ? RED : '#2a1408', { width: 0 })),
  );

/** "touzi": three dice that are thrown, hop, and come to rest. */
const throwing = (t: number): string =>
  over(
    list(3, (k) => {
      // The clamp lets each die rest once it is done, the first at t = 0.8, and keeps the base of
      // the power below from turning negative, which would give NaN.
      const own = Math.min(1, t * 1.25 + k * 0.08);
      // The cosine is zero at own = 0.2, 0.6 and 1, so a die touches down twice and then stays.
      const height = Math.abs(Math.cos(own * Math.PI * 2.5)) * 130 * (1 - own) ** 1.2;
      // At rest the index is 9 + k, which gives the faces 5, 2 and 3, upright as the turn has
      // reached 0.
      return at(
        -112 + 112 * k,
        20 - height,
        die(faces[(Math.floor(own * 9) + k) % 4]),
        1.2,
        (1 - own) * 620 * (k % 2 ? 1 : -1),
      );
    }),
    t > 0.85 ? line('M-150 66H150', dark(GOLD, 0.1), 3, 'opacity=".5"') : '',
  );

export default clips({ touzi: frames(18, 20, throwing) }, { chouqian1: attack(132, 0), chouqian2: attack(180, 42) }, [
  '248',
]);
