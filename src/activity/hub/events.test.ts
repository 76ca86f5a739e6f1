/*
 * Plays events from the server's calendar to the client's windows, icons and red dots. Console
 * lines drive them: `event|` with numbers starts events, without numbers it ends them, and `pay|`
 * makes a payment. The tests that play events sign in, move the game's time past the first days,
 * start an event and let `prepare` fill the player's purse. They then compare `holdings` before
 * and after the taps, because only a count that has grown proves a reward. Client state sits in
 * shared instances such as `ActivityData.instance`, so time has to pass after each line before it
 * is read.
 */
import { expect, test, vi } from 'vitest';
import { lanes } from '../../../content/calendar';
import { type Deed, deeds } from '../../../content/tables/deeds';
import { halls } from '../../../server/activity/calendar';
import { countDeed } from '../../../server/core/deeds';
import { grant, pay } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { holdings } from '../../../test/ledger';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { ShopBuyShowPanel } from '../../core/anim/ShopBuyShowPanel';
import { CORE, UI_ID_ACTIVITY, UI_ID_HUODONG } from '../../core/constants';
import { fromFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Dialog } from '../../core/ui/Dialog';
import type { IconId } from '../../core/ui/places';
import { WayOut } from '../../core/ui/popup';
import { Button } from '../../engine/button';
import { type Component, closest } from '../../engine/component';
import { DAY, MINUTE, WEEK } from '../../engine/units';
import { features } from '../../features';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { EventWindow } from '../../widgets/events/EventWindow';
import { follow } from '../../widgets/visit';
import { HuoDongPHPanle } from '../chance/HuoDongPHPanle';
import { LuckCard } from '../festival/GoodLuckCards';
import { ActivityData } from './ActivityData';
import { ActivityDrawEvent } from './ActivityEvents';
import { HuoDong8Render } from './HuoDong8';
import { eventName, noteOf, type Offered, offered } from './OfferedData';

/**
 * These ids are also the part before the dot in the keys of `tabs`. If a window is missing here,
 * the events that have their only page in it fail the calendar test below, unless `alone` has
 * them.
 */
const windows = '232 233 234 247 255 256 260 261 266 269 270 272 276 277 278 279'.split(' ');
/** These events need more than taps. `festivals.test.ts` plays them. */
const fought = [33, 53, 54];
const HALF_HOUR = 30 * MINUTE;
/** The event whose gifts open after some time online. */
const PLAYED = 1026;
/** Milliseconds after which the client has asked for the server's time. */
const CLOCK = 31_000;

/**
 * Sends a console line and lets 200 ms pass, so that the answer has reached the client before the
 * caller reads its state.
 */
const say = async (game: Game, line: string) => {
  sendLine(line);
  await game.pass(200);
};
/**
 * Marks by goods id, as the pack test below shows them: 0 once a pack is paid and waits, 1 once it
 * is claimed. Undefined while the client has no record of the event.
 */
const marksOf = (hall: number) => ActivityData.instance.actList[hall]?.goodsMap;
/**
 * Empty while the event is off, but also while its gate is shut or another tab with the same
 * number goes before it.
 */
const tabsOf = (window: string, hall: number) => offered(window).filter((tab) => tab.hall === hall);
/** The tabs that features have in these windows, open or not. */
const tabsIn = (windows: string[]) =>
  features.flatMap(({ tabs = {} }) =>
    Object.entries(tabs).flatMap(([place, tab]) => (windows.includes(place.split('.')[0]) ? tab : [])),
  );

