import { GOLD } from '../brush/colour';
import { dot, line, pen, rect, solid } from '../brush/ink';
import { HEIGHT, WIDTH } from '../brush/light';
import { at, list, over } from '../brush/place';
import { JADE, LACQUER, PAPER } from './colours';

const tile = over(
  solid('M-10 -7 H10 V2 Q0 16 -10 2z', JADE, { shade: 3, width: 2.5 }),
  dot(0, 1, 2.5, GOLD, { width: 0 }),
);

/** The header of every screen, 100 high. */
export const eaves = over(
  rect(0, 0, WIDTH, 84, 0, LACQUER),
  rect(0, 0, WIDTH, 9, 0, '#44190f'),
  list(33, (k) => at(k * 20, 88, tile)),
  rect(-4, 74, 648, 8, 0, GOLD, pen(2.5)),
);

/** A tab, which hangs from the panel whose pages it turns. The chosen one has the colour of paper. */
export const tab = (w: number, h: number, isOn: boolean) =>
  over(
    solid(`M5 0 H${w - 5} V${h - 16} q0 16 -16 16 H21 q-16 0 -16 -16z`, isOn ? PAPER : '#7a3422', {
      shade: 4,
      width: 3.5,
    }),
    isOn ? line(`M13 ${h - 20} q0 12 12 12 H${w - 25} q12 0 12 -12`, GOLD, 3) : '',
  );

/** The wall behind windows without a picture of their own. */
export const room = over(
  '<pattern id="lattice" width="60" height="60" patternUnits="userSpaceOnUse"><path d="M30 6 L54 30 L30 54 L6 30z M30 20 L40 30 L30 40 L20 30z M0 0 L6 6 M60 0 L54 6 M0 60 L6 54 M60 60 L54 54" fill="none" stroke="#ffd9a0" stroke-opacity=".07" stroke-width="3"/></pattern>',
  rect(0, 0, WIDTH, HEIGHT, 0, '#4a1f16'),
  rect(0, 0, WIDTH, HEIGHT, 0, 'url(#lattice)'),
);
