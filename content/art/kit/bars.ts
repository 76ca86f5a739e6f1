/*
 * Draws a price plate with the currency's icon and the amount.
 */
import { INK, light } from '../brush/colour';
import { line, pen, rect } from '../brush/ink';
import { run, write } from '../brush/lettering';
import { over } from '../brush/place';
import { CREAM, GREEN } from './colours';
import { NOTE } from './measures';
import { picture } from './pictures';

/** A plate with a price, on which players tap to buy. */
export const price = (x: number, y: number, w: number, amount: string, currency: string = 'ingot', isEnough = true) => {
  const color = isEnough ? GREEN : '#b9a88a';
  // The amount is centred 14 right of the middle to make room for the icon. With x 0, w 120 and an
  // amount 40 wide, mid is 74, the icon covers 20 to 52 and the text 54 to 94.
  const mid = x + w / 2 + 14;
  return over(
    rect(x, y + 3, w, 38, 11, INK),
    rect(x, y, w, 38, 11, color, pen(3)),
    line(`M${x + 12} ${y + 6} H${x + w - 12}`, light(color, 0.5), 3),
    picture(currency, mid - run(amount, NOTE) / 2 - 18, y + 19, 32),
    write(amount, mid, y + 19, NOTE, { to: 'middle', color: isEnough ? CREAM : '#ffd0c0' }),
  );
};
