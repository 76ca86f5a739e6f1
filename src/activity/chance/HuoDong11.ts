/*
 * Shows the gifts of the recruiting event, each with a button that depends on two things: how many
 * heroes were recruited, and the mark of the gift. Both come from `ActivityData`. Pressing a
 * button dispatches `HuoDongRwEvent`, whose command marks the gift as claimed.
 */
import { UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData, GoodsMarks, groupOf, markOf } from '../hub/ActivityData';
import { HuoDongRwEvent } from './ChanceEvents';

/**
 * Counts as 0 while there is no record of the event, so that gifts with a condition stay closed.
 */
const drawnIn = (hall: number): number => ActivityData.instance.actList[hall]?.num ?? 0;

class HuoDong11Render extends ClaimRow<ShopVo> {
  protected claimOf(gift: ShopVo): Claim {
    const { shop_id, condition, intro, reward } = gift;
    const usual = { text: intro, rewards: reward };
    // The count is checked before the mark. With a condition of 10, the gift is closed at 9
    // heroes; from 10 on, the mark decides between due and claimed.
    if (drawnIn(shop_id) < condition) return { ...usual, state: 'closed', buttonPlace: 1008026 /* 次数不够 */ };
    if (markOf(gift) !== GoodsMarks.due) return { ...usual, state: 'claimed', buttonPlace: 1008025 /* 已领取 */ };
    const press = () => MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDongRwEvent({ gift }));
    return { ...usual, state: 'due', buttonPlace: 1008024 /* 领取 */, press };
  }
}

const giftsOf = (hall: number): ShopVo[] => ShopDefinition.instance.getShopBuyType1(hall, groupOf(hall));

/** Gifts for a number of recruited heroes while the event runs. */
export class HuoDong11 extends EventPanel<ShopVo> {
  protected picture = 'recruits';
  protected row = HuoDong11Render;
  protected override captions = [1008007 /* 剩余 */] as const;
  protected override timeWords = { days: 1008009 /* {0}天{1}小… */, over: 1008032 /* 已结束 */ };
  protected rows = () => giftsOf(this.hall);
  // “已招募” “次”
  protected override says = () => `${getLanguage(1008023)}${drawnIn(this.hall)} ${getLanguage(1008036)}`;
}
/**
 * Uses the same two conditions as the rows, so it is true exactly when some row can be claimed.
 * The mark alone isn't enough, as it says nothing about the count.
 */
export const isRecruitDue = (hall: number): boolean =>
  giftsOf(hall).some((gift) => markOf(gift) === GoodsMarks.due && gift.condition <= drawnIn(hall));
