import { expect, test } from 'vitest';
import { type Deed, deeds } from '../../../content/tables/deeds';
import { did } from '../../../server/core/deeds';
import { grant, pay } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { holdings } from '../../../test/ledger';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { WayOut } from '../../core/ui/popup';
import { Button } from '../../engine/button';
import { type Component, closest } from '../../engine/component';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { sendLine } from '../../widgets/console/ConsoleEvents';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { EventWindow } from '../../widgets/events/EventWindow';
import { LuckCard } from '../festival/GoodLuckCards';
import { ActivityData } from './ActivityData';
import { ActivityDrawEvent } from './ActivityEvents';
import { HuoDongPHPanle } from './HuoDongPHPanle';
import { nameOf, noteOf, type Offered, offered } from './OfferedData';

const windows = ['232', '234', '247', '255', '256', '260', '261', '276', '277', '278', '279'];
/** A hill, a beach and a beast ask for more than touches: `festivals.test.ts` plays them. */
const fought = [33, 53, 54];
const WEEK = 7 * 24 * 60 * 60 * 1000;
/** So long it takes until the client has asked for the time. */
const CLOCK = 31_000;

const say = async (game: Game, line: string) => {
  sendLine(line);
  await game.pass(200);
};
const marksOf = (hall: number) => ActivityData.instance.actList[hall]?.goodsMap;
const tabsOf = (window: string, hall: number) => offered(window).filter((tab) => tab.hall === hall);

/** What an event asks for: payments, spending, deeds, and whatever it takes in exchange. */
async function prepare(game: Game, hall: number): Promise<void> {
  const { player } = game;
  const goods = ShopDefinition.instance.getShopBuyType(hall);
  for (const { id } of goods.filter(({ rmb }) => rmb > 0).slice(0, 2)) await say(game, `pay|${id}`);
  for (let k = 0; k < 2; k++) await say(game, 'pay|1006');
  const prices = goods.map(({ price }) => price).filter((price) => price && !price.includes('drop'));
  const tokens = '[item:108:20];[hd_xuyuan:-1:20];[hd_zhuanpan:-1:20];[gold:-1:1000000]';
  player.world.inTurn(() => {
    for (const price of [tokens, ...prices]) grant(player, price, 10);
    pay(player, '[gold:-1:100000]');
    for (const deed of Object.keys(deeds) as Deed[]) did(player, deed, 1000);
    player.world.sendTold();
  });
  await game.pass(200);
}

/** Presses all that the event's panel has, green buttons first, until the player has gained something. */
async function gains(game: Game, { idx }: Offered, window: string): Promise<boolean> {
  const before = holdings(game.player);
  const hasMore = () => Object.entries(holdings(game.player)).some(([name, count]) => count > (before[name] ?? 0));
  const tap = async (part: Component) => {
    if (game.placeOf(part)) await game.tap(part);
    return hasMore();
  };
  const panel = game.find(EventWindow).curPanel!;
  const isIn = (part: Component) => !!closest(part, panel.constructor as never);
  await game.pass(200);
  // What is bought may then be claimed at the same place.
  const enabled = game.findAll(Button).filter((button) => isIn(button) && button.enabled);
  const buttons = [...enabled, ...enabled];
  buttons.sort((a, b) => Number(b.kind === 'claim') - Number(a.kind === 'claim'));
  for (const button of buttons) {
    if (await tap(button)) return true;
    // It asks, or there is a card to turn.
    for (const card of game.findAll(LuckCard)) if (await tap(card)) return true;
    for (const dialog of game.findAll(Dialog)) {
      const answers = game
        .findAll(Button)
        .filter((one) => closest(one, dialog.constructor as never) && !(one instanceof WayOut));
      for (const answer of answers.reverse()) if (dialog.parent && (await tap(answer))) return true;
      dialog.hide();
    }
    await game.pass(1000);
    if (hasMore()) return true;
    if (!panel.parent) await game.open(`${window}.${idx}`);
  }
  return hasMore();
}

test.each(windows)(
  'each event of window %s opens, gives what it promises, and ends before the player’s eyes',
  async (window) => {
    const game = await play({ account: 'veteran' });
    // The first week has events of its own.
    await game.away(WEEK + 1000);
    await game.pass(CLOCK);
    const halls = Object.values(ShopHallDefinition.instance.list).map(({ id }) => id);
    const seen: number[] = [];
    const empty: string[] = [];
    for (const hall of halls) {
      await say(game, `event|${hall}`);
      if (!tabsOf(window, hall).length) continue;
      seen.push(hall);
      await prepare(game, hall);
      for (const tab of tabsOf(window, hall)) {
        const what = `${hall} in ${window}.${tab.idx}`;
        await game.open(`${window}.${tab.idx}`);
        expect(game.texts(), what).toContain(nameOf(tab));
        const isRanking = game.find(EventWindow).curPanel instanceof HuoDongPHPanle;
        if (!fought.includes(hall) && !isRanking && !(await gains(game, tab, window))) empty.push(what);
        for (const dialog of game.findAll(Dialog)) dialog.hide();
      }
      await game.open(`${window}.${tabsOf(window, hall)[0].idx}`);
      // It ends under the player's finger: an error that this logs fails the test.
      await say(game, 'event|');
      await game.pass(200);
    }
    expect(seen.length).toBeGreaterThan(0);
    expect(empty).toEqual([]);
  },
);

test('a pack is paid, and claimed once', async () => {
  const game = await play({ account: 'veteran' });
  await say(game, 'event|47');
  await say(game, 'pay|4701');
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
