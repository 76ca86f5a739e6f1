/*
 * Plays the whole client against a server in the same process and breaks the connection between
 * them in different ways. A test cuts or disturbs the link through `game.cut`, `game.device` or
 * the service, lets time pass with `game.pass`, and then looks at two signs: how many `Alert3`
 * overlays are up, and whether a request can be sent. Values changed on one side alone show
 * whether the player's data really came over the new connection. The later tests cover the cases
 * in which the client must not come back by itself.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { expect, test } from 'vitest';
import { SaveFile } from '../../../server/core/saveFile';
import { createServer } from '../../../server/server';
import { BareClient } from '../../../test/bareClient';
import { type Game, play } from '../../../test/game';
import { MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { SCENE_ID_MAIN, UI_ID_ROLE } from '../constants';
import { type Feature, feature, features, setFeatures } from '../feature';
import { SceneManager } from '../ui/SceneManager';
import { Alert3 } from './Alert3';
import { RmList } from './RmList';
import { SocketService } from './SocketService';

const LOST = '与服务器的连接已断开。';
/**
 * This really sends a request and takes the result of `send` as the sign. The same request is
 * refused within 145 milliseconds, so two calls need more time than that between them.
 */
const isOpen = () => SocketService.instance.send(RmList.WAR_TIME, {});
const overlays = (game: Game) => game.findAll(Alert3).length;

test('after half a minute without a connection, the player is back in the game', async () => {
  const game = await play();
  await game.open(UI_ID_ROLE);
  // Changed on the server's player alone. `RoleData` can show 42 later only if the restored
  // connection has brought the player's data anew.
  game.player.dungeonId = 42;
  game.cut();
  await game.pass(2000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  expect(overlays(game)).toBe(1);
  expect(game.texts().includes(LOST)).toBe(false);
  expect(isOpen()).toBe(false);
  await game.tap({ x: 320, y: 900 });
  // Together with the 2 seconds above this makes the half minute. The overlay is up from early on,
  // but its text comes only after a longer wait.
  await game.pass(28_000);
  // The client goes on trying behind the dialog.
  expect(game.texts()).toContain(LOST);
  game.restore();
  await game.pass(1200);
  expect(overlays(game)).toBe(0);
  expect(isOpen()).toBe(true);
  expect(RoleData.instance.dungeonId).toBe(42);
  expect(game.device.reloads).toBe(false);
  // A second loss starts from the beginning: the overlay is back within 500 ms, but without the
  // text, so the first half minute doesn't count towards it.
  game.cut();
  await game.pass(500);
  expect(overlays(game)).toBe(1);
  expect(game.texts().includes(LOST)).toBe(false);
});

test('the player is back in the game after the server has restarted', async () => {
  const folder = mkdtempSync(`${tmpdir()}/saves-`);
  // Both servers use the same folder, so the second one can know what the first has saved.
  const begin = () => createServer({ log: () => {}, saveFile: new SaveFile(folder, () => {}) });
  const game = await play({ server: begin() });
  const { pid } = RoleData.instance;
  // The gold changes after the login and is then saved by hand. The client can show 77 at the end
  // only if the second server has read it from the folder.
  game.player.resources.gold = 77;
  game.server.world.save();
  game.cut();
  await game.pass(2000);
  const next = begin();
  // The device gets the new server while the connection is still cut, so that the first attempt
  // that succeeds already reaches the new one.
  Object.assign(game.device, { server: next });
  game.restore();
  await game.pass(3000);
  expect(overlays(game)).toBe(0);
  expect(isOpen()).toBe(true);
  expect(game.device.reloads).toBe(false);
  // The player must be linked in the new server's own world. `accounts` is looked up by number,
  // hence the conversion of `pid`.
  expect(next.world.accounts.get(Number(pid))?.link).toBeDefined();
  expect(RoleData.instance.gold).toBe(77);
  rmSync(folder, { recursive: true });
});

test('a connection that neither opens nor fails is given up, and the next one brings the player back', async () => {
  const game = await play();
  // The delay of a minute holds only while the connection is cut and restored, so the attempt that
  // begins here hangs and later ones open at once. The player is back after 9 + 3 = 12 seconds,
  // long before the minute is over, so the client can't have waited for the hanging attempt.
  game.device.delay = MINUTE;
  game.cut();
  game.restore();
  game.device.delay = 0;
  await game.pass(9000);
  expect(overlays(game)).toBe(1);
  expect(isOpen()).toBe(false);
  await game.pass(3000);
  expect(overlays(game)).toBe(0);
  expect(isOpen()).toBe(true);
});

test('a player whom the server no longer knows signs in again', async () => {
  const game = await play();
  const { pid } = RoleData.instance;
  // The server doesn't accept this token, so the attempt ends in `refused` and `answered(false)`.
  // The text is there after 500 ms instead of half a minute, and requests can be sent, because the
  // connection itself is open and only the login has failed.
  RoleData.instance.reconntionToken = 'old';
  game.cut();
  game.restore();
  await game.pass(500);
  expect(game.texts()).toContain(LOST);
  expect(isOpen()).toBe(true);
  // Cleared so that the comparison at the end proves something: the old `pid` can return only
  // through a new login.
  RoleData.instance.pid = 0;
  await game.tap('sureBtn');
  expect(overlays(game)).toBe(0);
  expect(RoleData.instance.pid).toEqual(pid);
});

test('a connection that was lost in the background is restored when the player comes back', async () => {
  const game = await play();
  // The connection is lost while the app is in the background.
  const background = game.away(MINUTE);
  // The promise of `away` is awaited only after these two calls, so the loss and the return of the
  // network both fall into the minute in the background.
  game.cut();
  game.restore();
  await background;
  expect(overlays(game)).toBe(0);
  expect(isOpen()).toBe(true);
});

test('a connection that was closed on purpose is not restored', async () => {
  const game = await play();
  SocketService.instance.close();
  // After a loss that wasn't intended, the overlay is up by this time, as the first test shows.
  // Its absence means that no attempt is going on.
  await game.pass(2000);
  expect(overlays(game)).toBe(0);
  expect(game.device.connected).toBe(false);
});

test('the connection is restored even if only an error tells that it is lost', async () => {
  const game = await play();
  // Reports an error without cutting the connection first, so the client can't rely on a close to
  // notice the loss.
  game.device.fail();
  await game.pass(500);
  expect(overlays(game)).toBe(0);
  expect(isOpen()).toBe(true);
});

test('a login elsewhere is shown in a dialog, and the connection is not restored before the player agrees', async () => {
  const game = await play();
  const dialogs: Parameters<NonNullable<Feature['alert']>>[] = [];
  // `setFeatures` replaces the whole list, so the present features are passed along. The added one
  // records the arguments of each `alert` instead of showing a dialog.
  setFeatures([...features(), feature({ alert: (...dialog) => dialogs.push(dialog) })]);
  // Signs in to the same account a second time. The server's push then runs `LoginErrorCommand`,
  // which calls `signedOut` before it shows the text, so that nothing reconnects during the next 3
  // seconds.
  new BareClient(game.server).signIn('player', game.player.zone.id);
  await game.pass(3000);
  expect(overlays(game)).toBe(0);
  expect(game.device.connected).toBe(false);
  expect(dialogs).toEqual([['账号已在别处登录。', expect.any(Function), false]]);
  // Calls the dialog's callback as if the player had agreed. It runs `SignIn.instance.refresh()`,
  // and only then is there a connection again.
  dialogs[0][1]();
  await game.pass(100);
  expect(isOpen()).toBe(true);
});
