import type { Table } from '../data/tables';
import { chipOf, TREASURE } from './item_chip';
import { treasures } from './treasure';

/** Players find fragments of treasures in the secret realm and in the contest's shop. */
const WHERE = '154;78,3';

export default {
  table: 'item_chip',
  part: 2,
  rows: treasures.map((treasure) =>
    chipOf(TREASURE, 'treasure', { ...treasure, guide: WHERE }, 10 * (treasure.quality! - 2)),
  ),
} satisfies Table;
