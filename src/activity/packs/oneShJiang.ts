import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, timeLeft } from '../../core/time/countdown';
import { clockWell, leftButton, PADDING, paper, plaque, redDot, rightButton, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { DAY } from '../../engine/units';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS, EventPanel } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { moneyPrice } from '../../widgets/goods/price';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';

// Goods that bring something every day after one payment, and small offers for each day.

const COUNTDOWN_TIME = 3 * DAY;

const dayOf = ({ id }: ShopVo): number => id % 100;
const daysOf = (hall: number): number => ActivityData.instance.actList[hall]?.payDays ?? 0;
const isDue = (goods: ShopVo): boolean => markOf(goods) === GoodsMarks.due && dayOf(goods) <= daysOf(goods.shop_id);
export const isDayWaiting = (hall: number): boolean => goodsOf(hall).some(isDue);

const arrow = { y: 250, width: 52, height: 60 } as const;
const buttonPlace = { right: PADDING, y: 72, width: 172, height: 72 } as const;

const oneShJiangPanel1Skin = skin(
  'oneShJiangPanel1Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: '270_bg_jpg', centerY: 0, touchEnabled: false }),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: ABOVE_TABS, height: 720, touchThrough: true },
    group('stage', { width: 640, height: 520, touchEnabled: false }),
    plaque('nameLb', { x: 16, y: 0 }),
    clockWell('timeLeft', { ground: 'timeLeftGround', right: 16, y: 6, width: 190 }),
    leftButton('leftBtn', { x: 16, ...arrow }, redDot('dotLeft')),
    rightButton('rightBtn', { right: 16, ...arrow }, redDot('dotRight')),
    paper(
      { y: 536, height: 180 },
      strip('bar', 'list', { x: 8, y: 56, width: 416, height: 104, gap: 8, itemRenderer: () => BossRWRender }),
      button('payBtn', { ...buttonPlace, kind: 'pay' }),
      button('claimBtn', { ...buttonPlace, kind: 'claim', textId: 1008115 /* 领取 */ }),
      button('stateBtn', { ...buttonPlace, kind: 'second', enabled: false }),
    ),
    plaque('timeLb', { centerX: 0, y: 512, width: 200 }),
  ),
);

/** A hero on a stage, with the gifts of one day. */
export class oneShJiangPanel1 extends skinned(UIPanel, oneShJiangPanel1Skin) {
  /** The day on show. */
  private day = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    this.list.on(TAP, showTappedItem);
    this.leftBtn.on(TAP, () => this.turn(-1));
    this.rightBtn.on(TAP, () => this.turn(1));
    this.payBtn.on(TAP, () => order(goodsOf(Halls.dailyHero)[0]));
    this.claimBtn.on(TAP, () => claim(goodsOf(Halls.dailyHero)[this.day - 1]));
  }

  /** Opens on the first gift that can be claimed, or else on today's. */
  override show(): void {
    const days = goodsOf(Halls.dailyHero);
    const due = days.findIndex(isDue) + 1;
    this.day = Math.min(days.length, due || daysOf(Halls.dailyHero) || 1);
    super.show();
  }

  private turn(by: 1 | -1): void {
    this.day += by;
    this.refresh();
  }

  private refresh(): void {
    const days = goodsOf(Halls.dailyHero);
    const goods = days[this.day - 1];
    const mark = markOf(goods);
    const isEarly = dayOf(goods) > daysOf(Halls.dailyHero);
    UIUtil.showMc(this.stage, days[0].pic, { name: 'hero', x: 320, y: 500, scale: 0.92 });
    this.nameLb.text = days[0].name;
    this.timeLb.text = getLanguage(1004622 /* 第{0}天 */, this.day);
    this.leftBtn.visible = this.day > 1;
    this.rightBtn.visible = this.day < days.length;
    this.dotLeft.visible = days.slice(0, this.day - 1).some(isDue);
    this.dotRight.visible = days.slice(this.day).some(isDue);
    this.list.dataProvider = getRewards(goods.reward);
    this.payBtn.visible = !mark;
    this.claimBtn.visible = mark === GoodsMarks.due && !isEarly;
    this.stateBtn.visible = mark === GoodsMarks.claimed || (mark === GoodsMarks.due && isEarly);
    this.stateBtn.text = getLanguage(mark === GoodsMarks.claimed ? 1004522 /* 已领取 */ : 1004612 /* 尚未到日子 */);
    moneyPrice(this.payBtn, days[0].rmb);
    const { endTime } = ActivityData.instance.actList[Halls.dailyHero] ?? {};
    // The countdown is only for players who can still buy, in the last days.
    this.timeLeftGround.visible = !mark && timeLeft(endTime) <= COUNTDOWN_TIME;
    countDays(this.timeLeft, endTime);
  }
}

class Deal extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const mark = markOf(goods);
    const isPack = goods.id === goodsOf(goods.shop_id).at(-1)?.id;
    const isOver = ActivityData.instance.getLastTime(goods.shop_id) <= 0;
    const isClosed = isOver || (!isPack && dayOf(goods) > daysOf(goods.shop_id));
    const state =
      mark === GoodsMarks.claimed ? 'claimed' : mark === GoodsMarks.due ? 'due' : isClosed ? 'closed' : 'open';
    return {
      text: goods.name,
      rewards: goods.reward,
      state,
      buttonPlace: state === 'closed' ? (isOver ? 1004325 /* 已结束 */ : 1004612 /* 尚未到日子 */) : undefined,
      rmb: state === 'open' ? goods.rmb : undefined,
      press: () => (state === 'due' ? claim : order)(goods),
    };
  }
}

/** Sorts the gifts: those to claim, those on sale today, those of later days, and at last claimed ones. */
function placeOf(goods: ShopVo): number {
  const mark = markOf(goods);
  if (mark) return mark === GoodsMarks.due ? 0 : 3;
  return dayOf(goods) <= daysOf(goods.shop_id) ? 1 : 2;
}

export class oneShJiangPanel2 extends EventPanel<ShopVo> {
  protected picture = 'discount';
  protected row = Deal;
  /** The shop's last row is a larger pack. It also stays last here. */
  protected rows = () => {
    const all = goodsOf(this.hall);
    const pack = all.pop();
    return [...all.sort((a, b) => placeOf(a) - placeOf(b) || a.id - b.id), ...(pack ? [pack] : [])];
  };
}
