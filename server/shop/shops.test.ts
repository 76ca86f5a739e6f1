/*
 * Checks the shop requests through a simulated player: a `Ledger` sends a request, and the test
 * compares what was gained, spent or refused with the tables. Purchases go through `buy`, while
 * `shopOf` reads what a shop tells about limits, groups and reset times. Expected prices and ids
 * come partly from `goods` and `priceOf`, and partly as fixed numbers that have to change along
 * with the tables. Time passes in a test when it moves `ledger.now` itself, so order matters: buy,
 * refresh or wait, then look again.
 */
import { beforeEach, expect, test } from 'vitest';
import { Halls } from '../../src/config/halls';
import { Shops } from '../../src/config/shops';
import { Tuning } from '../../src/config/tuning';
import { HOUR, SECOND, WEEK } from '../../src/engine/units';
import { Ledger } from '../../test/ledger';
import { eventsFeature } from '../activity/events';
import { Codes } from '../core/refusal';
import { tuned } from '../core/tables';
import { goods, priceOf } from './sales';

const HALF_A_DAY = 12 * HOUR;
const RICH = '[gold:-1:1000000];[copper:-1:100000000];[dragon_coin:-1:100000]';

let ledger: Ledger;
// A new ledger for each test lets it change level, stage or clock without regard to the others.
// The high stage opens the later equipment groups, and the riches keep a lack of means from hiding
// the refusal under test.
beforeEach(() => {
  ledger = new Ledger();
  ledger.player.dungeonId = 500;
  ledger.give(RICH);
});

const shopOf = (shopId: number) => ledger.client.request('WAR_SHOP', { shopId });
/**
 * The shop is looked up from the goods, so `goodsId` must exist in the table; an unknown id fails
 * here before a request is sent.
 */
const buy = (goodsId: number, num = 1) =>
  ledger.ask('WAR_SHOPEXCHANGE', { shopId: goods.find(goodsId)!.shop_id, goodsId, num });

test('everything in the permanent shops can be bought at its price, and no more often than its limit', () => {
  ledger.player.vip = 15;
  const always: number[] = [
    Shops.general,
    Shops.souls,
    Shops.harbour,
    Shops.siege,
    Shops.lifeStars,
    Shops.recruits,
    Halls.cabinet,
  ];
  // Rows without a group count as group 1. Of the general shop, groups from 6 on are left out.
  const rows = goods.all.filter(
    ({ shop_id, group = 1 }) => always.includes(shop_id) && (shop_id !== Shops.general || group < 6),
  );
  for (const row of rows) {
    ledger.give(priceOf(row));
    const { refused } = buy(row.id);
    expect(refused, `${row.id}`).toBeUndefined();
    if (!row.buy_type) continue;
    ledger.give(priceOf(row));
    // One piece is already bought, so asking for the whole limit again goes over it by one: with a
    // limit of 5, 1 + 5 = 6 is refused.
    const more = buy(row.id, row.buy_number);
    expect(more.refused, `${row.id}`).toBe(100312 /* 已经售罄 */);
  }
  // Without this, a filter that matches nothing would let the loop pass unnoticed.
  expect(rows.length).toBeGreaterThan(80);
});

test('the shop charges its discounted price, and does not yet sell equipment of later cities', () => {
  ledger.player.dungeonId = 1;
  expect(buy(101)).toMatchObject({ gold: -238, highToken: 1 });
  // At stage 1 the highest group on sale is 2, so group 3 below is the first that must be refused.
  expect(shopOf(Shops.general)).toMatchObject({ groupId: 2, limitDailyReset: { 101: 1 } });
  const ahead = goods.all.find(({ shop_id, group }) => shop_id === Shops.general && group === 3)!;
  expect(buy(ahead.id)).toEqual({ refused: 100314 /* 现在没有这件商品 */ });
});

