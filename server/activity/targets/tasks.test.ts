/*
 * Plays through tasks, activity chests, achievements and offices by the requests a client would
 * send, with a new server for each test. Progress comes from `countDeed`, from `grant` or from
 * ordinary requests, and is then checked in the replies or in the task events pushed to the
 * client. `start` supplies the player and `task`, which remembers the latest state of a task
 * between calls. Refusals are checked by their exact code, as the same request often has to fail
 * before it is earned and again after it was claimed.
 */
import { expect, test } from 'vitest';
import { type Deed, deeds } from '../../../content/tables/deeds';
import { ACHIEVEMENT, DAILY } from '../../../src/activity/targets/rules';
import { Chests } from '../../../src/config/chests';
import { Halls } from '../../../src/config/halls';
import { DAY } from '../../../src/engine/units';
import { BareServer } from '../../../test/bareServer';
import { countDeed } from '../../core/deeds';
import { grant } from '../../core/goods';
import { Codes, Refusal } from '../../core/refusal';
import { rows } from '../../core/tables';
import { neighbours } from '../../people/neighbours';
import { book } from '../../shop/orders';
import { Refusals } from '../../shop/sales';
import type { Box } from './achievements';
import type { Task } from './tally';

const start = () => {
  const server = new BareServer();
  const { client, player } = server.signIn();
  player.dungeonId = 300;
  /** What the client was last told of a task. */
  const known = new Map<string, any>();
  // Files the taken events by type and id, so a later entry replaces an earlier one. A task that
  // isn't in the newest events still answers with its last known state, and one that was never
  // told gives undefined.
  const task = (type: number, id: number) => {
    for (const list of client.take('TargetTaskChangeEvent'))
      for (const one of list) known.set(`${one.taskType}:${one.taskId}`, one);
    return known.get(`${type}:${id}`);
  };
  // The handler calls `sendDaily` before it replies, so the daily tasks are told again now that
  // `dungeonId` is set.
  client.request('TASK_TAKE_HUOYUEDUCHAX', {});
  return { server, client, player, task };
};

test('every daily task is completed by the deed that it names', () => {
  const { player, task } = start();
  Object.assign(player, { dungeonId: 900, level: 120 });
  for (const { id, target } of rows<Task>('task_daily').all.filter(({ type }) => type === DAILY)) {
    // A task's `target` is the number of a deed, but `countDeed` takes the name, so the table is
    // searched backwards for it.
    const deed = Object.keys(deeds).find((name) => deeds[name as Deed] === target) as Deed;
    countDeed(player, deed, 1000);
    player.sendTold();
    // State 1 is a task in progress, 2 one that is done but unclaimed, and 3 a claimed one. The
    // deed is passed as the message, so that a failure tells which turn of the loop it was.
    expect(task(DAILY, id), deed).toMatchObject({ taskState: 2 });
  }
});

test('spent gold, the login, gifts and levels count for tasks', () => {
  const { client, player, task } = start();
  grant(player, '[gold:-1:1000]');
  client.request('WAR_VIPBUYNUM', { type: 7, num: 1 });
  expect(task(DAILY, 19).judge).toBeGreaterThan(0);
  // This task counts the login, which `start` has already done.
  expect(task(DAILY, 1)).toMatchObject({ judge: 1, taskState: 2 });
  const [friend] = neighbours(player.zone);
  client.request('FRIEND_APPLY', { pidArr: [friend.pid] });
  client.request('FRIEND_ZENGSONG', { id: friend.pid });
  expect(task(DAILY, 14).judge).toBe(1);
  player.level = 9;
  grant(player, '[lord_exp:-1:999999]');
  player.sendTold();
  expect(task(ACHIEVEMENT, 201)).toMatchObject({ judge: 10, taskState: 2 });
});

test('a task pays once, and begins anew at midnight if it is daily, and on Monday if it is weekly', () => {
  // The first of May 2030 is a Wednesday.
  const { server, client, player, task } = start();
  const claim = () => client.request('TASK_TAKE', { taskId: 4, type: DAILY });
  const claimWeekly = () => client.request('TASK_TAKE_MEIZHOU', { id: 102 });
  expect(claim).toThrow(new Refusal(Codes.missing));
  // Twenty recruits finish both daily task 4 and weekly task 102, so that both claims below
  // succeed.
  countDeed(player, 'recruit', 20);
  claim();
  claimWeekly();
  expect(claim).toThrow(new Refusal(Codes.missing));
  expect(claimWeekly).toThrow(new Refusal(Codes.missing));
  expect(client.request('TASK_TAKE_HUOYUEDUCHAX', {})).toMatchObject({ ac: 60, to: [], pre: [], type: 11 });
  server.pass(1000);
  const later = (days: number) => {
    const { world } = server;
    const now = world.now();
    // `now` was read before the replacement, so the clock stands still from here on, and a second
    // call adds its days to the first.
    (world as { now: () => number }).now = () => now + days * DAY;
    client.request('TASK_TAKE_HUOYUEDUCHAX', {});
  };
  const { reward, active } = rows<Task>('task_daily').find(1)!;
  later(1);
  // The letter holds the reward for yesterday's login, which was never claimed.
  const attached = client.request('WAR_EMAIL').map(({ attach }) => attach);
  expect(attached).toContain(`${reward};${active}`);
  expect(task(DAILY, 4).taskState).toBe(1);
  // On Thursday the daily task has begun anew, while the weekly one is still claimed.
  expect(task(DAILY, 102).taskState).toBe(3);
  // Activity survives midnight. What the letter holds isn't added, as the letter was only listed.
  expect(client.request('TASK_TAKE_HUOYUEDUCHAX', {})).toMatchObject({ ac: 60 });
  // Four days after Thursday is Monday, so now the weekly task has to be back in state 1 too.
  later(4);
  expect(task(DAILY, 4).taskState).toBe(1);
  expect(task(DAILY, 102).taskState).toBe(1);
});

