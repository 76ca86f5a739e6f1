/*
 * Two panels of gifts turn table rows into claims: a claim says what a row shows, which state it
 * is in and what a tap does. A tap only dispatches an event and changes nothing in the row itself.
 * The rows follow the data instead, since each panel watches the object that holds its claimed
 * marks and updates when that object reports a change.
 */
import { RedDots } from '../../config/redDots';
import { UI_ID_WELFARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { packIndex } from '../../widgets/events/PackRow';
import { RechargePanel } from '../../widgets/events/RechargePanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';
import type { LevelRewardVo } from './tables';
import { rechargedFor, WelfareData } from './WelfareData';
import { LevelRewardEvent, LevelRewardLQEvent, WelfareBtRwEvent } from './WelfareEvents';

// Lists of gifts: for levels, and for recharging.

const state = () => WelfareData.instance;

class LevelGift extends ClaimRow<LevelRewardVo> {
  protected claimOf({ id, level, reward }: LevelRewardVo): Claim {
    const { lv: now } = state();
    const isReached = now >= level;
    // Claimed is tested first, because the level of a claimed gift stays reached. At level 20, an
    // unclaimed gift for level 20 is due, while one for level 21 is closed and also gets `now` 20
    // and `goal` 21.
    const step = state().lingQuList.includes(id) ? 'claimed' : isReached ? 'due' : 'closed';
    return {
      text: getLanguage(1004706 /* 主公达到{0}级 */, level),
      rewards: reward,
      ...(!isReached && { now, goal: level }),
      state: step,
      buttonPlace: { claimed: 1004202 /* 已领取 */, due: 1004201 /* 领取 */, closed: undefined }[step],
      press: () => MvcEventDispatcher.dispatch(UI_ID_WELFARE, new LevelRewardLQEvent({ num: id })),
    };
  }
}

export class LevelRewardPanel extends EventPanel<LevelRewardVo> {
  protected picture = 'levelPacks';
  protected row = LevelGift;
  protected rows = () => state().levels;
  protected override hasClock = false;
  protected override says = () => '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(state(), ['lingQupdate'], this.update);
  }
  /**
   * Dispatches the request event on each show, not just when the panel is created.
   */
  override show(hall?: number): void {
    super.show(hall);
    MvcEventDispatcher.dispatch(UI_ID_WELFARE, new LevelRewardEvent());
  }
  protected override update(): void {
    // Claimed gifts go to the end at once.
    this.open = [];
    super.update();
    // Runs after every update, so the red dot goes once the last due gift is claimed. Nothing here
    // puts it back.
    if (!state().isLevelDue()) HongDianData.instance.delHongdian(RedDots.levelGifts);
  }
}

/** Gifts that can be claimed come first, then those that aren't reached, then claimed ones. */
const order = (goods: ShopVo): number => [1, 0, 2][markOf(goods)];

class Tier extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    // Both numbers are needed to find a tier: `num` selects the entry in `actList`, `num1` the
    // mark within it. The claim event carries the same pair.
    const { shop_id: num, id: num1, name, reward, condition } = goods;
    // Until the server has marked a tier, the recharged money tells whether it is reached.
    const isMarked = ActivityData.instance.actList[num]?.goodsMap?.[num1] !== undefined;
    // A mark overrules the money. Without one, a tier with condition 100 is due from exactly 100
    // recharged.
    const isDue = isMarked ? markOf(goods) === GoodsMarks.due : condition <= rechargedFor(num);
    const state = markOf(goods) === GoodsMarks.claimed ? 'claimed' : isDue ? 'due' : 'closed';
    return {
      text: name,
      rewards: reward,
      ware: packIndex(goods),
      state,
      buttonPlace: { claimed: 1004843 /* 已领取 */, due: 1004844 /* 领取 */, closed: 1004724 /* 未达成 */ }[state],
      press: () => MvcEventDispatcher.dispatch(UI_ID_WELFARE, new WelfareBtRwEvent({ num, num1 })),
    };
  }
}

export class Welfare5 extends RechargePanel {
  protected override captions = [1004851 /* 剩余 */] as const;
  protected override timeWords = { days: 1004850 /* {0}天{1}小… */, over: 1004849 /* 已结束 */ };
  protected row = Tier;
  /**
   * Marks 2, 0, 1 get the ranks 2, 1, 0, so the tier with mark 1 comes first. The sort is stable,
   * so tiers of equal rank keep their order.
   */
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall).sort((a, b) => order(a) - order(b));
  protected override says = () => getLanguage(1004842 /* 已充值：… */, AutoUtil.getNumberStr1(rechargedFor(this.hall)));

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The marks that `order` and `Tier` read are in `ActivityData`, so its update both re-sorts
    // and redraws the list.
    this.watch(ActivityData.instance, ['update'], () => {
      this.open = [];
      this.update();
    });
  }
}
