/*
 * Runs the popups of the dialogs folder inside a simulated game and checks what a player sees:
 * texts, toasts, positions and the answers that callbacks receive. Before each test a new game
 * starts and a small feature is registered, whose hooks write into a shared log that the tests
 * then compare. The panels are reached through their `instance`, so a test shows one, taps or lets
 * time pass, and reads its parts directly. The order of these steps matters, since many
 * expectations depend on what the earlier taps left behind.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { Functions } from '../../config/functions';
import { ItemDefinition, type ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_BACKPACK, UI_ID_VIP } from '../../core/constants';
import { feature, features, setFeatures, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { UIManager } from '../../core/ui/UIManager';
import { platform } from '../../engine/platform';
import { Stage } from '../../engine/stage';
import { DAY } from '../../engine/units';
import { ShenChongLvDefinition, ShenChongLvVo, ShenChongVo } from '../../growth/pets/tables';
import { BaoWuVo } from '../../growth/treasures/tables';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { VipBuyNumInfoEvent } from '../../shop/vip/VipEvents';
import { FunRender } from '../FunRender';
import { ItemRender } from '../goods/itemCells';
import { Module } from '../Module';
import { Alert } from './Alert';
import { BuyTimesPanel } from './BuyTimesPanel';
import { GetFromPanel } from './GetFromPanel';
import { RulePanel } from './RulePanel';
import { ShowRewardPanel } from './ShowRewardPanel';
import { ShowRewardPanel1 } from './ShowRewardPanel1';
import { ShowRwPanel } from './ShowRwPanel';

class Bag extends Module {
  override title = 'wz_json.03';
}

let game: Game;
let told: string[];
const tell = (text: string) => () => void told.push(text);
/**
 * Guide steps land in the same log as the answers. This view drops them, so a test about answers
 * needn't know which panels report a step.
 */
const answers = () => told.filter((line) => !line.startsWith('guide'));

beforeEach(async () => {
  game = await play();
  told = [];
  // Supplies a window for the backpack, logs guide steps, and claims the details of exactly one
  // record, `hero`, by identity. A copy with equal fields wouldn't be claimed.
  const mine = feature({
    windows: { [UI_ID_BACKPACK]: { view: () => new Bag() } },
    guideStep: (group, step) => void told.push(`guide ${group}/${step}`),
    showDetail: (record) => record === hero,
  });
  // The test's own feature goes before the registered ones, which stay active behind it.
  setFeatures([mine, ...features()]);
});
/**
 * Declared below the hook that mentions it, which works because `showDetail` reads it only when
 * called, long after the module has loaded.
 */
const hero = { name: 'a hero', pic: 'nanrole', quality: 5, num: 1 };

test('a question is answered once, and can be switched off for the rest of the day', async () => {
  const ask = () => Alert.instance.show('leave?', tell('yes'), { cancel: tell('no'), onceADay: true });
  ask();
  await game.pass(400);
  // A tap outside the window counts as a refusal, which gives the 'no'.
  await game.tap({ x: 20, y: 1100 });
  ask();
  await game.tap('tip');
  await game.tap('sureBtn');
  ask();
  // The second question is agreed to with the tip ticked. The third gets its 'yes' without any
  // tap, so three questions need only two answers from the player.
  expect(answers()).toEqual(['no', 'yes', 'yes']);
  expect(Alert.instance.parent).toBeNull();
  expect(platform.storage.get('alert')).toBe('2026/01/15');
  // The stored value is a day, so after one more day it no longer matches and the question is
  // really shown again.
  await game.away(DAY);
  ask();
  expect(game.texts()).toContain('leave?');
});

test('a player can agree only after having had time to read', async () => {
  tellFeatures('alert', 'all of it?', tell('yes'), false, 2);
  const seen: string[] = [];
  // The button stays locked while '0S' is on show too: a wait of 2 gives three locked seconds, and
  // the tap below comes after the third.
  for (let second = 0; second < 3; second++) {
    seen.push(Alert.instance.timeLb.text);
    expect(Alert.instance.sureBtn.enabled).toBe(false);
    await game.pass(1000);
  }
  expect(seen).toEqual(['2S', '1S', '0S']);
  expect(game.texts()).not.toContain('取消');
  expect(game.texts()).toContain('点击空白处关闭');
  await game.tap('确定');
  expect(told).toContain('yes');
});

