/*
 * Shows two kinds of goods that are tied to days: a hero whose one payment brings a gift for each
 * day, and small deals with a large pack below them. What a button offers follows from two values,
 * the mark of the goods in ActivityData and the day in the goods' id compared with the payDays of
 * its hall. Taps go out through order and claim, and the panels draw themselves again when
 * ActivityData changes. isDayWaiting applies the same test for the red dots of the tabs.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, type TimeWords, timeLeft } from '../../core/time/countdown';
import {
  card,
  clockWell,
  GAP,
  leftButton,
  PADDING,
  paper,
  plaque,
  redDot,
  rightButton,
  SCREEN,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, list, row } from '../../engine/kit';
import { setProps, skin, skinned, View } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { DAY } from '../../engine/units';
import { EnumShopState } from '../../shop/ShopData';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { strip } from '../../widgets/blocks';
import { ABOVE_TABS, EventPanel } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { CLAIM_ROW, type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { CommonItemRender, inState } from '../../widgets/goods/hubCells';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';

// Goods that bring something every day after one payment, and small offers for each day.

const COUNTDOWN_TIME = 3 * DAY;
const CLOCK: TimeWords = { before: 1008132 /* 剩余 */, days: 1008133 /* {0}天{1}小… */, over: 1008140 /* 已结束 */ };
const [EARLY, CLAIMED, ENDED] = [1008135 /* 未到日子 */, 1008116 /* 已领取 */, 1008136 /* 已结束 */];

/**
 * The last two digits of the id are the day, so 103002 belongs to day 2. New goods must keep to
 * this numbering, because the order and the state of the rows depend on it.
 */
const dayOf = ({ id }: ShopVo): number => id % 100;
/**
 * Gives 0 for a hall without a record, and then no goods numbered from day 1 on counts as reached.
 */
const daysOf = (hall: number): number => ActivityData.instance.actList[hall]?.payDays ?? 0;
/**
 * A due mark isn't enough, because gifts of later days can carry it too. With payDays 3, a due
 * 103002 can be claimed and a due 103004 has to wait.
 */
const isDue = (goods: ShopVo): boolean => markOf(goods) === GoodsMarks.due && dayOf(goods) <= daysOf(goods.shop_id);
export const isDayWaiting = (hall: number): boolean => goodsOf(hall).some(isDue);

