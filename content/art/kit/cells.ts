import { INK, light } from '../brush/colour';
import { cel, dot, flat, inside, line, pen, rect, rod } from '../brush/ink';
import { write } from '../brush/lettering';
import { at, type Drawing, over } from '../brush/place';
import { box } from '../brush/shape';
import { NOTE } from './measures';
import { picture } from './pictures';

/**
 * Colours of cells' rims by grade. The ground of a cell is much paler, so that a red thing stands out in a red cell.
 */
export const grades: Record<number, string> = {
  1: '#a39a8c',
  2: '#b07a4a',
  3: '#4fa63c',
  4: '#3f86c8',
  5: '#9355c4',
  6: '#d8402c',
  7: '#eca62a',
  8: '#f0742c',
};

interface Marks {
  /** The number in the lower right corner. */
  count?: string | number;
  /** The letter in the upper left corner. Cells have no other marks. */
  seal?: string;
  size?: number;
}
/** An item or hero in a cell of its grade, 90 wide. */
export function cell(
  x: number,
  y: number,
  grade: number,
  body: Drawing,
  { count = '', seal = '', size = 90 }: Marks = {},
) {
  const rim = grades[grade];
  const floor = box(8, 8, 74, 74, 9);
  const scale = size / 90;
  return at(
    x,
    y,
    [
      cel(box(2, 2, 86, 86, 14), rim, 3, 3.4),
      inside(floor, flat(floor, light(rim, 0.55)), flat('M0 0H78L0 78Z', light(rim, 0.76)), body),
      line(floor, INK, 2.6),
      count === '' ? '' : write(count, 84, 75, NOTE / scale ** 0.6, { to: 'end', ink: 4.5 }),
      seal ? [dot(15, 15, 13, '#c8402a', { width: 2.5 }), write(seal, 15, 15, 16, { to: 'middle', ink: 0 })] : '',
    ],
    scale,
  );
}
/** An empty place for an item. */
export const place = over(
  rect(2, 2, 86, 86, 14, '#d9b98a', pen(3.5)),
  rect(8, 8, 74, 74, 9, '#c09a68', pen(2.5, '#8a5a2c')),
);

/** A place for an item, with a plus sign or a lock on it. */
export const slot = (x: number, y: number, size: number, isLocked = false) =>
  at(x, y, [place, isLocked ? picture('lock', 45, 45, 50) : rod('M45 29V61M29 45H61', '#fff3cf', 8)], size / 90);
