/*
 * Plays the packs from end to end: a console line starts events or pays, time passes, and the
 * tests then read icons, buttons and data. Where a state would take days to reach, such as an
 * event that has ended, they write it straight into the singletons ActivityData and RoleData.
 * Buttons are often found by their Chinese text, so a changed wording can break a test here. The
 * helpers say and signs carry most of the steps.
 */
import { expect, test } from 'vitest';
import { countDeed } from '../../../server/core/deeds';
import { type Game, play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import {
  UI_ID_BTWUXIANGM,
  UI_ID_HD_WUXZY,
  UI_ID_HEMLAHB,
  UI_ID_JIPINEQUIP,
  UI_ID_ONESHENJIANG,
  UI_ID_REDZHUANBEI,
  UI_ID_TIMELIBAO,
  UI_ID_WUXIANHAOL,
} from '../../core/constants';
import { fromFeatures } from '../../core/feature';
import type { IconId } from '../../core/ui/places';
import { UIManager } from '../../core/ui/UIManager';
import type { Component } from '../../engine/component';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ClaimRow } from '../../widgets/goods/ClaimRow';
import { Module } from '../../widgets/Module';
import { ActivityData } from '../hub/ActivityData';
import { HemlaData } from './HemlaData';
import { HemlaModule } from './HemlaModule';
import { HemlaPanel, HemlaPanel4 } from './HemlaPanels';
import { RedEquipPanel, RedEquipPanel1 } from './RedEquipPanel';
import { TimeLbaoModule } from './TimeLbaoModule';
import { wuxBTGMPanel2 } from './wuxBTGM';

/**
 * Sends one line, gives the game 1300 ms to answer, and hides the alert so that it doesn't cover
 * what the test taps next. The lines used here are 'event|' with ids joined by +, and 'pay|' with
 * the id of a goods.
 */
const say = async (game: Game, line: string) => {
  sendLine(line);
  await game.pass(1300);
  Alert.instance.hide();
};
/**
 * Reads the icons' state as the top bar would: -1 for no icon, 0 for an icon without a mark, and 1
 * when something waits to be claimed. An unknown id fails at once.
 */
const signs = (...icons: IconId[]) => icons.map((id) => fromFeatures('topIcons', id)!.sign());

test('a sale of packs has its icon only while it runs', async () => {
  const game = await play({ account: 'veteran' });
  const icons: IconId[] = ['0.10', '0.11', '0.15', '1.7', '1.16', '1.18', '1.23'];
  await say(game, 'event|all');
  expect(signs(...icons)).not.toContain(-1);
  // Naming one event ends the others, so 0.10 goes from shown to -1.
  await say(game, `event|${Halls.redGear}`);
  expect(signs('0.10', '1.7', '1.9')).toEqual([-1, 0, -1]);
  // The second pack comes after the first one.
  await game.open(UI_ID_JIPINEQUIP);
  const { claimBtn, timeGround, rightBtn, bar } = game.find(RedEquipPanel);
  // Four of the five rewards are in view.
  for (let tap = 0; tap < 2; tap++) {
    // One tap already reaches the end of the five rewards, so the second one must leave the scroll
    // position at 96.
    await game.tap(rightBtn);
    await game.pass(300);
    expect(bar.scrollH).toBe(96);
  }
  await say(game, 'pay|2200');
  // The purchase swaps the icons: the first pack disappears and the second takes over.
  expect(signs('1.7', '1.9')).toEqual([-1, 0]);
  expect([claimBtn.enabled, timeGround.visible]).toEqual([false, false]);
  // When the time is up, only the first pack closes.
  await game.open(UI_ID_REDZHUANBEI);
  // endTime counts seconds while Date.now() counts milliseconds, hence the division. The event
  // ends in two seconds, well within the 4000 ms that pass below.
  ActivityData.instance.actList[Halls.redGear]!.endTime = (Date.now() + 2 * SECOND) / SECOND;
  RedEquipPanel.instance.show();
  RedEquipPanel1.instance.show();
  await game.pass(4000);
  // Counts the panels still on screen: none of the first kind, one of the second.
  expect([RedEquipPanel, RedEquipPanel1].map((Pop) => game.findAll<Component>(Pop).length)).toEqual([0, 1]);
});

test('a pack is paid and claimed in its window, which says when the event has ended', async () => {
  const game = await play({ account: 'veteran' });
  // Without such an event the window stays closed, whatever the shops send.
  await game.open(UI_ID_TIMELIBAO);
  // Raising the counter plays a change of the shops while the window hasn't opened, which must do
  // no harm.
  ShopData.instance.update++;
  await say(game, 'event|96');
  await game.open(UI_ID_TIMELIBAO);
  await say(game, 'pay|9601');
  // The payment leaves a gift to claim, so the icon carries its mark. After the claim it falls
  // back to 0.
  expect(signs('1.16')).toEqual([1]);
  await game.tap('领取');
  game.find(ShowRwPanel).hide();
  expect(signs('1.16')).toEqual([0]);
  // Without an id the line ends all events. The window is still open at this moment and has to
  // show the end by itself.
  await say(game, 'event|');
  expect(game.find(TimeLbaoModule).time.text).toBe('时限：已结束');
  // Another event has begun meanwhile, and the window opens on it.
  await say(game, 'event|101');
  await game.open(UI_ID_TIMELIBAO);
  await game.pass(500);
  expect(game.find(TimeLbaoModule).list.cells.length).toBe(3);
});