test('the pedlar sells each thing once, changes his goods for free and then for gold, and comes twice a day', () => {
  const { goodsInfo, nextAutoResetTime } = shopOf(Shops.pedlar);
  expect(new Set(goodsInfo).size).toBe(12);
  // The answer counts in seconds, but the ledger's clock in milliseconds.
  expect(nextAutoResetTime * SECOND - ledger.now).toEqual(HALF_A_DAY);
  const [first, second] = goodsInfo;
  const hidden = goods.all.find(({ shop_id, id }) => shop_id === Shops.pedlar && !goodsInfo.includes(id))!;
  // Asking for two of an offered thing gets the same refusal as goods that are not on offer, not
  // the one for sold out.
  expect(buy(second, 2).refused).toBe(100314 /* 现在没有这件商品 */);
  expect(buy(hidden.id).refused).toBe(100314 /* 现在没有这件商品 */);
  expect(buy(first).refused).toBeUndefined();
  expect(buy(first).refused).toBe(100314 /* 现在没有这件商品 */);
  expect(shopOf(Shops.pedlar).buyGoodsInfo).toEqual([first]);
  // The first three are free at VIP level 0.
  const costs = [1, 2, 3, 4].map(() => ledger.ask('WAR_SHOPUPDATE', { shopId: Shops.pedlar }).gold);
  expect(costs).toEqual([undefined, undefined, undefined, -tuned(Tuning.otherPedlarGoods)]);
  // Four changes were made, yet `resetNum` stays at 3, and the list of bought goods is empty
  // again.
  expect(shopOf(Shops.pedlar)).toMatchObject({ resetNum: 3, buyGoodsInfo: [] });
  ledger.now += HALF_A_DAY;
  expect(shopOf(Shops.pedlar)).toMatchObject({ resetNum: 0, nextAutoResetTime: (ledger.now + HALF_A_DAY) / SECOND });
});

test('a refresh of the mystery shop brings other curiosities, and every limit begins anew', () => {
  const { groupId } = shopOf(Halls.curiosities);
  // Groups go round from 1 to 4: after 2 comes 3, and after 4 comes 1 again.
  const [chest, other] = [groupId, (groupId % 4) + 1].map(
    (group) => goods.all.find((row) => row.shop_id === Halls.curiosities && row.group === group)!.id,
  );
  expect(buy(chest, 5)).toMatchObject({ dragon_coin: -300 });
  expect(buy(chest).refused).toBe(100312 /* 已经售罄 */);
  expect(buy(other).refused).toBe(100314 /* 现在没有这件商品 */);
  ledger.client.request('WAR_SHENMISHOP', {});
  expect(shopOf(Halls.curiosities)).toMatchObject({ groupId: (groupId % 4) + 1, limitDailyReset: {} });
  expect(buy(other).refused).toBeUndefined();
  // These are the second and third refreshes; the fourth is refused.
  for (const _ of [2, 3]) ledger.client.request('WAR_SHENMISHOP', {});
  expect(ledger.ask('WAR_SHENMISHOP', {})).toEqual({ refused: Codes.noAttempts });
});

test('the featured hero comes with the last of the promised number of draws', () => {
  const { id, updateTime } = ledger.client.request('WAR_SHOPROLECHAX', {});
  const { condition, reward } = goods.find(id)!;
  expect(new Date(updateTime).getDay()).toBe(1);
  expect(updateTime).toBeGreaterThan(ledger.now);
  // Chance brings other heroes before the featured one.
  const drawn = Array.from({ length: condition / 10 }, () => ledger.ask('WAR_SHOPROLEREWARD', { clientParam: 10 }));
  expect(drawn[0]).toMatchObject({ dragon_coin: -900, hero_point: 100, hero: 10 });
  // The last hero of the last ten draws, written as a reward, must equal the featured row's
  // reward.
  expect(`[hero:${drawn.at(-1)!.answer.at(-1)}:1]`).toBe(reward);
  expect(ledger.client.request('WAR_SHOPROLECHAX', {})).toMatchObject({ num: 0 });
  expect(ledger.ask('WAR_SHOPROLEREWARD', { clientParam: 3 })).toEqual({ refused: Codes.malformed });
});