/** Gives the player what an event needs: payments, spending, finished tasks, and the goods that it takes. */
async function prepare(game: Game, hall = 0): Promise<void> {
  const { player } = game;
  const goods = ShopDefinition.instance.getShopBuyType(hall);
  // Pays for no more than two of the event's own goods. The payments for 1006 that follow don't
  // depend on the event.
  for (const { id } of goods.filter(({ rmb }) => rmb > 0).slice(0, 2)) await say(game, `pay|${id}`);
  for (let k = 0; k < 2; k++) await say(game, 'pay|1006');
  const prices = goods.map(({ price }) => price).filter((price) => price && !price.includes('drop'));
  const tokens = some({ eggHammer: 20, hd_xuyuan: 20, hd_zhuanpan: 20, gold: 1000000 });
  // Changes the server's player directly, in one turn of the world, instead of through requests of
  // the client.
  player.world.inTurn(() => {
    for (const price of [tokens, ...prices]) grant(player, price, 10);
    pay(player, '[gold:-1:100000]');
    for (const deed of Object.keys(deeds) as Deed[]) countDeed(player, deed, 1000);
    // No request is being answered here, so the changes have to be sent on their own. Otherwise
    // the client would learn of them only with its next answer.
    player.world.sendTold();
  });
  await game.pass(200);
  // Each payment has a receipt of its own.
  Alert.instance.hide();
}

/** Presses all buttons of the event's panel, green ones first, until the player has gained something. */
async function gains(game: Game, { idx }: Offered, window: string): Promise<boolean> {
  // Goods that the player didn't have count from 0. Using up a token is no gain in itself: if 20
  // hammers become 19 and a new item goes from 0 to 1, the item alone makes `hasMore` true.
  const before = holdings(game.player);
  const hasMore = () => Object.entries(holdings(game.player)).some(([name, count]) => count > (before[name] ?? 0));
  // An earlier tap may have taken the part off the screen. It is then passed over, but the goods
  // are still compared, since a reward may have come in the meantime.
  const tap = async (part: Component) => {
    if (game.placeOf(part)) await game.tap(part);
    return hasMore();
  };
  // The caller must have opened the tab already, or there is no current panel.
  const panel = game.find(EventWindow).curPanel!;
  // Finds the panel by its class among the parents, which leaves out buttons of the window around
  // the page.
  const isIn = (part: Component) => !!closest(part, panel.constructor as never);
  await game.pass(200);
  for (const day of game.findAll(HuoDong8Render)) if (await tap(day)) return true;
  // After a purchase, the same button may claim the reward. So each button is tried twice.
  const enabled = game.findAll(Button).filter((button) => isIn(button) && button.enabled);
  const buttons = [...enabled, ...enabled];
  // Kinds are read once, before the first tap, and equal ones keep their order. With a plain
  // button a and a claim button b, the list a, b, a, b becomes b, b, a, a. A button that turns
  // into a claim button after its first tap is thus claimed with its second.
  buttons.sort((a, b) => Number(b.kind === 'claim') - Number(a.kind === 'claim'));
  for (const button of buttons) {
    // Paid goods may be shown in a popup over the page.
    ShowRwPanel.instance.hide();
    if (await tap(button)) return true;
    // A draw may ask a question first, or need a card to be turned.
    for (const card of game.findAll(LuckCard)) if (await tap(card)) return true;
    // Whatever the tap has opened is answered and then hidden, so that it doesn't cover the next
    // button.
    for (const dialog of game.findAll(Dialog)) {
      const answers = game
        .findAll(Button)
        .filter((one) => closest(one, dialog.constructor as never) && !(one instanceof WayOut));
      // Tries the last button first. An answer may close its dialog, and the other answers are
      // then skipped because the dialog has no parent any more.
      for (const answer of answers.reverse()) if (dialog.parent && (await tap(answer))) return true;
      dialog.hide();
    }
    // Goods can arrive later than the tap, so a second passes before this button is given up.
    await game.pass(1000);
    if (hasMore()) return true;
    // The button may have led away from the page. The next ones need it on the screen again.
    if (!panel.parent) await game.open(window, idx);
  }
  return hasMore();
}

