import { GIFT_OFFSET } from '../../src/activity/deals/rules';
import type { ActiveChangeEvent2 } from '../../src/activity/hub/ActivityEvents';
import { Halls } from '../../src/config/halls';
import { assign } from '../../src/engine/assign';
import { id } from '../core/body';
import { type Feature, type HallRules, request, type ShopRules } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { goods } from '../shop/sales';
import { dayOfEvent, recordOf, sendUnclaimed } from './events';

// Packs that open day by day, for money or for gold, and packs that are sold in a window of their own until midnight.

/** Push: the offers of events that go day by day. */
const OFFERS: Push<ActiveChangeEvent2> = 6025;
const WAITING = 1;

/** How often the player has bought each of the goods, and which rewards can be claimed. */
interface Bought {
  limitNum: Record<number, number>;
  buy: Record<number, number>;
}
const byDays: HallRules<Bought> = {
  begin: () => ({ limitNum: {}, buy: {} }),
  bought(_, { limitNum, buy }, { id }) {
    limitNum[id] = (limitNum[id] ?? 0) + 1;
    buy[id] = WAITING;
  },
  tells(player, record) {
    const { endTime, limitNum, buy } = record;
    const openServerDay = dayOfEvent(player, record);
    player.push(OFFERS, [{ shopid: Halls.dailyGifts, openServerDay, endTime, limitNum, buy }]);
  },
  due: (_, { buy }) =>
    Object.keys(buy)
      .filter((id) => buy[Number(id)] === WAITING)
      .map((id) => goods.find(id)!.reward)
      .join(';'),
};

const salesByDay: HallRules<{ group: number }> = {
  begin: (player, startTime) => ({ group: dayOfEvent(player, { startTime }) }),
  newDay(player, record) {
    record.group = dayOfEvent(player, record);
  },
};

/** Sells each day's packs from that day of the event on. */
const soldFromDayOn = (hall: number): ShopRules => ({
  sells(player, { group }) {
    const record = recordOf(player, hall);
    return !!record && dayOfEvent(player, record) >= group;
  },
});

/**
 * The day of the opening sale, as each day sells other goods. Before the sale begins, the shop shows those of the first
 * day.
 */
const dayOfSale = (player: Player): number => {
  const record = recordOf(player, Halls.openingSale);
  return record ? dayOfEvent(player, record) : 1;
};
const soldOnTheDay: ShopRules = {
  sells: (player, { group }) => group === dayOfSale(player),
  tells: (player) => ({ groupId: dayOfSale(player) }),
};

/** States of the gift that belongs to a pair of packs. */
const [OPEN, CLAIMED] = [0, 1];

const renewedDaily = <Own extends object>(begin: () => Own): HallRules<Own> => ({
  begin,
  newDay(player, record) {
    sendUnclaimed(player, record);
    assign(record, begin());
  },
});

const giftOf = (group: number) =>
  goods.all.find((row) => row.shop_id === Halls.pairs && row.group === group && !row.rmb);
/** A pack gives its goods at once, and opens a gift that the player can claim. */
const pairs: HallRules<Record<'groupMap' | 'awardGroupMap', Record<number, number>>> = {
  ...renewedDaily(() => ({ groupMap: {}, awardGroupMap: {} })),
  bought(player, { groupMap, awardGroupMap }, { group, reward }) {
    groupMap[group] = 1;
    awardGroupMap[group] = OPEN;
    grantQuietly(player, reward);
  },
  claim(_, { awardGroupMap }, { id }) {
    const { group = 0 } = goods.find(id! - GIFT_OFFSET) ?? {};
    if (awardGroupMap[group] !== OPEN) return false;
    awardGroupMap[group] = CLAIMED;
    return true;
  },
  due: (_, { awardGroupMap }) =>
    Object.keys(awardGroupMap)
      .filter((group) => awardGroupMap[Number(group)] === OPEN)
      .map((group) => giftOf(Number(group))!.reward)
      .join(';'),
};

/** How often the player has paid for each of the goods, and how often claimed them. */
interface Paid {
  payMap: Record<number, number>;
  shopMap: Record<number, number>;
}
const unclaimed = ({ payMap, shopMap }: Paid, id: number): number => (payMap[id] ?? 0) - (shopMap[id] ?? 0);
/** Each purchase can be claimed once. */
const each: HallRules<Paid> = {
  ...renewedDaily(() => ({ payMap: {}, shopMap: {} })),
  bought(_, { payMap }, { id }) {
    payMap[id] = (payMap[id!] ?? 0) + 1;
  },
  claim(_, record, { id }) {
    if (unclaimed(record, id!) < 1) return false;
    record.shopMap[id!] = (record.shopMap[id!] ?? 0) + 1;
    return true;
  },
  due: (_, record) =>
    Object.keys(record.payMap)
      .flatMap((id) => Array<string>(unclaimed(record, Number(id))).fill(goods.find(id)!.reward))
      .join(';'),
};

export const dayGiftsFeature = {
  halls: {
    [Halls.dailyGifts]: byDays,
    [Halls.salesByDay]: salesByDay,
    [Halls.pairs]: pairs,
    ...Object.fromEntries(Halls.smallShops.map((hall) => [hall, each])),
  },
  requests: {
    ACTIVE_DRAWTWO: request({ goodsId: id }, (player, { goodsId }) => {
      const record = recordOf<Bought>(player, Halls.dailyGifts);
      if (record?.buy[goodsId] !== WAITING) throw new Refusal(Codes.missing);
      record.buy[goodsId] = 0;
      grantQuietly(player, goods.find(goodsId)!.reward);
    }),
  },
  shops: {
    [Halls.dailyGifts]: soldFromDayOn(Halls.dailyGifts),
    [Halls.salesByDay]: soldFromDayOn(Halls.salesByDay),
    [Halls.openingSale]: soldOnTheDay,
  },
} satisfies Feature;
