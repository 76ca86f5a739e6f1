import { Halls } from '../../src/config/halls';
import { GIFT_DAYS, PACK_DAY } from '../../src/shop/offers/rules';
import type { GuagualeVo } from '../../src/shop/tables';
import { recordOf, sendEvent } from '../activity/events';
import { id, list, optional } from '../core/body';
import { midnight } from '../core/days';
import { type EventRecord, type Feature, type HallRules, request, type ShopRow, slice } from '../core/feature';
import { grant, grantQuietly, readGoods, writeGoods } from '../core/goods';
import { writeValues } from '../core/logs';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { neighbours } from '../people/neighbours';
import { goods, goodsOf } from './sales';

// Offers for money beside packs: the first recharge, star coins and scratch cards. There is a free pack, too.

const [NOT_BOUGHT, WAITS, CLAIMED] = [-1, 0, 1];
const gifts = goodsOf(Halls.firstRecharge);

/**
 * Empty before the first payment. After it, `shopListMap` is the state of each gift, and `groupTimeMap` counts the days
 * of each tier.
 */
interface FirstRecharge {
  shopListMap?: Record<number, number>;
  groupTimeMap?: Record<number, number>;
}

/**
 * Whether a gift of the first recharge can be claimed. One gift opens with the payment, and one more after each
 * midnight.
 */
const isReached = ({ groupTimeMap = {} }: FirstRecharge, { id, group }: ShopRow): boolean =>
  gifts.filter((gift) => gift.group === group).findIndex((gift) => gift.id === id) < groupTimeMap[group];

function openTier(record: FirstRecharge, tier: number): void {
  record.shopListMap ??= Object.fromEntries(gifts.map(({ id }) => [id, WAITS]));
  record.groupTimeMap ??= Object.fromEntries(gifts.map((gift) => [gift.group, NOT_BOUGHT]));
  record.groupTimeMap[tier] = 1;
}

const isPaid = ({ groupTimeMap }: FirstRecharge, group: number): boolean => (groupTimeMap?.[group] ?? NOT_BOUGHT) > 0;

const firstRecharge: HallRules<FirstRecharge> = {
  bought: (_, record, { group }) => openTier(record, group),
  newDay(_, { groupTimeMap = {} }, days) {
    for (const tier of Object.keys(groupTimeMap).map(Number)) {
      if (groupTimeMap[tier] > 0) groupTimeMap[tier] = Math.min(GIFT_DAYS, groupTimeMap[tier] + days);
    }
  },
};

const STAR_COINS = [Halls.starCoins, Halls.doubleStarCoins];
const grantReward = (player: Player, _: EventRecord, { reward }: ShopRow): void => void grant(player, reward);

const cards = rows<Row<typeof GuagualeVo>>('guaguale', 'shop_list_id');
/** How many of the latest wins are shown. */
const SHOWN_WINS = 20;
const WIN = 204;

interface Win {
  name: string;
  reward: string;
}
/** The latest prizes on a game server, the newest first. The first ones are said to be won by neighbours. */
const saved = slice('offers', (zone: Zone) => {
  const first = neighbours(zone)
    .slice(0, 8)
    .map(({ name }, k): Win => {
      const card = cards.all[k % cards.all.length];
      const [{ coding, count }] = readGoods(goods.find(card.shop_list_id)!.reward);
      return { name, reward: `[${coding}:-1:${count * [2, 3, 2, 5][k % 4]}]` };
    });
  return { list: first };
});

/** Scratches a card, as soon as it is paid. */
function scratch(player: Player, record: EventRecord & { rate?: number }, { id, reward }: ShopRow): void {
  const { bet = '', bet_pro = '' } = cards.find(id) ?? {};
  const odds = bet_pro.split(';').map(Number);
  const times = bet.split(';').map((value, k) => ({ value: Number(value), odds: odds[k] }));
  const { value } = player.world.pick(times, ({ odds }) => odds);
  record.goodsMap[id] = CLAIMED;
  record.rate = value;
  const won = readGoods(reward, value);
  grantQuietly(player, writeGoods(won));
  const { list } = saved(player.zone);
  list.unshift({ name: player.name, reward: writeGoods(won) });
  list.length = Math.min(list.length, SHOWN_WINS);
}

export const offersFeature = {
  halls: {
    [Halls.firstRecharge]: firstRecharge,
    ...Object.fromEntries(STAR_COINS.map((hall) => [hall, { bought: grantReward }])),
    [Halls.discountPack]: {
      begin: ({ zone }) => ({ starDayTime: midnight(zone.opensAt, PACK_DAY - 1) }),
      claim(player, record, { id }) {
        if (player.zone.day < PACK_DAY || record.limitMap[id!]) return false;
        record.limitMap[id!] = 1;
        sendEvent(player, Halls.discountPack);
        return true;
      },
    },
    [Halls.scratchCards]: { bought: scratch },
  },
  shops: {
    // Players buy a tier once, by its first row.
    [Halls.firstRecharge]: {
      sells: (player, { group, id }) =>
        !isPaid(recordOf<FirstRecharge>(player, Halls.firstRecharge) ?? {}, group) &&
        gifts.find((gift) => gift.group === group)?.id === id,
    },
    [Halls.scratchCards]: {
      sells: (player) => Object.keys(recordOf(player, Halls.scratchCards)?.goodsMap ?? {}).length === 0,
    },
  },
  requests: {
    /** Claims gifts of the first recharge. The client shows them by itself. */
    FRISTRECHARGE_DRAW: request({ ids: list(id) }, (player, { ids }) => {
      const record = recordOf<FirstRecharge>(player, Halls.firstRecharge)!;
      const chosen = gifts.filter((gift) => ids.includes(gift.id));
      const isDue = (gift: ShopRow) => record.shopListMap?.[gift.id] === WAITS && isReached(record, gift);
      if (!chosen.length || !chosen.every(isDue)) throw new Refusal(Codes.missing);
      const award = grantQuietly(player, chosen.map(({ reward }) => reward).join(';'));
      for (const gift of chosen) record.shopListMap![gift.id] = CLAIMED;
      sendEvent(player, Halls.firstRecharge);
      return { award };
    }),
    /** The latest prizes of scratch cards, the oldest first. */
    BT_GUAGUALELOG: request({ logType: optional(id, WIN) }, ({ zone }) =>
      saved(zone)
        .list.map(({ name, reward }) => ({ params: writeValues([name, reward]) }))
        .reverse(),
    ),
  },
} satisfies Feature;
