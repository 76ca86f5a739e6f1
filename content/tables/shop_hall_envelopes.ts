import { Functions } from '../../src/config/functions';
import { HallKinds, Halls } from '../../src/config/halls';
import type { ShopHallVo } from '../../src/shop/tables';
import type { Table } from '../data/tables';

// Red envelopes promise money. They aren't in the calendar, as only some channels pay the money out.

const hall = (id: number, s_type: number, name: string, intro: string): Partial<ShopHallVo> => ({
  id,
  s_type,
  function: Functions.envelopes,
  name,
  intro,
});

const rows = [
  hall(Halls.envelopes, HallKinds.envelopes, '红包七日', '一天一个，攒够就提。'),
  hall(Halls.dailyEnvelopes, HallKinds.dailyEnvelopes, '今日福利', '打赢一关，再领一笔。'),
];

export default { table: 'shop_hall', part: 2, rows } satisfies Table;
