import type { Table } from '../data/tables';
import { type Item, type Line, listed, PLAIN } from './itemList';
import { series } from './itemSeries';

/** A picture of its own is named after the item. */
const pictureOf = ([id, , , look]: Line): string => (typeof look === 'string' ? look : `item_${id}`);

const lines = [...listed, ...series];

export default {
  table: 'item',
  part: 2,
  rows: lines.map((line): Item => {
    const [id, name, quality, , intro, guide, more] = line;
    return { id, name, quality, pic: pictureOf(line), intro, guide, type: PLAIN, ...more };
  }),
  pictures: Object.fromEntries(
    lines.flatMap((line) => (typeof line[3] === 'string' ? [] : [[pictureOf(line), line[3]]])),
  ),
} satisfies Table;
