import type { RowOf } from '../src/config/loading/table';
import type { ShopVo } from '../src/config/tables/shops';
import { count, id } from './body';
import { type Feature, request, slice } from './feature';
import { grant, pay, readGoods, writeGoods } from './goods';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { rows } from './tables';

const goods = rows<RowOf<typeof ShopVo>>('shop_list');

export const Refusals = { soldOut: 100312, vip: 100313 } as const;

const DAY = 24 * 60 * 60 * 1000;
/** The first of January 1970 was a Thursday. */
const weekOf = (day: Date): number => Math.floor((Math.floor((+day - day.getTimezoneOffset() * 60000) / DAY) + 3) / 7);

/** By kind of limit, the field of the answer that tells how much was bought, and the time that it holds for. */
const limits: Record<number, { field: string; period(day: Date): string | number }> = {
  1: { field: 'limitDailyReset', period: (day) => day.toDateString() },
  2: { field: 'limitNeverReset', period: () => 'ever' },
  3: { field: 'limitWeekReset', period: weekOf },
  4: { field: 'limitMonthReset', period: (day) => `${day.getFullYear()}-${day.getMonth()}` },
};

/** By goods, when the player last bought them, and how many then. */
const purchases = slice(() => new Map<number, { period: string | number; count: number }>());

const periodOf = (player: Player, kind: number) => limits[kind].period(new Date(player.world.now()));

/** How many the player has bought while the limit holds. */
function boughtOf(player: Player, { id, buy_type }: RowOf<typeof ShopVo>): number {
  const last = purchases(player).get(id!);
  return last?.period === periodOf(player, buy_type!) ? last.count : 0;
}

const countsOf = (player: Player, shop: number, kind: number): Record<number, number> =>
  Object.fromEntries(
    goods.all
      .filter((row) => row.shop_id === shop && row.buy_type === kind && boughtOf(player, row) > 0)
      .map((row) => [row.id, boughtOf(player, row)]),
  );

/** What one costs; a discount stands beside its reason. */
const priceOf = ({ price = '', discount, intro }: RowOf<typeof ShopVo>): string =>
  writeGoods(
    readGoods(price).map((each) => ({
      ...each,
      count: intro && discount ? Math.ceil((each.count * discount) / 100) : each.count,
    })),
  );

export const shopsFeature: Feature = {
  requests: {
    /** WAR_SHOP: how much the player has bought of what is limited */
    2300: request({ shopId: id }, (player, { shopId }) => ({
      shopId,
      ...Object.fromEntries(
        Object.entries(limits).map(([kind, { field }]) => [field, countsOf(player, shopId, Number(kind))]),
      ),
    })),
    /** WAR_SHOPEXCHANGE: buys goods for what lies in the bag */
    2301: request({ shopId: id, goodsId: id, num: count }, (player, { shopId, goodsId, num }) => {
      const row = goods.find(goodsId);
      if (!row || row.shop_id !== shopId || row.rmb || !row.price) throw new Refusal(Codes.missing);
      if (player.vip < (row.vip ?? 0)) throw new Refusal(Refusals.vip);
      const isLimited = row.buy_type! in limits;
      const total = isLimited ? boughtOf(player, row) + num : 0;
      if (isLimited && total > row.buy_number!) throw new Refusal(Refusals.soldOut);
      pay(player, priceOf(row), num);
      grant(player, row.reward!, num);
      if (isLimited) purchases(player).set(goodsId, { period: periodOf(player, row.buy_type!), count: total });
    }),
  },
};
