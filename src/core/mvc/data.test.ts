import { beforeEach, expect, test } from 'vitest';
import { forgetSingles } from '../../engine/single';
import { setFeatures } from '../feature';
import { BindUtil, Data, Follower } from './data';

class Mail extends Data.with({ update: 0, unread: 0 }) {
  letters: string[] = [];
  override shopIds: number[] = [];
  override funcIds: (number | undefined)[] = [];
}

beforeEach(forgetSingles);

test('setters hear of changes before the write is over, each of its own field', () => {
  const mail = new Mail();
  const heard: unknown[] = [];
  const watcher = BindUtil.bindSetter((count) => heard.push([count, mail.letters.length]), mail, 'update');
  BindUtil.bindSetter((unread) => heard.push(unread), mail, 'unread', undefined, true);
  mail.letters.push('hello');
  mail.update++;
  mail.unread = 0;
  expect(heard.splice(0)).toEqual([0, [1, 1]]);
  // What it has missed isn't told later.
  watcher.pause();
  mail.update++;
  watcher.watch();
  watcher.watch();
  mail.update++;
  watcher.clear();
  watcher.watch();
  mail.update++;
  expect(heard).toEqual([[3, 1]]);
});

test('a view hears of a change once: at once, or when it is shown again', () => {
  const mail = new Mail();
  let heard = 0;
  const follower = new Follower(mail, ['update', 'unread'], () => heard++);
  mail.update++;
  // It is shown once more while it is there.
  follower.watch();
  expect(heard).toBe(1);
  follower.pause();
  mail.update++;
  mail.unread++;
  follower.watch();
  follower.watch();
  expect(heard).toBe(2);
});

test('an activity is there when one of its shops runs behind an open gate', () => {
  const running: number[] = [];
  setFeatures([{ isOpen: (fun) => fun !== 46, isRunning: (shop) => running.includes(shop) }]);
  const mail = new Mail();
  expect(mail.getBolAll()).toBe(true);
  Object.assign(mail, { shopIds: [1051, 1052], funcIds: [46] });
  expect(mail.getBolAll()).toBe(false);
  running.push(1051);
  expect([mail.getShopBol(1051), mail.getBolAll()]).toEqual([false, false]);
  running.push(1052);
  expect([mail.getShopBol(1052), mail.getBolAll()]).toEqual([true, true]);
});
