import type { Table } from '../data/tables';
import { oneOf } from './drop_list';
import { boxId, themes } from './mysteryBoxes';

/** Boxes by size: how much of a good is in them as a rule, and with luck five times that. */
const sizes = [1, 5, 15];
const USUAL = 9;

const boxes = themes.flatMap(({ goods }, theme) =>
  sizes.map((size, k) => {
    const filled = (times: number) => goods.map(([id, count]) => `[item:${id}:${count * size * times}]`);
    return oneOf(
      boxId(theme, k),
      [...filled(1), ...filled(5)],
      goods.map(() => USUAL),
    );
  }),
);

export default { table: 'drop_list', part: 2, rows: boxes } satisfies Table;
