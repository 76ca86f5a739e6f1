/*
 * Keeps what a player has done toward the tasks of two festival halls and pays for each finished
 * task. Deeds arrive through the hall rules in `daily`, which both halls share, while online time
 * is added in steps by `countTime`. The requests, the pushes and the letter with unclaimed rewards
 * all rest on `stateOf`, which counts the time before it reads. One start of the visit serves both
 * halls, so `entered` has to settle the old visit before it marks the new one.
 */
import { deeds } from '../../content/tables/deeds';
import type { JieRiHdChangeEvent, JieRiHdChangeEvent1 } from '../../src/activity/festival/JieRiEvents';
import type { JieRitaskVo } from '../../src/activity/festival/tables';
import { Halls } from '../../src/config/halls';
import { assign } from '../../src/engine/assign';
import { SECOND } from '../../src/engine/units';
import { id } from '../core/body';
import { type EventRecord, type Feature, type HallRules, request, slice, transient } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { recordOf, running, sendUnclaimed } from './events';

// The daily tasks of a festival. One of them counts the time that the player is online: its progress is in seconds, its
// goal in minutes.

const tasks = rows<Row<typeof JieRitaskVo>>('hd_task');
const pushes: Record<number, Push<JieRiHdChangeEvent | JieRiHdChangeEvent1>> = {
  [Halls.festivalTasks]: 6031,
  [Halls.festivalErrands]: 6032,
};

const tasksOf = (hall: number) => tasks.all.filter(({ type }) => type === hall);
/** Whether the task counts time instead of deeds. */
const isOnline = ({ target_type }: Row<typeof JieRitaskVo>): boolean => !target_type;

interface Festival {
  /** How often each task was done, and how long the player was online today. */
  sc: Record<number, number> & { since?: number; seconds?: number };
  taken: number[];
}
type FestivalRecord = EventRecord & Festival;

/** When the present visit began. */
const saved = slice('festivalTasks', () => ({ since: 0 }));
const waits = transient(() => ({ cancel: () => {} }));

/** Adds the time since the last call, as far as the player was online. */
function countTime(
  player: Player,
  { sc, startTime }: FestivalRecord,
  until = player.link ? player.world.now() : player.leftAt,
): void {
  const visit = saved(player).since;
  // The later of the two starts counts, so that no stretch is added twice. With a visit from
  // 19:00, a last count at 19:10 and `until` at 19:15, only 300 seconds are added.
  const since = Math.max(visit, sc.since ?? startTime);
  // The very first visit of the player is about to begin.
  if (!visit || until <= since) return;
  sc.since = until;
  sc.seconds = (sc.seconds ?? 0) + (until - since) / SECOND;
}

const progressOf = (record: FestivalRecord, task: Row<typeof JieRitaskVo>): number =>
  isOnline(task) ? Math.floor(record.sc.seconds ?? 0) : (record.sc[task.id] ?? 0);
const isDone = (record: FestivalRecord, task: Row<typeof JieRitaskVo>): boolean =>
  progressOf(record, task) >= task.value * (isOnline(task) ? 60 : 1);

/**
 * Reading changes the record, as the online time is brought up to date first. `sc` is built anew
 * from the tasks, so `since` and `seconds` stay out of the answer.
 */
function stateOf(player: Player, record: FestivalRecord) {
  countTime(player, record);
  const all = tasksOf(record.shopId);
  return {
    ids: all.filter((task) => isDone(record, task) && !record.taken.includes(task.id)).map(({ id }) => id),
    ida: record.taken,
    sc: Object.fromEntries(all.map((task) => [task.id, progressOf(record, task)])),
  };
}

const daily: HallRules<Festival> = {
  begin: () => ({ sc: {}, taken: [] }),
  played(player, { shopId }, evenings) {
    for (const { reward } of tasksOf(shopId)) grantQuietly(player, reward, evenings);
  },
  // True makes the caller send the state again, even for a task that was finished before, as
  // progress runs on past the goal.
  countDeed(_, record, deed, amount) {
    const counting = tasksOf(record.shopId).filter(({ target_type }) => target_type === deeds[deed]);
    for (const { id } of counting) record.sc[id] = (record.sc[id] ?? 0) + amount;
    return counting.length > 0;
  },
  newDay(player, record) {
    // Has to come before the reset, since the letter is worked out from `sc` and `taken`. The new
    // `since` keeps yesterday's time out of today's count when a player stays online overnight.
    sendUnclaimed(player, record);
    assign(record, { sc: { since: player.world.now() }, taken: [] });
  },
  tells: (player, record) => player.push(pushes[record.shopId], stateOf(player, record)),
  // An empty string, when nothing is left, sends no letter and also keeps `sendUnclaimed` from
  // turning to `goodsMap`.
  due: (player, record) => {
    const { ids } = stateOf(player, record);
    return ids.map((id) => tasks.find(id)!.reward).join(';');
  },
};

/** Tells the client when the minutes of a task are full, as the client never asks for that. */
function waitForMinutes(player: Player): void {
  const wait = waits(player);
  wait.cancel();
  const left = [Halls.festivalTasks, Halls.festivalErrands].flatMap((hall) => {
    const record = recordOf<Festival>(player, hall);
    const online = tasksOf(hall).find(isOnline);
    if (!record || !online) return [];
    countTime(player, record);
    // With 1500 seconds counted and goals of 30 and 60 minutes, 300 and 2100 are left, so the
    // timer runs for 300 and is then set again for the other goal. Progress is rounded down, which
    // keeps the timer from firing a fraction early.
    const seconds = online.value * 60 - progressOf(record, online);
    return seconds > 0 ? seconds : [];
  });
  if (!left.length) return;
  wait.cancel = player.world.after(Math.min(...left) * SECOND, () => {
    if (!player.link) return;
    for (const hall of [Halls.festivalTasks, Halls.festivalErrands]) {
      const record = recordOf<Festival>(player, hall);
      if (record) daily.tells!(player, record);
    }
    waitForMinutes(player);
  });
}

const query = (hall: number) => request({}, (player) => stateOf(player, running<Festival>(player, hall)));
const claim = (hall: number) =>
  request({ id }, (player, { id }) => {
    const record = running<Festival>(player, hall);
    if (!stateOf(player, record).ids.includes(id)) throw new Refusal(Codes.missing);
    record.taken.push(id);
    grantQuietly(player, tasks.find(id)!.reward);
    return {};
  });

export const festivalTasksFeature = {
  halls: { [Halls.festivalTasks]: daily, [Halls.festivalErrands]: daily },
  requests: {
    WAR_JIERITASK: query(Halls.festivalTasks),
    WAR_JIERITASKTWO: query(Halls.festivalErrands),
    WAR_JIERITASKREWARD: claim(Halls.festivalTasks),
    WAR_JIERITASKRWTWO: claim(Halls.festivalErrands),
  },
  entered(player) {
    for (const hall of [Halls.festivalTasks, Halls.festivalErrands]) {
      const record = recordOf<Festival>(player, hall);
      // `leftAt` is given because the default would run up to now for a linked player and count
      // the time away. Before the very first visit `since` is 0, and there is nothing to settle.
      if (record && saved(player).since) countTime(player, record, player.leftAt);
    }
    saved(player).since = player.world.now();
    waitForMinutes(player);
  },
  newDay: waitForMinutes,
} satisfies Feature;
