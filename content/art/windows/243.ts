import { person } from '../banners/cast';
import { street } from '../banners/outdoors';
import { hours } from '../brush/hours';
import { inked } from '../brush/ink';
import { at, over } from '../brush/place';
import { single } from '../make';
import { gong } from '../things/signals';

/** The crier who reads out the news. */
export default [
  single('243_bg_jpg', {
    width: 596,
    height: 210,
    body: at(
      -22,
      -54,
      over(
        street(hours.morning, { isLit: false }),
        at(196, 150, inked(gong), 0.9),
        person('hero1017', 318, 260, 0.64, { pose: 'hail', glad: true }),
      ),
    ),
  }),
];
