import { Halls } from '../../src/config/halls';
import { MINUTE } from '../../src/engine/units';
import { id, oneOf } from '../core/body';
import {
  type Claimable,
  type EventRecord,
  type Feature,
  type HallRules,
  request,
  type ShopRow,
  type ShopRules,
  slice,
} from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { goodsOf } from '../shop/sales';
import { dayOfEvent, recordOf, running, sendEvent } from './events';

// Packs with marks of their own in `goodsMap`. They are paid first. Then their goods can be claimed, all at once or day
// by day.

const [WAITS, HAD] = [1, 2];

const rewardsOf = (rows: ShopRow[]): string => rows.map(({ reward }) => reward).join(';');
/** The day of a row, which is the last two digits of its id. */
const dayOf = ({ id }: Claimable): number => id! % 100;

const takeOnce = (_: Player, { goodsMap }: EventRecord, { id }: Claimable): boolean => {
  if (goodsMap[id!] !== WAITS) return false;
  goodsMap[id!] = HAD;
  return true;
};
const rewardsLeft = (_: Player, { shopId, goodsMap }: EventRecord): string =>
  rewardsOf(goodsOf(shopId).filter(({ id }) => goodsMap[id] === WAITS));

/** Packs that are bought first and then claimed. */
const paidFirst: HallRules = {
  bought(_, { goodsMap }, { id }) {
    goodsMap[id] = WAITS;
  },
  claim: takeOnce,
  due: rewardsLeft,
};

const BOUGHT = 1;
/** Packs whose goods come at once, so that nothing is left to claim. */
const redGear: HallRules = {
  bought(player, { goodsMap }, { id, reward }) {
    goodsMap[id] = BOUGHT;
    grantQuietly(player, reward);
  },
};

/** Sells goods from a level on. Their `group` is that level. */
const fromLevelOn: ShopRules = { sells: ({ level }, { group }) => level >= group };

/** Marks goods as usual. The client doesn't mark these as claimed by itself, so the server tells it. */
const levelPacks: HallRules = {
  claim(player, { goodsMap }, { id }) {
    if (goodsMap[id!] !== 0) return false;
    goodsMap[id!] = 1;
    sendEvent(player, Halls.levelPacks);
    return true;
  },
};

const recharged: HallRules<{ rmb: number }> = {
  begin: () => ({ rmb: 0 }),
  recharged(_, record, rmb) {
    record.rmb += rmb;
    for (const { id, condition } of goodsOf(Halls.rechargeGifts)) {
      if (condition <= record.rmb) record.goodsMap[id] ??= WAITS;
    }
  },
  claim: takeOnce,
  due: rewardsLeft,
};

/** Gifts whose goal is reached. `cAwards` are all of them, `awards` those that are claimed. */
const reached = (hall: number, sum: number): number[] =>
  goodsOf(hall).flatMap(({ id, condition }) => (condition <= sum ? id : []));
interface Gifts {
  cAwards: number[];
  awards: number[];
}
const gifts: HallRules<Gifts> = {
  claim(_, { cAwards, awards }, { id }) {
    if (!cAwards.includes(id!) || awards.includes(id!)) return false;
    awards.push(id!);
    return true;
  },
  due: (_, { shopId, cAwards, awards }) =>
    rewardsOf(goodsOf(shopId).filter(({ id }) => cAwards.includes(id) && !awards.includes(id))),
};

const byLevel: HallRules<Gifts> = {
  ...gifts,
  begin: ({ level }) => ({ awards: [], cAwards: reached(Halls.levelGifts, level) }),
  countDeed({ level }, record, deed) {
    const now = deed === 'lordLevel' ? reached(Halls.levelGifts, level) : record.cAwards;
    const isMore = now.length > record.cAwards.length;
    record.cAwards = now;
    return isMore;
  },
};
const byMoney: HallRules<Gifts & { rmb: number }> = {
  ...gifts,
  begin: () => ({ awards: [], cAwards: [], rmb: 0 }),
  recharged(_, record, rmb) {
    record.rmb += rmb;
    record.cAwards = reached(Halls.moneyGifts, record.rmb);
  },
};

interface Stay {
  time: number;
  since: number;
}
/** Adds the time that the player was online, and opens packs for it. Returns whether there are new ones. */
function countTime({ world }: Player, record: EventRecord & Stay, until = world.now()): boolean {
  if (until > record.since) record.time += until - record.since;
  record.since = Math.max(record.since, until);
  const opened = goodsOf(Halls.playedPacks).filter(
    ({ id, condition }) => condition * MINUTE <= record.time && !record.goodsMap[id],
  );
  for (const { id } of opened) record.goodsMap[id] = WAITS;
  return opened.length > 0;
}

