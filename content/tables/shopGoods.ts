import type { RowOf } from '../../src/config/loading/table';
import { Limits } from '../../src/config/shops';
import type { ShopVo } from '../../src/shop/tables';

export type Goods = RowOf<typeof ShopVo>;
export type Line = [reward: string, price: string, more?: Goods];

/** Limits: how often a player can buy goods in a day, in a week, or ever. */
export const daily = (count: number): Goods => ({ buy_type: Limits.daily, buy_number: count });
export const weekly = (count: number): Goods => ({ buy_type: Limits.weekly, buy_number: count });
export const once = (count = 1): Goods => ({ buy_type: Limits.ever, buy_number: count });
/** Lowers the price to so many percent, and shows the discount beside the goods. */
export const cheaper = (percent: number): Goods => ({ discount: percent, intro: `${percent / 10}折` });

/** The goods of a shop in their order. A good's number has the shop's number and the place. */
export const shop = (id: number, lines: Line[], firstPlace = 1): Goods[] =>
  lines.map(([reward, price, more], k) => ({ id: id * 100 + firstPlace + k, shop_id: id, reward, price, ...more }));
