import { randomUUID } from 'node:crypto';
import type { ActiveChangeEvent3 } from '../../src/activity/hub/ActivityEvents';
import type { PayChangeEvent } from '../../src/shop/ShopEvents';
import { isOver } from '../activity/events';
import { flag, id, optional } from '../core/body';
import { type Feature, request, type ShopRow, slice } from '../core/feature';
import { grant, pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { countSale, goods, refusalOf, saleOf } from './sales';

// What money buys. No channel takes any here: the page itself confirms an order, and says that nothing is charged.

/** Push: a payment has come. */
const PAID: Push<PayChangeEvent> = 4307;
/** Push: all that was ever recharged. */
const TOTAL: Push<ActiveChangeEvent3> = 4361;
/** How many orders an account can have: if it never pays, only the latest stay. */
const MOST_ORDERS = 100;

interface Order {
  ext: string;
  goodsId: number;
  isBooked: boolean;
}

const payments = slice('orders', () => ({
  /** Orders by their number, the oldest first. */
  orders: new Map<string, Order>(),
  total: 0,
  /** Goods whose payment the client hasn't told the player yet. */
  news: undefined as number | undefined,
}));

/** A payment for goods has come: counts it, and lets the features give what it brings. */
export function book(player: Player, goodsId: number): void {
  const row = goods.find(goodsId);
  if (!row?.rmb) throw new Refusal(Codes.missing);
  player.startDay();
  const record = payments(player);
  record.total += row.rmb;
  record.news = goodsId;
  countSale(player, row);
  if (row.vip_exp) grant(player, `[vip_exp:-1:${row.vip_exp}]`);
  player.push(TOTAL, { total: record.total });
  player.world.notify('paid', player, row);
  player.sendTold();
  player.push(PAID, { goodsId });
}

function takeDown(player: Player, row: ShopRow): Order {
  const { orders } = payments(player);
  const order = { ext: randomUUID(), goodsId: row.id, isBooked: false };
  orders.set(order.ext, order);
  if (orders.size > MOST_ORDERS) orders.delete(orders.keys().next().value!);
  return order;
}

/**
 * Whether an order can still be paid: another one may have brought the last of the goods. What an event sold can be
 * paid when that is over: it comes by letter.
 */
function canBePaid(player: Player, { goodsId, isBooked }: Order): boolean {
  const row = goods.find(goodsId);
  if (!row || isBooked) return false;
  const comesByLetter = !!row.reward && isOver(player, row.shop_id);
  return comesByLetter || refusalOf(player, row) === undefined;
}

/** The latest order that can be paid; given its number, one is paid, however often and late that comes: the first time. */
function atCashier(player: Player, ext?: string): object {
  player.startDay();
  const { orders } = payments(player);
  const order = ext ? orders.get(ext) : [...orders.values()].findLast((order) => canBePaid(player, order));
  const isDue = !!order && canBePaid(player, order);
  if (!isDue && !order?.isBooked) return {};
  if (ext && isDue) {
    order.isBooked = true;
    book(player, order.goodsId);
  }
  const { name, rmb } = goods.find(order.goodsId) ?? {};
  return { ext: order.ext, name, rmb };
}

export const ordersFeature = {
  requests: {
    /** An order for money; star coins are taken at once, and leave nothing to be paid */
    ACTIVITTY_PAY: request(
      { shopId: id, goodsId: id, rechargeCoins: optional(flag, false) },
      (player, { shopId, goodsId, rechargeCoins }) => {
        const row = saleOf(player, shopId, goodsId);
        if (!row.rmb) throw new Refusal(Codes.missing);
        if (!rechargeCoins) {
          const { ext } = takeDown(player, row);
          return { ext, sign: '', timestamp: Math.floor(player.world.now() / 1000) };
        }
        // Star coins can't be bought with star coins: they would buy more of themselves than they cost.
        if (row.reward?.includes('[xingbi:')) throw new Refusal(Codes.missing);
        pay(player, `[xingbi:-1:${row.rmb}]`);
        player.world.afterReply(() => book(player, goodsId));
        return undefined;
      },
    ),
    /** The player knows of the payment */
    PAY_SURE: request({}, (player) => {
      payments(player).news = undefined;
    }),
  },
  entered(player) {
    const { total, news } = payments(player);
    player.push(TOTAL, { total });
    if (news) player.push(PAID, { goodsId: news });
  },
  http: {
    /** The page's cashier. Nothing comes back for an order that can't be paid, or no longer: it costs nothing then. */
    'openapi/trial_pay/1/': (world, { form: { openid = '', sid, ext } }) => {
      const player = world.zones.find((zone) => zone.id === Number(sid))?.players.get(openid);
      let answer = {};
      world.inTurn(() => {
        if (player) answer = atCashier(player, ext);
        world.finish();
      });
      return answer;
    },
  },
  console: {
    /** A payment comes without an order. */
    pay: (player, goodsId) => book(player, Number(goodsId)),
  },
} satisfies Feature;