test('each level of activity gives a free chest, and a second one after the pass has been paid', () => {
  const { client, player } = start();
  grant(player, '[active:-1:80]');
  // The reply holds the free chest and the chest of the pass. A zero stands for one that wasn't
  // opened by this request.
  expect(client.request('TASK_TAKE_HUOYUEDU', { lv: 1 })).toEqual([1101, 0]);
  expect(() => client.request('TASK_TAKE_HUOYUEDU', { lv: 1 })).toThrow(new Refusal(Codes.missing));
  expect(() => client.request('TASK_TAKE_HUOYUEDU', { lv: 2 })).toThrow(new Refusal(Codes.missing));
  book(player, 30001);
  // Level 1 can be claimed again for the pass alone: the free chest was taken above, so its place
  // is zero.
  expect(client.request('TASK_TAKE_HUOYUEDU', { lv: 1 })).toEqual([0, 1201]);
  expect(() => client.request('TASK_TAKE_HUOYUEDU', { lv: 1 })).toThrow(new Refusal(Codes.missing));
  // The shop sells the pass only while `hasPass` is false, so a second order is refused.
  expect(() => client.request('ACTIVITTY_PAY', { shopId: Halls.chestRoad, goodsId: 30001 })).toThrow(
    new Refusal(Refusals.notOnSale),
  );
});

test('steps of an achievement follow each other, and achievement points open chests', () => {
  const { client, player, task } = start();
  countDeed(player, 'recruit', 60);
  client.request('TASK_TAKE', { taskId: 501, type: ACHIEVEMENT });
  // The 60 recruits were counted before step 501 was claimed, yet step 502 is done at once without
  // another deed.
  expect(task(ACHIEVEMENT, 502)).toMatchObject({ judge: 50, taskState: 2 });
  expect(() => client.request('TASK_TAKE', { taskId: 501, type: ACHIEVEMENT })).toThrow(new Refusal(Codes.missing));
  client.request('TASK_TAKE', { taskId: 502, type: ACHIEVEMENT });
  expect(client.request('ACHIEVE_INFO', {})).toEqual({ lv: 2, achieve: 2, totalAchieve: 25, rewardLv: [] });
  client.request('ACHIEVE_DRAW_BOX', { level: 1 });
  // The chest of level 1 is already open, and that of level 2 can't be claimed yet although `lv`
  // is 2 in the reply above.
  for (const level of [1, 2])
    expect(() => client.request('ACHIEVE_DRAW_BOX', { level })).toThrow(new Refusal(Codes.missing));
});

test('an office pays once a day, and promotion costs merit', () => {
  const { client, player } = start();
  expect(client.request('OFFICE_INFO', {})).toBe(0);
  client.request('OFFICE_DRAW', {});
  expect(client.request('OFFICE_INFO', {})).toBe(1);
  expect(() => client.request('OFFICE_DRAW', {})).toThrow(new Refusal(Codes.missing));
  expect(() => client.request('OFFICE_UP', {})).toThrow(new Refusal(Codes.short));
  grant(player, '[gongxun:-1:100]');
  client.request('OFFICE_UP', {});
  expect(player.resources.gongxun).toBe(0);
});

test.each(['day2', 'day7', 'day14', 'day30'])(
  '%s has opened the chests so far, and can reach the next one today',
  (account) => {
    const { client } = new BareServer().signIn(account);
    const { ac, to } = client.request('TASK_TAKE_HUOYUEDUCHAX', {});
    const chests = rows<Box>('task_box').all.filter(({ type }) => type === Chests.activity);
    // For these accounts `to` must list exactly the activity chests whose value is within `ac`, in
    // the order of the table.
    expect(to).toEqual(chests.filter(({ value }) => value <= ac).map(({ id }) => id));
    // `find` takes the first matching row, so this relies on the table being sorted by value.
    // There must also be such a chest left, or the test fails here.
    expect(chests.find(({ value, tab }) => tab && value > ac)!.value - ac).toBeLessThanOrEqual(80);
  },
);
