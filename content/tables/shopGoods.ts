import type { RowOf } from '../../src/config/loading/table';
import { Limits } from '../../src/config/shops';
import type { ShopVo } from '../../src/shop/tables';

export type Goods = RowOf<typeof ShopVo>;
export type Line = [reward: string, price: string, more?: Goods];

/** How often something can be had: a day, a week, ever. */
export const daily = (count: number): Goods => ({ buy_type: Limits.daily, buy_number: count });
export const weekly = (count: number): Goods => ({ buy_type: Limits.weekly, buy_number: count });
export const once = (count = 1): Goods => ({ buy_type: Limits.ever, buy_number: count });
/** Sold for less than the price that stands beside it. */
export const cheaper = (percent: number): Goods => ({ discount: percent, intro: `${percent / 10}折` });

/** What a shop sells, in its order. The number of the goods tells shop and place. */
export const shop = (id: number, lines: Line[], firstPlace = 1): Goods[] =>
  lines.map(([reward, price, more], k) => ({ id: id * 100 + firstPlace + k, shop_id: id, reward, price, ...more }));
