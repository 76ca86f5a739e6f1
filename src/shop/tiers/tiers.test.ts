/*
 * Plays two scenarios against a running game, with payments sent as console lines. The first
 * follows a tier through payment, claim and midnight and then buys the second tier; the second
 * taps goods in a shop before and after the needed level is reached. The steps within each test
 * build on one another, so their order matters.
 */
import { expect, test } from 'vitest';
import { allowance } from '../../../server/core/attempts';
import { play } from '../../../test/game';
import { holdings } from '../../../test/ledger';
import { Attempts } from '../../config/attempts';
import { sendLine } from '../../console/ConsoleEvents';
import { POP_ID_HD_BIMTQ, UI_ID_BTGMSHOP } from '../../core/constants';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { EnumShopState } from '../ShopData';
import { ShopDefinition } from '../tables';
import { VipData } from '../vip/VipData';
import { BtVipData } from './BtVipData';
import { BtVipPanel } from './BtVipPanel';
import { TierCard } from './tierCards';

const RECHARGE = 10;

test('a paid tier pays at once and every day, and the second tier adds attempts', async () => {
  const game = await play({ account: 'veteran' });
  const { player } = game;
  const its = BtVipData.instance;
  const { none, can, hav } = EnumShopState;
  // Takes the index of a tier, not its id. It lets game time pass for the payment to arrive, then
  // hides the alert before the next step taps the panel.
  const pay = async (tier: number) => {
    sendLine(`pay|${its.shop1024Goods[tier].id}`);
    await game.pass(1300);
    Alert.instance.hide();
  };
  /** The states of the reward that comes at once and of the daily one. */
  const states = () => [0, 1].map((kind) => its.getRewardState(0, kind));
  // Returns how much gold and `highToken` the claim added, in that order. Goods missing from the
  // holdings beforehand count as 0.
  const claim = async () => {
    const before = holdings(player);
    await game.tap(game.find(BtVipPanel).btnOpt.btn1);
    await game.pass(300);
    for (const panel of game.findAll(ShowRwPanel)) panel.hide();
    const after = holdings(player);
    return ['gold', 'highToken'].map((goods) => after[goods] - (before[goods] ?? 0));
  };
  // Puts the client's number beside the one that the server code computes, so an equal pair shows
  // that both sides agree.
  const boats = () => [VipData.instance.getTimesBuy(Attempts.boats), allowance(player, Attempts.boats)];

  PopUpManager.instance.showPopUp(POP_ID_HD_BIMTQ);
  await game.pass(300);
  expect(states()).toEqual([none, none]);
  await pay(0);
  expect(states()).toEqual([can, can]);
  expect(boats()).toEqual([4, 4]);
  // The first number of each sum is the reward that comes once, the second the daily one. After
  // midnight only the daily 50 and 1 come again.
  expect(await claim()).toEqual([1000 + 50, 5 + 1]);
  expect(states()).toEqual([hav, hav]);
  await game.midnight();
  expect(states()).toEqual([hav, can]);
  expect(await claim()).toEqual([50, 1]);
  await pay(1);
  expect(boats()).toEqual([5, 5]);
});

test('a tap on goods tells which level opens them until the player has reached it', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BTGMSHOP, 1);
  await game.pass(300);
  const answer = async () => {
    await game.tap(game.findAll(TierCard)[0].btn);
    return game.toasts();
  };
  expect(await answer()).toEqual(['1级可买']);
  // Takes the first recharge pack whose `rmb` is 128. The destructuring fails at once if the
  // tables have no such pack.
  const [{ id }] = ShopDefinition.instance.getShopBuyType(RECHARGE).filter(({ rmb }) => rmb === 128);
  sendLine(`pay|${id}`);
  await game.pass(1300);
  Alert.instance.hide();
  // Drops the messages raised so far, so that the next answer holds only those that the tap itself
  // brings.
  game.toasts();
  expect(await answer()).toEqual([]);
  expect(game.findAll(ShopUsePanel)).toHaveLength(1);
});