const GIFT_GROUP = 2;

interface PaidDays {
  payDays: number;
}
/**
 * A pack that is paid once and gives something every day from then on. What is left at the event's end comes by letter.
 */
const dailyHero: HallRules<PaidDays> = {
  begin: () => ({ payDays: 0 }),
  bought(_, record) {
    record.payDays = 1;
    for (const { id } of goodsOf(Halls.dailyHero)) record.goodsMap[id] = WAITS;
  },
  newDay(_, record, days) {
    if (record.payDays) record.payDays += days;
  },
  claim: (player, record, row) => dayOf(row) <= record.payDays && takeOnce(player, record, row),
  due: rewardsLeft,
};

const pack = goodsOf(Halls.dailyDeal).at(-1);
/** Other goods each day. The last row is a pack whose goods come at once. */
const dailyDeal: HallRules<PaidDays> = {
  begin: (player, startTime) => ({ payDays: dayOfEvent(player, { startTime }) }),
  bought(player, { goodsMap }, { id, reward }) {
    goodsMap[id] = id === pack?.id ? HAD : WAITS;
    if (id === pack?.id) grantQuietly(player, reward!);
  },
  newDay(player, record) {
    record.payDays = dayOfEvent(player, record);
  },
  claim: takeOnce,
  due: rewardsLeft,
};

function claim<Own extends object>(player: Player, hall: number, goodsId: number, rules: HallRules<Own>): void {
  const record = running<Own>(player, hall);
  const row = goodsOf(hall).find(({ id }) => id === goodsId);
  if (!row || !rules.claim!(player, record, row)) throw new Refusal(Codes.missing);
  grantQuietly(player, row.reward);
}
const claims = <Own extends object>(hall: number, rules: HallRules<Own>) =>
  request({ id }, (player, { id }) => claim(player, hall, id, rules));

/** The day on which the player last looked at the pack that has a red dot. */
const saved = slice('packs', () => ({ seen: 0 }));

export const packsFeature = {
  halls: {
    [Halls.redGear]: redGear,
    [Halls.rechargeGifts]: recharged,
    [Halls.levelGifts]: byLevel,
    [Halls.moneyGifts]: byMoney,
    [Halls.gearPacks]: paidFirst,
    [Halls.levelPacks]: levelPacks,
    // The client takes a time of 0 for no time at all.
    [Halls.playedPacks]: { begin: ({ world }) => ({ time: 1, since: world.now() }), claim: takeOnce, due: rewardsLeft },
    [Halls.packsWithGift]: {
      ...paidFirst,
      bought(player, { goodsMap }, { id, reward }) {
        goodsMap[id] = HAD;
        for (const gift of goodsOf(Halls.packsWithGift)) if (gift.group === GIFT_GROUP) goodsMap[gift.id] ??= WAITS;
        grantQuietly(player, reward);
      },
    },
    [Halls.dailyHero]: dailyHero,
    [Halls.dailyDeal]: dailyDeal,
  },
  shops: {
    [Halls.levelPacks]: fromLevelOn,
    [Halls.growth]: fromLevelOn,
    [Halls.dailyHero]: { sells: (player) => !recordOf<PaidDays>(player, Halls.dailyHero)?.payDays },
    [Halls.dailyDeal]: {
      sells: (player, row) =>
        row.id === pack?.id || dayOf(row) <= (recordOf<PaidDays>(player, Halls.dailyDeal)?.payDays ?? 0),
    },
  },
  requests: {
    WAR_BTKAIFURWLINGQONE: claims(Halls.rechargeGifts, recharged),
    WAR_BTWUXIANONE: claims(Halls.levelGifts, gifts),
    WAR_BTWUXIANTWO: claims(Halls.moneyGifts, gifts),
    /** Whether the player has yet to look at the pack today. With 1, the player looks at it now. */
    ACTIVE_HUODLIBHONGD: request({ type: oneOf(0, 1) }, (player, { type }) => {
      const record = saved(player);
      if (type) record.seen = player.day;
      return { p: record.seen !== player.day };
    }),
    /** How long the player has been online. The client asks each second. */
    WAR_BTWUXIANTIME: request({}, (player) => {
      const record = running<Stay>(player, Halls.playedPacks);
      if (countTime(player, record)) sendEvent(player, Halls.playedPacks);
      return { time: record.time };
    }),
  },
  entered(player) {
    const record = recordOf<Stay>(player, Halls.playedPacks);
    if (!record) return;
    countTime(player, record, player.leftAt);
    record.since = player.world.now();
  },
} satisfies Feature;
