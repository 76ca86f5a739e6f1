import { inColor } from '../../config/formats/logValues';
import { getRewards } from '../../config/formats/rewards';
import { CORE, UI_ID_TIMEHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import type { TimeWords } from '../../core/time/countdown';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { label } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';
import { goodsOf, ShopDefinition, type ShopVo } from '../../shop/tables';
import { type Captions, EventPanel } from '../../widgets/events/EventPanel';
import { claim, packIndex } from '../../widgets/events/PackRow';
import { RechargePanel } from '../../widgets/events/RechargePanel';
import { CLAIM_ROW, type Claim, ClaimRow, claimRow } from '../../widgets/goods/ClaimRow';
import { BossRender } from '../../widgets/goods/itemCells';
import { limitText } from '../../widgets/goods/price';
import { ActivityData, groupOf } from '../hub/ActivityData';
import { doneLast } from '../hub/packs';
import { RBchongzhData } from './RBchongzhData';
import { BtDrawEvent, RBchongzh1Event } from './TimedEvents';

// Steps of recharging, and of spending.

/** A step that the player's recharges reach together. */
class Step extends ClaimRow<ShopVo> {
  /** The text of a step that isn't reached. */
  protected early = 1006350 /* 充值未达到 */;

  protected claimOf(step: ShopVo): Claim {
    const { shop_id, id, buy_type, buy_number, name, intro, reward } = step;
    const had = RBchongzhData.instance.of(shop_id).taken[id] ?? 0;
    const isOver = buy_type > 0 && had >= buy_number;
    const state = RBchongzhData.instance.waiting(step) > 0 ? 'due' : isOver ? 'claimed' : 'closed';
    return {
      text: name || intro,
      rewards: reward,
      state,
      buttonPlace: { due: 1006343 /* 领取 */, claimed: 1006344 /* 已领取 */, closed: this.early }[state],
      press: () => MvcEventDispatcher.dispatch(CORE, new BtDrawEvent({ step })),
    };
  }
}
class TotalStep extends Step {
  protected override early = 1004846 /* 充值未达到 */;
}
/** A step that a single recharge reaches, and that can be claimed several times. */
class CountedStep extends Step {
  protected override early = 1006348 /* 尚未充到 */;

  protected override claimOf(step: ShopVo): Claim {
    const had = RBchongzhData.instance.of(step.shop_id).taken[step.id] ?? 0;
    return { ...super.claimOf(step), limit: limitText(step, had) };
  }
}

/** Base of the panels with steps that the server counts. */
abstract class RechargeSteps extends RechargePanel {
  protected override wayText = 1006349 /* 去充值 */;
  protected override captions: Captions = [1006340 /* 剩余 */];
  protected override timeWords: TimeWords = { days: 1006345 /* {0}天{1}小… */, over: 1007515 /* 已结束 */ };
  protected rows = () => RBchongzhData.instance.steps(this.hall);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RBchongzhData.instance, ['update'], this.update);
  }
}

/** What the player has recharged today. */
export class BTchongzh3 extends RechargeSteps {
  protected row = Step;
  protected sum = (paid: number, unit: string) => `${inColor('#52ff6e', String(paid))} ${unit}`;
  protected override says = () =>
    getLanguage(1006351 /* 已充值 */) + this.sum(RBchongzhData.instance.paid(this.hall), getLanguage(1006352 /* 元 */));
}
/** What the player has recharged in several days. */
export class BTchongzh1 extends BTchongzh3 {
  protected override row = TotalStep;
  protected override wayText = 1004845 /* 去充值 */;
  protected override captions: Captions = [1004851 /* 剩余 */];
  protected override timeWords: TimeWords = { days: 1004850 /* {0}天{1}小… */, over: 1004849 /* 已结束 */ };
}
export class BTchongzh2 extends RechargeSteps {
  protected row = CountedStep;
}

/** The same in events that the player asks for. */
export class RBchongzh1 extends BTchongzh3 {
  protected override sum = (paid: number, unit: string) => inColor('#00ff42', `${paid}${unit}`);

