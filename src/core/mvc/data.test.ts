/*
 * Checks that state objects tell watchers of a change before the assignment returns, so no test
 * waits. The first two tests contrast bindings, which lose the changes of a pause, with followers,
 * which report them afterwards.
 */
import { beforeEach, expect, test } from 'vitest';
import { forgetSingles } from '../../engine/single';
import { setFeatures } from '../feature';
import { BindUtil, Data, Follower } from './data';

class Letters extends Data.with({ update: 0, unread: 0 }) {
  letters: string[] = [];
  override shopIds: number[] = [];
  override funcIds: (number | undefined)[] = [];
}

beforeEach(forgetSingles);

test('bound setters are told of a change at once, and only of their own field', () => {
  const data = new Letters();
  const heard: unknown[] = [];
  // Pushing the length as well proves that a letter added before the counter is raised is already
  // there: [1, 1].
  const watcher = BindUtil.bindSetter((count) => heard.push([count, data.letters.length]), data, 'update');
  BindUtil.bindSetter((unread) => heard.push(unread), data, 'unread', undefined, true);
  data.letters.push('hello');
  data.update++;
  // The value stays 0, so no setter runs. The 0 heard comes from the binding's first call.
  data.unread = 0;
  expect(heard.splice(0)).toEqual([0, [1, 1]]);
  // A paused watcher never hears of the changes that it has missed.
  watcher.pause();
  data.update++;
  watcher.watch();
  // Watchers are kept in a set, so watching twice still gives one call, with 3.
  watcher.watch();
  data.update++;
  watcher.clear();
  watcher.watch();
  data.update++;
  expect(heard).toEqual([[3, 1]]);
});

test('a follower that was paused tells once that something has changed', () => {
  const data = new Letters();
  let runs = 0;
  const follower = new Follower(data, ['update', 'unread'], () => runs++);
  data.update++;
  expect(runs).toBe(1);
  expect(follower.watch(), 'watching again while it watches').toBe(false);
  follower.pause();
  data.update++;
  data.unread++;
  // A second pause keeps the values noted by the first.
  follower.pause();
  expect(follower.watch()).toBe(true);
  follower.pause();
  expect(follower.watch(), 'nothing changed').toBe(false);
  expect(runs).toBe(1);
});

test('getBolAll is true only while a shop of the activity runs and its gate is open', () => {
  const running: number[] = [];
  setFeatures([{ isOpen: (fun) => fun !== 46, isRunning: (shop) => running.includes(shop) }]);
  const data = new Letters();
  expect(data.getBolAll()).toBe(true);
  // The closed 46 stands at the place of 1051. No function gates 1052, so it only has to run.
  Object.assign(data, { shopIds: [1051, 1052], funcIds: [46] });
  expect(data.getBolAll()).toBe(false);
  running.push(1051);
  expect(data.getShopBol(1051)).toBe(false);
  expect(data.getBolAll()).toBe(false);
  running.push(1052);
  expect(data.getShopBol(1052)).toBe(true);
  expect(data.getBolAll()).toBe(true);
});
