import { Tuning } from '../../src/config/tuning';
import { recordOf } from '../activity/events';
import { id } from '../core/body';
import { type Feature, type HallRules, request, type ShopRules } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tunedText } from '../core/tables';
import { goods, goodsOf } from './sales';

// Privileges that money buys tier by tier.

/** Each gives something at once and something every day; and more attempts. */
const PRIVILEGES = 1024;
/** The goods of the first tier; the others follow. */
const FIRST_TIER = 87001;

interface Privileges {
  /** The tier that can be bought next. */
  group: number;
  /** Tiers that were bought, and of them those claimed today and for good. */
  buyShopListId: number[];
  dayAwards: number[];
  gameconfigAwards: number[];
}
const privileges: HallRules<Privileges> = {
  begin: () => ({ group: 1, buyShopListId: [], dayAwards: [], gameconfigAwards: [] }),
  bought(player, record, { id, group }) {
    record.buyShopListId.push(id);
    player.tier = group;
    record.group = group + 1;
  },
  newDay(_, record) {
    record.dayAwards = [];
  },
};

/** Shops that open with what was recharged in all. */
const LEVELS = 1025;
const levels = [...new Set(goodsOf(LEVELS).map(({ group }) => group))].map((group) => ({
  group,
  from: goods.all.find((row) => row.shop_id === LEVELS && row.group === group)!.condition ?? 0,
}));
const levelFor = (rmb: number): number => levels.findLast(({ from }) => rmb >= from)?.group ?? 0;

interface Levels {
  level: number;
  rmb: number;
}
const byRecharge: HallRules<Levels> = {
  begin: () => ({ level: levelFor(0), rmb: 0 }),
  recharged(_, record, rmb) {
    record.rmb += rmb;
    record.level = levelFor(record.rmb);
  },
};

/** Shops that take recruitment points. The first goods of each are the tier itself. */
const POINT_SHOPS = [1032, 1033, 1034, 1038];
interface Paid {
  rmb?: number;
}
const isBought = (player: Player, hall: number): boolean => !!recordOf<Paid>(player, hall)?.rmb;

const pointShop: ShopRules = {
  sells(player, { shop_id, rmb }) {
    if (!rmb) return isBought(player, shop_id);
    const lower = POINT_SHOPS.slice(0, POINT_SHOPS.indexOf(shop_id));
    return !isBought(player, shop_id) && lower.every((hall) => isBought(player, hall));
  },
};
const keepsPrice: HallRules<Paid> = {
  bought(_, record, { rmb }) {
    record.rmb = rmb;
  },
};

/** Time that one has to stay, and one of two heroes; and a gift for who recharges meanwhile. */
const ONLINE = 1035;
const RECHARGE = 1036;
const STAY = 30 * 60;

const online: HallRules<{ onlineEndTime: number }> = {
  begin: ({ world }) => ({ onlineEndTime: Math.floor(world.now() / 1000) + STAY }),
  claim({ world }, { onlineEndTime, goodsMap }, { id }) {
    if (onlineEndTime > world.now() / 1000 || Object.keys(goodsMap).length) return false;
    goodsMap[id!] = 1;
    return true;
  },
};

const whileRecharging: HallRules<{ rmb: number }> = {
  begin: () => ({ rmb: 0 }),
  recharged(_, record, rmb) {
    record.rmb += rmb;
  },
  claim(_, { rmb, goodsMap }, { id }) {
    if (goodsMap[id!] || rmb < goods.find(id!)!.condition!) return false;
    goodsMap[id!] = 1;
    return true;
  },
};

export const tiersFeature = {
  halls: {
    [PRIVILEGES]: privileges,
    [LEVELS]: byRecharge,
    ...Object.fromEntries(POINT_SHOPS.map((hall) => [hall, keepsPrice])),
    [ONLINE]: online,
    [RECHARGE]: whileRecharging,
  },
  shops: {
    [PRIVILEGES]: { sells: ({ tier }, { group }) => group === tier + 1 },
    [LEVELS]: { sells: (player, { group }) => group <= recordOf<Levels>(player, LEVELS)!.level },
    ...Object.fromEntries(POINT_SHOPS.map((shop) => [shop, pointShop])),
  },
  requests: {
    /** Claims what a tier gives today, and what it gives once; the client shows it */
    BT_VIPLIBAOLINGQ: request({ shopListId: id }, (player, { shopListId }) => {
      const { buyShopListId, dayAwards, gameconfigAwards } = recordOf<Privileges>(player, PRIVILEGES)!;
      const isDaily = !dayAwards.includes(shopListId);
      const isFirst = !gameconfigAwards.includes(shopListId);
      if (!buyShopListId.includes(shopListId) || !(isDaily || isFirst)) throw new Refusal(Codes.missing);
      const rewards = [
        isDaily && goods.find(shopListId)!.reward,
        isFirst && tunedText(Tuning.tierGifts[shopListId - FIRST_TIER]),
      ];
      const award = grantQuietly(player, rewards.filter(Boolean).join(';'));
      if (isDaily) dayAwards.push(shopListId);
      if (isFirst) gameconfigAwards.push(shopListId);
      return { award };
    }),
  },
} satisfies Feature;
