/*
 * Draws a ring with two lights running round it, and makes one such clip from each look in
 * `rings`, whose keys become the clip names.
 */
import { at, list, over, turned } from '../../art/brush/place';
import { type Look, looks } from '../../art/effects/looks';
import { clips } from '../make';
import { frames } from '../sequences';

/** Two lights that circle around a book, on a ring in the colour of its grade. */
const RADIUS = 43;
const ring =
  ({ ink, deep, body, light }: Look) =>
  (t: number): string => {
    const line = (color: string, width: number) =>
      `<circle r="${RADIUS}" fill="none" stroke="${color}" stroke-width="${width}"/>`;
    const tail = (color: string, width: number) =>
      `<path d="M0 ${-RADIUS}A${RADIUS} ${RADIUS} 0 0 1 ${RADIUS} 0" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"/>`;
    const head = at(RADIUS, 0, `<circle r="6" fill="${light}" stroke="${ink}" stroke-width="2"/>`);
    // The two runners stand 180 degrees apart, so half a turn is enough for a smooth loop: at t =
    // 1 the first stands where the second stood at t = 0.
    const runner = (k: number) => turned(180 * (t + k), tail(body, 7), tail(light, 3), head);
    return over(line(ink, 10), line(deep, 6), list(2, runner));
  };

const FRAMES = 12;
const rings: Record<string, Look> = {
  lanquan: looks.ice,
  ziquan: looks.dark,
  chengquan: looks.gold,
  hongquan: looks.rage,
};

export default clips(
  Object.fromEntries(Object.entries(rings).map(([name, look]) => [name, frames(FRAMES, 12, ring(look))])),
  {},
  ['228'],
);
