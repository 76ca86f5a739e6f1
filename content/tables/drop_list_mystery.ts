import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { oneOf } from './drop_list';
import { boxId, themes } from './mysteryBoxes';

/** Boxes by size: how much of a good is in them. With luck, once in ten times, it is five times that. */
const sizes = [1, 5, 15];
/** The weight of a usual box, where a lucky one has 1. */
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
