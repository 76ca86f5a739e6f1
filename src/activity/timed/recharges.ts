import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { CORE, UI_ID_TIMEHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { ShopDefinition, ShopHallDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { claim, NOT_REACHED } from '../../widgets/events/PackRow';
import { RechargePanel } from '../../widgets/events/RechargePanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData } from '../hub/ActivityData';
import { RBchongzhData } from './RBchongzhData';
import { BtDrawEvent, RBchongzh1Event } from './TimedEvents';

// Steps of recharging, as the server counts them, and of spending.

/** Events whose steps add up all recharges. */
const totals: readonly number[] = [Halls.rechargeOfDay, Halls.rechargeOfDays, Halls.onceForSteps];

class Step extends ClaimRow<ShopVo> {
  protected claimOf(step: ShopVo): Claim {
    const { shop_id, id, buy_type, buy_number, name, intro, reward } = step;
    const had = RBchongzhData.instance.of(shop_id).taken[id] ?? 0;
    const isLimited = buy_type > 0;
    const state =
      RBchongzhData.instance.waiting(step) > 0 ? 'due' : isLimited && had >= buy_number ? 'claimed' : 'closed';
    return {
      text: name || intro,
      rewards: reward,
      limit:
        isLimited && !totals.includes(shop_id)
          ? `${getLanguage(1006342 /* 已领取： */)}${had}/${buy_number}`
          : undefined,
      state,
      buttonPlace: state === 'closed' ? NOT_REACHED : undefined,
      press: () => MvcEventDispatcher.dispatch(CORE, new BtDrawEvent({ step })),
    };
  }
}

export class RechargeSteps extends RechargePanel {
  protected row = Step;
  protected override says = () =>
    totals.includes(this.hall)
      ? getLanguage(1004842 /* 已充值：{0} */, RBchongzhData.instance.paid(this.hall))
      : ShopHallDefinition.instance.getVo(this.hall).intro;
  protected rows = () => RBchongzhData.instance.steps(this.hall);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RBchongzhData.instance, ['update'], this.update);
  }

  override show(hall?: number): void {
    super.show(hall);
    if (this.hall !== Halls.onceForSteps && this.hall !== Halls.eachForSteps) return;
    MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new RBchongzh1Event({ hall: this.hall }));
  }
}

/** What the player has spent on a tier since its last gift. Each full step brings one more gift. */
function spentFor({ shop_id, id, price, buy_number }: ShopVo) {
  const { consume = 0, takeCnt = 0 } = ActivityData.instance.actList[shop_id]?.consumeMap?.[id] ?? {};
  const [{ num: step }] = getRewards(price);
  return { had: takeCnt, step, now: consume - takeCnt * step, isOver: takeCnt >= buy_number };
}
export const isRebateDue = (hall: number): boolean =>
  ShopDefinition.instance.getShopBuyType(hall).some((tier) => {
    const { now, step, isOver } = spentFor(tier);
    return !isOver && now >= step;
  });

class Rebate extends ClaimRow<ShopVo> {
  protected claimOf(tier: ShopVo): Claim {
    const { had, step, now, isOver } = spentFor(tier);
    const count = `${getLanguage(1006342 /* 已领取： */)}${had}/${tier.buy_number}`;
    const state = isOver ? 'claimed' : now >= step ? 'due' : 'closed';
    return {
      text: `${getLanguage(1006356 /* 每花费{0}元宝… */ + tier.buy_type, AutoUtil.getNumberStr(step))}　${count}`,
      rewards: tier.reward,
      now: isOver ? step : now,
      goal: step,
      state,
      buttonPlace: state === 'closed' ? 1004314 /* 未达到 */ : undefined,
      press: () => claim(tier),
    };
  }
}

export class TimeHd8 extends EventPanel<ShopVo> {
  protected picture = 'rebate';
  protected row = Rebate;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
}
