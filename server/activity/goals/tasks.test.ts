/*
 * Plays a signed-in client that claims tasks, chests and daily pay, and checks what the server
 * answers. Each test gets a fresh server from `start`, so no progress carries over. Progress comes
 * from `did`, which reports a deed directly, or from goods that are granted, bought or booked.
 * `task` then shows what the client has been told of it.
 */
import { expect, test } from 'vitest';
import { type Deed, deeds } from '../../../content/tables/deeds';
import { BareServer } from '../../../test/bareServer';
import { did } from '../../core/deeds';
import { grant } from '../../core/goods';
import { rows } from '../../core/tables';
import { book } from '../../shop/orders';
import type { Task } from './tally';

const DAY = 24 * 60 * 60 * 1000;
const [DAILY, ACHIEVEMENT] = [1, 2];
const TASKS = 6010;

const start = () => {
  const server = new BareServer();
  const { client, player } = server.signIn();
  player.dungeonId = 300;
  /** What the client was last told of a task. */
  const known = new Map<string, any>();
  // Later entries replace earlier ones under the same type and id. A task that the newest messages
  // leave out still answers with the state told before.
  const task = (type: number, id: number) => {
    for (const list of client.take(TASKS)) for (const one of list) known.set(`${one.taskType}:${one.taskId}`, one);
    return known.get(`${type}:${id}`);
  };
  client.request(3505, {});
  return { server, client, player, task };
};

test('every deed that a task names moves it, and those that are reached are read', () => {
  const { player, task } = start();
  for (const { id, target } of rows<Task>('task_daily').all.filter(({ type }) => type === DAILY)) {
    const deed = Object.keys(deeds).find((name) => deeds[name as Deed] === target) as Deed;
    did(player, deed, 1000);
    // No request follows `did` here, so the news has to be sent by hand before `task` reads it.
    player.sendTold();
    expect(task(DAILY, id!), deed).toMatchObject({ taskState: 2 });
  }
});

test('gold that is spent, gifts and levels are told where they happen', () => {
  const { client, player, task } = start();
  grant(player, '[gold:-1:1000]');
  client.request(2601, { type: 7, num: 1 });
  expect(task(DAILY, 19).judge).toBeGreaterThan(0);
  expect(task(DAILY, 1)).toMatchObject({ judge: 1, taskState: 2 });
});

test('a task pays once, and fills the way; midnight renews the day, Monday the week', () => {
  // The first of May 2030 is a Wednesday.
  const { server, client, player, task } = start();
  const claim = () => client.request(3504, { taskId: 4, type: DAILY });
  const claimWeekly = () => client.request(3506, { id: 102 });
  expect(claim).toThrow('refused');
  did(player, 'recruit', 20);
  claim();
  claimWeekly();
  expect(claim).toThrow('refused');
  expect(claimWeekly).toThrow('refused');
  expect(client.request(3505, {})).toMatchObject({ ac: 60, to: [], pre: [], type: 11 });
  server.pass(1000);
  // Replaces the clock with one that stands still, `days` after the present time. Calls add up:
  // `later(1)` leads from Wednesday to Thursday, and `later(4)` from there to Monday.
  const later = (days: number) => {
    const { world } = server;
    const now = world.now();
    (world as { now: () => number }).now = () => now + days * DAY;
    client.request(3505, {});
  };
  later(1);
  // State 1 is open, 2 reached and 3 claimed. On Thursday the daily task is open again, while the
  // weekly 102, which is told under the same type, stays claimed.
  expect([task(DAILY, 4).taskState, task(DAILY, 102).taskState]).toEqual([1, 3]);
  expect(client.request(3505, {})).toMatchObject({ ac: 60 });
  later(4);
  expect([task(DAILY, 4).taskState, task(DAILY, 102).taskState]).toEqual([1, 1]);
});

test('a place of the way gives its free chest, and the paid one once the pass is there', () => {
  const { client, player } = start();
  grant(player, '[active:-1:80]');
  // The answer holds the free chest, then the paid one, with 0 for none. Once the pass is booked,
  // the same place gives just the paid chest.
  expect(client.request(3507, { lv: 1 })).toEqual([1101, 0]);
  expect(() => client.request(3507, { lv: 1 })).toThrow('refused');
  expect(() => client.request(3507, { lv: 2 })).toThrow('refused');
  book(player, 30001);
  expect(client.request(3507, { lv: 1 })).toEqual([0, 1201]);
  expect(() => client.request(3507, { lv: 1 })).toThrow('refused');
  expect(() => client.request(4305, { shopId: 103, goodsId: 30001 })).toThrow('refused');
});

test('steps of an achievement follow each other, and their points open chests', () => {
  const { client, player, task } = start();
  did(player, 'recruit', 60);
  client.request(3504, { taskId: 501, type: ACHIEVEMENT });
  // The 60 recruits count for this step too, so it is reached at once, though `judge` shows 50.
  expect(task(ACHIEVEMENT, 502)).toMatchObject({ judge: 50, taskState: 2 });
  expect(() => client.request(3504, { taskId: 501, type: ACHIEVEMENT })).toThrow('refused');
  client.request(3504, { taskId: 502, type: ACHIEVEMENT });
  expect(client.request(3500, {})).toEqual({ lv: 2, achieve: 2, totalAchieve: 25, rewardLv: [] });
  client.request(3501, { level: 1 });
  for (const level of [1, 2]) expect(() => client.request(3501, { level })).toThrow('refused');
});

test('an office pays once a day and costs merit', () => {
  const { client, player } = start();
  expect(client.request(3600, {})).toBe(0);
  client.request(3601, {});
  expect(client.request(3600, {})).toBe(1);
  expect(() => client.request(3601, {})).toThrow('refused');
  expect(() => client.request(3602, {})).toThrow('refused');
  grant(player, '[gongxun:-1:100]');
  // Refused without merit a moment ago, this now uses up exactly the 100 that were granted.
  client.request(3602, {});
  expect(player.resources.gongxun).toBe(0);
});
