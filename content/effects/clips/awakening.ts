/*
 * Draws a breathing disc with three sparks on its rim, which move by a third of a circle, so the
 * clip can loop.
 */
import { at, list, over, turned } from '../../art/brush/place';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { clips } from '../make';
import { frames } from '../sequences';

const RADIUS = 42;
const { deep, light } = looks.sun;

/** "jxtx": an active layer glows, and three sparks circle around it. */
const glow = (t: number): string => {
  // Goes from 1 to 0 and back, so the disc's opacity falls from 0.45 to 0.25 and returns.
  const breath = 0.5 + 0.5 * Math.cos(t * 2 * Math.PI);
  return over(
    `<circle r="${RADIUS}" fill="${deep}" opacity="${(0.25 + 0.2 * breath).toFixed(2)}"/>`,
    `<circle r="${RADIUS}" fill="none" stroke="${light}" stroke-width="3" opacity="${(0.5 + 0.4 * breath).toFixed(2)}"/>`,
    list(3, (k) => turned(120 * (t + k), at(0, -RADIUS, shard('gleam', looks.gold, 0.5, 1)))),
  );
};

export default clips({ jxtx: frames(12, 10, glow) }, {}, ['235']);
