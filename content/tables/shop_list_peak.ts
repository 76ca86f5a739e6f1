import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { TRACK } from './shop_hall_peak';
import { shop } from './shopGoods';

/** The price of the track's second row. Players buy it on the track, not in a shop. */
export default { table: 'shop_list', part: 2, rows: shop(TRACK, [['', some({ gold: 3000 })]]) } satisfies Table;
