/*
 * Lets the server send pushes about dots, icons and goods, and checks what arrives in the stores
 * and how often the views are told. `game.hear` sends a push, and a short `game.pass` gives the
 * client time to handle it. Counters such as `update` matter as much as the values, since views
 * look again only when these rise. Each handled message also plans an update of its own through
 * `refreshSoon`, which is why some counts are checked only against a limit.
 */
import { describe, expect, test, vi } from 'vitest';
import { type Game, play } from '../../../test/game';
import type { PushName } from '../../../test/pushes';
import { Periods } from '../../config/periods';
import { CountryData } from '../../country/CountryData';
import { MINUTE, SECOND } from '../../engine/units';
import { BottomUiModule } from '../../mainscene/bars/BottomUiModule';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { VipDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { SCENE_ID_HOME } from '../constants';
import { feature, features, setFeatures } from '../feature';
import { BindUtil } from '../mvc/data';
import { HongDianData } from './HongDianData';

test('the server lights red dots, and features put them out', async () => {
  const game = await play();
  // The loop below may delete while it runs, because `delHongdian` puts a new array in place and
  // leaves the one being walked through unchanged.
  const store = HongDianData.instance;
  // This turns off the dots that were on since the login, for example for a letter.
  for (const lit of store.hongDianList) store.delHongdian(lit);
  const asked: number[] = [];
  // Added behind the present features, which must stay in the list. `asked` then shows which
  // handlers the pushes have called.
  setFeatures([...features(), feature({ redDots: { 21: () => asked.push(21) }, icons: { 6: () => asked.push(6) } })]);
  const hear = async (event: PushName, data: unknown) => {
    game.hear(event, data);
    await game.pass(20);
    return store.hongDianList;
  };
  // A dot that is already on isn't added twice, and later pushes add to the list instead of
  // replacing it. An empty push turns nothing off, and data that isn't an array is ignored.
  expect(await hear('HongDianEvent', [3, 21, 3])).toEqual([3, 21]);
  expect(await hear('HongDianEvent', [5])).toEqual([3, 21, 5]);
  expect(await hear('HongDianEvent', [])).toEqual([3, 21, 5]);
  expect(await hear('HongDianEvent', { 7: 7 })).toEqual([3, 21, 5]);
  store.delHongdian(21);
  store.addHongdian(3);
  // Taken after the two calls above, so that the rise of `update` further down has to come from
  // the later changes.
  const before = [store.update, store.iconUpdate];
  store.addHongdian(28);
  expect(store.hongDianList).toEqual([3, 5, 28]);

  // Unlike the dots, icons are replaced as a whole by each push, so number 9 is gone after the
  // second one.
  await hear('IconInfoEvent', [{ id: 9, status: 1 }]);
  await hear('IconInfoEvent', [{ id: 6, status: -1 }]);
  expect(store.getIconInfo(9)).toBeUndefined();
  expect(store.getIconInfo(6)?.status).toBe(-1);
  expect(asked).toEqual([21, 6]);
  // The exact number isn't fixed, as the pushes also plan updates by themselves. `iconUpdate`
  // rises only once for each icon push, so it can be counted.
  expect(store.update).toBeGreaterThan(before[0]);
  expect(store.iconUpdate).toBe(before[1] + 2);
});

describe('red dots are updated by themselves', () => {
  const bonusOf = (game: Game) => !!game.find(BottomUiModule).recruitBtn.getChildByLabel('bonus');

  test('after a message of the server, and when the time that it has named is over', async () => {
    const game = await play();
    await game.open(SCENE_ID_HOME);
    expect(bonusOf(game)).toBe(false);
    game.hear('HdAddEvent', { [Periods.recruitment]: Date.now() + 10 * SECOND });
    // The messages come every 50 ms, faster than the least pause of 150. The dot must appear all
    // the same: a planned update keeps its time and isn't put off by the next message.
    for (let k = 0; k < 6; k++) {
      await game.pass(50);
      game.hear('HongDianEvent', []);
    }
    expect(bonusOf(game)).toBe(true);
    await game.pass(8 * SECOND);
    expect(bonusOf(game)).toBe(true);
    // The time ends after 10 seconds, and `refreshAfter` adds one more for clocks that count whole
    // seconds. The dot is still on after about 8.3 seconds and has to be off after about 12.3.
    await game.pass(4 * SECOND);
    expect(bonusOf(game)).toBe(false);
  });

  test('once for messages that come together, and hardly ever while nothing happens', async () => {
    const game = await play({ account: 'day14' });
    await game.open(SCENE_ID_HOME);
    await game.pass(5 * SECOND);
    const looks = vi.fn();
    BindUtil.bindSetter(looks, HongDianData.instance, 'update');
    // All ten fall into the same moment. The first plans an update, and the others find one that
    // is due no later than their own, so they plan nothing.
    for (let k = 0; k < 10; k++) game.hear('HdAddEvent', {});
    await game.pass(100);
    expect(looks).toHaveBeenCalledOnce();
    // About two answers with the server's time fall into this minute. Together with the update
    // counted above that makes about three, so the limit of 5 leaves a little room.
    await game.pass(MINUTE);
    // The client asks for the server's time every half minute, and each answer updates the dots.
    expect(looks.mock.calls.length).toBeLessThanOrEqual(5);
  });
});

test('totals that the server changes without a toast reach the features that keep them', async () => {
  const game = await play();
  const change = (type: string, itemId: number, number: number) => ({ pid: 1, type, itemId, number });
  // What `itemId` says depends on the type. It is the level for `vip_exp` and `fish`, and it
  // chooses between two values for `ploy_res`: 17 sets `ploy_res1` and 18 sets `value`. For
  // `lord_exp` the 9 leaves the player's level at 1.
  game.hear('GoodsChangeEvent', [
    change('gold', 0, 77),
    change('lord_exp', 9, 5),
    change('vip_exp', 15, 300),
    change('ploy_res', 17, 4),
    change('ploy_res', 18, 6),
    change('fish', 3, 40),
  ]);
  await game.pass(20);
  const [role, shop, country] = [RoleData.instance, ShopData.instance, CountryData.instance];
  expect(role.gold).toBe(77);
  expect(role.exp).toBe(5);
  expect(role.level).toBe(1);
  expect(role.vip).toBe(15);
  expect(VipData.instance.vipExp).toBe(300);
  expect(shop.value).toBe(6);
  expect(shop.ploy_res1).toBe(4);
  expect(country.fishLv).toBe(3);
  expect(country.fishExp).toBe(40);
  expect(country.ziyunUpdate).toBe(1);
  // `GoodsChangeCommand` makes no use of what `setTotal` returns, so none of these gains is shown
  // to the player.
  expect(game.toasts()).toEqual([]);
});

test('the VIP window follows the player’s level, and shows the experience for the next one', async () => {
  const game = await play();
  const data = VipData.instance;
  data.Vip = Object.assign(VipDefinition.instance.getVo(1), { exp: 0 });
  const seen: (number | undefined)[][] = [];
  // Reads the values at the moment when `update` rises. A level or experience written only after
  // that would show up here as an old value.
  BindUtil.bindSetter(() => seen.push([data.Vip?.level, data.Vip?.exp, data.Vip?.next_level]), data, 'update');
  for (const [itemId, number] of [
    [3, 1200],
    [15, 600000],
  ]) {
    game.hear('GoodsChangeEvent', [{ pid: 1, type: 'vip_exp', itemId, number }]);
    await game.pass(20);
  }
  const { next_level } = VipDefinition.instance.getVo(4);
  // Only the last two entries count, because more updates may come before them. Each push must
  // have led to an entry in which level and experience already fit together.
  expect(seen.slice(-2)).toEqual([
    [3, 1200, next_level],
    [15, 600000, next_level],
  ]);
});
