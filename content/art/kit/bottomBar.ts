import { cel, flat } from '../brush/ink';
import { ramp } from '../brush/light';
import { gold } from '../brush/materials';
import { around, at } from '../brush/place';
import { box } from '../brush/shape';
import { BOTTOM } from './measures';

/** The light behind the place of the bottom bar where the player is. */
export const niche =
  cel(`M-50 ${BOTTOM}V24Q-50 -12 0 -12T50 24V${BOTTOM}Z`, gold, 4) +
  ramp(`M-43 ${BOTTOM}V26Q-43 -5 0 -5T43 26V${BOTTOM}Z`, '#ffb64a', '#d84a26', '#8e1f1c') +
  at(
    0,
    34,
    around(12, () => flat('M0 0L-4 -36H4Z', '#ffe9a0', 0, 'opacity=".4"')),
  );

/** The bottom bar, 640 wide. The bar begins at y 0, and its gold edge reaches 2 higher. */
export const bar = [ramp(box(0, 0, 640, BOTTOM), '#5f2c1c', '#2e140d'), flat(box(0, -2, 640, 4), '#e9b75a')];
