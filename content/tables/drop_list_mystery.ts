import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { oneOf } from './drop_list';
import { boxId, themes } from './mysteryBoxes';

/** How much each size of a box holds. One box in ten holds five times as much. */
const sizes = [1, 5, 15];
/** The weight of a normal box. That of a lucky one is 1. */
const USUAL_WEIGHT = 9;

const boxes = themes.flatMap(({ goods }, theme) =>
  sizes.map((size, k) => {
    const filled = (times: number) => goods.map(([item, count]) => some({ [item]: count * size * times }));
    return oneOf(
      boxId(theme, k),
      [...filled(1), ...filled(5)],
      goods.map(() => USUAL_WEIGHT),
    );
  }),
);

export default { table: 'drop_list', part: 2, rows: boxes } satisfies Table;
