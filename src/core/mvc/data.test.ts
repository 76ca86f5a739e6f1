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

test('setters hear of changes before the write is over, each of its own field', () => {
  const data = new Letters();
  const heard: unknown[] = [];
  const watcher = BindUtil.bindSetter((count) => heard.push([count, data.letters.length]), data, 'update');
  BindUtil.bindSetter((unread) => heard.push(unread), data, 'unread', undefined, true);
  data.letters.push('hello');
  data.update++;
  data.unread = 0;
  expect(heard.splice(0)).toEqual([0, [1, 1]]);
  // A paused watcher never hears of the changes that it has missed.
  watcher.pause();
  data.update++;
  watcher.watch();
  watcher.watch();
  data.update++;
  watcher.clear();
  watcher.watch();
  data.update++;
  expect(heard).toEqual([[3, 1]]);
});

test('a follower tells once of all that changed while it rested, however often it was told to rest', () => {
  const data = new Letters();
  let runs = 0;
  const follower = new Follower(data, ['update', 'unread'], () => runs++);
  data.update++;
  expect(runs).toBe(1);
  expect(follower.watch(), 'watching again while it watches').toBe(false);
  follower.pause();
  data.update++;
  data.unread++;
  follower.pause();
  expect(follower.watch()).toBe(true);
  follower.pause();
  expect(follower.watch(), 'nothing changed').toBe(false);
  expect(runs).toBe(1);
});

test('an activity is there when one of its shops runs behind an open gate', () => {
  const running: number[] = [];
  setFeatures([{ isOpen: (fun) => fun !== 46, isRunning: (shop) => running.includes(shop) }]);
  const data = new Letters();
  expect(data.getBolAll()).toBe(true);
  Object.assign(data, { shopIds: [1051, 1052], funcIds: [46] });
  expect(data.getBolAll()).toBe(false);
  running.push(1051);
  expect(data.getShopBol(1051)).toBe(false);
  expect(data.getBolAll()).toBe(false);
  running.push(1052);
  expect(data.getShopBol(1052)).toBe(true);
  expect(data.getBolAll()).toBe(true);
});