test('each further attempt costs more, and no more are sold than the player may buy', async () => {
  const vo = { id: 9, price: 10, price_add: 5 } as Parameters<BuyTimesPanel['show']>[0];
  // Replaces the method on the shared instance. With nothing left to buy, `show` must give a toast
  // and leave the panel off the stage.
  VipData.instance.getMaxBuyTimes = () => 0;
  BuyTimesPanel.instance.show(vo);
  await game.pass(50);
  expect(BuyTimesPanel.instance.parent).toBeNull();
  expect(game.toasts()).toEqual(['今日的购买次数已用完']);

  VipData.instance.getMaxBuyTimes = () => 3;
  VipData.instance.timesList[9] = [0, 2];
  // Exactly enough for three: with two in `timesList`, the next ones cost 10 + 2 × 5 = 20, then 25
  // and 30, together 75.
  RoleData.instance.gold = 75;
  MvcEventDispatcher.getInstance(UI_ID_VIP).on(VipBuyNumInfoEvent.EVENT_ID, (event) => {
    const { id, num } = event as VipBuyNumInfoEvent;
    told.push(`${num} of ${id}`);
  });
  BuyTimesPanel.instance.show(vo);
  // The amount is at its lowest already, so this tap changes nothing and the price stays that of a
  // single attempt.
  await game.tap('delBtn');
  expect(BuyTimesPanel.instance.countLb1.count.text).toBe('20');
  // A slow tap still counts as one tap.
  await game.hold('addBtn', 350);
  expect(BuyTimesPanel.instance.stepper.value).toBe(2);
  // A long hold repeats, but must stop at 3, the limit set above.
  await game.hold('addBtn', 1000);
  expect(BuyTimesPanel.instance.stepper.value).toBe(3);
  expect(BuyTimesPanel.instance.countLb1.count.text).toBe('75');
  // Buying sends an event instead of changing the data here. The listener turns it into '3 of 9':
  // the amount, then the id from `vo`.
  await game.tap('buyBtn');
  expect(answers()).toEqual(['3 of 9']);
  expect(BuyTimesPanel.instance.parent).toBeNull();
});

test('sources that sell for money are left out where that is forbidden', async () => {
  const names = () => game.findAll(FunRender).map(({ data }) => data.name);
  const { recharge, bag } = Functions;
  GetFromPanel.instance.show(`${bag};${recharge}`, 'gold');
  expect(names()).toEqual(['背包', '充值']);
  // From here on the getter reports that gold may not be shown, until `mockRestore` gives the real
  // one back.
  const showGold = vi.spyOn(Main, 'showGold', 'get').mockReturnValue(false);
  // With its only source left out, the panel has nothing to offer and isn't on the stage, although
  // the call before had opened it.
  GetFromPanel.instance.show(`${recharge}`, 'gold');
  expect(GetFromPanel.instance.parent).toBeNull();
  GetFromPanel.instance.show(`${bag};${recharge}`, 'gold');
  expect(names()).toEqual(['背包']);
  showGold.mockRestore();
  // Choosing a source opens its window, here the `Bag` registered above, and closes the panel.
  await game.tap(game.find(FunRender));
  expect(UIManager.instance.hasModule(UI_ID_BACKPACK)).toBe(true);
  expect(GetFromPanel.instance.parent).toBeNull();
});

test('a rule takes its text from the next rows, and its frame fits the text', async () => {
  RulePanel.instance.show(1007057, 1);
  expect(game.texts()).toContain('（拥有用星币支付，相当于）');
  const low = RulePanel.instance.bg.height;
  // A text passed in is used directly, and each [br] becomes a line break. The three lines need a
  // higher frame than the rule before, hence the comparison with `low`.
  RulePanel.instance.show(1007057, 0, 'title', 'one[br]two[br]three');
  expect(game.texts()).toContain('one\ntwo\nthree');
  expect(RulePanel.instance.bg.height).toBeGreaterThan(low);
  await game.tap('btn');
  expect(RulePanel.instance.parent).toBeNull();
});

test('rewards stand in a centred row below the toasts, and a tap on one shows its details', async () => {
  ErrorCode.addLanguage('done');
  // The last argument multiplies each reward: 5, 1 and 2 become 15, 3 and 6. It also appears as
  // the number of times.
  ShowRwPanel.instance.showXb(some({ gold: 5, liqueur: 1, normalToken: 2 }), 3);
  const { list, lblTimes } = ShowRwPanel.instance;
  const cells = list.cellsOf(ItemRender);
  expect(cells.map(({ count }) => count.text)).toEqual(['x15', 'x3', 'x6']);
  // `k` is 0 for the first cell and 1 for the last, so this takes the left edge of one and the
  // right edge of the other. In a centred row they add up to the screen's width, 640.
  const [left, right] = [cells[0], cells[2]].map(({ bg }, k) => bg.toGlobal({ x: k * bg.width, y: 0 }).x);
  expect(Math.round(left + right)).toBe(640);
  expect(lblTimes.text).toBe('3');
  // The last child of the stage is drawn on top, so the toasts cover the popup.
  expect(Stage.instance.children.at(-1)!.label).toBe('toast');
  BagData.instance.itemList = [Object.assign(ItemDefinition.instance.getVo(106), { id: 1, num: 7, bagType: 1 })];
  await game.tap(cells[1]);
  expect(game.texts()).toContain('拥有：7');
  await game.tap('btn3');
  await game.tap('btn1');
  expect(told).toEqual(['guide 110/4', 'guide 138/1', 'guide 110/5', 'guide 138/2']);
  ShowRwPanel.instance.show('[gold:-1:5]');
  expect(UIManager.instance.hasOtherModule()).toBe(true);
  // Opening adds two guide entries to the four before. The closing ones are still to come.
  expect(told).toHaveLength(6);
});

