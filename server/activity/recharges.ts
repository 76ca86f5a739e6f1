import type { BtChangeEvent } from '../../src/activity/timed/TimedEvents';
import { Halls } from '../../src/config/halls';
import { assign } from '../../src/engine/assign';
import { id } from '../core/body';
import { type EventRecord, type Feature, type HallRules, request, type ShopRow } from '../core/feature';
import { grantQuietly, readGoods } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { goodsOf } from '../shop/sales';
import { running, sendUnclaimed } from './events';

// Rewards for what was recharged or spent while an event is on. Some steps are reached once, others again and again.

const times = (text: string, count: number): string[] => Array<string>(Math.max(0, count)).fill(text);

/** How many rewards a sum brings: one for each time that the step fits into it, up to the row's limit. */
const reached = (sum: number, step: number, { buy_type = 0, buy_number = 0 }: ShopRow): number =>
  Math.min(Math.floor(sum / step), buy_type ? buy_number : Number.POSITIVE_INFINITY);

interface Recharged {
  rmb: number;
  /** How often each step was claimed. */
  taken: Record<number, number>;
}
type RechargeRecord = EventRecord & Recharged;

/** How many rewards of a step can be claimed. */
const waiting = (row: ShopRow, { rmb, taken }: Recharged): number =>
  reached(rmb, row.condition, row) - (taken[row.id] ?? 0);

const counts = (record: RechargeRecord) =>
  goodsOf(record.shopId).map((row) => ({ id: row.id, open: waiting(row, record), taken: record.taken[row.id] ?? 0 }));
const openOf = (record: RechargeRecord): Record<number, number> =>
  Object.fromEntries(counts(record).flatMap(({ id, open }) => (open > 0 ? [[id, open]] : [])));
const idsWith = (record: RechargeRecord, part: 'open' | 'taken'): number[] =>
  counts(record).flatMap((step) => (step[part] > 0 ? step.id : []));

const recharged: HallRules<Recharged> = {
  begin: () => ({ rmb: 0, taken: {} }),
  recharged(_, record, rmb) {
    record.rmb += rmb;
  },
  due: (_, record) =>
    goodsOf(record.shopId)
      .flatMap((row) => times(row.reward, waiting(row, record)))
      .join(';'),
};

/** These events have pushes of their own: `once` for steps that are reached once, `again` for those that repeat. */
const once = (push: Push<BtChangeEvent>): HallRules<Recharged> => ({
  ...recharged,
  tells: (player, record) =>
    player.push(push, {
      rmb: record.rmb,
      gawards: idsWith(record, 'open'),
      oawards: idsWith(record, 'taken'),
      group: 1,
      endTime: record.endTime,
    }),
});
const again = (push: Push<BtChangeEvent>): HallRules<Recharged> => ({
  ...recharged,
  tells: (player, record) =>
    player.push(push, { slaward: openOf(record), olaward: record.taken, group: 1, endTime: record.endTime }),
});

function claimStep(player: Player, hall: number, step: number): void {
  const record = running<Recharged>(player, hall);
  const row = goodsOf(hall).find(({ id }) => id === step);
  if (!row || waiting(row, record) < 1) throw new Refusal(Codes.missing);
  record.taken[step] = (record.taken[step] ?? 0) + 1;
  grantQuietly(player, row.reward);
}
const claims = (hall: number) =>
  request({ shopListId: id }, (player, { shopListId }) => claimStep(player, hall, shopListId));
const claimsById = (hall: number) => request({ id }, (player, { id }) => claimStep(player, hall, id));

interface Spent {
  consumeMap: Record<number, { consume: number; takeCnt: number }>;
}
/** Each row counts what was spent of its currency, and gives a reward for each full step. */
const spending = (hall: number): HallRules<Spent> => {
  const stepOf = ({ price }: ShopRow) => readGoods(price)[0].count;
  const left = (row: ShopRow, { consumeMap }: Spent) =>
    reached(consumeMap[row.id].consume, stepOf(row), row) - consumeMap[row.id].takeCnt;
  return {
    begin: () => ({
      consumeMap: Object.fromEntries(goodsOf(hall).map(({ id }) => [id, { consume: 0, takeCnt: 0 }])),
    }),
    countDeed(_, { consumeMap }, deed, amount) {
      if (deed !== 'spendGold') return false;
      for (const { id } of goodsOf(hall)) consumeMap[id].consume += amount;
      return true;
    },
    claim(_, record, { id }) {
      const row = goodsOf(hall).find((step) => step.id === id);
      if (!row || left(row, record) < 1) return false;
      record.consumeMap[id!].takeCnt++;
      return true;
    },
    due: (_, record) =>
      goodsOf(hall)
        .flatMap((row) => times(row.reward, left(row, record)))
        .join(';'),
  };
};

export const rechargesFeature = {
  halls: {
    [Halls.rechargeOfDay]: {
      ...once(4365),
      // Rewards of today that weren't claimed come by letter. The count starts again.
      newDay(player, record: RechargeRecord) {
        sendUnclaimed(player, record);
        assign(record, { rmb: 0, taken: {} });
      },
    },
    [Halls.rechargeOfDays]: once(4364),
    [Halls.fullSteps]: again(4367),
    [Halls.onceForSteps]: recharged,
    [Halls.eachForSteps]: recharged,
    ...Object.fromEntries(Halls.spending.map((hall) => [hall, spending(hall)])),
  },
  requests: {
    WAR_BTRWLINGQ: claims(Halls.rechargeOfDay),
    WAR_BTRWLINGQANY: claims(Halls.rechargeOfDays),
    WAR_BTRWLINGQONE: claims(Halls.fullSteps),
    /** The steps that are claimed. */
    WAR_RBCHONGZHONECHAX: request({}, (player) => ({
      ids: idsWith(running<Recharged>(player, Halls.onceForSteps), 'taken'),
    })),
    WAR_RBCHONGZHONEREWARD: claimsById(Halls.onceForSteps),
    /** For each step, how many rewards can be claimed and how many were. */
    WAR_RBCHONGZHTWOCHAX: request({}, (player) => {
      const record = running<Recharged>(player, Halls.eachForSteps);
      return { draw: openOf(record), award: record.taken };
    }),
    WAR_RBCHONGZHTWOREWARD: claimsById(Halls.eachForSteps),
  },
} satisfies Feature;