test('only packs that the player can’t pay have a pale button', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, 'event|96+99');
  // Set on the client alone, which is enough because the look of the buttons is worked out from
  // this value.
  Object.assign(RoleData.instance, { gold: 0 });
  await game.open(UI_ID_TIMELIBAO);
  const { packTabs, list } = game.find(TimeLbaoModule);
  // A function, because the cells have to be read again after each change of the tab.
  const looks = () => list.cells.map((cell: any) => cell.btn.up);
  const usual = looks();
  await game.tap(packTabs.cells[1]);
  await game.pass(300);
  // With no gold, two packs of this tab are out of reach and the third can still be had.
  expect(looks()).toEqual(['kit_json.plateOff', 'kit_json.plateOff', 'kit_json.plate']);
  // A pale button still reacts: it says what is missing instead of staying silent.
  await game.tap((list.cells[0] as any).btn);
  expect(game.toasts()).toEqual(['元宝不足']);
  await game.tap(packTabs.cells[0]);
  // The usual looks were also read with no gold, so this checks that the pale plates don't stay
  // behind in cells that are used again.
  expect(looks()).toEqual(usual);
  // The window opens on the tab that all windows share, if it has that one.
  for (const [shared, opened] of [
    [3, 3],
    [1, 3],
  ]) {
    // With events 96 and 99 running, 3 is a tab of this window and 1 isn't. Asking for 1 therefore
    // leaves the window on 3.
    Module.curIdx = shared;
    await game.open(UI_ID_TIMELIBAO);
    expect(packTabs.curIdx).toBe(opened);
  }
});

test('a pack that was paid keeps its icon after the end of the event until all its days are claimed', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.dailyHero}`);
  await say(game, 'pay|103001');
  const record = ActivityData.instance.actList[Halls.dailyHero]!;
  // One second after the start of the epoch, so the event is long over.
  record.endTime = 1;
  expect(signs('0.10')).toEqual([1]);
  // Without marks nothing is left to claim, and the icon goes, because the tabs stay only while
  // isAnyDue holds.
  record.goodsMap = {};
  expect(signs('0.10')).toEqual([-1]);
});

test('after the end of an event, what was paid can be claimed, and nothing else is sold', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.dailyDeal}`);
  await say(game, 'pay|103101');
  ActivityData.instance.actList[Halls.dailyDeal]!.endTime = 1;
  await game.open(UI_ID_ONESHENJIANG);
  // The paid deal is the first row, since due goods are sorted to the top.
  const [paid, ...others] = game.findAll(ClaimRow);
  expect(paid.btn.text).toBe('领取');
  // An enabled button yields true and a disabled one its text. A set with this single text thus
  // proves that all other rows are disabled and say the same.
  expect(new Set(others.map(({ btn }) => btn.enabled || btn.text))).toEqual(new Set(['已结束']));
});

test('a pack brings a gift that is claimed in its place, and a larger pack is sold below the offers of the days', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.packsWithGift}+${Halls.dailyDeal}`);
  await game.open(UI_ID_BTWUXIANGM);
  const { btn, btn1, btn2 } = game.find(wuxBTGMPanel2);
  // The order is buy, claim, claimed, and each step below expects exactly one of them.
  const shown = () => [btn, btn1, btn2].map(({ visible }) => visible);
  expect(shown()).toEqual([true, false, false]);
  await say(game, 'pay|102701');
  game.find(ShowRwPanel).hide();
  expect(shown()).toEqual([false, true, false]);
  await game.tap('领取');
  expect(shown()).toEqual([false, false, true]);
  game.find(ShowRwPanel).hide();
  await game.open(UI_ID_ONESHENJIANG);
  expect(game.texts()).toContain('30元全买');
  // What was paid moves to the top, and stays there when it is claimed.
  await say(game, 'pay|103102');
  // Looks the first row up anew each time, as a purchase can put another one there.
  const top = () => game.findAll(ClaimRow)[0].btn.text;
  expect(top()).toBe('领取');
  await game.tap('领取');
  game.find(ShowRwPanel).hide();
  // The claimed deal would sort to the bottom, but only a purchase sorts anew, so it keeps its
  // place.
  expect(top()).toBe('已领取');
  // The last goods of the hall, which is the pack below the list and not a row.
  await say(game, 'pay|103108');
  expect(game.texts()).toContain('已购买');
});

test('a gift for a level can be claimed when the server has given it', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.levelGifts}`);
  const record = ActivityData.instance.actList[Halls.levelGifts]!;
  // Cuts the server's list down to one gift, so the other rows must offer nothing, however high
  // the player's level is.
  const [first] = record.cAwards!;
  record.cAwards = [first];
  await game.open(UI_ID_WUXIANHAOL);
  // The search begins at the second row, so -1 means that no row after the first shows a button.
  expect(
    game
      .findAll(ClaimRow)
      .map(({ btn }) => btn.visible)
      .indexOf(true, 1),
  ).toBe(-1);
  await game.tap('领取');
  expect(record.awards).toEqual([first]);
});

