/*
 * Checks that nothing of one player is left in the client when another signs in without a reload.
 * One test compares what the second player sees with what the same account sees after a restart.
 * The other looks inside the state objects and tables themselves, and compares each with a newly
 * constructed one after the sign-out. Both first fill the client with as much data as they can,
 * since leftovers can only show where there was something to leave.
 */
import { inspect } from 'node:util';
import { expect, test } from 'vitest';
import { deeds } from '../../content/tables/deeds';
import { countDeed } from '../../server/core/deeds';
import { play } from '../../test/game';
import { noteOf, offered } from '../activity/hub/OfferedData';
import { GameTable } from '../config/loading/table';
import { sendLine } from '../console/ConsoleEvents';
import { SCENE_ID_LOGIN, SCENE_ID_WAR } from '../core/constants';
import { features, gateOf, isOpen } from '../core/feature';
import { ChangeWatcher, Data } from '../core/mvc/data';
import { SocketService } from '../core/net/SocketService';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { singlesOf } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { currencies } from '../player/roleFields';
import { startGame } from './connect';

/**
 * The player's money, and all signs that ask for attention: on icons, buttons, buildings and the tabs of event windows.
 */
function signs(): Record<string, unknown> {
  const all: Record<string, unknown> = {};
  const role: Record<string, any> = RoleData.instance;
  for (const name of Object.keys(currencies)) all[name] = role[name];
  const windows = new Set<string>();
  for (const { topIcons = {}, buttons = {}, buildings = {}, tabs = {} } of features()) {
    // An icon whose gate is closed counts as `false`, and its `sign` is not even called.
    for (const [id, icon] of Object.entries(topIcons)) all[`icon ${id}`] = isOpen(gateOf(icon)) && icon?.sign();
    for (const [id, { isShown, note, unread }] of Object.entries(buttons)) {
      all[`button ${id}`] = [isShown?.(), note?.(), unread?.()];
    }
    for (const [id, { note, fights }] of Object.entries(buildings)) all[`building ${id}`] = [note?.(), fights?.()];
    // Tab keys begin with the id of their window, before the dot. The set keeps each window once,
    // however many tabs name it.
    for (const tab of Object.keys(tabs)) windows.add(tab.split('.')[0]);
  }
  for (const window of windows) {
    for (const tab of offered(window)) all[`tab ${window}.${tab.idx}`] = [tab.hall, noteOf(tab)];
  }
  return all;
}

test.each(['day6', 'ann'])('%s signs in after another player, and sees no signs of that one', async (next) => {
  // Kept in a variable because the account is changed in this same object before the restart.
  const options = { account: 'veteran' };
  const game = await play(options);
  sendLine('event|all');
  await game.pass(500);
  for (let k = 0; k < 3; k++) {
    sendLine('pay|1006');
    await game.pass(300);
  }
  // Raises every deed on the server side, so that the first player has plenty of signs that could
  // be left behind.
  for (const deed of Object.keys(deeds) as (keyof typeof deeds)[]) countDeed(game.player, deed, 1000);
  game.player.world.sendTold();
  await game.pass(500);

  SocketService.instance.close();
  await game.pass(300);
  // From here the same client goes on with another account: its singletons stay as they are,
  // unlike after a restart.
  Main.loginVars.openid = next;
  SignIn.instance.startLogin();
  await game.pass(2000);
  startGame();
  await game.pass(5000);
  // Has to be read before the restart, which gives the state to compare with.
  const seen = signs();
  options.account = next;
  await game.restart();
  await game.pass(2000);
  expect(seen).toEqual(signs());
});

/** Everything that a state object or a table holds, except its watchers and its count of players. */
const contents = (holder: object): string =>
  inspect(
    Object.entries(holder).filter(
      ([name, part]) =>
        !/^(watchers|players)$/.test(name) &&
        part !== undefined &&
        typeof part !== 'function' &&
        !(part instanceof ChangeWatcher),
    ),
    { depth: 6, maxArrayLength: null, maxStringLength: null },
  );

test('no feature keeps anything about a player who has signed out', async () => {
  const game = await play({ account: 'veteran' });
  sendLine('event|all');
  await game.pass(500);
  for (const { windows, scenes } of features()) {
    for (const id of Object.keys({ ...windows, ...scenes })) {
      if (id === SCENE_ID_LOGIN || id === SCENE_ID_WAR) continue;
      await game.open(id);
      await game.pass(100);
    }
  }
  // A function and not a fixed list, because opening windows can create further singletons. Data
  // that declares `outlivesPlayer` may keep its contents.
  const holders = () => [...singlesOf(Data).filter((data) => !data.outlivesPlayer), ...singlesOf(GameTable)];
  const fresh = (holder: object) => contents(new (holder.constructor as new () => object)());
  const known = () => holders().filter((holder) => contents(holder) !== fresh(holder));
  // Guards against an empty success: if hardly anything had been filled, the check after
  // `clearDate` would prove nothing.
  expect(known().length).toBeGreaterThan(50);
  SignIn.instance.clearDate();
  // Compares names instead of a count, so a failure tells which classes still hold something.
  expect(known().map((holder) => holder.constructor.name)).toEqual([]);
});
