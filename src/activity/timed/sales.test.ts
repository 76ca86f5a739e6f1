/*
 * These tests play a whole game against its server and check what the sale panels show and what a
 * tap on them does. Each test calls begin to switch events on and open a tab, then taps and lets
 * time pass so that replies can arrive before it compares texts, rows or gold. Some tests write
 * straight into the client's singletons RoleData and ShopData to reach states such as an empty
 * purse or a noble rank that is too low.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { UI_ID_ACTIVITY, UI_ID_SHOP, UI_ID_TIMEHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { centreOf } from '../../engine/sight';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopExchangeInfoEvent } from '../../shop/ShopEvents';
import { VipModule } from '../../shop/vip/VipModule';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ClaimRow } from '../../widgets/goods/ClaimRow';
import { ItemRender } from '../../widgets/goods/itemCells';
import { priceOf } from '../../widgets/goods/price';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { ShownTab } from '../../widgets/TabRender';
import { Active3Render } from '../hub/Active3';
import { Active5 } from '../hub/Active5';
import { PickedSale } from './PickedSale';

/**
 * Several halls go into one string joined by a plus, as in '17+18'. The events are switched on
 * before the tab is opened, and time passes after each step so that the tab has its goods when the
 * test looks for rows.
 */
async function begin(halls: number | string, tab: string): Promise<Game> {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${halls}`);
  await game.pass(300);
  await game.open(tab);
  await game.pass(300);
  return game;
}

test('packs of a group share a limit, and the pack to which the player has turned stays', async () => {
  const game = await begin(Halls.surprisePacks, '247.3');
  // Looks the row up anew on each call, so that the checks after a purchase see what the list
  // shows by then.
  const first = () => game.findAll(ClaimRow)[0] as ClaimRow & { nextBtn: any };
  const [name, other] = [first().data.name, '惊喜礼包·小乙'];
  await game.tap(first().nextBtn);
  // Three purchases use up the shared limit: left = 2 expects 1/3, left = 1 expects 2/3 and left =
  // 0 expects 3/3. The name is checked before each one, so a redraw that turned back to the first
  // pack would fail here.
  for (const left of [2, 1, 0]) {
    expect(first().data.name).toEqual(other);
    expect(first().nextBtn.visible).toBe(true);
    await game.tap(first().btn);
    await game.pass(300);
    expect(first().limitLb.text).toContain(`${3 - left}/3`);
  }
  expect([first().btn.enabled, first().btn.text]).toEqual([false, '已兑完']);
  expect(first().nextBtn.visible).toBe(false);
  // The server doesn't sell the other one either.
  expect(name).toBe('惊喜礼包·小甲');
  const { gold } = RoleData.instance;
  // Empties the list of toasts, so that the comparison below sees just the answer to the exchange
  // that follows.
  game.toasts();
  MvcEventDispatcher.dispatch(
    UI_ID_SHOP,
    new ShopExchangeInfoEvent({ shopId: Halls.surprisePacks, goodsId: 6101, num: 1 }),
  );
  await game.pass(300);
  expect(RoleData.instance.gold).toEqual(gold);
  expect(game.toasts()).toEqual(['现在没有这件商品']);
});

test('the packs of a day can be opened from that day on', async () => {
  const game = await begin(Halls.salesByDay, '247.10');
  const days = () => game.findAll(ClaimRow).map(({ data }) => data.group);
  expect(days()).toEqual([1, 1]);
  await game.tap('第2天');
  expect(days()).toEqual([1, 1]);
  expect(game.toasts()).toEqual(['还没到这一天，到时候再来']);
  await game.midnight();
  // Opening the window again puts the strip on the event's present day, which is now the second.
  // The first day stays open to a tap.
  await game.open(UI_ID_TIMEHUODONG, 10);
  await game.pass(300);
  expect(days()).toEqual([2, 2]);
  await game.tap('第1天');
  expect(days()).toEqual([1, 1]);
});

test('a player who lacks points can go to the packs that bring some, and one who has enough exchanges at once', async () => {
  const game = await begin('17+18', '232.0');
  const [first] = game.findAll(ClaimRow);
  const price = priceOf(first.data)!.num;
  const points = () => ShopData.instance.value;
  // Grants exactly the price of one exchange. The first tap can then pay, and the second falls
  // short as long as the player held less than one price before.
  sendLine(`addItem|[ploy_res:${Halls.giftPoints}:${price}]`);
  await game.pass(300);
  ShowRwPanel.instance.hide();
  const before = points();
  await game.tap(first.btn);
  await game.pass(300);
  expect(points()).toBeLessThan(before);
  await game.tap(first.btn);
  await game.tap('sureBtn');
  await game.pass(300);
  expect(ShownTab.instance.curIdx).toBe(1);
  await game.open(UI_ID_ACTIVITY, 0);
  // Raises the rank that the first pack asks for beyond the player's. The same confirmation that
  // led to the second tab before now has to lead to the VIP window.
  ShopData.instance.shopLists[Halls.giftPoints]![0].vip = 99;
  ShopData.instance.update++;
  expect(first.btn.visible).toBe(true);
  await game.tap(first.btn);
  await game.tap('sureBtn');
  await game.pass(300);
  expect(game.findAll(VipModule)).toHaveLength(1);
});

test('without enough gold, a pack of the day stays silent, and the opening sale offers gold', async () => {
  const game = await begin(`${Halls.salesByDay}+${Halls.openingSale}`, '247.10');
  for (const [window, tab, answer] of [
    [UI_ID_TIMEHUODONG, 10, false],
    [UI_ID_ACTIVITY, 4, true],
  ] as const) {
    await game.open(window, tab);
    await game.pass(300);
    // Set after the tab has opened and in both rounds, so that each tap meets an empty purse.
    RoleData.instance.gold = 0;
    const rows = [...game.findAll(ClaimRow<ShopGoods>), ...game.findAll(Active3Render)];
    const row = rows.find(({ data }) => data.price.includes('gold'))!;
    const before = game.texts().length;
    await game.tap(row.btn);
    await game.pass(300);
    // A dialog adds texts to the screen, so a higher count stands for an answer. The check on
    // toasts below rules out that either sale replies that way.
    expect(game.texts().length > before).toBe(answer);
    expect(game.toasts()).toEqual([]);
  }
});

test('each tier of packs sells its own goods once a day, and a higher one leads to the VIP window', async () => {
  const game = await begin(Halls.highlights, '232.2');
  // The rank is set on the client and on the server's player, so that both sides judge the
  // purchase by the same value.
  RoleData.instance.vip = game.player.vip = 1;
  const panel = game.find(Active5);
  await game.tap('二档');
  expect(panel.price.text).toBe('528');
  // Counts the goods in the server's own record of the player, which proves the sale itself and
  // not just its display.
  const before = held(game.player, 'item', 101);
  await game.tap('购买');
  expect(held(game.player, 'item', 101) - before).toBe(40);
  expect([panel.btn.enabled, panel.btn.text]).toEqual([false, '已售罄']);
  await game.tap('三档');
  await game.tap('购买');
  await game.tap('sureBtn');
  await game.pass(300);
  expect(game.findAll(VipModule)).toHaveLength(1);
});

test('bargains stand side by side, players choose how many they buy, and some are for nobles only', async () => {
  const game = await begin(Halls.bargains, '247.1');
  const [first, second, third] = game.findAll(ClaimRow);
  // Two columns: the second row shares the first one's height, and the third starts again at the
  // left edge.
  expect([second.y, third.x]).toEqual([first.y, first.x]);
  await game.tap(first.btn);
  // One tap raises the amount from 1 to 2, so a single purchase fills the limit of 2.
  await game.tap('addBtn');
  await game.tap('购买');
  await game.pass(300);
  expect([first.limitLb.text, first.btn.text, first.btn.enabled]).toEqual(['今日限购 2/2', '已售罄', false]);
  ShopData.instance.shopLists[Halls.bargains]![1].vip = 99;
  // The goods were changed in place, which nobody notices; raising the counter makes the panel
  // draw its rows again.
  ShopData.instance.update++;
  expect([second.btn.visible, second.note.text]).toEqual([false, '贵族99可购买']);
  expect(second.note.x + second.note.width).toBeLessThan(second.width);
});

test('a special offer can be chosen from a list, and bought once', async () => {
  const game = await begin(38, '247.5');
  const { gold } = RoleData.instance;
  await game.tap('丙选');
  expect(game.texts()).toContain('限购 0/1');
  await game.tap('1100 购买');
  await game.pass(300);
  expect(gold - RoleData.instance.gold).toBe(1100);
  expect(game.texts()).toEqual(expect.arrayContaining(['限购 1/1', '已售罄']));
  // Once the offer is sold out, its price must be gone from every text, the button's included.
  expect(game.texts().join()).not.toContain('1100');
  await game.tap(game.findAll(ItemRender)[0]);
  expect(game.findAll(ShowRewardPanel)).toHaveLength(1);
});

test('an offer is shown by a hero with or without a light, a clip, or a picture in place of its name', async () => {
  const game = await begin(Halls.discounts, '247.2');
  const { figure, bg, offerName } = game.find(PickedSale);
  for (const [name, clips] of [
    ['点将特卖', 'hero'],
    ['锻造特卖', 'clip'],
    ['神兵特卖', 'light hero'],
    ['贵族特卖', ''],
  ]) {
    await game.tap(name);
    // Leaves out the background and joins the labels in drawing order, so 'light hero' also
    // demands that the light lies behind the hero.
    const shown = figure.children.filter((child) => child !== bg).map(({ label }) => label);
    // With clips '' the expected row is ['', '', true]: no figure, no name, but a picture. With
    // 'hero' it is ['hero', name, false].
    expect([shown.join(' '), offerName.text, !!bg.source]).toEqual([clips, clips && name, !clips]);
  }
});

test('an exchange of a festival says what is missing after a tap, and a stall says it in place of the button', async () => {
  const game = await begin('84+116', '261.2');
  const [goods] = ShopData.instance.shopLists[84]!;
  // Swaps just the amount before the closing bracket, so the price keeps its kind of goods but
  // can't be paid.
  goods.price = goods.price.replace(/\d+]$/, '99999]');
  ShopData.instance.update++;
  game.toasts();
  await game.tap('兑换');
  expect(game.toasts()).toEqual(['材料不足']);
  // The stall's text has the same words as the toast, so a toast still on screen could pass for
  // it.
  await game.pass(5000);
  await game.open(UI_ID_TIMEHUODONG, 28);
  await game.pass(300);
  expect(game.texts()).toContain('材料不足');
});

test('a tap on the picture of a pack lists what is in it, and a tap on a hero opens the hero’s sheet', async () => {
  const game = await begin(`${Halls.doublePacks}+${Halls.openingPacks}`, '247.0');
  // Aims 40 above the row's centre, where the picture is. The row must exist, since the argument
  // is passed on without a check.
  const tapPicture = (row?: ClaimRow) => {
    const { x, y } = centreOf(row!);
    return game.tap({ x, y: y - 40 });
  };
  const packs = game.findAll(ClaimRow);
  // Only packs of the highest grade shine.
  expect(packs.map((pack) => !!pack.getChildByLabel('glow'))).toEqual([false, false, false, true]);
  await tapPicture(packs[0]);
  expect(game.find(ShowRwPanel).title.text).toBe('礼包内容');
  game.find(ShowRwPanel).hide();
  await game.open(UI_ID_ACTIVITY, 1);
  await game.pass(300);
  await tapPicture(game.findAll(ClaimRow).find(({ data }) => data.reward.includes('hero:')));
  expect(game.findAll(RoleTip)).toHaveLength(1);
});
