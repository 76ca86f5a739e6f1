/*
 * Plays through midnights against the simulated game, to check what a new day changes in the
 * stores and in windows that are open. One test calls the features' `newDay` hook by hand, and the
 * others let the clock run past midnight, so that the change has to come about by itself.
 */
import { expect, test, vi } from 'vitest';
import { openingOf } from '../../server/activity/calendar';
import { play } from '../../test/game';
import { Halls } from '../config/halls';
import { sendLine } from '../console/ConsoleEvents';
import { UI_ID_HD_WUXZY } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { DAY, MINUTE } from '../engine/units';
import { HuoDongData } from './chance/HuoDongData';
import { ActivityData } from './hub/ActivityData';
import { TargetData } from './targets/TargetData';

test('a new day resets tasks and eggs, and moves the daily gifts on', async () => {
  await play();
  const [activities, games, { taskList }] = [ActivityData.instance, HuoDongData.instance, TargetData.instance];
  Object.assign(activities, { signDays: 2, mvcDay: 3, actList2: { 48: { openServerDay: 3 } } });
  Object.assign(games, { shopList20: [[0, 2001]], freeUpdate: 1, bool: false });
  tellFeatures('newDay');
  // The first new day has reset the tasks already. One task is moved off that state here, so the
  // second call has to reset it again.
  taskList[0].taskState = 3;
  tellFeatures('newDay');
  expect(taskList.map(({ taskState }) => taskState)).toEqual(taskList.map(() => 1));
  expect(activities.signDays).toBe(4);
  expect(activities.mvcDay).toBe(5);
  expect(activities.actList2[48]).toEqual({ openServerDay: 5 });
  expect(games.shopList20).toHaveLength(10);
  expect(games.shopList20[0]).toEqual([0, 0]);
  expect(games.freeUpdate).toBe(0);
  expect(games.bool).toBe(true);
  // Without a record of the event there is no day to move on, so `mvcDay` stays at 5.
  activities.actList2 = {};
  tellFeatures('newDay');
  expect(activities.mvcDay).toBe(5);
});

test('a player who is online at midnight moves on to the next day’s packs once', async () => {
  const game = await play();
  sendLine(`event|${Halls.dailyGifts}`);
  await game.pass(300);
  const days = [ActivityData.instance.mvcDay];
  // Each round starts five seconds before midnight and runs for ten, so it ends at 00:00:05. A
  // midnight that counted twice would give 1, 3, 5.
  for (let k = 0; k < 2; k++) {
    await game.awayUntil('23:59:55');
    await game.pass(10_000);
    days.push(ActivityData.instance.mvcDay);
  }
  expect(days).toEqual([1, 2, 3]);
});

test('a small shop counts to midnight, and then to the next one', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.pairs}`);
  await game.pass(300);
  await game.open(UI_ID_HD_WUXZY);
  await game.midnight();
  expect(game.texts()).toContainEqual(expect.stringMatching(/^23:59:\d\d$/));
});

test.each([
  ['year beast', 53, '260', '活动都结束了'],
  ['hill', 54, '256', '剩余 已结束'],
  ['beach', 33, '255', '活动都结束了'],
  ['timed tasks', 74, '259', '已结束'],
])('if the %s ends at midnight while its window is open, the window says so', async (_, hall, window, end) => {
  const game = await play({ account: 'veteran' });
  const { zone } = game.player;
  const turn = () => openingOf(zone, hall);
  // Goes forward a day at a time until the event is on. The loop ends only for a hall that has a
  // turn at some time.
  while (!turn()) vi.setSystemTime(Date.now() + DAY);
  vi.setSystemTime(turn()!.end - MINUTE);
  await game.restart();
  await game.open(window);
  await game.pass(1000);
  game.toasts();
  // From two seconds before the end, six seconds pass, so the checks run about four seconds after
  // it.
  vi.setSystemTime(turn()!.end - 2000);
  await game.pass(6000);
  expect(turn()).toBeUndefined();
  expect(game.toasts()).toEqual([]);
  expect(game.texts()).toContain(end);
});
