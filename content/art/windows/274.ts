/*
 * Makes three scratch cards that differ only in two colours, and a panel of rays. A card is
 * painted in the order of its layers: face, gold frame, title, silver, hole, and then the prize in
 * the hole.
 */
import { fill, line, pen, rect } from '../brush/ink';
import { brush, write } from '../brush/lettering';
import { rays } from '../brush/light';
import { list, over, sized } from '../brush/place';
import { windowSheet } from '../make';
import { ingot } from '../things/money';

// Scratch cards with a hole in the silver, through which the prize shows.

const SIZE = { width: 184, height: 320 };
/**
 * `own` fills the face, and `deep` edges the title and the silver. The nine stripes run from x 26
 * to 154 and y 84 to 196, inside the silver's 18 to 166 and 82 to 198. The hole must come after
 * them, or they would cross it.
 */
const card = (deep: string, own: string) => ({
  ...SIZE,
  body: over(
    rect(2, 2, 180, 316, 16, own, pen(4, '#2a1408')),
    rect(7, 7, 170, 306, 12, 'none', pen(4, '#f2c14e')),
    write('刮刮乐', 92, 44, 40, { ...brush, to: 'middle', edge: deep }),
    rect(18, 82, 148, 116, 4, '#9fb0c8', pen(3, deep)),
    list(9, (k) => line(`M${26 + k * 16} 84v112`, '#b8c6da', 2)),
    fill('M44 140q-10 -34 24 -34q24 -14 44 2q34 -6 32 22q16 22 -14 34q-18 20 -44 8q-36 8 -42 -32z', '#fff6dc'),
    sized(74, 140, ingot(), 0.72),
    write('×?', 118, 140, 30, { color: '#d8402c', ink: 0, to: 'middle' }),
  ),
});

export default [
  windowSheet('274', {
    card0: card('#1a5a44', '#3a9a6e'),
    card1: card('#1f3f7a', '#4a86c8'),
    card2: card('#7a1a18', '#c8442c'),
    rays: {
      width: 616,
      height: 440,
      body: over(
        `<clipPath id="r"><rect width="616" height="440" rx="12"/></clipPath><g clip-path="url(#r)">${rays(308, 220, 420, '#ffca7a', 0.4, 20)}</g>`,
      ),
    },
  }),
];
