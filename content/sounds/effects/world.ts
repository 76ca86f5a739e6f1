/*
 * Builds the sound of an opening door from drum, wood, creaking and moving air.
 */
import { rush, sweep } from '../air';
import { bigDrum, block } from '../struck';
import { made } from './made';

export const world = {
  /** A heavy door with two leaves. */
  kaimen: made(1.6, 0.5, -16, ({ track, hit }) => {
    hit(bigDrum, 0, 90, 0.6);
    hit(block, 0, 240, 1);
    // Each sweep lasts 0.06 but the next starts after 0.034, so they overlap into one creak. It
    // ends at about 0.96, before the closing blow at 1.
    for (let k = 0; k < 24; k++)
      sweep(track, 0.12 + 0.034 * k, 0.06, 270 + 7 * k, 240 + 7 * k, 0.5 + 0.25 * Math.sin(k));
    rush(track, 0.8, [0.1, 250, 0.1], [0.6, 700, 0.5], [1.2, 300, 0]);
    hit(bigDrum, 1, 80, 0.7);
    hit(block, 1, 200, 1.2);
  }),
};
