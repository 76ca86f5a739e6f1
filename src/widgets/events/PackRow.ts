import { ActivityData } from '../../activity/hub/ActivityData';
import { ActivityDrawEvent } from '../../activity/hub/ActivityEvents';
import { CORE, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ActivityPayEvent } from '../../shop/recharge/PayEvents';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { type Claim, ClaimRow } from '../goods/ClaimRow';
import { type Limits, limitText, moneyText } from '../goods/price';
import { visit } from '../visit';

/** Claims a reward of an event. */
export const claim = ({ shop_id: shopId, id: goodsId }: ShopVo): void =>
  MvcEventDispatcher.dispatch(CORE, new ActivityDrawEvent({ shopId, goodsId }));

/** Orders goods of an event that cost money. */
export const order = ({ shop_id: shopId, id: goodsId }: ShopVo): void =>
  MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent({ shopId, goodsId }));

/** The index of the goods in the table. It doesn't depend on the order on the screen. */
export const packIndex = ({ shop_id, id }: ShopVo): number => goodsOf(shop_id).findIndex((one) => one.id === id);

/** The state of a pack: 'due' is paid and can be claimed, 'claimed' is sold out, and 'open' is on sale. */
export function packState(goods: ShopVo, bought = boughtOf(goods)): 'due' | 'claimed' | 'open' {
  const { shop_id, id, buy_type, buy_number } = goods;
  if (ActivityData.instance.actList[shop_id]?.goodsMap?.[id] === 0) return 'due';
  return buy_type > 0 && bought >= buy_number ? 'claimed' : 'open';
}

/** How often the player has bought the pack in the present period of its limit. */
export const boughtOf = ({ shop_id, id }: ShopVo): number =>
  Math.max(0, ActivityData.instance.actList[shop_id]?.limitMap?.[id] ?? 0);

/** A pack that players pay with money and then claim. */
export class PackRow extends ClaimRow<ShopVo> {
  protected bought = boughtOf;
  protected limits: Limits = [1006304 /* 今日限购 {0}… */, 1006305 /* 永久限购 {0}… */];
  /** Texts on the button, by state. */
  protected deeds = { due: 1006001 /* 领取 */, claimed: 1004709 /* 已领取 */ };
  protected priceOf = (rmb: number): string => moneyText(rmb, getLanguage(1004809 /* {0}元 */, rmb));

  protected claimOf(goods: ShopVo): Claim {
    const { reward, rmb, intro, name } = goods;
    const bought = this.bought(goods);
    const state = packState(goods, bought);
    return {
      text: intro || name,
      rewards: reward,
      limit: limitText(goods, bought, this.limits),
      state,
      buttonPlace: state === 'open' ? this.priceOf(rmb) : this.deeds[state],
      rmb: state === 'open' ? rmb : undefined,
      press: () => (state === 'due' ? claim : order)(goods),
    };
  }
}

export const toRecharge = (): void => visit(`1,${UI_ID_VIP},0`);

/** Whether any step in the list can be claimed. */
export const isStepDue = (goods: readonly ShopVo[], reached: number): boolean =>
  goods.some(({ shop_id, id, condition }) => condition <= reached && !ActivityData.instance.getState(shop_id, id));