const arrow = { y: 250, width: 52, height: 60 } as const;
/**
 * The three buttons lie on the same spot, so refresh must never show two of them together. It
 * keeps to this by splitting the cases by mark and day.
 */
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
    clockWell('timeLb0', { ground: 'timeGround', right: 16, y: 6, width: 210 }),
    leftButton('leftBtn', { x: 16, ...arrow }, redDot('pic0')),
    rightButton('rightBtn', { right: 16, ...arrow }, redDot('pic1')),
    paper(
      { y: 536, height: 180 },
      strip('bar', 'list', { x: 8, y: 52, width: 416, height: 106, gap: 8, itemRenderer: () => CommonItemRender }),
      button('btn', { ...buttonPlace, kind: 'pay' }),
      button('btn1', { ...buttonPlace, kind: 'claim', textId: 1008115 /* 领取 */ }),
      button('btn2', { ...buttonPlace, kind: 'second', enabled: false }),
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
    this.leftBtn.on(TAP, () => this.turn(-1));
    this.rightBtn.on(TAP, () => this.turn(1));
    // The payment goes to the first goods whatever day is on show, since it covers all days. The
    // claim below takes the day on show, where day 3 is index 2.
    this.btn.on(TAP, () => order(goodsOf(Halls.dailyHero)[0]));
    this.btn1.on(TAP, () => claim(goodsOf(Halls.dailyHero)[this.day - 1]));
  }

  /** Opens on the first gift that can be claimed, or else on today's. */
  override show(): void {
    const days = goodsOf(Halls.dailyHero);
    // findIndex gives -1 when nothing is due, so adding 1 yields 0 and the next line falls through
    // to the current day. With 7 goods, a first due gift at index 2 opens day 3, payDays 5 without
    // a due gift opens day 5, and payDays 9 is cut to day 7.
    const due = days.findIndex(isDue) + 1;
    this.day = Math.min(days.length, due || daysOf(Halls.dailyHero) || 1);
    super.show();
  }

  /**
   * Checks no limits itself. They are kept by refresh, which hides the left arrow on day 1 and the
   * right one on the last day.
   */
  private turn(by: 1 | -1): void {
    this.day += by;
    this.refresh();
  }

  /**
   * Draws everything from this.day and the marks and keeps no state of its own, so it can run
   * after a turn as well as after any change of the data.
   */
  private refresh(): void {
    const days = goodsOf(Halls.dailyHero);
    const goods = days[this.day - 1];
    const mark = markOf(goods);
    const isEarly = dayOf(goods) > daysOf(Halls.dailyHero);
    // Hero, name and price come from the first goods on every day. Only the rewards, the buttons
    // and the dots change with the day.
    UIUtil.showMc(this.stage, days[0].pic, { name: 'hero', x: 320, y: 500, scale: 0.92 });
    this.nameLb.text = days[0].name;
    this.timeLb.text = getLanguage(1008139 /* 第{0}天 */, this.day);
    this.leftBtn.visible = this.day > 1;
    this.rightBtn.visible = this.day < days.length;
    // Each dot covers the days on its own side. On day 3 of 7 the left one looks at days 1 and 2
    // and the right one at days 4 to 7, so the day on show lights neither.
    this.pic0.visible = days.slice(0, this.day - 1).some(isDue);
    this.pic1.visible = days.slice(this.day).some(isDue);
    const isClaimed = mark === GoodsMarks.claimed;
    this.list.dataProvider = inState(goods.reward, isClaimed ? EnumShopState.hav : EnumShopState.none);
    this.btn.visible = !mark;
    this.btn.text = getLanguage(1008134 /* {0}元请来 */, days[0].rmb);
    this.btn1.visible = mark === GoodsMarks.due && !isEarly;
    // The disabled button covers two cases: the gift has been claimed, or it is paid but its day
    // hasn't come. The text below tells them apart.
    this.btn2.visible = isClaimed || (mark === GoodsMarks.due && isEarly);
    this.btn2.text = getLanguage(isEarly ? EARLY : CLAIMED);
    setGrey(this.stage, this.btn2.visible);
    // The record can be absent, and the empty object then leaves endTime undefined instead of
    // failing here.
    const { endTime } = ActivityData.instance.actList[Halls.dailyHero] ?? {};
    // The countdown is only for players who can still buy, in the last days.
    this.timeGround.visible = !mark && timeLeft(endTime) <= COUNTDOWN_TIME;
    countDays(this.timeLb0, endTime, CLOCK);
  }
}

/**
 * One deal as a row. Here each goods is paid for itself, unlike the hero's gifts, which share one
 * payment.
 */
class Deal extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const { shop_id, name, reward, rmb } = goods;
    const mark = markOf(goods);
    // The end of the event closes only goods without a mark. A deal that was paid but not claimed
    // keeps its due mark and can still be claimed afterwards.
    const isGone = mark === GoodsMarks.claimed || (!mark && ActivityData.instance.getLastTime(shop_id) <= 0);
    const isEarly = dayOf(goods) > daysOf(shop_id);
    // The order of the tests matters: a paid deal is due before its day is looked at. With payDays
    // 2 and time left, 103102 without a mark is open, 103103 is closed, and 103102 becomes due
    // once it is paid.
    const state = isGone ? 'claimed' : mark === GoodsMarks.due ? 'due' : isEarly ? 'closed' : 'open';
    // “领取” “购买 ￥”
    const words = { claimed: mark ? CLAIMED : ENDED, due: 1008115, closed: EARLY, open: getLanguage(1008138) + rmb };
    return {
      text: name,
      rewards: reward,
      state,
      buttonPlace: words[state],
      rmb: state === 'open' ? rmb : undefined,
      // Only a due deal is claimed, and a press in any other state leads to a purchase. The price
      // is passed on for open deals alone.
      press: () => (state === 'due' ? claim : order)(goods),
    };
  }
}