// Each window gets one game, in which its events run one after another. Tabs that bring nothing
// are gathered in `empty`, so that a failure names all of them and not just the first.
test.each(windows)(
  'each event of window %s opens, pays its goods, and can end while the player looks at it',
  async (window) => {
    const game = await play({ account: 'veteran' });
    // The first week has its own events.
    await game.away(WEEK + 1000);
    // The client notices the jump in time only when it asks for the server's time again.
    await game.pass(CLOCK);
    // A tab with a kind stands for all events of that kind, and a tab with a number for that one
    // event. Tabs with neither add nothing. Inside this test, the name hides the imported `halls`.
    const halls = tabsIn([window]).flatMap(({ kind, hall = [] }) =>
      kind ? ShopHallDefinition.instance.getShopBuyType(kind) : hall,
    );
    const seen: number[] = [];
    const empty: string[] = [];
    // Several tabs can belong to the same event. The set plays it once, and the inner loop visits
    // each of its tabs.
    for (const hall of new Set(halls)) {
      await say(game, `event|${hall}`);
      if (!tabsOf(window, hall).length) continue;
      seen.push(hall);
      await prepare(game, hall);
      if (hall === PLAYED) await game.away(HALF_HOUR);
      for (const tab of tabsOf(window, hall)) {
        const what = `${hall} in ${window}.${tab.idx}`;
        await game.open(window, tab.idx);
        // A window with a single page has no tabs.
        if (offered(window).length > 1) expect(game.texts(), what).toContain(eventName(tab));
        // Rankings and the events in `fought` are opened and checked for their names, but no goods
        // are asked of them.
        const isRanking = game.find(EventWindow).curPanel instanceof HuoDongPHPanle;
        if (!fought.includes(hall) && !isRanking && !(await gains(game, tab, window))) empty.push(what);
        for (const dialog of game.findAll(Dialog)) dialog.hide();
      }
      // The event must still have a tab after its goods are taken: with none, `[0]` is undefined
      // and the test fails here.
      await game.open(window, tabsOf(window, hall)[0].idx);
      // The event ends while the player looks at it. An error in the log fails the test.
      await say(game, 'event|');
      await game.pass(200);
    }
    // Events without an open tab are skipped silently. Without this check, a window that offers
    // nothing at all would pass.
    expect(seen.length).toBeGreaterThan(0);
    expect(empty).toEqual([]);
  },
  // The fullest window has forty events.
  240_000,
);

/**
 * Events with their own popups and windows: the icon that leads there, and the payments and taps until the player has
 * everything.
 */
const alone: [events: string, icon: IconId, ...steps: string[]][] = [
  ['22', '1.7', 'pay|2200', 'pay|2201'],
  ['1023', '1.18', 'pay|86001', '领取'],
  ['96', '1.16', 'pay|9601', '领取'],
  ['97', '1.16', 'pay|9701', '领取'],
  ['98', '1.16', 'pay|9801', '领取'],
  ['99', '1.16', '300'],
  ['100', '1.16', '280'],
  ['101', '1.16', '380'],
  ['1035+1036', '1.22', 'pay|1006', 'giftBtn', 'ground1', 'heroBtn'],
  ['1045', '1.24', 'btn1'],
  ['1046', '1.25', 'pay|104601'],
  ['74', '2.4', '领取', '领取', '领取', '领取'],
];

/** Popups that stay open when their event ends, by its icon. They say so, or have no button then. */
const staying: { [icon in IconId]?: string[] } = { '1.16': ['TimeLbaoModule'], '1.18': ['HuodLibPanel'] };

