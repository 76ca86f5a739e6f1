import { expect, test, vi } from 'vitest';
import { type Game, play } from '../../../test/game';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ServerClock } from '../../core/time/ServerClock';
import { RoleData } from '../../player/RoleData';
import { ShopExchangeInfoEvent } from '../../shop/ShopEvents';
import { sendLine } from '../../widgets/console/ConsoleEvents';
import { ClaimRow } from '../../widgets/goods/ClaimRow';

async function begin(hall: number, tab: number): Promise<Game> {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${hall}`);
  await game.pass(300);
  await game.open(`247.${tab}`);
  await game.pass(300);
  return game;
}

test('packs of a group share a limit, and the one that the player has leafed to stays', async () => {
  const game = await begin(61, 3);
  const first = () => game.findAll(ClaimRow)[0] as ClaimRow & { nextBtn: any };
  const [name, other] = [first().data.name, '惊喜礼包·小乙'];
  await game.tap(first().nextBtn);
  for (const left of [2, 1, 0]) {
    expect([first().data.name, first().nextBtn.visible]).toEqual([other, true]);
    await game.tap(first().btn);
    await game.pass(300);
    expect(first().limitLb.text).toContain(`${3 - left}/3`);
  }
  expect([first().btn.visible, first().nextBtn.visible, first().claimed.visible]).toEqual([false, false, true]);
  // Nor does the server sell the other one.
  expect(name).toBe('惊喜礼包·小甲');
  const { gold } = RoleData.instance;
  game.toasts();
  MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId: 61, goodsId: 6101, num: 1 }));
  await game.pass(300);
  expect([RoleData.instance.gold, game.toasts()]).toEqual([gold, ['现在没有这件商品']]);
});

test('a day’s packs can be seen before, and bought from that day on', async () => {
  const game = await begin(59, 10);
  const rows = () => game.findAll(ClaimRow).map(({ btn, note }) => [btn.visible, note.text]);
  expect(rows()).toEqual([
    [true, ''],
    [true, ''],
  ]);
  await game.tap('第2天');
  expect(rows()[0]).toEqual([false, '尚未到日子']);
  vi.setSystemTime(new Date(ServerClock.instance.mvcTime).setHours(23, 59, 40));
  await game.pass(60_000);
  await game.open('247.10');
  await game.pass(300);
  expect([game.findAll(ClaimRow)[0].data.group, ...rows()[0]]).toEqual([2, true, '']);
});

test('of special offers one is looked at, and bought while it lasts', async () => {
  const game = await begin(38, 5);
  const { gold } = RoleData.instance;
  await game.tap('丙选');
  expect(game.texts()).toContain('永久限购 0/1');
  await game.tap('1100');
  await game.pass(300);
  expect([gold - RoleData.instance.gold, game.texts().includes('永久限购 1/1')]).toEqual([1100, true]);
  expect(game.texts()).not.toContain('1100');
});
