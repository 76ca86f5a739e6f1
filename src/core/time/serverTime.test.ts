/*
 * Runs the client as a whole to check that its clock follows the server's, that a change of day is
 * handled once, and that the shared second tick copes with changes to its listeners. The tests
 * shift the system time apart from the time that `game.pass` lets go by, which imitates wrong or
 * sleeping device clocks. `RoleData` shows the effects of a new day.
 */
import { expect, test, vi } from 'vitest';
import { timeAt } from '../../../test/days';
import { play } from '../../../test/game';
import { DAY, MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { feature, features, setFeatures } from '../feature';
import { ServerClock } from './ServerClock';
import { TimerUtil } from './TimerUtil';

const now = () => ServerClock.instance.mvcTime;

test('the client’s clock is corrected every half minute, and after a time in the background', async () => {
  const game = await play();
  await game.pass(100);
  const start = now();
  expect(Math.abs(start - Date.now())).toBeLessThan(1000);
  await game.pass(10_000);
  expect(now()).toBe(start + 10_000);
  // `countSeconds` measures with the device's clock, so this jump also counts towards the 30
  // seconds between requests. With the 21 s below, the next request falls due.
  vi.setSystemTime(Date.now() + 5000);
  await game.pass(21_000);
  expect(Math.abs(now() - Date.now())).toBeLessThan(1000);
  // Timers don't run in the background, and the connection may be lost there.
  await game.away(MINUTE);
  expect(Math.abs(now() - Date.now())).toBeLessThan(1000);
  game.cut();
  await game.away(MINUTE);
  game.restore();
  await game.pass(3000);
  expect(Math.abs(now() - Date.now())).toBeLessThan(1000);
});

test('a new day is announced once, and renews the marks of the day', async () => {
  const game = await play();
  await game.pass(100);
  const role = RoleData.instance;
  const days: string[] = [];
  const told = (hook: string) => () => void days.push(`${hook} ${new Date(now()).getDate()}`);
  // The hooks are added to the present features, as the client still needs those to renew its
  // marks.
  setFeatures([...features(), feature({ newDay: told('new'), dayFirstSeen: told('seen') })]);
  expect(role[MarksOfDay.rechargeSteps]).toBe(true);
  expect(role[MarksOfDay.yearBeast]).toBe(true);
  Object.assign(role, { [MarksOfDay.rechargeSteps]: false, worships: [1] });
  const evening = timeAt('2026-01-15 23:59:40');
  vi.setSystemTime(evening);
  // From 20 s before midnight to 12 s after it. `secondPassed` sends no request in the last 30 s
  // of a day, so no answer names the 15th here. The first answer of the 16th tells `dayFirstSeen`
  // before `newDay`.
  await game.pass(32_000);
  expect(days).toEqual(['seen 16', 'new 16']);
  expect(role[MarksOfDay.rechargeSteps]).toBe(true);
  expect(role.updateInfo).toBe(1);
  expect(role.worships).toEqual([]);
  role[MarksOfDay.rechargeSteps] = false;
  // Further answers on the same day must not renew the mark that was just cleared.
  await game.pass(40_000);
  expect(days).toHaveLength(2);
  expect(role[MarksOfDay.rechargeSteps]).toBe(false);

  // The client starts again on the same day, and then on the next one.
  await game.restart();
  await game.pass(100);
  expect(RoleData.instance[MarksOfDay.rechargeSteps]).toBe(false);
  expect(RoleData.instance.updateInfo).toBe(0);
  vi.setSystemTime(Date.now() + DAY);
  await game.restart();
  await game.pass(100);
  expect(RoleData.instance[MarksOfDay.rechargeSteps]).toBe(true);
  // A client that has just started has no earlier answer to compare with, so `newDay` isn't told.
  // The stored day still differs, which is what `dayFirstSeen` goes by.
  expect(RoleData.instance.updateInfo).toBe(0);
});

test('a new day is noticed within a second, even on a device whose clock runs a little fast', async () => {
  const game = await play();
  vi.setSystemTime(timeAt('2026-01-15 23:59:50'));
  await game.restart();
  await game.pass(100);
  // Puts the date 30 ms behind the timers. The midnight request, due 100 ms after midnight, then
  // goes out about 70 ms after it, still on the new day.
  vi.setSystemTime(Date.now() - 30);
  await game.pass(timeAt('2026-01-16 00:00') - Date.now() - 100);
  expect(RoleData.instance.updateInfo).toBe(0);
  await game.pass(1100);
  expect(RoleData.instance.updateInfo).toBe(1);
});

test('TimerUtil calls each function once a second, even if another one is removed meanwhile', async () => {
  const game = await play();
  const called: string[] = [];
  const first = () => {
    called.push('first');
    TimerUtil.delFun(first);
    TimerUtil.addFun(late);
  };
  const second = () => called.push('second');
  const late = () => called.push('late');
  for (const run of [first, second, second]) TimerUtil.addFun(run);
  // `second` is in the set already, so this calls it once now but adds no further call per second.
  TimerUtil.addFun(second, true);
  expect(called.splice(0)).toEqual(['second']);
  await game.pass(1000);
  // The tick goes through a copy of its listeners, so `late`, added during the tick, waits for the
  // next one.
  expect(called.splice(0)).toEqual(['first', 'second']);
  await game.pass(1000);
  expect(called).toEqual(['second', 'late']);
});
