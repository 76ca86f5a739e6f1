/*
 * Sends orders to the server, hands its answer to the channel and reports payments that have come.
 * An `ActivityPayEvent` first passes `isReady`, which may stop it with a message or a question.
 * The reply then goes through `handoverOf` to `Main.pay`. The payment itself is announced
 * separately by a `PayChangeEvent`, and a `PaySureEvent` confirms it to the server.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { UI_ID_ACTIVITY } from '../../core/constants';
import { isOpen, tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../ShopData';
import { ShopDefinition } from '../tables';
import { VipData } from '../vip/VipData';
import { handoverOf, keepPending } from './OrderVo';
import { ActivityPayEvent, PayChangeEvent, PaySureEvent } from './PayEvents';

/**
 * An event without `rechargeCoins` gets this mode too. `choosePayment` answers with 0 or 2, so the
 * event it sends doesn't lead to the question again.
 */
const ASK = 1;
const FAILED = 1011870 /* 充值失败! */;

/** How the player pays: 0 with money, 1 as the player chooses in a question, above 1 with star coins. */
const modeOf = ({ rechargeCoins = ASK }: ActivityPayEvent): number =>
  isOpen(Functions.discountRecharge) ? rechargeCoins : 0;

const isOff = (): boolean => (Main.isZEBType && Main.isIOS) || Number(ConfigManager.instance.getConfig('notPay')) === 1;

/** Whether the order can be sent now. */
function isReady(event: ActivityPayEvent): boolean {
  if (isOff()) {
    ErrorCode.addLanguage(getLanguage(1011871 /* 无法充值！ */));
    return false;
  }
  if (Main.VERSION(Main.PF_RUN)) Main.startFun('rvcheckSession');
  // Forgets goods that still wait, so that `buyItem` can't repeat an older purchase. This must
  // come before the check of the balance, which may keep the new goods.
  ShopData.instance.buyId = 0;
  const goods = ShopDefinition.instance.getVo(event.goodsId);
  if (Main.is_ELO && goods.rmb > RoleData.instance.recharge_amount) {
    keepPending(goods);
    tellFeatures('alert', 'Không đủ Bích Ngọc, bạn có muốn nạp thêm không?', () => Main.pay(), true);
    return false;
  }
  // In mode 1 this event ends here without a request, and the answer to the question arrives as a
  // new event.
  if (modeOf(event) !== ASK) return true;
  tellFeatures('choosePayment', event.shopId, event.goodsId);
  return false;
}

/** Orders goods. The order then goes to the channel, which takes the money. */
export const ActivityPayCommand = command(
  ActivityPayEvent,
  (event) => (isReady(event) ? RmList.ACTIVITTY_PAY : undefined),
  {
    body(event) {
      const { shopId, goodsId } = event;
      // The server is told 0 for money or 1 for star coins, so the client's 2 becomes 1.
      return { shopId, goodsId, rechargeCoins: modeOf(event) > 0 ? 1 : 0 };
    },
    reply(order, { goodsId }) {
      if (!order) return;
      try {
        // Throws if a record in `sign` can't be parsed. The player then sees the same message as
        // after a refusal.
        const handover = handoverOf(ShopDefinition.instance.getVo(goodsId), order);
        if (handover) Main.pay(...handover);
      } catch (error) {
        console.log('order', error);
        ErrorCode.addLanguage(getLanguage(FAILED));
      }
    },
    refused: () => ErrorCode.addLanguage(getLanguage(FAILED)),
  },
);

/** Tells the player that a payment has come. */
const PayChangeCommand = command(PayChangeEvent, ({ data: { goodsId, map } }) => {
  // An id in `map` goes before one beside it, and 0 is looked up if both are missing.
  const goods = ShopDefinition.instance.getVo(map?.goodsId ?? goodsId ?? 0);
  if (goods.shop_id === Halls.recharge) VipData.instance.goldupdate++;
  // Runs at once for `is_ELO` and for packs with a gift. For other goods it waits until the player
  // answers the message.
  const sure = () => MvcEventDispatcher.dispatch(UI_ID_ACTIVITY, new PaySureEvent());
  if (Main.is_ELO) sure();
  else if (goods.shop_id === Halls.packsWithGift) {
    sure();
    ActivityData.instance.draw(Halls.packsWithGift, goods.id);
    tellFeatures('showRewards', goods.reward);
  } else {
    tellFeatures('alert', getLanguage(1004621 /* {0}已经到账 */, goods.name), sure, false, 1);
  }
});

const PaySureCommand = command(PaySureEvent, RmList.PAY_SURE);

/**
 * Has to use the module that `sure` dispatches to. The command for orders is registered under CORE
 * instead.
 */
export const PayController = controller(UI_ID_ACTIVITY, PayChangeCommand, PaySureCommand);