test.each([1, 5])('%i rewards are fully visible in the middle of the screen', async (count) => {
  ShowRwPanel.instance.show(Array.from({ length: count }, (_, k) => `[item:${101 + k}:1]`).join(';'));
  await game.pass(600);
  const { list, btn1 } = ShowRwPanel.instance;
  const cells = list.cellsOf(ItemRender);
  const foot = Math.max(...cells.map((cell) => cell.toGlobal({ x: 0, y: cell.height }).y));
  const left = Math.min(...cells.map(({ bg }) => bg.toGlobal({ x: 0, y: 0 }).x));
  const right = Math.max(...cells.map(({ bg }) => bg.toGlobal({ x: bg.width, y: 0 }).x));
  expect(cells.length).toEqual(count);
  expect(left).toBeGreaterThanOrEqual(0);
  // Dividing by 10 before rounding leaves some tolerance: the edges may add up to about 635 to
  // 645, so the middle is within 2.5 of 320.
  expect(Math.round((left + right) / 10)).toBe(64);
  expect(foot).toBeLessThan(btn1.toGlobal({ x: 0, y: 0 }).y);
});

test('many rewards stand in one row, which scrolls', async () => {
  ShowRwPanel.instance.show(Array.from({ length: 16 }, (_, k) => `[item:${101 + k}:1]`).join(';'));
  await game.pass(600);
  const { list, bar } = ShowRwPanel.instance;
  const cells = list.cellsOf(ItemRender);
  // The row is also even where cells were made while the first ones were growing.
  expect(new Set(cells.slice(1).map(({ x }, k) => x - cells[k].x)).size).toBe(1);
  expect(new Set(cells.map(({ y }) => y)).size).toBe(1);
  expect(game.placeOf(cells[15])).toBeUndefined();
  // Scrolls to the far end. The last cell had no place on the screen before and must have one now.
  bar.scrollH = list.width - bar.width;
  expect(game.placeOf(cells[15])).toBeDefined();
});

test('a box shows what it can contain, and a hero has a popup of its own', () => {
  const rewards = (count: number) => Array.from({ length: count }, (_, k) => `[item:${101 + k}:1]`).join(';');
  const box = (item: Partial<ItemVo>) => Object.assign(ItemDefinition.instance.getVo(106), item);
  const { instance } = ShowRewardPanel;
  const shown = [
    { lbtype: 5, reward: rewards(6) },
    { lbtype: 1, reward: rewards(4) },
    { lbtype: 2, reward: rewards(4) },
    { lbtype: 5, reward: '[permission:7:1]' },
  ].map((item) => {
    instance.show(box(item));
    return { height: instance.panel.height, cells: instance.list.cells.length, more: instance.arrow.visible };
  });
  // The box with a permission shows no cells, so its height is the base from which the others are
  // measured.
  const { height } = shown[3];
  expect(shown).toEqual([
    { height: height + 268, cells: 6, more: true },
    { height: height + 208, cells: 4, more: false },
    { height, cells: 0, more: false },
    { height, cells: 0, more: false },
  ]);
  // The feature's `showDetail` hook accepts this record, so the general panel must stay closed.
  instance.show(hero);
  expect(instance.parent).toBeNull();
});

test('the details of a pet show its highest values, and the next treasure shows only its own', () => {
  const { instance } = ShowRewardPanel1;
  const pet = Object.assign(new ShenChongVo(), { name: 'a fox', pic: '', quality: 99 });
  // The key in `list` joins level and quality, '40_99'. The zero for hp must give no text, while
  // the defence still stands in the third label.
  const top = { id: 1, quality: 99, level: 40, max_level: 1, effect: '[att:100];[hp:0];[def:30]' };
  ShenChongLvDefinition.instance.list['40_99'] = Object.assign(new ShenChongLvVo(), top);
  ShowRewardPanel.instance.show(pet);
  const attributes = () => [7, 8, 9, 10].map((k) => instance[`lb${k}` as 'lb7'].text);
  expect(ShowRewardPanel.instance.parent).toBeNull();
  expect(attributes()).toEqual(['攻击：100', '', '物防：30', '']);
  // Equal attributes are added up, 5 + 7 = 12. The third label must be empty again, as the panel
  // is the one that has just shown the pet.
  ShowRewardPanel.instance.show(Object.assign(new BaoWuVo(), { pic: '', quality: 3, effect: '[att:5];[att:7]' }));
  expect(attributes()).toEqual(['攻击：12', '', '', '']);
});
