import { Limits } from '../../src/config/shops';
import { discounted } from '../../src/shop/rules';
import { midnight, weekOf } from '../core/days';
import { type ShopRow, type ShopRules, slice } from '../core/feature';
import { readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { rows } from '../core/tables';

// What a player may buy, and what was bought so far: the same for gold, money, and whatever else pays.

export const goods = rows<ShopRow>('shop_list');
export const goodsOf = (shop: number): ShopRow[] => goods.all.filter(({ shop_id }) => shop_id === shop);

// “已经售罄” “贵族等级不足” “现在没有这件商品”
export const Refusals = { soldOut: 100312, vip: 100313, notOnSale: 100314 } as const;

/** Kinds of limits: the field of the answer that tells how much was bought, and since when that counts. */
const limits: Record<number, { field: string; since(time: number): number }> = {
  [Limits.daily]: { field: 'limitDailyReset', since: (time) => midnight(time) },
  [Limits.ever]: { field: 'limitNeverReset', since: () => 0 },
  [Limits.weekly]: { field: 'limitWeekReset', since: (time) => weekOf(time) },
  [Limits.monthly]: { field: 'limitMonthReset', since: (time) => midnight(time, 1 - new Date(time).getDate()) },
};

/** How many of each of the goods the player has bought, and since when that counts. */
const purchases = slice('sales', () => new Map<number, { since: number; count: number }>());

const sinceFor = (player: Player, kind: number): number => limits[kind].since(player.world.now());

/** How many the player has bought while the limit holds. */
export function boughtOf(player: Player, { id, buy_type }: ShopRow): number {
  const last = purchases(player).get(id);
  return last && last.since === sinceFor(player, buy_type) ? last.count : 0;
}

/** How much of a shop's goods the player has bought, for each kind of limit, in the client's format. */
export const countsOf = (player: Player, shop: number): object =>
  Object.fromEntries(
    Object.entries(limits).map(([kind, { field }]) => {
      const limited = goods.all.filter(({ shop_id, buy_type }) => shop_id === shop && buy_type === Number(kind));
      const bought = limited.filter((row) => boughtOf(player, row) > 0);
      return [field, Object.fromEntries(bought.map((row) => [row.id, boughtOf(player, row)]))];
    }),
  );

export const rulesOf = (player: Player, shop: number): ShopRules[] =>
  player.world.features.flatMap(({ shops }) => shops?.[shop] ?? []);

/** Why a player can't buy that number of some goods: they aren't on sale, or no longer, or not for this player. */
export function refusalOf(player: Player, row: ShopRow, count = 1): number | undefined {
  if (player.vip < (row.vip ?? 0)) return Refusals.vip;
  const isSold = rulesOf(player, row.shop_id).every(({ sells }) => sells?.(player, row, count) ?? true);
  if (!isSold) return Refusals.notOnSale;
  const isGone = row.buy_type in limits && boughtOf(player, row) + count > row.buy_number;
  return isGone ? Refusals.soldOut : undefined;
}

/** The goods that a player asks for, if they can be bought. */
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
  if (!(kind in limits)) return;
  purchases(player).set(row.id, { since: sinceFor(player, kind), count: boughtOf(player, row) + count });
}

/** The limits of a shop begin anew. */
export function restock(player: Player, shop: number): void {
  for (const { id } of goodsOf(shop)) purchases(player).delete(id);
}
/** Offers all goods of a shop anew before their time, but for those that are sold once for ever. */
export function restockEarly(player: Player, shop: number): void {
  for (const { id, buy_type } of goodsOf(shop)) if (buy_type !== Limits.ever) purchases(player).delete(id);
}

/** The price of one piece of the goods, with the discount that the row names. */
export const priceOf = (goods: ShopRow): string =>
  writeGoods(readGoods(goods.price ?? '').map((each) => ({ ...each, count: discounted(each.count, goods) })));