test('draws count towards the heroes of later weeks, and none are lost', () => {
  const featured = () => {
    const { id, num } = ledger.client.request('WAR_SHOPROLECHAX', {});
    return { ...goods.find(id)!, num };
  };
  const toWeekOf = (condition: number) => {
    // Moves on week by week until the featured row promises that number; it would never end if no
    // week had it.
    while (featured().condition !== condition) ledger.now += WEEK;
  };
  toWeekOf(100);
  for (let k = 0; k < 7; k++) ledger.ask('WAR_SHOPROLEREWARD', { clientParam: 10 });
  toWeekOf(50);
  // 70 draws exceed the promise of 50, so the count shows 49 and the next draw brings the hero.
  // That uses up 50 of 71 draws, which leaves 21.
  expect(featured().num).toBe(49);
  const { reward } = featured();
  expect(`[hero:${ledger.ask('WAR_SHOPROLEREWARD', { clientParam: 1 }).answer}:1]`).toBe(reward);
  expect(featured().num).toBe(21);
});

test('the pack of a VIP level is sold once, and only to players who have reached it', () => {
  ledger.give('[vip_exp:-1:100]');
  expect(ledger.client.request('WAR_VIP', {})).toEqual({ vipLv: 1, exp: 100, award: [] });
  expect(ledger.ask('WAR_VIPUSE', { vipLv: 1 })).toMatchObject({ gold: -360, dragon_coin: 100, highToken: 2 });
  expect(ledger.ask('WAR_VIPUSE', { vipLv: 1 })).toEqual({ refused: 100312 /* 已经售罄 */ });
  expect(ledger.ask('WAR_VIPUSE', { vipLv: 2 })).toEqual({ refused: 100313 /* 贵族等级不足 */ });
  expect(ledger.client.request('WAR_VIP', {})).toMatchObject({ award: [1] });
});

test('a refresh of the mystery shop resets daily limits, but not those of goods that are sold once for ever', () => {
  // Kind 1 is a daily limit, kind 2 one that never resets.
  const [daily, once] = [1, 2].map(
    (kind) => goods.all.find(({ shop_id, buy_type }) => shop_id === Halls.cabinet && buy_type === kind)!,
  );
  for (const { id, buy_number } of [daily, once]) {
    expect(buy(id, buy_number).refused).toBeUndefined();
    expect(buy(id).refused).toBe(100312 /* 已经售罄 */);
  }
  ledger.ask('WAR_SHENMISHOP', {});
  expect(buy(daily.id).refused).toBeUndefined();
  expect(buy(once.id).refused).toBe(100312 /* 已经售罄 */);
});

test('the opening sale has other goods each day', () => {
  eventsFeature.console.event(ledger.player, '14');
  const ofDay = (day: number) =>
    goods.all.find(({ shop_id, group }) => shop_id === Halls.openingSale && group === day)!.id;
  // Tries the goods of three days and returns the shop's group followed by the days that could be
  // bought; `[2, 2]` thus also proves that day 1 is over.
  const sold = () => {
    const days = [1, 2, 3].filter((day) => buy(ofDay(day)).refused === undefined);
    return [shopOf(Halls.openingSale).groupId, ...days];
  };
  expect(sold()).toEqual([1, 1]);
  ledger.now += 2 * HALF_A_DAY;
  expect(sold()).toEqual([2, 2]);
});

test('packs for a level are sold from that level on, for money as for gold', () => {
  const { player } = ledger;
  eventsFeature.console.event(player, '32+58');
  player.level = 20;
  // Orders for money take another request than purchases for gold, so the level has to be checked
  // on both ways.
  const order = (goodsId: number) => ledger.ask('ACTIVITTY_PAY', { shopId: Halls.levelPacks, goodsId }).refused;
  expect([3201, 3202].map(order)).toEqual([undefined, 100314 /* 现在没有这件商品 */]);
  expect([5802, 5803].map((id) => buy(id).refused)).toEqual([undefined, 100314 /* 现在没有这件商品 */]);
});