  override show(hall?: number): void {
    super.show(hall);
    askFor(this.hall);
  }
}
export class RBchongzh2 extends BTchongzh2 {
  override show(hall?: number): void {
    super.show(hall);
    askFor(this.hall);
  }
}
const askFor = (hall: number) => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new RBchongzh1Event({ hall }));

const paidIn = (hall: number): number => ActivityData.instance.actList[hall]?.payAmount ?? 0;

class Treasure extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const { shop_id, id, condition, reward, intro } = goods;
    const isClaimed = ActivityData.instance.getState(shop_id, id) === 1;
    const state = isClaimed ? 'claimed' : paidIn(shop_id) >= condition ? 'due' : 'closed';
    return {
      text: intro,
      rewards: reward,
      ware: packIndex(goods),
      state,
      buttonPlace: { due: 1004844 /* 领取 */, claimed: 1004843 /* 已领取 */, closed: 1004846 /* 充值未达到 */ }[state],
      press: () => claim(goods),
    };
  }
}

/** Treasures for what the player has recharged. Those that were claimed stand at the end. */
export class TimeHdAdd2 extends RechargePanel {
  protected row = Treasure;
  protected override captions: Captions = [1004851 /* 剩余 */];
  protected override timeWords: TimeWords = { days: 1004850 /* {0}天{1}小… */, over: 1004849 /* 已结束 */ };
  protected rows = () => doneLast(ShopDefinition.instance.getShopBuyType1(this.hall, groupOf(this.hall)));
  protected override says = () =>
    getLanguage(1004842 /* 已充值：{0} */, inColor('#72df37', AutoUtil.getNumberStr1(paidIn(this.hall))));
}
/** A ladder of gifts for all that the player recharges during the event. */
export class HuoDong6 extends TimeHdAdd2 {
  protected override rows = () => doneLast(goodsOf(this.hall));
}

/** What the player has spent on a tier since its last gift. Each full step brings one more gift. */
function spentFor({ shop_id, id, price, buy_number }: ShopVo) {
  const { consume = 0, takeCnt = 0 } = ActivityData.instance.actList[shop_id]?.consumeMap?.[id] ?? {};
  const [cost] = getRewards(price);
  return { had: takeCnt, cost, now: consume - takeCnt * cost.num, isOver: takeCnt >= buy_number };
}
export const isRebateDue = (hall: number): boolean =>
  ShopDefinition.instance.getShopBuyType(hall).some((tier) => {
    const { now, cost, isOver } = spentFor(tier);
    return !isOver && now >= cost.num;
  });

/** Scale and place of the thing to spend, which stands before the rewards. */
const PRICE = { x: 16, y: 46, scaleX: 0.82, scaleY: 0.82 };
const GIFTS_AT = 160;

class TimeHd8Render extends skinned(
  ClaimRow<ShopVo>,
  skin(
    'TimeHd8RenderSkin',
    CLAIM_ROW,
    claimRow,
    part(BossRender)('cost', PRICE),
    // “可得”
    label('lb1', { look: 'noteOnPaper', x: 94, y: 70, width: 62, align: 'center', fit: true, textId: 1006359 }),
  ),
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    assign(this.giftBar, { x: GIFTS_AT, width: this.giftBar.width - GIFTS_AT + PRICE.x });
  }

  protected override refresh(): void {
    super.refresh();
    this.cost.data = spentFor(this.data).cost;
  }

  protected claimOf(tier: ShopVo): Claim {
    const { had, cost, now, isOver } = spentFor(tier);
    const state = isOver ? 'claimed' : now >= cost.num ? 'due' : 'closed';
    return {
      // “每花满一档” “已领取：”
      text: `${getLanguage([1006357, 1006358][tier.buy_type - 1])}　${getLanguage(1006342)}${had}/${tier.buy_number}`,
      rewards: tier.reward,
      now: isOver ? cost.num : now,
      goal: cost.num,
      state,
      buttonPlace: { due: 1006343 /* 领取 */, claimed: undefined, closed: 1004314 /* 未达到 */ }[state],
      press: () => claim(tier),
    };
  }
}

export class TimeHd8 extends EventPanel<ShopVo> {
  protected picture = 'rebate';
  protected override timeWords = { seconds: true };
  protected row = TimeHd8Render;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
}
