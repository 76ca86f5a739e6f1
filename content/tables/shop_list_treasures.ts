import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { chipId, TREASURE } from './item_chip';
import { type Line, shop, weekly } from './shopGoods';
import { treasures } from './treasure';

/** The contest's shop. Treasures come after its other goods. */
const CONTEST = 23;
const FIRST_PLACE = 21;

/**
 * Fragments of treasures. Each week a player can buy enough for one of every treasure. Higher grades need more of them
 * and cost more.
 */
const fragments = treasures
  .filter(({ quality }) => quality! > 3)
  .map(({ id, quality }): Line => {
    const rank = quality! - 2;
    return [`[chip:${chipId(TREASURE, id!)}:10]`, some({ ms_medal: 25 * rank }), weekly(rank)];
  });

export default { table: 'shop_list', part: 2, rows: shop(CONTEST, fragments, FIRST_PLACE) } satisfies Table;
