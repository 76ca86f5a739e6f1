/*
 * Adds the halls of two goal events with only their numbers and texts; no kind, function or days
 * are set.
 */
import { Halls } from '../../src/config/halls';
import type { ShopHallVo } from '../../src/shop/tables';
import type { Table } from '../data/tables';

const rows: Partial<ShopHallVo>[] = [
  { id: Halls.timedTasks, name: '限时任务', intro: '揭榜有赏，充值再领一份' },
  { id: Halls.chestRoad, name: '宝箱之路', intro: '积攒活跃，打开一路宝箱。' },
];

export default { table: 'shop_hall', part: 2, rows } satisfies Table;
