import { expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { sendLine } from '../../widgets/console/ConsoleEvents';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ActivityData } from './ActivityData';
import { ActivityDrawEvent } from './ActivityEvents';
import { nameOf, noteOf, offered } from './OfferedData';

const windows = ['232', '234', '247', '255', '256', '260', '261', '276', '277', '278', '279'];
/** Eggs have the goods of the hub's; the others bring drops, or what rows of their own tell. */
const withoutGoods = [33, 53, 55, 65, 85, 113];
const start = async (game: Game, which: number | string) => {
  sendLine(`event|${which}`);
  await game.pass(200);
};
const marksOf = (hall: number) => ActivityData.instance.actList[hall]?.goodsMap;

test('each event, started alone, has its tab and opens there with something in it', async () => {
  const game = await play({ account: 'veteran' });
  const halls = Object.values(ShopHallDefinition.instance.list).filter(({ type }) => type === 0);
  for (const { id } of halls) {
    await start(game, id);
    for (const window of windows) {
      const tab = offered(window).find(({ hall }) => hall === id);
      if (!tab) continue;
      await game.open(`${window}.${tab.idx}`);
      expect(game.texts(), `${id} in ${window}`).toContain(nameOf(tab));
      if (withoutGoods.includes(id)) continue;
      expect(ShopDefinition.instance.getShopBuyType(id).length, `goods of ${id}`).toBeGreaterThan(0);
    }
  }
});

test('a pack is paid, and claimed once', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, 47);
  sendLine('pay|4701');
  await game.pass(200);
  expect(marksOf(47)).toEqual({ 4701: 0 });
  expect(offered('247').map((tab) => [tab.idx, noteOf(tab)])).toContainEqual([11, true]);
  const claim = () => MvcEventDispatcher.dispatch(CORE, new ActivityDrawEvent({ shopId: 47, goodsId: 4701 }));
  claim();
  await game.pass(200);
  expect(marksOf(47)).toEqual({ 4701: 1 });
  expect(game.find(ShowRwPanel)).toBeTruthy();
  game.toasts();
  claim();
  await game.pass(200);
  expect(game.toasts().length).toBe(1);
});
