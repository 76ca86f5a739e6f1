import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { chipId, TREASURE } from './item_chip';
import { type Line, shop, weekly } from './shopGoods';
import { treasures } from './treasure';

/** The contest's shop, behind its own goods. */
const CONTEST = 23;
const FIRST_PLACE = 21;

/** Each week enough fragments for one of every treasure; the better it is, the more of them it takes, and the dearer they are. */
const fragments = treasures
  .filter(({ quality }) => quality! > 3)
  .map(({ id, quality }): Line => {
    const rank = quality! - 2;
    return [`[chip:${chipId(TREASURE, id!)}:10]`, some({ ms_medal: 25 * rank }), weekly(rank)];
  });

export default { table: 'shop_list', part: 2, rows: shop(CONTEST, fragments, FIRST_PLACE) } satisfies Table;
