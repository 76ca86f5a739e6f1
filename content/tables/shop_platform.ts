import type { RowOf } from '../../src/config/loading/table';
import type { ShopPlatformVo } from '../../src/shop/tables';
import type { Table } from '../data/tables';
import offers from './offers';

/** The channel of the page, unless the address names another one. */
const OWN_CHANNEL = 20083;

const rows: RowOf<typeof ShopPlatformVo>[] = offers.rows
  .filter(({ rmb }) => rmb)
  .map(({ id, rmb }) => ({ shop_list_id: id, type: OWN_CHANNEL, pid: `yunchuan.${id}.${rmb}` }));

export default { table: 'shop_platform', part: 4, rows } satisfies Table;
