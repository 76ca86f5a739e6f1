/*
 * Makes a small sheet from a lettered title and an inked bundle scaled down to a square of 62.
 */
import { inked } from '../brush/ink';
import { at } from '../brush/place';
import { windowSheet } from '../make';
import { bundle } from '../things/vessels';
import { title } from '../titles';

export default [
  windowSheet('239', {
    '239_12': title('宝物'),
    bag: { width: 62, height: 62, body: at(31, 31, inked(bundle()), 0.62) },
  }),
];
