/*
 * Keeps a board of tasks for each player while the event of this hall runs. Two records work
 * together: the event's own record holds `startTime` and the recharged sum, and the saved slice
 * holds the tasks with their progress. Access to the tasks goes through `board`, which empties
 * them when another turn of the event has begun, and `fill` then draws what is missing. Deeds
 * raise the progress, requests claim or replace tasks, and at a new day the unclaimed rewards are
 * sent before the board is cleared.
 */
import { deeds } from '../../content/tables/deeds';
import type { TimetaskChangeEvent, TimetaskWanChEvent } from '../../src/activity/timedTasks/TimetaskEvents';
import type { TaskTypeVo, TimetaskVo } from '../../src/activity/timedTasks/tables';
import { Functions } from '../../src/config/functions';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { id } from '../core/body';
import { type EventRecord, type Feature, type HallRules, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grant, pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { requireToday } from '../core/seen';
import { type Row, rows, tuned } from '../core/tables';
import { running, sendUnclaimed } from './events';

// Four tasks a day while the event is on. Each gives its reward once, and once more to players who have recharged.

const ORDER_COUNT = 4;
/** Pushes: a task is done, and there are other tasks. */
const DONE: Push<TimetaskWanChEvent> = 7003;
const CHANGED: Push<TimetaskChangeEvent> = 7004;

const tasks = rows<Row<typeof TimetaskVo>>('hd_challenge');
/**
 * A task points to its goal by `task_type_id`. The goal's `key` is the number of the deed to count
 * and its `value` is how much is needed.
 */
const goals = rows<Row<typeof TaskTypeVo>>('task_type');

interface Order {
  id: number;
  /**
   * Can end above the goal, as the whole amount is added: 4 of 5 and a deed that counts 3 give 7.
   */
  progress: number;
  /** Whether the task's first and second reward were claimed. */
  first: boolean;
  second: boolean;
}

interface Recharged {
  /**
   * Sum of the recharges in this event record. `newDay` leaves it alone, so a recharge also
   * unlocks the second rewards of later days.
   */
  rmb: number;
}
type TaskRecord = EventRecord & Recharged;

const saved = slice('timedTasks', () => ({ since: 0, orders: [] as Order[], changes: 0 }));
/** The player's tasks in the present turn of the event. */
function board(player: Player, { startTime }: EventRecord) {
  const record = saved(player);
  // Nothing has to run when a turn begins: the first access notices the other `startTime` and
  // resets the board. The initial `since` of 0 takes the same path.
  if (record.since !== startTime) assign(record, { since: startTime, orders: [], changes: 0 });
  return record;
}

const taskOf = ({ id }: Order) => tasks.find(id)!;
const goalOf = (order: Order) => goals.find(taskOf(order).task_type_id)!;
const isDone = (order: Order): boolean => order.progress >= goalOf(order).value;
const isFirstDue = (order: Order): boolean => isDone(order) && !order.first;
/**
 * Doesn't depend on the first reward. It is worked out on each call, so a recharge after the task
 * was done still makes the second reward due.
 */
const isSecondDue = (order: Order, { rmb }: Recharged): boolean =>
  isDone(order) && !order.second && rmb >= tuned(Tuning.taskRecharge);

/** Fills the board with tasks. No two of them ask for the same deed, and none for something that isn't open yet. */
function fill(player: Player, record: TaskRecord): Order[] {
  const { orders } = board(player, record);
  while (isOpen(player, Functions.timedTasks) && orders.length < ORDER_COUNT) {
    // Has to be collected again on each pass, because the last pick is now on the board. Different
    // keys also mean different tasks, so an id stands on the board at most once and is enough to
    // find an order.
    const asked = orders.map((order) => goalOf(order).key);
    const free = tasks.all.filter(
      (task) => isOpen(player, task.function) && !asked.includes(goals.find(task.task_type_id)!.key),
    );
    // Without this the loop would never end when the open tasks have fewer than four different
    // deeds. The board then stays shorter.
    if (!free.length) break;
    const { id } = player.world.pick(free, ({ weight }) => weight);
    orders.push({ id, progress: 0, first: false, second: false });
  }
  return orders;
}

/**
 * Also draws tasks through `fill`, so merely asking for the state can change the board.
 */
function stateOf(player: Player, record: TaskRecord) {
  const orders = fill(player, record);
  const those = (is: (order: Order) => boolean) => orders.filter(is).map(({ id }) => id);
  return {
    ids: orders.map(({ id }) => id),
    rid: those(isFirstDue),
    lid: those(({ first }) => first),
    rmdIds: those((order) => isSecondDue(order, record)),
    mid: those(({ second }) => second),
    reward: Object.fromEntries(orders.map((order) => [order.id, taskOf(order).reward])),
    ll: Object.fromEntries(orders.map(({ id, progress }) => [id, progress])),
    l: {},
    num: board(player, record).changes,
  };
}

const rules: HallRules<Recharged> = {
  begin: () => ({ rmb: 0 }),
  recharged(_, record, rmb) {
    record.rmb += rmb;
  },
  countDeed(player, record, deed, amount) {
    // Must be read before `fill`, which pushes into this same array.
    const isNew = !board(player, record).orders.length;
    const orders = fill(player, record);
    // The player has just reached the level for these tasks.
    if (isNew && orders.length) player.push(CHANGED, stateOf(player, record));
    // The list is made before progress is added, so it holds only unfinished tasks. Any that is
    // done afterwards was finished by this very deed, and `DONE` isn't pushed again for later
    // ones.
    const counting = orders.filter((order) => !isDone(order) && goalOf(order).key === deeds[deed]);
    for (const order of counting) order.progress += amount;
    if (counting.some(isDone)) player.push(DONE, stateOf(player, record));
    return false;
  },
  newDay(player, record) {
    // Has to come first: `due` reads the orders that the next line throws away.
    sendUnclaimed(player, record);
    assign(board(player, record), { orders: [], changes: 0 });
  },
  tells: (player, record) => player.push(CHANGED, stateOf(player, record)),
  // A task whose two rewards are both unclaimed puts its reward into the list twice. With nothing
  // due the result is an empty string.
  due: (player, record) =>
    board(player, record)
      .orders.flatMap((order) =>
        [isFirstDue(order), isSecondDue(order, record)].flatMap((due) => (due ? taskOf(order).reward : [])),
      )
      .join(';'),
};

function taskRecordOf(player: Player): TaskRecord {
  requireOpen(player, Functions.timedTasks);
  return running<Recharged>(player, Halls.timedTasks);
}

export const timedTasksFeature = {
  halls: { [Halls.timedTasks]: rules },
  requests: {
    WAR_TIMETASKCHAX: request({}, (player) => stateOf(player, taskRecordOf(player))),
    /** Replaces the tasks that aren't done yet. */
    WAR_TIMETASKSHX: request({}, (player) => {
      requireToday(player);
      const record = taskRecordOf(player);
      // The player's board, which hides the table of the same name inside this handler.
      const tasks = board(player, record);
      // An empty board is refused as well, since `every` is true for no elements.
      if (fill(player, record).every(isDone)) throw new Refusal(Codes.missing);
      // Stands before the changes below, so a refused payment leaves the board as it was. With a
      // free count of 2, the changes at 0 and 1 cost nothing and the third is paid.
      if (tasks.changes >= tuned(Tuning.freeTaskChanges)) pay(player, some({ gold: tuned(Tuning.taskChange) }));
      tasks.changes++;
      // Finished tasks keep their places and claim marks. `stateOf` fills the gaps, and may draw a
      // task that was just removed.
      tasks.orders = tasks.orders.filter(isDone);
      return stateOf(player, record);
    }),
    /** Claims all rewards of a task that can be claimed. */
    WAR_TIMETASKREWARD: request({ id }, (player, { id }) => {
      const record = taskRecordOf(player);
      const order = board(player, record).orders.find((order) => order.id === id);
      const due = order ? [isFirstDue(order), isSecondDue(order, record)] : [];
      if (!order || !due.includes(true)) throw new Refusal(Codes.missing);
      if (due[0]) order.first = true;
      if (due[1]) order.second = true;
      // Both rewards due give 2 times the reward; if the first was claimed before the recharge,
      // `due` is [false, true] and gives it once.
      grant(player, taskOf(order).reward, due.filter(Boolean).length);
    }),
  },
} satisfies Feature;
