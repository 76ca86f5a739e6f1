import { randomUUID } from 'node:crypto';
import type { ActiveChangeEvent3 } from '../../src/activity/hub/ActivityEvents';
import { some } from '../../src/config/items';
import { SECOND } from '../../src/engine/units';
import type { PayChangeEvent } from '../../src/shop/recharge/PayEvents';
import { isOver } from '../activity/events';
import { flag, id, optional } from '../core/body';
import { type Feature, request, type ShopRow, slice } from '../core/feature';
import { grant, pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { countSale, goods, refusalOf, saleOf } from './sales';

// Orders for money. No channel takes any money here: the page itself confirms an order, and says that nothing is
// charged.

/** Push: a payment has come. */
const PAID: Push<PayChangeEvent> = 4307;
/** Push: the total that the player has ever recharged. */
const TOTAL: Push<ActiveChangeEvent3> = 4361;
/** How many orders are kept for an account. The oldest go first. */
const MOST_ORDERS = 100;

interface Order {
  ext: string;
  goodsId: number;
  isBooked: boolean;
}

const saved = slice('orders', () => ({
  /** Orders by their number, the oldest first. */
  orders: new Map<string, Order>(),
  total: 0,
  /** Goods that were paid for, until the client has told the player. */
  news: undefined as number | undefined,
}));

/** Counts a payment for goods, and lets the features give what they contain. */
export function book(player: Player, goodsId: number): void {
  const row = goods.find(goodsId);
  if (!row?.rmb) throw new Refusal(Codes.missing);
  player.startDay();
  const record = saved(player);
  record.total += row.rmb;
  record.news = goodsId;
  countSale(player, row);
  if (row.vip_exp) grant(player, some({ vip_exp: row.vip_exp }));
  player.push(TOTAL, { total: record.total });
  player.world.notify('paid', player, row);
  player.sendTold();
  player.push(PAID, { goodsId });
}

function takeDown(player: Player, row: ShopRow): Order {
  const { orders } = saved(player);
  const order = { ext: randomUUID(), goodsId: row.id, isBooked: false };
  orders.set(order.ext, order);
  if (orders.size > MOST_ORDERS) orders.delete(orders.keys().next().value!);
  return order;
}

/**
 * Whether an order can still be paid. If another order has bought the last of the goods, it can't. Goods of an event
 * that is over can still be paid, and come by letter.
 */
function canBePaid(player: Player, { goodsId, isBooked }: Order): boolean {
  const row = goods.find(goodsId);
  if (!row || isBooked) return false;
  const comesByLetter = !!row.reward && isOver(player, row.shop_id);
  return comesByLetter || refusalOf(player, row) === undefined;
}

/**
 * The latest order that can be paid. With the number of an order, pays that one. If this call comes again, nothing is
 * paid twice.
 */
function atCashier(player: Player, ext?: string): object {
  player.startDay();
  const { orders } = saved(player);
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
    /** Takes an order for money. With star coins the goods are paid at once, so there is no order. */
    ACTIVITTY_PAY: request(
      { shopId: id, goodsId: id, rechargeCoins: optional(flag, false) },
      (player, { shopId, goodsId, rechargeCoins }) => {
        const row = saleOf(player, shopId, goodsId);
        if (!row.rmb) throw new Refusal(Codes.missing);
        if (!rechargeCoins) {
          const { ext } = takeDown(player, row);
          return { ext, sign: '', timestamp: Math.floor(player.world.now() / SECOND) };
        }
        // Star coins can't be bought with star coins, as they would bring more than they cost.
        if (row.reward?.includes('[xingbi:')) throw new Refusal(Codes.missing);
        pay(player, some({ xingbi: row.rmb }));
        player.world.afterReply(() => book(player, goodsId));
        return undefined;
      },
    ),
    /** The player has seen that the payment has come. */
    PAY_SURE: request({}, (player) => {
      saved(player).news = undefined;
    }),
  },
  entered(player) {
    const { total, news } = saved(player);
    player.push(TOTAL, { total });
    if (news) player.push(PAID, { goodsId: news });
  },
  http: {
    /** The page that confirms orders. The answer is empty for an order that can't be paid, and nothing is charged. */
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
    /** Pays for goods without an order. */
    pay: (player, goodsId) => book(player, Number(goodsId)),
  },
} satisfies Feature;