test('each event outside of the event windows has an icon, pays once, and closes its popups when it ends', async () => {
  const game = await play({ account: 'veteran' });
  // Some events begin on the game server's fourth day. On its sixth day the calendar has none of them.
  await game.away(5 * DAY);
  // The week's notice comes first.
  await game.pass(5000);
  const popups = () => game.findAll(Dialog).map((dialog) => dialog.constructor.name);
  // Messages and shown rewards aren't popups of the event itself. Left open, they would turn up in
  // `popups()` at the end.
  const closeNews = async () => {
    await game.pass(1000);
    for (const news of [Alert.instance, ShowRwPanel.instance]) news.hide();
  };
  const hasGained = async (run: () => Promise<void>) => {
    const before = holdings(game.player);
    await run();
    await closeNews();
    return Object.entries(holdings(game.player)).some(([name, count]) => count > (before[name] ?? 0));
  };
  for (const [events, icon, ...steps] of alone) {
    const { sign, way } = fromFeatures('topIcons', icon)!;
    for (const dialog of game.findAll(Dialog)) dialog.hide();
    // A sign of -1 means no icon, 0 a plain one and 1 one with a red dot. Several rows share icon
    // 1.16, so this also checks that the row before has left nothing behind.
    expect(sign(), events).toBe(-1);
    await say(game, `event|${events}`);
    expect(sign(), events).toBeGreaterThanOrEqual(0);
    follow(way);
    await prepare(game);
    // Other gifts need the player to stay online.
    await game.away(HALF_HOUR);
    await game.pass(CLOCK);
    await closeNews();
    let gained = false;
    for (const step of steps) {
      // Steps with a bar are console lines, the others are things to tap. Each step overwrites
      // `gained`, so the last one has to bring goods: for event 1023 that is the tap after the
      // payment.
      gained = await hasGained(() => (step.includes('|') ? say(game, step) : game.tap(step)));
    }
    expect(gained, events).toBe(true);
    expect(sign(), events).not.toBe(1);
    const goods = events.split('+').flatMap((hall) => ShopDefinition.instance.getShopBuyType(Number(hall)));
    // Claims all goods of the row once more by events of the client, without buttons, which may be
    // gone by now. The server must not pay a second time.
    const gainedAgain = await hasGained(async () => {
      for (const { shop_id: shopId, id: goodsId } of goods) {
        MvcEventDispatcher.dispatch(CORE, new ActivityDrawEvent({ shopId, goodsId }));
        await game.pass(200);
      }
    });
    await say(game, 'event|');
    expect(gainedAgain, events).toBe(false);
    expect(sign(), events).toBe(-1);
    expect(popups(), events).toEqual(staying[icon] ?? []);
  }
});

/** The road of chests is in the window of targets, and `targets.test.ts` opens them. */
const WAY = 103;

test('every event of the calendar has a page or an icon of its own', () => {
  const tabs = tabsIn(windows);
  // The test for `kind` itself matters: a tab without a kind would otherwise match any number that
  // `halls` doesn't know, as both sides would be undefined.
  const isPlayed = (id: number): boolean =>
    tabs.some(({ hall, kind }) => hall === id || (kind && kind === halls.find(id)?.s_type)) ||
    alone.some(([events]) => events.split('+').includes(String(id)));
  // A turn names its events before the colon, joined by plus signs, so a turn "74+96:3" would give
  // 74 and 96. Turns with nothing there are dropped, or they would count as event 0.
  const turns = lanes.flatMap((lane) => lane.split(' ').map((turn) => turn.split(':')[0]));
  const all = turns.flatMap((turn) => turn.split('+').filter(Boolean).map(Number));
  expect(all.filter((id) => id !== WAY && !isPlayed(id))).toEqual([]);
});

test('one channel never has some of the tabs, and stores that forbid payments get no icons for events', async () => {
  await play({ account: 'veteran' });
  const tabs = () => offered(UI_ID_HUODONG).map(({ idx }) => idx);
  const icons = () => (['0.4', '1.4'] as const).map((icon) => fromFeatures('topIcons', icon)!.sign() !== -1);
  expect(tabs()).toEqual([0, 2, 4, 5]);
  expect(icons()).toEqual([true, true]);
  // Tabs 2 and 5 have `notOn` for this channel in the hub's feature. `offered` checks it at each
  // call, so no new login is needed.
  Main.loginVars.pf = Main.PF_HUME;
  expect(tabs()).toEqual([4]);
  vi.stubGlobal('sysdata', { system: 'iOS' });
  Main.loginVars.pf = Main.PF_ZEB;
  expect(icons()).toEqual([false, false]);
  Main.loginVars.pf = Main.PF_KAV_MIN;
  // Icon 0.4 depends on `Main.is_sh` and icon 1.4 on `Main.showGold`, so one can stay while the
  // other goes.
  expect(icons()).toEqual([true, false]);
});

