/*
 * Supplies the window's ground and one round plate of 82 units, a dark disc laid over a larger
 * gold one that remains visible as its rim.
 */
import { GOLD } from '../brush/colour';
import { dot } from '../brush/ink';
import { over } from '../brush/place';
import { ground, windowSheet } from '../make';
import { altarGround } from '../places/altar';

export default [
  ground('228_bg_jpg', altarGround, { groups: ['228'] }),
  windowSheet('228', {
    '228_4': { width: 82, height: 82, body: over(dot(41, 41, 38, GOLD, { width: 4 }), dot(41, 41, 33, '#2f2560')) },
  }),
];
