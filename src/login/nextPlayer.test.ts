import { expect, test } from 'vitest';
import { deeds } from '../../content/tables/deeds';
import { did } from '../../server/core/deeds';
import { play } from '../../test/game';
import { noteOf, offered } from '../activity/hub/OfferedData';
import { features, isOpen } from '../core/feature';
import { SocketService } from '../core/net/SocketService';
import { Main } from '../core/startup/Main';
import { StartUp } from '../core/startup/StartUp';
import { currencies, RoleData } from '../player/RoleData';
import { sendLine } from '../widgets/console/ConsoleEvents';
import { startGame } from './ConnectCommands';

/** The purse, and everything that calls the player: icons, buttons and buildings, and the tabs of all event windows. */
function signs(): Record<string, unknown> {
  const all: Record<string, unknown> = {};
  const role: Record<string, any> = RoleData.instance;
  for (const name of Object.keys(currencies)) all[name] = role[name];
  const windows = new Set<string>();
  for (const { topIcons = {}, buttons = {}, buildings = {}, tabs = {} } of features()) {
    for (const [id, icon] of Object.entries(topIcons)) all[`icon ${id}`] = isOpen(icon?.gate) && icon?.sign();
    for (const [id, { isShown, note, unread }] of Object.entries(buttons)) {
      all[`button ${id}`] = [isShown?.(), note?.(), unread?.()];
    }
    for (const [id, { note, fights }] of Object.entries(buildings)) all[`building ${id}`] = [note(), fights?.()];
    for (const tab of Object.keys(tabs)) windows.add(tab.split('.')[0]);
  }
  for (const window of windows) {
    for (const tab of offered(window)) all[`tab ${window}.${tab.idx}`] = [tab.hall, noteOf(tab)];
  }
  return all;
}

test.each(['day6', 'ann'])(
  '%s signs in after another player, and is called by nothing that was theirs',
  async (next) => {
    const options = { account: 'veteran' };
    const game = await play(options);
    sendLine('event|all');
    await game.pass(500);
    for (let k = 0; k < 3; k++) {
      sendLine('pay|1006');
      await game.pass(300);
    }
    for (const deed of Object.keys(deeds) as (keyof typeof deeds)[]) did(game.player, deed, 1000);
    game.player.world.sendTold();
    await game.pass(500);

    SocketService.instance.close();
    await game.pass(300);
    Main.loginVars.openid = next;
    StartUp.instance.startLogin();
    await game.pass(2000);
    startGame();
    await game.pass(5000);
    const seen = signs();
    options.account = next;
    await game.restart();
    await game.pass(2000);
    expect(seen).toEqual(signs());
  },
);
