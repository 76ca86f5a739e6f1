import type { ShopHallVo } from '../../src/config/tables/shops';
import type { Table } from '../data/tables';

/** Always there, or on certain days of the server. */
const ALWAYS = { type: 1 };
const on = (open_day: number, run_day: number) => ({ type: 2, open_day, run_day });

/** Activities by the number of their shop. Those of a kind take turns; kind and shop are one number where it is alone. */
const halls: [id: number, name: string, intro: string, when: Partial<ShopHallVo>, fun?: number][] = [
  [10, '充值', '元宝充值，首次双倍。', ALWAYS],
  [11, '七日登录', '连续七天，天天有礼。', ALWAYS],
  [12, '特惠礼包', '每日限购，越买越划算。', on(1, 7)],
  [13, '七日豪礼', '购买一次，七天领取。', ALWAYS],
  [14, '开服特卖', '每天都有新货上架。', on(1, 7)],
  [15, '累充豪礼', '累计充值，领取豪礼。', on(1, 7)],
  [17, '积分兑换', '用活动积分兑换奖励。', ALWAYS],
  [19, '特权卡', '每天领取元宝与道具。', ALWAYS],
  [1024, '特权等级', '提升特权，每日多得。', ALWAYS],
  [1025, '特权商店', '特权等级越高，货物越好。', ALWAYS],
  [1049, '刮刮乐', '刮开卡片，最高十倍。', ALWAYS, 204],
  [1050, '挂机特权', '挂机收益更多更久。', ALWAYS],
  [1051, '首充', '首次充值，英雄来投。', ALWAYS, 46],
];

const rows = halls.map(([id, name, intro, when, fun = 0]) => ({ id, s_type: id, function: fun, name, intro, ...when }));

export default { table: 'shop_hall', part: 2, rows } satisfies Table;