test('a sale is marked after each login until the player looks at it', async () => {
  const game = await play({ account: 'veteran' });
  await game.away(WEEK);
  await game.pass(CLOCK);
  // In the order of their tabs, 232.1 and 232.4, because `offered` sorts by number and `toEqual`
  // minds the order.
  const sales = [Halls.dailyPacks, Halls.openingSale] as number[];
  const calls = async () => {
    await say(game, `event|${sales.join('+')}`);
    await game.pass(CLOCK);
    return offered('232').flatMap((tab) => (sales.includes(tab.hall) && noteOf(tab) ? tab.hall : []));
  };
  expect(await calls()).toEqual(sales);
  // Tab 4 is the opening sale, and opening it clears its mark. The clock is set again in the next
  // `calls`, but `active3Bol` keeps the mark from coming back before the next login.
  await game.open(UI_ID_ACTIVITY, 4);
  expect(ShopData.instance.shopLists[Halls.openingSale]).toMatchObject(Array(3).fill({ group: 1 }));
  expect(await calls()).toEqual([Halls.dailyPacks]);
  await game.restart();
  expect(await calls()).toEqual(sales);
});

// The last number is the count of reward popups after the claim. Event 18 has none, while the
// flight of the goods is expected in each row.
test.each([
  [40, 4001, '247', 6, 1],
  [32, 3201, '234', 5, 1],
  [18, 1801, '232', 1, 0],
])('a pack of event %i is paid, claimed once, and flies in', async (shopId, goodsId, window, idx, popups) => {
  const game = await play({ account: 'veteran' });
  await game.away(WEEK);
  await game.pass(CLOCK);
  const hasDot = () => offered(window).some((tab) => tab.idx === idx && noteOf(tab));
  await say(game, `event|${shopId}`);
  await game.open(window, idx);
  await say(game, `pay|${goodsId}`);
  expect(marksOf(shopId)).toEqual({ [goodsId]: 0 });
  expect(hasDot()).toBe(true);
  const claim = () => MvcEventDispatcher.dispatch(CORE, new ActivityDrawEvent({ shopId, goodsId }));
  const flight = vi.spyOn(ShopBuyShowPanel, 'show');
  claim();
  await game.pass(200);
  expect(marksOf(shopId)).toEqual({ [goodsId]: 1 });
  expect(hasDot()).toBe(false);
  expect(game.findAll(ShowRwPanel)).toHaveLength(popups);
  expect(flight).toHaveBeenCalled();
  // Takes away the earlier messages, so that the count at the end has only the one about the
  // second claim.
  game.toasts();
  claim();
  await game.pass(200);
  expect(game.toasts().length).toBe(1);
});

test('a purchase brings a gift on each of seven days, and a tap on any other day shows its gift', async () => {
  const game = await play({ account: 'veteran' });
  await game.away(WEEK);
  await game.pass(CLOCK);
  await say(game, `event|${Halls.weekGifts}`);
  await game.open(UI_ID_HUODONG, 6);
  const tapDay = async (day: number) => {
    for (const dialog of game.findAll(Dialog)) dialog.hide();
    await game.tap(game.findAll(HuoDong8Render).find(({ data }) => data.group === day)!);
    await game.pass(200);
    return game.findAll(Dialog).map((dialog) => dialog.constructor.name);
  };
  // A claim opens the first of these panels, while a mere look at a day's gift opens the second.
  const [claimed, told] = [['ShowRwPanel'], ['ShowRewardPanel']];
  expect(await tapDay(1)).toEqual(told);
  await say(game, 'pay|22501');
  // The taps run from left to right. Day 2 isn't due yet, day 1 pays, and a second tap on day 1
  // only shows the gift again.
  expect([await tapDay(2), await tapDay(1), await tapDay(1)]).toEqual([told, claimed, told]);
  await game.midnight();
  // Midnight makes day 2 due, and day 3 still has to wait.
  expect([await tapDay(3), await tapDay(2)]).toEqual([told, claimed]);
});
