/*
 * These tests play the welfare windows from the outside: they start a game with a prepared player,
 * tap what is on the screen, and then compare the data and the views. The steps of a test build on
 * each other, so their order matters. Time moves only when a test asks for it, by a short wait, a
 * midnight or days away. Expected numbers depend on the account or on the `prepare` function that
 * the test starts with.
 */
import { expect, test, vi } from 'vitest';
import { held, readGoods } from '../../../server/core/goods';
import { play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import {
  SCENE_ID_HOME,
  SCENE_ID_MAIN,
  UI_ID_HUODONG,
  UI_ID_ROLE,
  UI_ID_VIP,
  UI_ID_WELFARE,
} from '../../core/constants';
import { fromFeatures, isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { UIManager } from '../../core/ui/UIManager';
import { DAY } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { noteOf, offered } from '../hub/OfferedData';
import { TargetData } from '../targets/TargetData';
import { Active1 } from './Active1';
import { LevelRewardPanel } from './gifts';
import { QianDaoPanel } from './QianDaoPanel';
import { Welfare2 } from './Welfare2';
import { Welfare3 } from './Welfare3';
import { Welfare4 } from './Welfare4';
import { WelfareData } from './WelfareData';
import { ActivityReward1Event } from './WelfareEvents';

/**
 * Looks the instance up at each call, not on import, when no game has started yet.
 */
const its = () => WelfareData.instance;

test('a tap signs today, gold signs a missed day, and midnight brings the next day into the open window', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_WELFARE, 1);
  const panel = game.find(QianDaoPanel);
  expect(its().signDay).toBe(12);
  // Ten of twelve days are signed, which leaves today and one missed day for the taps below.
  expect(its().signSet).toHaveLength(10);
  // Cells count from 0, so this is day 12. `signSet` holds ids and not day numbers: the day
  // appears there as 42.
  await game.tap(panel.list.cells[11]);
  expect(its().signSet).toContain(42);
  await game.tap(panel.chests.cells[1]);
  expect(its().signReward).toEqual([1, 2]);
  // A missed day can still be signed.
  expect(its().isSignDue()).toBe(true);
  // Copies the number before paying, so that the price can be measured as a difference.
  const { gold } = RoleData.instance;
  // The row of the missed day is the first.
  panel.bar.scrollV = 0;
  // Signing the fifth day costs gold, so an alert has to be confirmed before anything is signed.
  await game.tap(panel.list.cells[4]);
  await game.tap(game.find(Alert).sureBtn);
  // 10 days, today and the missed one make 12, which equals `signDay`. Nothing is left to sign
  // until midnight.
  expect(its().signSet).toHaveLength(12);
  expect(gold - RoleData.instance.gold).toBe(50);
  expect(its().isSignDue()).toBe(false);
  await game.midnight();
  expect(its().signDay).toBe(13);
  expect(its().isSignDue()).toBe(true);
  expect(game.find(QianDaoPanel)).toEqual(panel);
});

test('one tap recovers all missed rewards, and their tab stays until the window is opened again', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_WELFARE, 3);
  const panel = game.find(Welfare2);
  // Only the second element of the entry is needed: the text of the missed goods.
  const [, missed] = its().canBackReward[0];
  const [{ coding, id, count }] = readGoods(missed);
  const before = held(game.player, coding, id);
  await game.tap('免费');
  // The free way returns half, rounded up: 5 missed pieces would bring 3.
  expect(held(game.player, coding, id) - before).toBe(Math.ceil(count / 2));
  const left = its().canBackReward.length;
  // Makes sure that several rewards are left, or the next tap wouldn't show that one tap takes
  // them all.
  expect(left).toBeGreaterThan(2);
  await game.tap('全部免费找回');
  expect(its().canBackReward).toEqual([]);
  expect(panel.allFreeBtn.enabled).toBe(false);
  expect(game.find(Welfare2)).toEqual(panel);
  // Opening another window first makes the next call a fresh opening, which leaves out the empty
  // tab.
  await game.open(UI_ID_ROLE);
  await game.open(UI_ID_WELFARE);
  expect(offered(UI_ID_WELFARE).map(({ idx }) => idx)).not.toContain(3);
});

test('players look at the gifts of all seven days, claim those that have come, and move on to the next one', async () => {
  const game = await play({ account: 'day3' });
  await game.open(UI_ID_WELFARE, 0);
  const panel = game.find(Active1);
  // A function, because the visibility has to be read again after each step.
  const buttons = () => [panel.btn.visible, panel.btn0.visible];
  expect(buttons()).toEqual([true, false]);
  await game.tap(panel.list.cells[1]);
  expect(buttons()).toEqual([false, true]);
  await game.tap(panel.list.cells[2]);
  await game.tap('领取');
  expect(its().signGiftReward).toEqual([1100, 1101, 1102]);
  // The array must have exactly two gifts, but only their `num` is compared.
  expect(panel.gifts.dataProvider.source).toMatchObject([{ num: 50 }, { num: 20 }]);
  // After the claim the panel shows a day that hasn't come yet, so neither button is visible.
  // Midnight brings `btn` back.
  expect(buttons()).toEqual([false, false]);
  await game.midnight();
  expect(buttons()).toEqual([true, false]);
});

