/*
 * Plays whole purchases in a simulated game: opening a window, tapping, booking the payment
 * through a console line and checking the player's data. The helpers let game time pass after each
 * step, because replies and panels need it. Each test starts its own game and takes the singletons
 * or balances it compares from there.
 */
import { expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { ActivityData } from '../../activity/hub/ActivityData';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { UI_ID_FIRST_RECHARGE, UI_ID_GUAGUALE, UI_ID_ZHKOUCHZH } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ShopDefinition } from '../tables';
import { FristRechargeData, TIERS } from './FristRechargeData';
import { FristRechargePopPanel } from './FristRechargePopPanel';
import { FristRechargeDrawEvent } from './OfferEvents';
import { ZhkChzhData } from './ZhkChzhData';
import { ZhkChzhModule } from './ZhkChzhModule';

const say = async (game: Game, line: string) => {
  sendLine(line);
  await game.pass(300);
};
/** Books a payment, and closes the message about it. */
const pay = async (game: Game, goods: number) => {
  // The payment doesn't depend on a tap: the console line books the goods with the given id
  // directly.
  await say(game, `pay|${goods}`);
  await game.pass(1000);
  Alert.instance.hide();
};
const closeAll = async (game: Game) => {
  // Several reward panels may be open at once, so all of them are hidden.
  for (const panel of game.findAll(ShowRwPanel)) panel.hide();
  await game.pass(500);
};

test('the first recharge pays its gifts day by day, each once, and is gone when all are claimed', async () => {
  const game = await play({ account: 'veteran' });
  const its = FristRechargeData.instance;
  const tier = its.getShopList(1);
  await game.open(UI_ID_FIRST_RECHARGE);
  const panel = game.find(FristRechargePopPanel);
  // The order is pay, claim, claimed. Each expectation below has exactly one `true`, since the
  // three buttons stand for states that exclude each other.
  const buttons = () => [panel.payBtn, panel.claimBtn, panel.claimedBtn].map(({ visible }) => visible);
  expect(buttons()).toEqual([true, false, false]);
  await pay(game, tier[0].id);
  await game.tap('68元档');
  expect(buttons()).toEqual([false, true, false]);
  expect(its.getDrawableIds(1)).toEqual([tier[0].id]);
  await game.tap('claimBtn');
  await closeAll(game);
  expect(buttons()).toEqual([false, false, true]);
  expect(its.getNote(1)).toBe(false);
  expect(its.getBolAll()).toBe(true);
  // The other tiers are still for sale.
  await game.tap('6元档');
  expect(buttons()).toEqual([true, false, false]);
  // Paying opened only the gift of the first day. The second one, `tier[1]`, can be claimed after
  // midnight.
  await game.midnight();
  expect(its.getDrawableIds(1)).toEqual([tier[1].id]);

  // The other two tiers are paid a day later than tier 1. Two more midnights make their third
  // gifts due, and tier 1 then has its second and third gifts waiting, so one claim can carry
  // several ids.
  for (const other of [0, 2]) await pay(game, its.getShopList(other)[0].id);
  await game.midnight();
  await game.midnight();
  for (const one of TIERS) {
    // This is checked before each claim: the offer has to stay until the last tier is claimed.
    expect(its.getBolAll()).toBe(true);
    MvcEventDispatcher.dispatch(UI_ID_FIRST_RECHARGE, new FristRechargeDrawEvent({ ids: its.getDrawableIds(one) }));
    await game.pass(500);
    await closeAll(game);
  }
  expect(its.getBolAll()).toBe(false);
});

test('a payment for one tier of the first recharge opens the gifts of this tier', async () => {
  const game = await play({ account: 'veteran' });
  const its = FristRechargeData.instance;
  await pay(game, its.getShopList(1)[0].id);
  // The other tiers must stay empty, so the lengths are compared for all three and not just for
  // the paid one.
  expect([0, 1, 2].map((tier) => its.getDrawableIds(tier).length)).toEqual([0, 1, 0]);
});

test('during a bonus, a pack of star coins brings more of them', async () => {
  const game = await play({ account: 'veteran' });
  // The event has to run before the window is opened, so that the cells are drawn with its factor.
  await say(game, `event|${Halls.doubleStarCoins}`);
  const before = RoleData.instance.xingbi;
  await game.open(UI_ID_ZHKOUCHZH);
  expect(ZhkChzhData.instance.getShopNum()).toBe(2);
  // Seven packs leave the last row one short, which is the case where the largest pack is drawn
  // wider.
  expect(game.find(ZhkChzhModule).list.cells).toHaveLength(7);
  await game.tap('30元');
  // The test has no cashier, so the payment is booked by hand.
  const [more] = ShopDefinition.instance.getShopBuyType1(1046, 2);
  await pay(game, more.id);
  // The pack for 30 brings 30 * 200 = 6000 star coins, and the event doubles them to 12000.
  expect(RoleData.instance.xingbi - before).toBe(12000);
});

test('only one of three scratch cards can be bought, and its win is multiplied as shown', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_GUAGUALE);
  const before = RoleData.instance.gold;
  // The tap is needed although the payment is booked by hand: it sets the window's pending goods,
  // without which no reward panel would open.
  await game.tap('viewBag1');
  await pay(game, 104902);
  const { rate = 0 } = ActivityData.instance.actList[Halls.scratchCards]!;
  expect(rate).toBeGreaterThanOrEqual(2);
  // The card's own 1500 gold is paid times the rate. The rate isn't fixed, so it is read from the
  // activity instead of being written here.
  expect(RoleData.instance.gold - before).toEqual(1500 * rate);
  expect(game.find(ShowRwPanel).lblTimes.text).toEqual(String(rate));
  await closeAll(game);
  await game.tap('viewBag0');
  // With one card bought, a tap on another returns at once and leaves no message.
  expect(game.toasts()).toEqual([]);
});
