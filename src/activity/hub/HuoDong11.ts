/*
 * Shows gifts that unlock at a number of draws and sends a request when the player takes one. The
 * count comes from the event's record, but whether a gift is still due comes from its mark, so a
 * row needs both. The exported check uses the same list of gifts as the panel.
 */
import { UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData, GoodsMarks, groupOf, markOf } from './ActivityData';
import { HuoDongRwEvent } from './ActivityEvents';

class RecruitGift extends ClaimRow<ShopVo> {
  protected claimOf(gift: ShopVo): Claim {
    const { shop_id, condition, intro, reward } = gift;
    const drawn = ActivityData.instance.actList[shop_id]?.num ?? 0;
    // The mark matters once the goal is reached. With a goal of 30, 12 draws show 12 of 30 and a
    // closed row; 35 show 30 of 30, due or claimed by the mark.
    const isDue = markOf(gift) === GoodsMarks.due;
    return {
      text: intro,
      rewards: reward,
      now: Math.min(drawn, condition),
      goal: condition,
      state: drawn < condition ? 'closed' : isDue ? 'due' : 'claimed',
      buttonPlace: drawn < condition ? 1008026 /* 次数不够 */ : undefined,
      press: () => MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDongRwEvent({ gift })),
    };
  }
}

/**
 * Takes the gifts of the group that is current for the hall.
 */
const giftsOf = (hall: number): ShopVo[] => ShopDefinition.instance.getShopBuyType1(hall, groupOf(hall));

/** Gifts for a number of recruited heroes while the event runs. */
export class HuoDong11 extends EventPanel<ShopVo> {
  protected picture = 'recruits';
  protected row = RecruitGift;
  protected rows = () => giftsOf(this.hall);
}
export const isRecruitDue = (hall: number): boolean => giftsOf(hall).some((gift) => markOf(gift) === GoodsMarks.due);
