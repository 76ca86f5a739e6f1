import { mallet } from '../../art/banners/propsLuck';
import { wishTree } from '../../art/banners/propsTrade';
import { GOLD } from '../../art/brush/colour';
import { cel, dot } from '../../art/brush/ink';
import { shine } from '../../art/brush/light';
import { around, at, each, over } from '../../art/brush/place';
import { runner } from '../../art/effects/glows';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { tableLamps } from '../../art/windows/ring';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { frames, skeletal } from '../sequences';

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

/** Every second lamp shines, in turn. */
const isLit = (k: number, t: number): boolean => (k + 2 * t) % 2 === 0;
const lamp = (x: number, y: number) => shine(x, y, 15, GOLD);

/** "nihongdeng2": lamps on the ring around a wheel's middle. */
const wheelLamps = (t: number): string =>
  around(16, (k) => [
    dot(0, -107, 4.5, isLit(k, t) ? '#fffbe0' : '#c8761a', { width: 2 }),
    isLit(k, t) ? lamp(0, -107) : '',
  ]);
/** "nihongdeng": the lamps along the edge of the table with fourteen prizes. */
const edgeLamps = (t: number): string => each(tableLamps, ([x, y], k) => (isLit(k, t) ? lamp(x, y) : ''));
const blinking = { loop: true };

const PETALS = 5;
/** "yaoqianshu": the wishing tree, from which petals fall. It is as wide as the stage, as wishes hang all over it. */
const wishes: Puppet = {
  ...parts(
    ['tree'],
    ...Object.entries(alike('petal', PETALS, (k) => ({ x: [-230, -110, 30, 150, 250][k], y: -250, alpha: 0 }))),
  ),
  animations: {
    daiji: motion(
      { duration: 6000, times: 0 },
      {
        tree: { turn: '0 -0.4, 3000 0.4, 6000 -0.4' },
        ...alike('petal', PETALS, (k) => ({
          move: `0 0 0 step, ${k * 800} 0 0 linear, ${k * 800 + 2700} -60 260`,
          turn: `0 0 step, ${k * 800} 0 linear, ${k * 800 + 2700} 400`,
        })),
      },
      alike('petal', PETALS, (k) => ({
        alpha: `0 0, ${k * 800} 0, ${k * 800 + 300} 1, ${k * 800 + 2200} 1, ${k * 800 + 2700} 0`,
      })),
    ),
    gongji: motion({ duration: 700, times: 1 }, { tree: { turn: '0 0, 90 -1.6, 230 1.6, 370 -1.2, 510 0.8, 700 0' } }),
  },
  drawings: {
    tree: at(0, 0, wishTree(), [2.25, 1.92]),
    ...alike('petal', PETALS, () => cel('M0 -9Q10 -4 7 6Q0 12 -7 6Q-10 -4 0 -9Z', '#ff9cc0', 2, 2.6)),
  },
};

export default clips(
  {
    cuizi: frames(14, 24, blow),
    chinaGuang: frames(24, 14, invite),
    nihongdeng2: skeletal(2, 3, wheelLamps, blinking),
    nihongdeng: skeletal(2, 3, edgeLamps, blinking),
  },
  { yaoqianshu: wishes },
  ['luck'],
);
