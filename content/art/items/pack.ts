/*
 * Makes one pack source for each kind of item; its pictures are drawn when build runs.
 */
import type { PackSource } from '../../../tools/pack/source';
import { picturedTables } from '../../data/tables';
import { itemPictures, kinds } from '../itemPictures';

export default kinds.map((kind) => ({
  name: `items: ${kind}`,
  sources: picturedTables,
  build: () => itemPictures(kind),
})) satisfies PackSource[];
