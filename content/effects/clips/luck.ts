import { mallet } from '../../art/banners/propsLuck';
import { GOLD } from '../../art/brush/colour';
import { dot } from '../../art/brush/ink';
import { shine } from '../../art/brush/light';
import { around, at, each, over } from '../../art/brush/place';
import { runner } from '../../art/effects/glows';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { tableLamps } from '../../art/windows/ring';
import { clips } from '../make';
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

export default clips(
  {
    cuizi: frames(14, 24, blow),
    chinaGuang: frames(24, 14, invite),
    nihongdeng2: skeletal(2, 3, wheelLamps, blinking),
    nihongdeng: skeletal(2, 3, edgeLamps, blinking),
  },
  {},
  ['luck'],
);
