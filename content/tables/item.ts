import { BLUEPRINT, PLAIN } from '../../src/player/bag/rules';
import type { Table } from '../data/tables';
import { origins, wayTo } from './function';
import { type Item, type Line, listed } from './itemList';
import { series } from './itemSeries';

const lines = [...listed, ...series];

/** Items that look alike share the picture of the first of them. */
const looks = new Map<string, number>();
for (const [id, , , look] of lines) if (!looks.has(JSON.stringify(look))) looks.set(JSON.stringify(look), id);
const pictureOf = ([, , , look]: Line): string =>
  typeof look === 'string' ? look : `item_${looks.get(JSON.stringify(look))}`;

/**
 * Where the bag leads with items that are used elsewhere: the function, the tab of its window, the items from one to
 * another.
 */
const uses: [fun: number, tab: number, first: number, last: number][] = [
  [9, 1, 101, 101],
  [11, 3, 102, 102],
  [10, 2, 103, 104],
  [29, 0, 105, 105],
  [52, 0, 106, 106],
  [29, 0, 107, 107],
  [107, 0, 118, 118],
  [13, 1, 301, 301],
  [14, 2, 302, 305],
  [15, 3, 306, 306],
  [18, 1, 311, 311],
  [79, 0, 321, 323],
  [40, 1, 331, 332],
  [39, 0, 341, 342],
  [43, 0, 701, 801],
  [30, 2, 804, 804],
  [88, 0, 1101, 1105],
  [90, 0, 1201, 1212],
  [139, 0, 11901, 12002],
];
const useOf = (id: number, type: number | undefined): Item => {
  const [fun, tab] = type === BLUEPRINT ? [31, 0] : (uses.find(([, , first, last]) => id >= first && id <= last) ?? []);
  const way = fun ? wayTo(fun, tab) : '';
  return way ? { use_guide: way, lock: fun } : {};
};

export default {
  table: 'item',
  part: 2,
  rows: lines.map((line): Item => {
    const [id, name, quality, , intro, guide, more] = line;
    return {
      id,
      name,
      quality,
      pic: pictureOf(line),
      intro,
      guide: origins(guide ?? ''),
      type: PLAIN,
      ...useOf(id, more?.type),
      ...more,
    };
  }),
  pictures: Object.fromEntries(
    lines.flatMap((line) => (typeof line[3] === 'string' ? [] : [[pictureOf(line), line[3]]])),
  ),
} satisfies Table;
