import { letters } from '../../content/tables/email';
import type { Huodong2Vo } from '../../src/activity/chance/tables';
import type { ActiveChangeEvent, ActiveDelEvent } from '../../src/activity/hub/ActivityEvents';
import { Limits } from '../../src/config/shops';
import { WEEK } from '../../src/engine/units';
import { ALWAYS } from '../../src/shop/rules';
import { id } from '../core/body';
import { daysBetween } from '../core/days';
import {
  type Claimable,
  type EventRecord,
  type Feature,
  type HallRules,
  request,
  type ShopRow,
  slice,
  transient,
} from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { World } from '../core/world';
import { goods, restock } from '../shop/sales';
import { sendLetter } from '../social/email';
import { halls, openingOf } from './calendar';
import { scorers } from './standings';

// Keeps a record for each running event and player, which begins anew with each turn of the event. The features say in
// `kinds` and `halls` what an event counts, and what a payment or a claim changes. The client changes its record itself
// when it claims or draws something. So the server tells it only of payments, deeds and new days.

/** Pushes: records of events, and halls that are closed now. */
const RECORDS: Push<ActiveChangeEvent> = 4302;
const CLOSED: Push<ActiveDelEvent> = 4310;

const steps = rows<Row<typeof Huodong2Vo>>('hd_luckbox');

const saved = slice('events', () => ({
  /** The record of each hall, and when the turn began that it belongs to. */
  records: new Map<number, { begin: number; record: EventRecord }>(),
  /** Events that a tester has started, and when. They last a week. */
  tried: new Map<number, number>(),
}));

/** The rules of each hall, which the features give. */
const rulebook = transient((world: World) => {
  const rules = new Map<number, HallRules>();
  for (const { id, s_type } of halls.all) {
    const candidates = world.features.map(({ halls, kinds }) => halls?.[id] ?? (s_type ? kinds?.[s_type] : undefined));
    rules.set(id, candidates.find(Boolean) ?? {});
  }
  const having = (rule: keyof HallRules) => [...rules].filter(([, hallRules]) => hallRules[rule]).map(([hall]) => hall);
  return { rules, counting: having('countDeed'), recharging: having('recharged') };
});
const rulesOf = ({ world }: Player, hall: number): HallRules => rulebook(world).rules.get(hall) ?? {};

function openingFor(player: Player, hall: number): { begin: number; end: number } | undefined {
  const begin = saved(player).tried.get(hall) ?? 0;
  return begin + WEEK > player.world.now() ? { begin, end: begin + WEEK } : openingOf(player.zone, hall);
}

/** Rows of milestones for which the player has made enough draws. */
export const stepsReached = ({ shopId, useCnt = 0 }: EventRecord) =>
  steps.all.filter(({ shop_id, times }) => shop_id === shopId && useCnt >= times);

function rewardsOf(record: EventRecord, { milestones }: HallRules): string {
  const { goodsMap } = record;
  const due = milestones
    ? stepsReached(record).filter(({ id }) => !goodsMap[id])
    : goods.all.filter(({ id }) => goodsMap[id] === 0);
  return due.map(({ reward }) => reward).join(';');
}

/** Sends a letter with everything that was earned and not claimed. */
export function sendUnclaimed(player: Player, record: EventRecord): void {
  const rules = rulesOf(player, record.shopId);
  const left = rules.due?.(player, record) ?? rewardsOf(record, rules);
  if (left) sendLetter(player, letters.unclaimed, left);
}

/** Sends a letter with goods that were paid for, so that none are lost. */
function sendBought(player: Player, { reward, name = '' }: ShopRow): void {
  if (reward) sendLetter(player, letters.bought, reward, name);
}

/**
 * A player's record of an event. Undefined while the event is closed. `Own` are the fields that only this event has.
 */
export function recordOf<Own extends object = {}>(player: Player, hall: number): (EventRecord & Own) | undefined {
  const { records } = saved(player);
  const last = records.get(hall);
  const opening = openingFor(player, hall);
  if (last && last.begin === opening?.begin) return last.record as EventRecord & Own;
  const rules = rulesOf(player, hall);
  if (last) {
    records.delete(hall);
    sendUnclaimed(player, last.record);
    restock(player, hall);
  }
  if (!opening) return undefined;
  const { begin, end } = opening;
  const record = {
    shopId: hall,
    startTime: begin,
    endTime: end,
    goodsMap: {},
    limitMap: {},
    ...rules.begin?.(player, begin),
  };
  records.set(hall, { begin, record });
  return record as EventRecord & Own;
}

/** A player's record of an event. Refuses while the event is closed. */
export function running<Own extends object = {}>(player: Player, hall: number): EventRecord & Own {
  const record = recordOf<Own>(player, hall);
  if (!record) throw new Refusal(Codes.missing);
  return record;
}

/**
 * Fills the records of an account that starts far into the game, as if it had taken part since `createdAt` and claimed
 * everything.
 */
export function playEvents(player: Player): void {
  for (const [hall, { played, milestones }] of rulebook(player.world).rules) {
    const record = played && recordOf(player, hall);
    if (!record) continue;
    played!(player, record, daysBetween(Math.max(record.startTime, player.createdAt), player.world.now()));
    const reached = milestones ? stepsReached(record) : [];
    for (const { id } of reached) record.goodsMap[id] = 1;
  }
}

/** Which day of the event it is, from 1 on. */
export const dayOfEvent = ({ world }: Player, { startTime }: Pick<EventRecord, 'startTime'>): number =>
  daysBetween(startTime, world.now()) + 1;