test('the player chooses how much to buy of things that are sold for gold', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.goldSale}`);
  await game.open(UI_ID_WUXIANHAOL);
  // The discount leaves eight tenths of the price: 1200 becomes 960. The pattern lets more text
  // follow the number.
  expect(game.texts()).toEqual(expect.arrayContaining(['8折', '1200', expect.stringMatching(/^960\b/)]));
  await game.tap(game.findAll(ClaimRow)[0].btn);
  expect(game.find(ShopUsePanel).stepper.maximum).toBe(3);
  // Some goods are for a higher VIP level.
  RoleData.instance.vip = 0;
  // The level was written directly, so the raised counter is what makes the open panel draw its
  // rows again.
  ActivityData.instance.update++;
  expect(game.findAll(ClaimRow).at(-1)!.note.text).toBe('贵族3可购买');
});

test('red envelopes are shown by themselves once a day, and only today’s envelope can be opened', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.envelopes}`);
  // Nothing opens the window here: it has to appear by itself within these 31 seconds.
  await game.pass(31_000);
  const { firstDays } = game.find(HemlaModule);
  await game.tap(game.find(HemlaPanel4));
  // The amount is kept in hundredths, so 100 is shown as 1元.
  expect(HemlaData.instance.qianNum).toBe(100);
  expect(game.find(HemlaPanel).money.text).toBe('1元');
  game.find(HemlaPanel).hide();
  expect(game.findAll(HemlaPanel4)).toEqual([]);
  await game.tap(firstDays.cells[1]);
  expect(game.toasts()).toEqual(['这个红包还没到日子']);
  // Puts the player back to the start to provoke the refusal. The value of the server's player is
  // restored below before the second try.
  RoleData.instance.dungeonId = 1;
  await game.tap('提现');
  expect(game.toasts()).toEqual(['征程再往前走，才能第一次提现']);
  RoleData.instance.dungeonId = game.player.dungeonId;
  await game.tap('提现');
  // The withdrawal empties the balance, and the list keeps a record of it.
  expect(HemlaData.instance.qianNum).toBe(0);
  expect(HemlaData.instance.qianList).toEqual({ 1: 1 });
  HemlaPanel.instance.hide();
  HemlaModule.instance.hide();
  // The same wait as above, now without a window, because the day has been marked.
  await game.pass(31_000);
  expect(game.findAll(HemlaModule)).toEqual([]);
});

test('red envelopes pay once a day after a victory', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.dailyEnvelopes}`);
  await game.open(UI_ID_HEMLAHB);
  await game.tap('提现');
  // Before any victory the tap brings just one message and no payment.
  expect(game.toasts().length).toBe(1);
  HemlaModule.instance.hide();
  // Counts the victory on the server's side. The window is closed before and opened again after
  // it, so it reads the new state.
  countDeed(game.player, 'stage', 1);
  await game.open(UI_ID_HEMLAHB);
  await game.tap('提现');
  HemlaPanel.instance.hide();
  expect(HemlaData.instance.qianTixian).toBe(true);
  expect(game.find(HemlaModule).btn.enabled).toBe(false);
});

test('after one of two gifts is paid, the other can be claimed, and its count is shown', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, `event|${Halls.pairs}`);
  await game.open(UI_ID_HD_WUXZY);
  const [first] = game.findAll(ClaimRow);
  // Pays one gift of the pair. The row then offers the other one, which hasn't been claimed, hence
  // 0/1.
  await say(game, 'pay|100201');
  expect(first.limitLb.text).toBe('已领赠礼 0/1');
  await game.tap(first.btn);
  expect([first.btn.enabled, first.btn.text]).toEqual([false, '已领取']);
  expect(first.limitLb.text).toBe('已领赠礼 1/1');
  // The window is made anew after half a minute.
  UIManager.instance.hideAll();
  await game.pass(31_000);
  await game.open(UI_ID_HD_WUXZY);
  // The rows are new objects, so the count below must come from the data and not from a cell that
  // was kept.
  expect(game.findAll(ClaimRow)).not.toContain(first);
  expect(game.findAll(ClaimRow)[0].limitLb.text).toBe('已领赠礼 1/1');
});
