import type { Table } from '../data/tables';
import { type Item, type Line, listed, PLAIN } from './itemList';
import { series } from './itemSeries';

const lines = [...listed, ...series];

/** Items that look alike share the picture of the first of them. */
const looks = new Map<string, number>();
for (const [id, , , look] of lines) if (!looks.has(JSON.stringify(look))) looks.set(JSON.stringify(look), id);
const pictureOf = ([, , , look]: Line): string =>
  typeof look === 'string' ? look : `item_${looks.get(JSON.stringify(look))}`;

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
