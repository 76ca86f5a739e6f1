/*
 * Plays the mystery shop through its windows, with taps and passing time, and checks both the
 * texts on screen and the player's data. Each test starts from a fresh game with 5000 dragon coins
 * and a treasure sale set up by hand, so the expected balances are differences from 5000.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { grant } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { ActivityData } from '../../activity/hub/ActivityData';
import { Halls } from '../../config/halls';
import { UI_ID_SHENMISHOP } from '../../core/constants';
import { SocketService } from '../../core/net/SocketService';
import { Main } from '../../core/startup/Main';
import { ServerClock } from '../../core/time/ServerClock';
import { MINUTE } from '../../engine/units';
import { BaoWuData } from '../../growth/treasures/BaoWuData';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition } from '../tables';
import { ShenMiRolePanel } from './ShenMiRolePanel';
import { ShenMiShopData } from './ShenMiShopData';
import { ShenMiShopBtnRender } from './ShenMiShopModule';
import { ShenMiShopPanel } from './ShenMiShopPanel';
import { ShenMiShopPic1 } from './ShenMiShopPic';
import { ShenMiShopRender, ShenMiShopRender2 } from './ShenMiShopRender';

let game: Game;
beforeEach(async () => {
  game = await play();
  Object.assign(game.player, { dungeonId: 300, level: 60 });
  grant(game.player, '[dragon_coin:-1:5000]');
  await game.restart();
  const now = ServerClock.instance.mvcTime;
  const sale = ShopDefinition.instance.getShopBuyType(Halls.treasures);
  // Two treasures of short sale get an end: the first runs out a minute from now, the second is
  // already over by the time a test begins.
  const short = sale.filter(({ sell_type }) => sell_type === 1).map(({ id }) => id);
  ActivityData.instance.actList = {
    [Halls.treasures]: {
      shopId: Halls.treasures,
      swid: sale.map(({ id }) => id),
      swTime: { [short[0]]: now + MINUTE, [short[1]]: now - 1 },
    },
    [Halls.mysteryHeroes]: { shopId: Halls.mysteryHeroes, endTime: now + 100_000_000 },
  };
  // Gives the restarted game time to settle before a test opens the shop.
  await game.pass(2500);
});

test('a treasure is sold at its discount, and disappears when its time is over', async () => {
  await game.open(UI_ID_SHENMISHOP, 10);
  await game.pass(500);
  const panel = game.find(ShenMiShopPanel);
  const offers = () => panel.treasureCells.dataProvider.length;
  // The expired treasure is already left out of these seven.
  expect(offers()).toBe(7);
  expect(panel.nameLb.text).toBe('烽火令');
  expect(panel.cost.text).toBe('300');
  await game.tap(game.findAll(ShenMiShopPic1)[1]);
  // The second treasure has a discount, so its usual price appears beside the lower one.
  expect(panel.usualPrice.text).toBe('300');
  expect(panel.cost.text).toBe('255');
  expect(panel.imgLb.text).toBe('8.5折');
  await game.tap('btn');
  await game.tap('sureBtn');
  await game.pass(300);
  // 5000 - 255 = 4745, so the discounted price was charged.
  expect(RoleData.instance.dragon_coin).toBe(4745);
  expect(panel.limitLb.text).toBe('永久限购 1/3');
  expect(BaoWuData.instance.baowuList.map(({ name }) => name)).toContain('背山龟甲');
  await game.tap(game.findAll(ShenMiShopPic1)[3]);
  // The panel counts down only for the chosen treasure. These 62 seconds outlast the minute of the
  // short sale, after which the list drops from seven to six.
  await game.pass(62_000);
  expect(offers()).toBe(6);
});

test('ten heroes can be drawn for dragon coins, and count towards the featured one', async () => {
  await game.open(UI_ID_SHENMISHOP, 11);
  await game.pass(500);
  const panel = game.find(ShenMiRolePanel);
  // The number of draws promised for the featured hero is read from the table, so the test doesn't
  // depend on its value.
  const { condition } = ShopDefinition.instance.getVo(ShenMiShopData.instance.heroId);
  expect(panel.promise.text).toContain(`已招0/${condition}位`);
  const before = RoleData.instance.heroList.length;
  await game.tap('allBtn');
  await game.tap('sureBtn');
  await game.pass(500);
  const { dragon_coin, hero_point, heroList } = RoleData.instance;
  // Ten draws cost 5000 - 4100 = 900 coins, and each adds 10 hero points.
  expect(dragon_coin).toBe(4100);
  expect(hero_point).toBe(100);
  expect(heroList.length - before).toBe(10);
  expect(panel.promise.text).toContain(`已招10/${condition}位`);
});

test('a refresh shows other curiosities at once, and the red dot goes out with the last refresh', async () => {
  const tabs = () => game.findAll(ShenMiShopBtnRender);
  await game.open(UI_ID_SHENMISHOP, 5);
  await game.pass(1500);
  await game.tap(tabs()[2]);
  await game.pass(300);
  const names = () => game.findAll(ShenMiShopRender2).map(({ nameLb }) => nameLb.text);
  const first = names();
  // The spy starts after the tab has loaded, so it records only what is sent during five idle
  // seconds. Apart from command 2250 that must be nothing.
  const asked = vi.spyOn(SocketService.instance, 'send');
  await game.pass(5000);
  expect(asked.mock.calls.map(([{ command }]) => command).filter((id) => id !== 2250)).toEqual([]);
  expect(first).toHaveLength(3);
  await game.tap('刷新');
  await game.pass(500);
  expect(names()).toHaveLength(3);
  expect(names()).not.toEqual(first);
  // One refresh was used above; these are the second and the third, after which none is left.
  for (const _ of [2, 3]) {
    await game.tap('刷新');
    await game.pass(500);
  }
  expect(ShenMiShopData.instance.hasRefresh).toBe(false);
  await game.tap(tabs()[4]);
  await game.pass(500);
  const [order] = game.findAll(ShenMiShopRender);
  await game.tap(order.btn);
  await game.tap('btn');
  await game.pass(300);
  // The refreshes and this order together took 300 coins.
  expect(RoleData.instance.dragon_coin).toBe(4700);
  expect(order.limitLb.text).toBe('今日限购 1/5');
});

test('channels without a refresh show neither its button nor its dots, and the cabinet goes with its function', async () => {
  await game.open(UI_ID_SHENMISHOP, 5);
  await game.pass(500);
  // The tabs of the treasures, 10, and of the heroes, 11, are left out.
  const tabs = () => game.findAll(ShenMiShopBtnRender).filter(({ data }) => data < 10);
  const dots = () => tabs().filter(({ pic1 }) => pic1.visible).length;
  expect(game.texts()).toContain('刷新');
  expect(dots()).toBe(tabs().length);
  // The window is opened again after the change of channel, so the button and dots are checked on
  // a fresh view.
  Main.loginVars.pf = Main.PF_NAK;
  await game.open(UI_ID_SHENMISHOP, 5);
  await game.pass(500);
  expect(game.texts()).not.toContain('刷新');
  expect(dots()).toBe(0);
  expect(ShenMiShopData.instance.tabs).toContain(5);
  // The setup had put the player at dungeon 300; back at 1 the cabinet's function is closed, and
  // its tab leaves the list.
  RoleData.instance.dungeonId = 1;
  expect(ShenMiShopData.instance.tabs).not.toContain(5);
});
