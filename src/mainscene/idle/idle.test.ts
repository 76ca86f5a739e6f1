/*
 * Plays the idle rewards through a whole game with its server: the tests open windows, tap, send
 * messages and let time pass, then check buttons, texts, RoleData and the player's resources. A
 * new game starts before each test, with the same dungeon and level. Within a test the order
 * counts, because later checks build on what earlier steps have left.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { ActivityData } from '../../activity/hub/ActivityData';
import { Attempts } from '../../config/attempts';
import { Halls } from '../../config/halls';
import { tellFeatures } from '../../core/feature';
import { platform } from '../../engine/platform';
import { HOUR, MINUTE, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition } from '../../shop/tables';
import { VipData } from '../../shop/vip/VipData';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { Alert2 } from './Alert2';
import { GuaJiPopTips } from './GuaJiPopTips';
import { GuaJiRwPanel1 } from './GuaJiRwPanel1';
import { getMaxtime, getTotal } from './idleRates';

let game: Game;
beforeEach(async () => {
  game = await play();
  // The game's player and the client's RoleData are separate objects, so both get the values.
  // Otherwise the two sides would disagree about the level.
  for (const one of [game.player, RoleData.instance]) Object.assign(one, { dungeonId: 60, level: 60 });
});

const panel = () => game.find(GuaJiRwPanel1);
async function open(): Promise<void> {
  tellFeatures('showIdleRewards');
  // Covers the 250 milliseconds that the window waits before its first request, and leaves time
  // for the reply.
  await game.pass(600);
}
/**
 * Lists which of the three buttons at the shared place are visible. The tests expect a single name
 * each time.
 */
const buttons = () => (['claimBtn', 'quickBtn', 'noQuickBtn'] as const).filter((name) => panel()[name].visible);

test('the first quick idle reward of a day is free, and others cost gold', async () => {
  await open();
  expect(buttons()).toEqual(['quickBtn']);
  expect(panel().freeToday.visible).toBe(true);
  const { copper } = game.player.resources;
  await game.tap('quickBtn');
  // The free hour goes through the dialog too, with a price of 0. The six spaces are the gap for
  // the coin.
  expect(game.find(Alert2).txt.text).toContain('花费      0元宝');
  // The tick has to come before the confirmation, which hides the dialog. The second purchase
  // below relies on it.
  await game.tap('istrue');
  await game.tap('sureBtn');
  await game.tap(game.find(ShowRwPanel).btn1);
  await game.pass(600);
  expect(game.player.resources.copper).toBeGreaterThan(copper);
  // Without a VIP level the player has only this one.
  expect(buttons()).toEqual(['noQuickBtn']);
  await game.tap('noQuickBtn');
  expect(game.toasts()).toContain('今日快速挂机的次数已用完，有挂机特权的人还能多来几次');
  // A player with more claims sees the price, and doesn't get the question again.
  game.player.vip = RoleData.instance.vip = 4;
  // Covers the price of 40 that is expected below, so that 60 remain after the purchase.
  game.player.resources.gold = 100;
  // The values were set directly, without a message from the server, so the window has to be told
  // to draw again.
  RoleData.instance.quickChange++;
  expect(buttons()).toEqual(['quickBtn']);
  expect(panel().quickPriceLb.text).toBe('40');
  expect(platform.storage.get('GuaJiReward')).toBe('1');
  await game.tap('quickBtn');
  expect(game.player.resources.gold).toBe(60);
  // The rewards follow the tap at once, with no `sureBtn` in between.
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  expect(buttons()).toEqual(['quickBtn']);
});

test('the idle chest is claimed alone, and then the free hour', async () => {
  await game.away(35 * MINUTE);
  await open();
  expect(buttons()).toEqual(['claimBtn']);
  expect(panel().list.cells.length).toBeGreaterThan(3);
  await game.tap('领取');
  await game.tap(game.find(ShowRwPanel).btn1);
  // Claiming the chest must not use up a quick claim, so the free hour is still there afterwards.
  expect(VipData.instance.timesList[Attempts.quickClaims]?.[0]).toBe(0);
  expect(buttons()).toEqual(['quickBtn']);
  expect(panel().freeToday.visible).toBe(true);
});

test('idle time runs on while the window is open, and stops when the chest is full', async () => {
  await open();
  // Opens the window a second time, so that a clock running twice would be noticed: the time would
  // then rise by more than 5 in the next 5 seconds.
  await open();
  RoleData.instance.guajTime = 20;
  await game.pass(5000);
  expect(RoleData.instance.guajTime).toBe(25);
  // The server's time replaces this one.
  RoleData.instance.guajTime = 298;
  // A new step begins within these three seconds, so the window asks the server. Without the reply
  // the time would run on to about 301.
  await game.pass(3000);
  expect(RoleData.instance.guajTime).toBeLessThan(60);
  // One hour more than the 20 that a player without the card can gather, so the text has to stop
  // at 20.
  await game.away(21 * HOUR);
  await game.pass(1000);
  tellFeatures('showIdleRewards');
  await game.pass(2000);
  expect(panel().idleTime.text).toBe('挂机 20小时');
});