/** Sorts the gifts: those to claim, those on sale today, those of later days, and at last claimed ones. */
function placeOf(goods: ShopVo): number {
  // The marks are tested first, so a claimed deal goes last whatever its day. With payDays 3,
  // unmarked goods of days 1 to 3 all get 1 and day 4 gets 2. Equal places are then ordered by id
  // in rows.
  const mark = markOf(goods);
  if (mark) return mark === GoodsMarks.due ? 0 : 3;
  return dayOf(goods) <= daysOf(goods.shop_id) ? 1 : 2;
}

/**
 * Used for the skin and again in oneShJiangPanel2, where the list ends above the pack, so both
 * change together.
 */
const PACK_HEIGHT = 108;
const packButton = { x: 384, y: 18, width: 184, height: 72 } as const;

/** The large pack below the gifts of the days. */
class DealPack extends skinned(
  View,
  skin(
    'DealPackSkin',
    { width: CLAIM_ROW.width, height: PACK_HEIGHT },
    card({}),
    group(
      'img0',
      { x: 16, y: 9, touchEnabled: false, touchChildren: false },
      list('list', { itemRenderer: BossRWRender, layout: row({ hgap: GAP }) }),
    ),
    button('btn1', { ...packButton, kind: 'pay' }),
    button('btn2', { ...packButton, kind: 'second', enabled: false }),
  ),
) {
  /**
   * Exactly one button is visible, as btn2 is the opposite of btn1. When the time is over, the
   * text says so even for a pack that was bought.
   */
  show(pack: ShopVo): void {
    const isOver = ActivityData.instance.getLastTime(pack.shop_id) <= 0;
    this.list.dataProvider = getRewards(pack.reward);
    this.btn1.visible = !markOf(pack) && !isOver;
    this.btn1.text = getLanguage(1008137 /* {0}元全买 */, pack.rmb);
    this.btn2.visible = !this.btn1.visible;
    this.btn2.text = getLanguage(isOver ? ENDED : 1008141 /* 已购买 */);
    setGrey(this.img0, this.btn2.visible);
  }
}

/**
 * The deals as a sorted list, with the pack of the same shop fixed below it. It depends on the
 * pack being the last goods of the hall: rows cuts that one off, and update and the tap read it
 * with at(-1).
 */
export class oneShJiangPanel2 extends EventPanel<ShopVo> {
  protected picture = 'discount';
  protected row = Deal;
  /**
   * The word before the time is given as a caption and taken out of timeWords in the next line, so
   * the clock has it once.
   */
  protected override captions = [CLOCK.before!] as const;
  protected override timeWords = { ...CLOCK, before: undefined };
  protected override says = () => '';
  private pack = new DealPack();
  /** All rows of the shop but the last, which is the pack. */
  protected rows = () =>
    goodsOf(this.hall)
      .slice(0, -1)
      .sort((a, b) => placeOf(a) - placeOf(b) || a.id - b.id);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(setProps(this.pack, { centerX: 0, bottom: ABOVE_TABS + PADDING }));
    this.pack.btn1.on(TAP, () => order(goodsOf(this.hall).at(-1)!));
    // A purchase sorts the gifts anew, a claim doesn't.
    this.watch(ActivityData.instance, ['update'], () => {
      // Must be emptied before update() runs, or the purchase wouldn't bring a new order.
      this.open = [];
      this.update();
    });
    // Both are raised by the height of the pack and its margins, so that the end of the list isn't
    // covered.
    this.bar.pin({ bottom: ABOVE_TABS + PADDING + PACK_HEIGHT + GAP });
    this.more.pin({ bottom: ABOVE_TABS + PADDING + PACK_HEIGHT + GAP });
  }

  /**
   * The pack isn't a row of the list, so it has to be drawn separately after the rows. Without
   * goods in the hall it is left as it is.
   */
  protected override update(): void {
    super.update();
    const pack = goodsOf(this.hall).at(-1);
    if (pack) this.pack.show(pack);
  }
}
