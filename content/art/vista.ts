import { dark, light } from './brush/colour';
import { dot, rect } from './brush/ink';
import { glow, WIDTH } from './brush/light';
import { at, list, over } from './brush/place';
import { joints } from './land/ground';
import { peak } from './land/rocks';
import { hungLantern } from './things/yard';

// Things in the background of windows.

/** A lantern whose lower end is at y. */
export const lit = (x: number, y: number, scale: number) => at(x, y - 40 * scale, hungLantern(), scale);

/** Sun or moon with light around it. */
export const disk = (x: number, y: number, r: number, color = '#fff6d8') =>
  over(glow(x, y, r * 2.8, color, 0.7), dot(x, y, r, color, { width: 0 }));

/** Mountains with their foot at y. Each peak is [x, height, half width]. */
export const ridge = (y: number, color: string, ...peaks: number[][]) =>
  over(
    peaks.map(([x, high, half = high * 0.9], k) =>
      peak(k + 2, x, y, half, high, { color, haze: light(color, 0.45), ink: dark(color, 0.14) }),
    ),
    rect(0, y - 2, WIDTH, 200, 0, light(color, 0.45)),
  );

/** A floor of stone slabs from y down to `foot`. The slabs get larger towards the viewer. */
export const pavement = (y: number, foot: number, color: string) =>
  over(
    rect(0, y, WIDTH, foot - y, 0, color),
    joints(
      list(8, (k) => Math.round(y + (foot - y) * (k / 7) ** 1.5)),
      90,
      dark(color, 0.2),
    ),
  );
