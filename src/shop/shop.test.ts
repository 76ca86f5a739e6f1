/*
 * Plays the shop through its panels in a running game with a server: buying several at once,
 * running out of gold, the pedlar's changing goods, and a first recharge with the VIP pack it
 * opens. Each test begins with a new game and a role that has been given gold and copper. Taps
 * lead to requests, so the waits in between let the answers arrive before the panels are read.
 */
import { beforeEach, expect, test } from 'vitest';
import { grant } from '../../server/core/goods';
import { type Game, play } from '../../test/game';
import { UI_ID_SHOP, UI_ID_VIP } from '../core/constants';
import { SECOND } from '../engine/units';
import { RoleData } from '../player/RoleData';
import { Alert } from '../widgets/dialogs/Alert';
import { ShopUsePanel } from '../widgets/dialogs/ShopUsePanel';
import { ShopData } from './ShopData';
import { ShopModule } from './ShopModule';
import { ShopRender } from './ShopRender';
import { VipMainPanel } from './vip/VipMainPanel';
import { VipShopChongZhiRender } from './vip/VipShopPanel';

let game: Game;
beforeEach(async () => {
  game = await play();
  Object.assign(game.player, { dungeonId: 100, level: 60 });
  // The server's player and the client's role are separate objects, so the dungeon is set on both.
  RoleData.instance.dungeonId = 100;
  // `give` is declared further down, which works because this callback runs after the whole module
  // has been evaluated.
  await give('[gold:-1:5000];[copper:-1:5000000]');
});
const give = async (goods: string) => {
  grant(game.player, goods);
  // `grant` changes the player on the server. The client's `RoleData` follows after this sending
  // and the wait.
  game.player.world.sendTold();
  await game.pass(2500);
};
/**
 * Searches anew at each call, so that cards which were redrawn after a purchase are found.
 */
const cards = () => game.findAll(ShopRender);
const card = (item: string) => cards().find((card) => card.item.name === item)!;

test('goods can be bought in any number at the shown price, until they are sold out', async () => {
  await game.open(UI_ID_SHOP);
  await game.pass(300);
  const order = card('点将令');
  expect(order.btn.text).toBe('238');
  expect(order.limitLb.text).toBe('今日限购 0/5');
  await game.tap(order);
  // Two seconds are enough to reach the limit of 5 a day, where the number stops. The purchase
  // then costs 5 × 238 = 1190 and leaves 3810.
  await game.hold('addBtn', 2000);
  await game.tap('btn');
  await game.pass(300);
  expect(RoleData.instance.gold).toEqual(5000 - 5 * 238);
  expect(card('点将令').isSoldOut).toBe(true);
});

test('a player who wants one more than the gold allows is told so', async () => {
  // Sets the gold on the server, and the gift of 1 brings the sum of 601 to the client. Two pieces
  // cost 476 and three would cost 714.
  game.player.resources.gold = 600;
  await give('[gold:-1:1]');
  await game.open(UI_ID_SHOP);
  await game.pass(300);
  await game.tap(card('点将令'));
  // Taken before the button is held, because the panel closes when a third piece is asked for. Its
  // stepper can still be read afterwards.
  const { stepper } = game.find(ShopUsePanel);
  await game.hold('addBtn', 2000);
  expect(stepper.value).toBe(2);
  expect(game.findAll(ShopUsePanel)).toEqual([]);
  expect(game.find(Alert).txt.text).toEqual(expect.stringContaining('元宝'));
});

test('the pedlar sells each thing once, and brings others on request or after some hours', async () => {
  await game.open(UI_ID_SHOP);
  await game.tap('行商');
  await game.pass(300);
  const shown = () => cards().map(({ data }) => data.id);
  const first = shown();
  // Looks for something that costs no gold and that the 5,000,000 copper from the start can pay.
  const paid = cards().find(({ price }) => price?.pic !== 'gold' && price!.num <= 5_000_000)!;
  await game.tap(paid);
  await game.pass(300);
  // The goods keep their places after a purchase, so the card is found by its index in the first
  // list.
  expect(cards()[first.indexOf(paid.data.id)].isSoldOut).toBe(true);
  const dear = cards().find(({ price }) => price?.pic === 'gold')!;
  const { gold } = RoleData.instance;
  await game.tap(dear);
  await game.pass(300);
  expect(RoleData.instance.gold).toBe(gold - dear.price!.num);
  expect(game.find(ShopModule).resetBtn.text).toBe('刷新 3/3');
  await game.tap('resetBtn');
  await game.pass(300);
  expect(shown()).not.toEqual(first);
  expect(cards().map(({ isSoldOut }) => isSoldOut)).not.toContain(true);
  expect(game.find(ShopModule).resetBtn.text).toBe('刷新 2/3');
  const second = shown();
  // `rollsAt` is in seconds and `Date.now()` in milliseconds, so the difference is taken in
  // seconds and turned back. The absence ends one second early: with 7200 seconds left it lasts
  // 7,199,000 milliseconds. The change then falls into the 40 seconds that follow.
  await game.away((ShopData.instance.rollsAt - Date.now() / SECOND) * SECOND - 1000);
  await game.pass(40_000);
  expect(shown()).not.toEqual(second);
});

test('the bonus of a first recharge is shown until it is used, and a VIP level opens its pack', async () => {
  await game.open(UI_ID_VIP);
  await game.pass(300);
  // The same card is read again after the payment, so it has to update in place.
  const [small] = game.findAll(VipShopChongZhiRender);
  expect(small.amount.text).toBe('300元宝');
  expect(small.bonus.text).toBe('再送300');
  expect(small.factor.text).toBe('2倍');
  await game.tap(small.btn);
  await game.tap('现金支付');
  const { sid } = globalThis.page!.loginVars;
  const form = `openid=player&sid=${sid}`;
  // The first request returns the `ext` of the order, and the second confirms the payment with it.
  const { ext } = JSON.parse(game.server.http('openapi/trial_pay/1/', form).text);
  game.server.http('openapi/trial_pay/1/', `${form}&ext=${ext}`);
  await game.pass(2500);
  await game.tap('sureBtn');
  expect(small.bonus.text).toBe('');
  expect(small.bonusBand.visible).toBe(false);
  expect(RoleData.instance.vip).toBe(1);

  await game.tap('特权');
  await game.pass(300);
  const panel = game.find(VipMainPanel);
  expect(panel.giftsTitle.text).toBe('贵族1专属礼包');
  expect([panel.cost.text, panel.buyBtn.text]).toEqual(['360', '购买']);
  await game.tap('buyBtn');
  await game.pass(300);
  expect(panel.buyBtn.text).toBe('已购买');
  expect(panel.buyBtn.enabled).toBe(false);
  expect(RoleData.instance.dragon_coin).toBe(100);
  // Turns to the pack of a higher level, which a player of level 1 can't buy yet.
  await game.tap('rightBtn');
  // Reading the messages empties the list, so the check below sees just the one that the next tap
  // causes.
  game.toasts();
  await game.tap('buyBtn');
  expect(game.toasts()).toEqual(['贵族等级不足']);
});
