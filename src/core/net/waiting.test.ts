/*
 * Checks when the game ignores taps and when a question to the player loses its validity. The
 * first two tests slow the connection down and compare `Stage.instance.rests()` with what a tap
 * really does. The last one needs no slow connection: it changes the facts behind an open question
 * before the player confirms it.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { play } from '../../../test/game';
import { Items } from '../../config/items';
import { Stage } from '../../engine/stage';
import { MINUTE } from '../../engine/units';
import { Alert } from '../../widgets/dialogs/Alert';
import { UI_ID_YAOYUAN } from '../constants';
import { UIManager } from '../ui/UIManager';
import { RmList } from './RmList';
import { SocketService } from './SocketService';

// The waits stand for an immediate answer, one that comes before the sign at 400 ms, and one long
// enough for the sign and the additional 300 ms of rest.
test.each([0, 300, 2000])('taps do nothing until a request is answered after %d ms', async (wait) => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_YAOYUAN);
  await game.pass(500);
  const isThere = () => UIManager.instance.hasModule(UI_ID_YAOYUAN);
  // The delay counts once for the request and once for the answer, so half of it makes the whole
  // wait.
  game.device.delay = wait / 2;
  await game.tap('全部采收');
  expect(Stage.instance.rests()).toEqual(wait > 0);
  await game.tap('backBtn');
  expect(isThere()).toEqual(wait > 0);
  // 500 ms more than the wait is enough for the rest of 300 ms after a long one.
  await game.pass(wait + 500);
  expect(Stage.instance.rests()).toBe(false);
  expect(held(game.player, 'item', Items.redHerb)).toBeGreaterThan(0);
  // The first tap was dropped and not kept for later, so the window needs another one. Without a
  // wait it is closed already.
  if (wait) await game.tap('backBtn');
  expect(isThere()).toBe(false);
});

test('taps do not wait for requests that only read, and a silent connection is given up', async () => {
  const game = await play();
  game.device.delay = MINUTE;
  SocketService.instance.send(RmList.WAR_EMAIL, {});
  expect(Stage.instance.rests()).toBe(false);
  SocketService.instance.send(RmList.WAR_EMAILREAD, { id: 1 });
  // Still below the 15 seconds after which the connection is given up. The limit is passed about
  // one second into the next 5, and by then the delay is 0, so that the new connection opens
  // quickly.
  await game.pass(14_000);
  expect(Stage.instance.rests()).toBe(true);
  game.device.delay = 0;
  await game.pass(5000);
  expect(Stage.instance.rests()).toBe(false);
  expect(game.device.connected).toBe(true);
});

test('a question takes the place of an earlier one, and is withdrawn if its text would be different by now', async () => {
  const game = await play();
  const done: string[] = [];
  let price = 20;
  const alert = Alert.instance;
  // The text is a function, so the dialog can work it out again when the player confirms. A plain
  // string couldn't show that the price has changed.
  const ask = () =>
    alert.show(
      () => `${price}？`,
      () => done.push('two'),
    );
  alert.show('一？', () => done.push('one'));
  ask();
  expect(alert.txt.text).toBe('20？');
  await game.tap(alert.sureBtn);
  expect(done).toEqual(['two']);
  ask();
  // The player has read 20, but the text would now say 40. The tap therefore runs nothing, `done`
  // keeps its single entry, and a toast asks for a new confirmation.
  price = 40;
  await game.tap(alert.sureBtn);
  expect(done).toEqual(['two']);
  expect(game.toasts()).toEqual(['情况已有变化，请重新确认。']);
});
