/*
 * Plays the part of the page around the game and checks what passes between the two. The tests
 * start a game with `play`, choose a channel through `Main.loginVars.pf`, and put their own
 * functions into `page.functions` to record what the game calls. The opposite direction goes
 * through `page.callbacks`, whose effects show up as events on CORE, toasts, windows or values in
 * the data singletons.
 */
import { expect, test } from 'vitest';
import { play } from '../../test/game';
import { CORE, UI_ID_SHARE } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { UIManager } from '../core/ui/UIManager';
import { reportRoleStatus } from '../player/channel';
import { RoleData } from '../player/RoleData';
import { ShopData } from '../shop/ShopData';
import { LoginData } from './LoginData';
import { Steps } from './share/rules';
import { ShareData } from './share/ShareData';

/** The events on "core" that arrive during `run`. */
function heard(run: () => void, ...ids: string[]): string[] {
  const types: string[] = [];
  const listener = ({ type }: { type: string }) => void types.push(type);
  for (const id of ids) MvcEventDispatcher.getInstance(CORE).on(id, listener);
  run();
  // Nothing is heard once `run` has returned, so an event counts only if it is dispatched
  // synchronously inside `run`.
  for (const id of ids) MvcEventDispatcher.getInstance(CORE).off(id, listener);
  return types;
}

test('each channel gets to the list of game servers in its own way', async () => {
  await play();
  const asked: string[] = [];
  globalThis.page!.functions.loginPf = () => asked.push('loginPf');
  const way = (pf: number, hasToken?: boolean) => {
    Main.loginVars.pf = pf;
    globalThis.hasInitSdk = hasToken;
    asked.length = 0;
    // Array parts are evaluated from left to right, so the last spread sees the page calls that
    // `startLogin` has just made.
    return [...asked, ...heard(() => SignIn.instance.startLogin(), 'GetMainServiceEvent', 'CheckLoginEvent'), ...asked];
  };
  expect(way(Main.PF_NAK)).toEqual(['loginPf']);
  expect(way(Main.PF_NAK, true)).toEqual(['CheckLoginEvent']);
  expect(way(Main.PF_SOLT)).toEqual(['CheckLoginEvent']);
  // Without a token this channel neither calls the page nor dispatches one of the two events: it
  // waits. With a token it goes straight to the list.
  expect(way(Main.PF_BEX)).toEqual([]);
  expect(way(Main.PF_BEX, true)).toEqual(['GetMainServiceEvent']);
  expect(way(20083)).toEqual(['GetMainServiceEvent']);
  // The flag is global, so it is cleared for whatever runs next.
  globalThis.hasInitSdk = undefined;
});

test('the page reports what the player has done on the channel', async () => {
  const game = await play();
  const { callbacks } = globalThis.page!;
  callbacks.isvrFocus('1');
  expect(game.toasts()).toHaveLength(0);
  await game.pass(20);
  expect(game.toasts()).toHaveLength(1);
  expect(ShareData.instance.focusUpdate).toBe(1);
  callbacks.isvrFocus('2');
  callbacks.isvrFocus('0');
  expect(ShareData.instance.attentionState).toBe(Steps.over);
  callbacks.vrMsgSecCheck('1');
  expect(LoginData.instance.checkChange).toBe(1);
  Object.assign(ShopData.instance, { buyId: 5, buyType: 1024 });
  expect(heard(() => callbacks.buyItem(), 'ActivityPayEvent')).toEqual(['ActivityPayEvent']);
  // The first report uses up the purchase, so a repeated call from the page dispatches nothing.
  expect(heard(() => callbacks.buyItem(), 'ActivityPayEvent')).toEqual([]);
});

test('the back key closes an open window, and then asks whether to leave the game', async () => {
  const game = await play();
  const { onBackPressed } = globalThis.page!.callbacks;
  await game.open(UI_ID_SHARE);
  onBackPressed();
  expect(UIManager.instance.hasModule(UI_ID_SHARE)).toBe(false);
  onBackPressed();
  expect(game.texts()).toContain('要离开游戏吗？');
  await game.tap('确定');
  expect(game.device.told.at(-1)).toBe('onBackPressedFail');
});

test('only some channels get reports about the role', async () => {
  await play();
  const told: unknown[] = [];
  for (const name of ['loginWithServerId', 'createRole', 'startshop', 'reportRoleStatus']) {
    globalThis.page!.functions[name] = (record) => told.push(name, record);
  }
  reportRoleStatus(3);
  expect(told).toEqual([]);
  Main.loginVars.pf = Main.PF_CWE;
  reportRoleStatus(3);
  expect(told).toEqual(['loginWithServerId', expect.objectContaining({ infoType: 3, roleId: RoleData.instance.pid })]);
  Main.loginVars.pf = Main.PF_DAV_APP;
  reportRoleStatus(6);
  // Name and record are pushed as two entries, so the first report fills 0 and 1, and this one
  // starts at 2.
  expect(told.slice(2)).toEqual(['startshop', expect.arrayContaining([RoleData.instance.nickName, -1])]);
});