test('the server can update the idle rewards with or without opening their window', async () => {
  game.hear('GuaJiRwEvent', { onHookTime: 700, award: '[copper:-1:5]' });
  await game.pass(1200);
  // The time goes on from 700 by one second although the window is closed.
  expect(RoleData.instance.guajTime).toBe(701);
  expect(game.findAll(GuaJiRwPanel1)).toEqual([]);
  game.hear('GuaJiRwEvent', { onHookTime: 700, award: '[copper:-1:5]', show: true });
  // These 900 milliseconds end before the window's delay of 1000, and the next 900 go past it.
  await game.pass(900);
  expect(game.findAll(GuaJiRwPanel1)).toEqual([]);
  await game.pass(900);
  expect(panel()).toBeDefined();
});

test('a player who comes back after a while sees the idle rewards', async () => {
  game.cut();
  await game.away(40 * MINUTE);
  game.restore();
  await game.restart();
  await game.pass(3000);
  // The test doesn't open the window itself, so the panel is found only if the game has opened it.
  expect(panel().list.cells.length).toBeGreaterThan(3);
});

test('the time until the next boss is the one that the server names, and is counted down once', async () => {
  const role = RoleData.instance;
  const end = Math.floor(game.server.world.now() / SECOND) + 60;
  game.hear('GuajiExpRoleUpEvent', { time: end });
  await game.pass(300);
  // Comes while the first message still waits for its 600 milliseconds. Both updates then run with
  // the same end, and the wait must stay at one minute at most.
  game.hear('GuajiExpRoleUpEvent', { time: end });
  await game.pass(900);
  expect(role.isGuajTime).toBeGreaterThan(50_000);
  expect(role.isGuajTime).toBeLessThanOrEqual(MINUTE);
  game.hear('GuajiExpRoleUpEvent', {});
  // Shorter than the delay of 600 milliseconds, so the 0 has to be set at once and not by the
  // delayed update.
  await game.pass(100);
  expect(role.isGuajTime).toBe(0);
  // An end 540 seconds before the moment at which `end` was worked out. The time left must be 0
  // and not negative.
  game.hear('GuajiExpRoleUpEvent', { time: end - 600 });
  await game.pass(700);
  expect(role.isGuajTime).toBe(0);
});

test('a player whose level is too low is told what helps', async () => {
  GuaJiPopTips.instance.show(17);
  await game.pass(300);
  expect(game.find(GuaJiPopTips).lblLv.text).toBe('17级');
  // An empty chest turns the claim into a message for the player.
  RoleData.instance.guajiReward = undefined;
  await game.tap('claimBtn');
  expect(game.toasts()).toContain('还没有攒下收益，再等一会儿吧');
  await game.tap('quickBtn');
  await game.pass(600);
  expect(!!panel()).toBe(true);
  // The tip has to hide itself when it opens the idle window.
  expect(game.findAll(GuaJiPopTips)).toEqual([]);
});

test('the card for idle time is shown while it is sold, and raises the idle rewards', async () => {
  await open();
  expect(panel().card.visible).toBe(true);
  expect(getMaxtime()).toBe(20);
  expect(getTotal()).toBe(1);
  const [card] = ShopDefinition.instance.getShopBuyType(Halls.idleCard);
  // Puts the card into a given state and returns whether it can be bought, whether its reward can
  // be claimed, the hours and the claims. No entry means not bought, 0 a waiting reward and 1 a
  // taken one.
  const show = (goodsMap: Record<number, number>) => {
    ActivityData.instance.actList[Halls.idleCard] = { shopId: Halls.idleCard, goodsMap };
    RoleData.instance.quickChange++;
    const { buyBtn, claimBtn } = panel().card;
    return [buyBtn.visible, claimBtn.visible && claimBtn.enabled, getMaxtime(), getTotal()];
  };
  expect(show({})).toEqual([true, false, 20, 1]);
  // The card raises the hours from 20 to 24 and the claims from 1 to 3. Both stay after the reward
  // is taken.
  expect(show({ [card.id]: 0 })).toEqual([false, true, 24, 3]);
  expect(show({ [card.id]: 1 })).toEqual([false, false, 24, 3]);
  // The percentage of the month's card is only shown.
  const bonuses = () => panel().vip.text.match(/\d+%/g);
  // Amounts begin at index 4, so `count4` belongs to the first gain.
  const hour = () => Number(panel().count4.text.replace('+', ''));
  const before = hour();
  expect(bonuses()).toEqual(['0%', '20%']);
  ActivityData.instance.actList[Halls.monthCards] = { shopId: Halls.monthCards, goodsMap: { 1900: 0 } };
  RoleData.instance.quickChange++;
  expect(bonuses()).toEqual(['10%', '20%']);
  expect(hour()).toBe(before);
});
