import { dark, GOLD, INK, light } from '../brush/colour';
import { dot, flat, line, pen, rect, solid } from '../brush/ink';
import { at, mirrored, over } from '../brush/place';
import { LACQUER, PAPER, RED } from './colours';

/** A frame whose corners are cut in, as on old chests. */
export const notched = (x: number, y: number, w: number, h: number, n: number) =>
  `M${x + n} ${y} H${x + w - n} q0 ${n} ${n} ${n} V${y + h - n} q${-n} 0 ${-n} ${n} H${x + n} q0 ${-n} ${-n} ${-n} V${y + n} q${n} 0 ${n} ${-n}z`;

export const corners = (x: number, y: number, w: number, h: number, body: string) =>
  [
    [1, 1, x, y],
    [-1, 1, x + w, y],
    [1, -1, x, y + h],
    [-1, -1, x + w, y + h],
  ].map(([a, b, px, py]) => `<g transform="translate(${px} ${py}) scale(${a} ${b})">${body}</g>`);

const fitting = over(
  flat('M1 44 V20 Q1 1 20 1 H44 L36 11 H23 Q11 11 11 23 V36z', light(GOLD, 0.45), 3),
  dot(13, 13, 3.5, dark(GOLD, 0.5), { width: 0 }),
);

/** The panel for a window's content: paper in a gold frame with brass corners. */
export const paperPanel = (x: number, y: number, w: number, h: number) =>
  over(
    rect(x, y + 5, w, h, 20, INK, 'opacity=".35"'),
    rect(x + 2, y + 2, w - 4, h - 4, 18, GOLD, pen(4)),
    line(`M${x + 18} ${y + h - 5.5} H${x + w - 18}`, dark(GOLD), 4),
    rect(x + 9, y + 9, w - 18, h - 18, 12, PAPER, pen(2.5)),
    corners(x, y, w, h, fitting),
  );

/** The background of a row or a group on paper. */
export const paperInner = (x: number, y: number, w: number, h: number, fill = '#fffaee') =>
  over(rect(x, y + 3, w, h, 12, '#d9b67c'), rect(x, y, w, h, 12, fill, pen(2, '#c99e5e')));

export const WORN = '#f0dfba';

/** A panel of dark wood, for everything around the content. */
export const lacquerPanel = (x: number, y: number, w: number, h: number, r = 16) =>
  over(
    rect(x + 2, y + 2, w - 4, h - 4, r, LACQUER, pen(4)),
    rect(x + 7, y + 7, w - 14, h - 14, r - 5, 'none', pen(2, '#c98a3c')),
  );

/** A dark field for a number. */
export const well = (x: number, y: number, w: number, h = 36) =>
  over(
    rect(x, y, w, h, h / 2, '#2b120c', pen(3)),
    rect(x + 3, y + 3, w - 6, h - 6, h / 2 - 3, 'none', pen(1.5, '#8f5f30')),
  );

/** The title of a popup. Its middle lies on the popup's upper edge. */
export const ribbon = (x: number, y: number, w: number) => {
  const h = w / 2;
  return at(x, y, [
    mirrored(
      solid(`M${h - 40} -14 H${h + 34} L${h + 18} 12 L${h + 34} 38 H${h - 40}z`, '#a82c1c', { shade: 5, width: 3.5 }),
      flat(`M${h - 2} 28 L${h - 26} 42 V28z`, '#5a140c', 3),
    ),
    solid(`M${-h} -30 H${h} V28 H${-h}z`, RED, { shade: 6, width: 4 }),
    line(`M${7 - h} -22 H${h - 7} M${7 - h} 19 H${h - 7}`, GOLD, 3),
    mirrored(solid(`M${h - 32} -12 L${h - 20} 0 L${h - 32} 12 L${h - 44} 0z`, GOLD, { shade: 2, width: 2.5 })),
  ]);
};