test('a gift code from the notice works once', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_WELFARE, 4);
  const panel = game.find(Welfare4);
  await game.tap(panel.btn);
  panel.txt.text = 'yunchuan';
  await game.tap(panel.btn);
  game.find(ShowRwPanel).hide();
  // Takes the toasts so far and drops them, so that the last check sees only the answer to the
  // second use.
  game.toasts();
  await game.tap(panel.btn);
  expect(game.toasts()).toEqual(['这个礼包码已经用过了']);
});

test('a month card can be claimed today, and again tomorrow', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_HUODONG, 0);
  // 1900 is `MONTH_CARD` in the rules. The payment needs the following wait to arrive.
  sendLine('pay|1900');
  await game.pass(1500);
  Alert.instance.hide();
  // Evaluated anew at each call. It needs both the tab with index 0 and a note on it, so a tab
  // without a note counts as not due.
  const isDue = () => offered('234').some((tab) => tab.idx === 0 && noteOf(tab));
  const [card] = game.find(Welfare3).list.cells as any[];
  expect(isDue()).toBe(true);
  expect(card.timeLb.text).toBe('还剩30天');
  await game.tap(card.claimBtn);
  game.find(ShowRwPanel).hide();
  expect(isDue()).toBe(false);
  expect(card.claimBtn.enabled).toBe(false);
  await game.midnight();
  expect(isDue()).toBe(true);
});

test('a claimed gift for a level goes to the end, and gifts for recharging lead to the recharge window', async () => {
  // Level 20 is set before the game starts, so that a level gift is already due when the tab
  // opens.
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: 40, level: 20 }) });
  sendLine(`event|${Halls.rechargeGifts}`);
  await game.open(UI_ID_WELFARE, 2);
  const panel = game.find(LevelRewardPanel);
  // Remembers the first row before the claim, since the tap changes the order of the source.
  const [first] = panel.list.dataProvider.source;
  await game.tap('领取');
  expect(panel.list.dataProvider.source.at(-1)).toEqual(first);
  await game.open(UI_ID_WELFARE, 5);
  await game.tap('去充值');
  // The recharge window must be open and the welfare window closed, so the button replaces one
  // with the other.
  expect([UI_ID_VIP, UI_ID_WELFARE].map((id) => UIManager.instance.hasModule(id))).toEqual([true, false]);
});

test('the gifts icon has a mark as soon as the gifts open for a new player', async () => {
  const game = await play({ account: 'ann' });
  const icon = fromFeatures('topIcons', '0.2')!;
  // -1 stands for a closed gate, which keeps it apart from an open icon without a mark.
  const sign = () => (isOpen(icon.gate) ? icon.sign() : -1);
  /** Brings the player to the main screen after a won stage. */
  const passed = async (stage: number) => {
    // No fight is played, so the stage is set on the server's player and in the client's data
    // alike. Winning stage 6 gives `dungeonId` 7.
    game.player.dungeonId = RoleData.instance.dungeonId = stage + 1;
    TargetData.instance.dungeonChange = true;
    await game.open(SCENE_ID_HOME);
    await game.open(SCENE_ID_MAIN);
    await game.pass(500);
  };
  expect(sign()).toBe(-1);
  await passed(6);
  expect(sign()).toBe(1);
  expect(its().signDay).toBe(1);
  expect(its().isWelcomeDue()).toBe(true);
});

test('one channel hears of players who claim the gifts of their second and seventh day', async () => {
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: 20 }) });
  Main.loginVars.pf = Main.PF_TOM;
  // The spy is in place before the first claim and records every call.
  const told = vi.spyOn(Main, 'sendToApp');
  for (let day = 0; day < 7; day++) {
    // Claims by event, without a window. The seven days have the ids 1100 to 1106.
    MvcEventDispatcher.dispatch(UI_ID_WELFARE, new ActivityReward1Event({ num: 1100 + day }));
    // Leaves time for the claim to be answered before the player goes away for a day.
    await game.pass(200);
    await game.away(DAY);
  }
  expect(its().signGiftReward).toHaveLength(7);
  // `calls` holds a list of arguments for each call. Flattening gives the plain texts, from which
  // other messages are removed.
  const events = told.mock.calls.flat().filter((text) => text.startsWith('customevent'));
  // Compares the whole list, so a message on day 1 or on days 3 to 6 would fail the test, as would
  // a repeated one.
  expect(events).toEqual(['customevent_d2retention', 'customevent_d7retention']);
});
