/*
 * Registers the payment commands and offers the question about star coins and the page's callback
 * `buyItem`, which orders the goods kept in `ShopData`.
 */
import { CORE } from '../../core/constants';
import { feature, tellFeatures } from '../../core/feature';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { ShopData } from '../ShopData';
import { choosePayment } from './choosePayment';
import { ActivityPayCommand, PayController } from './PayCommands';
import { ActivityPayEvent } from './PayEvents';

/** Payments with money, through the channel. */
export const recharge = feature({
  controllers: [PayController, controller(CORE, ActivityPayCommand)],
  choosePayment,
  callbacks: {
    /** The channel allows or forbids the purchase that waits. */
    buyItem(allowed: unknown = true) {
      const shop = ShopData.instance;
      // A call without an argument counts as allowed. A refusal leaves the goods waiting, and an
      // id of 0 means that none wait.
      if (!allowed || !shop.buyId) return;
      // `rechargeCoins` is left out, so the player is asked how to pay where `discountRecharge` is
      // open.
      MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent({ shopId: shop.buyType, goodsId: shop.buyId }));
      shop.buyId = 0;
      if (Main.is_ELO) tellFeatures('alert', ErrorCode.getCode(Codes.bought)!, () => {}, false);
    },
  },
});
