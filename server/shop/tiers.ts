import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { SECOND } from '../../src/engine/units';
import { FIRST_TIER } from '../../src/shop/tiers/rules';
import { recordOf } from '../activity/events';
import { id } from '../core/body';
import { type Feature, type HallRules, request, type ShopRules } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tunedText } from '../core/tables';
import { goods, goodsOf } from './sales';

// Privileges that players buy for money, one tier after the other.

interface Privileges {
  /** The tier that can be bought next. */
  group: number;
  /** Tiers that were bought, those whose gift of today is claimed, and those whose first gift is claimed. */
  buyShopListId: number[];
  dayAwards: number[];
  gameconfigAwards: number[];
}
/** Each tier gives something at once, something every day, and more attempts. */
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

/** Levels of a shop, which open with the total that the player has recharged. */
const levels = [...new Set(goodsOf(Halls.privilegeShop).map(({ group }) => group))].map((group) => ({
  group,
  from: goods.all.find((row) => row.shop_id === Halls.privilegeShop && row.group === group)!.condition ?? 0,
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

interface Paid {
  rmb?: number;
}
const isBought = (player: Player, hall: number): boolean => !!recordOf<Paid>(player, hall)?.rmb;

/** Shops that take recruitment points. Players first buy the tier itself, which is the first row of each shop. */
const pointShop: ShopRules = {
  sells(player, { shop_id, rmb }) {
    if (!rmb) return isBought(player, shop_id);
    const lower = Halls.pointShops.slice(0, Halls.pointShops.indexOf(shop_id));
    return !isBought(player, shop_id) && lower.every((hall) => isBought(player, hall));
  },
};
const keepsPrice: HallRules<Paid> = {
  bought(_, record, { rmb }) {
    record.rmb = rmb;
  },
};

/** Seconds that a player has to stay online. */
const LEAST_STAY_SECONDS = 30 * 60;

/** Players who stay that long choose one of two heroes. They get something more if they recharge meanwhile. */
const online: HallRules<{ onlineEndTime: number }> = {
  begin: ({ world }) => ({ onlineEndTime: Math.floor(world.now() / SECOND) + LEAST_STAY_SECONDS }),
  claim({ world }, { onlineEndTime, goodsMap }, { id }) {
    if (onlineEndTime > world.now() / SECOND || Object.keys(goodsMap).length) return false;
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
    [Halls.privileges]: privileges,
    [Halls.privilegeShop]: byRecharge,
    ...Object.fromEntries(Halls.pointShops.map((hall) => [hall, keepsPrice])),
    [Halls.staying]: online,
    [Halls.stayingRecharge]: whileRecharging,
  },
  shops: {
    [Halls.privileges]: { sells: ({ tier }, { group }) => group === tier + 1 },
    [Halls.privilegeShop]: {
      sells: (player, { group }) => group <= recordOf<Levels>(player, Halls.privilegeShop)!.level,
    },
    ...Object.fromEntries(Halls.pointShops.map((shop) => [shop, pointShop])),
  },
  requests: {
    /** Claims today's gift of a tier and its first gift. The client shows them by itself. */
    BT_VIPLIBAOLINGQ: request({ shopListId: id }, (player, { shopListId }) => {
      const { buyShopListId, dayAwards, gameconfigAwards } = recordOf<Privileges>(player, Halls.privileges)!;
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
