import { Limits } from '../../src/config/shops';
import { counters, discounted } from '../../src/shop/rules';
import { midnight, weekOf } from '../core/days';
import { type ShopRow, type ShopRules, slice } from '../core/feature';
import { readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { rows } from '../core/tables';

// What a player may buy, and how much was bought so far. This is the same for all prices, in gold or money.

export const goods = rows<ShopRow>('shop_list');
export const goodsOf = (shop: number): ShopRow[] => goods.all.filter(({ shop_id }) => shop_id === shop);

// “已经售罄” “贵族等级不足” “现在没有这件商品”
export const Refusals = { soldOut: 100312, vip: 100313, notOnSale: 100314 } as const;

/** When the present count has begun, by kind of limit. */
const begins: Record<number, (time: number) => number> = {
  [Limits.daily]: (time) => midnight(time),
  [Limits.ever]: () => 0,
  [Limits.weekly]: (time) => weekOf(time),
  [Limits.monthly]: (time) => midnight(time, 1 - new Date(time).getDate()),
};

/** How many of each of the goods the player has bought, and when that count has begun. */
const savedPurchases = slice('sales', () => new Map<number, { since: number; count: number }>());

const sinceFor = (player: Player, kind: number): number => begins[kind](player.world.now());

/** How many the player has bought since the limit last started again. */
export function boughtOf(player: Player, { id, buy_type }: ShopRow): number {
  const last = savedPurchases(player).get(id);
  return last && last.since === sinceFor(player, buy_type) ? last.count : 0;
}

/** How much of a shop's goods the player has bought, for each kind of limit, in the client's format. */
export const countsOf = (player: Player, shop: number): object =>
  Object.fromEntries(
    Object.entries(counters).map(([kind, field]) => {
      const limited = goods.all.filter(({ shop_id, buy_type }) => shop_id === shop && buy_type === Number(kind));
      const bought = limited.filter((row) => boughtOf(player, row) > 0);
      return [field, Object.fromEntries(bought.map((row) => [row.id, boughtOf(player, row)]))];
    }),
  );

export const rulesOf = (player: Player, shop: number): ShopRules[] =>
  player.world.features.flatMap(({ shops }) => shops?.[shop] ?? []);

/** Why a player can't buy that many of some goods, as an error code. Undefined if they can. */
export function refusalOf(player: Player, row: ShopRow, count = 1): number | undefined {
  if (player.vip < (row.vip ?? 0)) return Refusals.vip;
  const closed = rulesOf(player, row.shop_id).find(({ sells }) => sells?.(player, row, count) === false);
  if (closed) return closed.refusal ?? Refusals.notOnSale;
  const isGone = row.buy_type in counters && boughtOf(player, row) + count > row.buy_number;
  return isGone ? Refusals.soldOut : undefined;
}

/** The row of goods that a player wants to buy. Refuses if they can't be bought. */
export function saleOf(player: Player, shop: number, id: number, count = 1): ShopRow {
  const row = goods.find(id);
  if (row?.shop_id !== shop) throw new Refusal(Codes.missing);
  const refusal = refusalOf(player, row, count);
  if (refusal) throw new Refusal(refusal);
  return row;
}

/** Counts goods that were bought. */
export function countSale(player: Player, row: ShopRow, count = 1): void {
  for (const { sold } of rulesOf(player, row.shop_id)) sold?.(player, row);
  const kind = row.buy_type;
  if (!(kind in counters)) return;
  savedPurchases(player).set(row.id, { since: sinceFor(player, kind), count: boughtOf(player, row) + count });
}

/** Starts all limits of a shop again. */
export function restock(player: Player, shop: number): void {
  for (const { id } of goodsOf(shop)) savedPurchases(player).delete(id);
}
/** Lets the player buy a shop's goods again before their time. Goods that are sold only once stay sold. */
export function restockEarly(player: Player, shop: number): void {
  for (const { id, buy_type } of goodsOf(shop)) if (buy_type !== Limits.ever) savedPurchases(player).delete(id);
}

/** The price of one piece of the goods, with the row's discount. */
export const priceOf = (goods: ShopRow): string =>
  writeGoods(readGoods(goods.price ?? '').map((each) => ({ ...each, count: discounted(each.count, goods) })));