/** Whether an event was on and has ended. */
export const isOver = (player: Player, hall: number): boolean => !!halls.find(hall) && !recordOf(player, hall);

/** Sends the client an event's record when the present request is done. */
export function sendEvent(player: Player, hall: number): void {
  const record = recordOf(player, hall);
  if (!record) return;
  player.pushLater(RECORDS, record, hall);
  rulesOf(player, hall).tells?.(player, record);
}

function sendEvents(player: Player): void {
  const records = halls.all.flatMap(({ id }) => {
    const record = recordOf(player, id);
    return record && !rulesOf(player, id).isSpent?.(player, record) ? record : [];
  });
  const open = new Set(records.map(({ shopId }) => shopId));
  player.push(
    CLOSED,
    halls.all.flatMap(({ id }) => (open.has(id) ? [] : id)),
  );
  player.push(RECORDS, records);
  for (const record of records) rulesOf(player, record.shopId).tells?.(player, record);
}

/** Lets the player buy again what is sold once a day. What can still be claimed stays. */
function renew({ shopId, goodsMap, limitMap }: EventRecord): void {
  for (const { id, shop_id, buy_type } of goods.all) {
    if (shop_id !== shopId || buy_type !== Limits.daily) continue;
    delete limitMap[id];
    if (goodsMap[id] !== 0) delete goodsMap[id];
  }
}

function takeReward(player: Player, record: EventRecord, claimed: Claimable & { times?: number }): boolean {
  const { claim, milestones } = rulesOf(player, record.shopId);
  if (claim) return claim(player, record, claimed);
  const mark = record.goodsMap[claimed.id!];
  const isDue = milestones ? !mark && (record.useCnt ?? 0) >= claimed.times! : mark === 0;
  if (isDue) record.goodsMap[claimed.id!] = 1;
  return isDue;
}

export const eventsFeature = {
  requests: {
    /** Claims what goods of an event, or a number of draws, have brought. The client shows it by itself. */
    ACTIVE_DRAW: request({ shopId: id, goodsId: id }, (player, { shopId, goodsId }) => {
      const record = recordOf(player, shopId);
      const claimed = (rulesOf(player, shopId).milestones ? steps : goods).find(goodsId);
      if (!record || claimed?.shop_id !== shopId || !takeReward(player, record, claimed))
        throw new Refusal(Codes.missing);
      grantQuietly(player, claimed.reward ?? '');
    }),
    /** The player looks at a tab of a shop. The server doesn't use this. */
    LOG_UPDATE: request({ labelId: id }, () => {}),
  },
  entered: sendEvents,
  /**
   * Pays the places of rankings whose turn is over, also to players who are away. The next turn has scores of its own.
   */
  midnight(zone) {
    for (const [hall, pid] of scorers(zone)) {
      const player = zone.world.accounts.get(pid);
      if (player) recordOf(player, hall);
    }
  },
  newDay(player, days) {
    for (const [hall, { record }] of [...saved(player).records]) {
      // The event's turn is over, and `recordOf` has just sent what was left.
      if (recordOf(player, hall) !== record) continue;
      renew(record);
      rulesOf(player, hall).newDay?.(player, record, days);
    }
    sendEvents(player);
  },
  countDeed(player, deed, amount) {
    for (const hall of rulebook(player.world).counting) {
      const record = recordOf(player, hall);
      if (record && rulesOf(player, hall).countDeed!(player, record, deed, amount)) sendEvent(player, hall);
    }
  },
  paid(player, row) {
    for (const hall of rulebook(player.world).recharging) {
      const record = recordOf(player, hall);
      if (!record) continue;
      rulesOf(player, hall).recharged!(player, record, row.rmb ?? 0);
      sendEvent(player, hall);
    }
    const hall = row.shop_id;
    if (!halls.find(hall)) return;
    const record = recordOf(player, hall);
    if (!record) {
      // The payment came after the end of the event.
      sendBought(player, row);
      return;
    }
    const { bought } = rulesOf(player, hall);
    if (bought) bought(player, record, row);
    else {
      // Two orders may have been paid. Then the goods of the first come by letter.
      if (record.goodsMap[row.id] === 0) sendBought(player, row);
      record.goodsMap[row.id] = 0;
      record.limitMap[row.id] = (record.limitMap[row.id] ?? 0) + 1;
    }
    sendEvent(player, hall);
  },
  shops: Object.fromEntries(
    halls.all
      .filter(({ type }) => type !== ALWAYS)
      .map(({ id }) => [id, { sells: (player: Player) => recordOf(player, id) !== undefined }]),
  ),
  console: {
    /**
     * Starts events for a week: "event|55" a hall, "event|55+56" two, "event|k55" all of a kind, "event|all" all.
     * "event|" ends them, and leaves what the calendar has.
     */
    event(player, which) {
      const { tried } = saved(player);
      const now = player.world.now();
      const names = which.split('+');
      const isMeant = ({ id, s_type, type }: (typeof halls.all)[number]) =>
        which === 'all' ? type !== ALWAYS : names.includes(String(id)) || names.includes(`k${s_type}`);
      const meant = halls.all.filter(isMeant);
      if (which && !meant.length) throw new Refusal(Codes.missing);
      tried.clear();
      for (const hall of meant) tried.set(hall.id, now);
      sendEvents(player);
    },
  },
} satisfies Feature;
