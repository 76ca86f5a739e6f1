import { INK, light } from '../brush/colour';
import { cel, flat, inside, line, pen, rect } from '../brush/ink';
import { over } from '../brush/place';
import { box } from '../brush/shape';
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

/** An empty cell in the colour of a grade, 90 wide. */
export function cell(grade: number) {
  const rim = grades[grade];
  const floor = box(8, 8, 74, 74, 9);
  return over(
    cel(box(2, 2, 86, 86, 14), rim, 3, 3.4),
    inside(floor, flat(floor, light(rim, 0.55)), flat('M0 0H78L0 78Z', light(rim, 0.76))),
    line(floor, INK, 2.6),
  );
}

/** An empty place for an item. */
export const place = over(
  rect(2, 2, 86, 86, 14, '#d9b98a', pen(3.5)),
  rect(8, 8, 74, 74, 9, '#c09a68', pen(2.5, '#8a5a2c')),
);

/** A place that isn't open yet. */
export const lockedPlace = over(place, picture('lock', 45, 45, 50));
