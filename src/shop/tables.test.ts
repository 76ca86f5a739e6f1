/*
 * Checks how the shop, hall, tier, bonus and scratch card data turn raw config rows into what the
 * game shows. A test first puts its rows in place with `setTables` and only then asks for an
 * `instance`, because classes such as `ShopDefinition` and `GuagualeDefinition` read their rows
 * while they are constructed. Server state is faked by writing straight into `ActivityData`,
 * `RoleData`, `HdAddData` and `ServerClock`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { setTables } from '../../test/tables';
import { ActivityData } from '../activity/hub/ActivityData';
import { HdAddData } from '../activity/periods/HdAddData';
import { HdAddDefinition } from '../activity/periods/tables';
import { ServerClock } from '../core/time/ServerClock';
import { forgetSingles } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { GuaGualeData } from './offers/GuaGualeData';
import { GuagualeDefinition, ShopDefinition, ShopHallDefinition, ShopPlatformDefinition } from './tables';
import { BtVipData } from './tiers/BtVipData';
import { VipPowerDefinition } from './vip/tables';
import { VipData } from './vip/VipData';

// Without this, an instance built from the rows of an earlier test would answer for the next one.
beforeEach(forgetSingles);
afterEach(() => {
  // The channel test writes these globals with `Object.assign`, and they would outlive it.
  globalThis.pf = globalThis.NAKpf = globalThis.isH5 = undefined;
});

const ids = (rows: { id: number }[]): number[] => rows.map(({ id }) => id);

test('goods of a shop are sorted by rank, or by number in some shops', () => {
  // Three goods per shop with the ranks 5, 9 and 0, the first in group 1 and the others in group
  // 2.
  const goods = (shop_id: number, first: number) =>
    [5, 9, 0].map((sort, k) => ({ id: first + k, shop_id, sort, group: k ? 2 : 1 }));
  setTables({
    shop_hall: [{ id: 40, s_type: 28 }],
    shop_list: [...goods(3, 301), ...goods(27, 2701), ...goods(40, 4001), ...goods(1016, 5001)],
  });
  const shops = ShopDefinition.instance;
  // By rank, 302 (9) precedes 301 (5), and 303 falls back to its id because its rank is 0. Shop 27
  // is sorted by id itself, shop 40 through its kind 28. Shop 1016 goes by id only within a group,
  // so here its rank counts.
  expect([3, 27, 40, 1016].map((shop) => ids(shops.getShopBuyType(shop)))).toEqual([
    [302, 301, 303],
    [2701, 2702, 2703],
    [4001, 4002, 4003],
    [5002, 5001, 5003],
  ]);
  expect(ids(shops.getShopBuyType1(3, 2))).toEqual([302, 303]);
});

test.each([
  [{}, [1, 2, 3, 4, 5, 6]],
  [{ pf: '2334' }, [1, 3, 4, 5, 6]],
  [{ pf: '20001' }, [1, 2]],
  [{ pf: '20001', isH5: true }, [1, 2, 6]],
  [{ pf: '20010', NAKpf: 'G', isH5: true }, [1, 2, 3]],
  [{ pf: '20010', NAKpf: 'M', isH5: true }, [1, 2, 4]],
  [{ pf: '20010' }, [1, 2, 5]],
])('a page with %o sells the packs of its channel', (page, sold) => {
  // The ids follow the position: 1 costs exactly the limit of 648, 2 is above it, and 3 to 6
  // belong to the editions 3, 4, 5 and 2.
  setTables({
    shop_list: [{ rmb: 648 }, { rmb: 1000 }, ...[3, 4, 5, 2].map((tw_client) => ({ tw_client }))].map((row, k) => ({
      id: k + 1,
      shop_id: 10,
      ...row,
    })),
  });
  Object.assign(globalThis, page);
  expect(ids(ShopDefinition.instance.getShopBuyType(10))).toEqual(sold);
});

test('halls can be found by their kind, and goods by their name on a platform', () => {
  setTables({
    shop_hall: [
      { id: 44, s_type: 18, function: 7 },
      { id: 18, s_type: 18 },
      { id: 20, s_type: 18, function: -1 },
    ],
    shop_platform: [{ shop_list_id: 1001, type: 320, pid: 'small' }],
  });
  const halls = ShopHallDefinition.instance;
  // Hall 18 is missing because it has a tab of its own, which leaves it without a kind. The ids
  // come in ascending order although 44 is the first row.
  expect(halls.getShopBuyType(18)).toEqual([20, 44]);
  // A function of -1 and an unknown hall both give 0.
  expect([44, 20, 99].map((id) => halls.getFunction(id))).toEqual([7, 0, 0]);
  expect([320, 321].map((channel) => ShopPlatformDefinition.instance.getPlatFormID(1001, channel))).toEqual([
    'small',
    undefined,
  ]);
});

test.each([
  [undefined, 4, ''],
  [2, 4, 'boats 5'],
  [3, 4 + 5 + 2, 'boats 2'],
  [4, 4 + 5 + 2, 'mines 1'],
])('with tier %s, a player can buy %s boats', (group, times, text) => {
  setTables({
    vip_permission: [
      { id: 8, name: 'boats {0}', base_num: 3, vip_2_num: 4, tq_1: 5, tq_2: 2, tq_3: -1 },
      { id: 12, name: 'mines {0}', tq_3: 1 },
    ],
  });
  RoleData.instance.vip = 2;
  // `group` is one above the tier: 3 means tier 2, and a missing group means tier 0. The count
  // then adds up the tiers, 4 + 5 + 2, while the text names only the number of the current tier. A
  // -1, as in `tq_3`, adds nothing and gives no text.
  ActivityData.instance.actList[1024] = { shopId: 1024, group };
  const powers = VipPowerDefinition.instance;
  expect(VipData.instance.getTimesBuy(8)).toBe(times);
  expect(powers.getTqTexts(BtVipData.instance.tqLevel)).toBe(text);
  expect(ids(VipData.instance.list2)).toEqual([8, 12]);
});

test('a bonus period changes the number of daily attempts while it runs', () => {
  setTables({
    vip_permission: [{ id: 9, base_num: 30 }],
    hd_play: [{ id: 1, type: 3, effect1: 10 }],
  });
  const { instance } = VipData;
  ServerClock.instance.mvcTime = 5000;
  const until = (endTime: number) => {
    const bonus = HdAddDefinition.instance.getVo(3);
    // The entry of type 4 is running in both calls, so its 99 would show up if the type were
    // ignored.
    HdAddData.instance.addList = [
      { ...bonus, type: 4, effect1: 99, endTime: 6 },
      { ...bonus, endTime },
    ];
    return instance.getTimesBase(9);
  };
  expect(instance.getTimesBase(9)).toBe(30);
  // At the clock's 5000, an end at 6 is still ahead, and the 10 replaces the base of 30. An end at
  // 5 is already over.
  expect(until(6)).toBe(10);
  expect(until(5)).toBe(30);
});

test.each([
  [[], 2, 10],
  [['5;20'], 2, 20],
  [['3', '1;4'], 1, 10],
])('scratch cards with the factors %o promise %i to %i times their prize', (bets, min, max) => {
  setTables({ guaguale: bets.map((bet, k) => ({ id: k + 1, shop_list_id: k + 1, bet })) });
  const cards = GuagualeDefinition.instance;
  // The bounds 2 and 10 hold even without cards. The factors 3, 1 and 4 lower the minimum to 1 but
  // leave the maximum at 10.
  expect(cards.betMin).toEqual(min);
  expect(cards.betMax).toEqual(max);
  ActivityData.instance.actList[1049] = { shopId: 1049, goodsMap: { 2: 1 } };
  expect(cards.getList().map((card) => GuaGualeData.instance.hasTaken(card))).toEqual(
    [false, true].slice(0, bets.length),
  );
});
