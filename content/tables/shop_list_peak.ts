import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { TRACK } from './shop_hall_peak';
import { shop } from './shopGoods';

/** What the second row of the track costs. It is bought there, not in a shop. */
export default { table: 'shop_list', part: 2, rows: shop(TRACK, [['', some({ gold: 3000 })]]) } satisfies Table;
