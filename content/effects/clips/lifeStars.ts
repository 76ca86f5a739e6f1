/*
 * Draws a flaring star and a growing line, each computed from t alone, so that no state passes
 * between frames.
 */
import { over, turned } from '../../art/brush/place';
import { looks } from '../../art/effects/looks';
import { shard } from '../../art/effects/shards';
import { clips } from '../make';
import { frames } from '../sequences';

const FPS = 24;
const halo = (r: number, alpha: number) =>
  `<circle r="${r}" fill="${looks.steel.deep}" opacity="${alpha.toFixed(2)}"/>`;

/** A point of the constellation: it flares up and stays. */
const point = (t: number): string => {
  // The flare peaks near t = 0.38, where size is 2.9, and is over near 0.77; the min holds it
  // there, so the point rests at 1.8.
  const flare = Math.sin(Math.min(t * 1.3, 1) * Math.PI);
  const size = 1.8 + 1.1 * flare;
  return over(
    halo(16 + 22 * flare, 0.22),
    halo(10 + 12 * flare, 0.4),
    turned(45, shard('gleam', looks.gold, size * 0.55, 1)),
    shard('gleam', looks.gold, size, 2),
  );
};

/** The line from one point to the next, 75 long. */
const line = (t: number): string => {
  // At t = 0 the line is already 19 long, and it is whole from t = 0.75, so the last of the four
  // frames shows all 75.
  const end = Math.round(75 * Math.min(1, (t + 0.25) / 1));
  const stroke = (color: string, width: number, alpha: number) =>
    `<path d="M0 0H${end}" stroke="${color}" stroke-width="${width}" stroke-linecap="round" opacity="${alpha}"/>`;
  return over(stroke(looks.steel.deep, 9, 0.35), stroke(looks.steel.body, 4, 0.9), stroke(looks.steel.light, 1.6, 1));
};

export default clips({ fate_star_effect: frames(8, FPS, point), fate_star_line_effect: frames(4, FPS, line) }, {}, [
  '221',
]);
