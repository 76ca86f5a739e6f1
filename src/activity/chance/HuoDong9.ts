/*
 * Runs the window of a prize wheel for whichever hall it is opened with, and a token shop built on
 * the shared points sale. Opening the wheel picks the prizes and remembers the hall, and the
 * rules, spin count, countdown and prices then depend on that hall. A tap on a spin button
 * compares what the player owns with the price and either reports a code or dispatches an event,
 * without changing a count here. New activity data or gold redraws the texts. The shop classes
 * supply the row, caption, picture and shop number that the base sale works with.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Limits } from '../../config/shops';
import { Tuning } from '../../config/tuning';
import { UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { beams } from '../../core/ui/Beams';
import { SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { ShopDefinition } from '../../shop/tables';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { eventClock } from '../../widgets/events/EventPanel';
import { ring } from '../../widgets/events/Ring';
import { isGone, SaleRow, timesBought } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { iconOf } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { costLine } from '../../widgets/goods/price';
import { ActivityData, groupOf } from '../hub/ActivityData';
import { PointsSale } from '../timed/sales';
import { HuoDongDavEvent } from './ChanceEvents';

/**
 * The two buttons end at y 646 (570 + 76), so the cost lines at 654 sit 8 pixels beneath them. The
 * gain labels repeat the buttons' x and width, 60 or 350 and 230, and have to move along with
 * them.
 */
const big = { y: 570, width: 230, height: 76 } as const;

const HuoDong9Skin = skin(
  'HuoDong9Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'activityBg1_jpg', centerY: 0, touchEnabled: false }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: -42, height: 720 },
    veil('turns', { y: -30, width: 400, centerX: 0 }),
    button('btn5', { x: 524, y: -42, width: 100, height: 54, kind: 'second' }),
    beams({ x: -170, y: -204, width: 980, height: 980, tint: 0xffe8b0 }),
    ring('ring', { x: 63, y: 66 }),
    image('firstPrize', { x: 250, y: 216, width: 140, height: 140, touchEnabled: false }),
    button('tenBtn', { x: 60, ...big, kind: 'second' }),
    button('hundredBtn', { x: 350, ...big, kind: 'main' }),
    eventClock({ centerX: 0, y: 656, width: 180 }, 1008007 /* 剩余 */),
    costLine('tenCost', { x: 84, y: 654, look: 'count' }),
    costLine('hundredCost', { x: 424, y: 654, look: 'count' }),
    label('tenGain', { look: 'note', x: 60, y: 694, width: 230, align: 'center' }),
    label('hundredGain', { look: 'note', x: 350, y: 694, width: 230, align: 'center' }),
  ),
);

/** A great wheel. Players get the prizes of ten or a hundred spins together. */
export class HuoDong9 extends skinned(UIPanel, HuoDong9Skin) {
  /**
   * Zero means that no wheel has been chosen yet; refresh draws nothing until show has set another
   * value.
   */
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tenBtn.text = getLanguage(1008010 /* 转{0}次 */, 10);
    this.hundredBtn.text = getLanguage(1008010 /* 转{0}次 */, 100);
    this.tenGain.text = `${getLanguage(1008033 /* 附赠兑换令 */)} X10`;
    this.hundredGain.text = `${getLanguage(1008033 /* 附赠兑换令 */)} X100`;
    this.tenBtn.on(TAP, () => this.draw(10));
    this.hundredBtn.on(TAP, () => this.draw(100));
    this.btn5.text = getLanguage(1007749 /* 概率{0} */, '');
    // The hall is read at the moment of the tap, because the same panel can be shown for another
    // wheel later.
    this.btn5.on(TAP, () =>
      // “1. 每次转动都会得到一份奖品，…” “规则”
      RulePanel.instance.show(this.hall === Halls.petWheel ? 1008271 : 1008272, 0, getLanguage(1007505)),
    );
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    this.display(RoleData.instance, ['gold'], this.refresh);
  }

  /**
   * Without an argument the panel reopens on the wheel it had last, so the first call has to name
   * a hall. The ring is filled again when the hall differs from the last one. The prize list must
   * not be empty, since its first entry supplies the large picture.
   */
  override show(hall = this.hall): void {
    if (hall !== this.hall) {
      const prizes = ShopDefinition.instance.getShopBuyType1(hall, groupOf(hall));
      // All prizes of this wheel are equally rare.
      this.ring.prizes = prizes.map((prize) => ({ ...prize, group: 0 }));
      this.firstPrize.source = iconOf(getRewards(prizes[0].reward)[0]);
    }
    // The hall is set before the base class opens the panel, so that anything drawn during opening
    // already reads the new wheel.
    this.hall = hall;
    super.show();
  }

  /** The price of several spins at once. */
  private price(num: number): string {
    const each = tunedText(this.hall === Halls.petWheel ? Tuning.beastSpin : Tuning.weaponSpin);
    // Multiplies the first run of digits that stands directly before a closing bracket, which is
    // the amount of the cost. With 10 spins, "[1,108,2]" becomes "[1,108,20]"; the other numbers
    // stay because a comma follows them. A text without such digits comes back unchanged.
    return each.replace(/\d+(?=])/, (count) => String(Number(count) * num));
  }

  private refresh(): void {
    if (!this.hall) return;
    // An activity without a record counts as zero spins and has no end time.
    const { num = 0, endTime } = ActivityData.instance.actList[this.hall] ?? {};
    this.turns.text = getLanguage(1008031 /* 已转 {0} 次 */, num);
    countDays(this.time, endTime, { days: 1008009 /* {0}天{1}小… */, over: 1008032 /* 已结束 */ });
    this.tenCost.show(this.price(10));
    this.hundredCost.show(this.price(100));
  }

  private draw(num: 10 | 100): void {
    // The cost is parsed from the same text that the cost line shows, so the check and the display
    // agree. Only the first item of the price is compared.
    const [cost] = getRewards(this.price(num));
    // Owning exactly the price is enough. At 2 tokens a spin, ten spins need 20, and 19 lead to
    // the message instead of the event.
    if (ownedOf(cost) < cost.num) ErrorCode.addCode(Codes.noDraws);
    else MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDongDavEvent({ hall: this.hall, num }));
  }
}

/** Goods of which players choose the number. */
class HuoDongShopRender extends SaleRow {
  /**
   * Replaces the row's own purchase with a dialog, which gets the goods and lets the player pick
   * an amount.
   */
  protected override buy = (goods: ShopGoods) => ShopUsePanel.instance.show(goods);

  protected override claimOf(goods: ShopGoods): Claim {
    const { buy_type, buy_number } = goods;
    // Capped so that the line never claims more than the limit: 7 purchases with a limit of 5 read
    // as 5 of 5.
    const bought = Math.min(timesBought(goods), buy_number);
    // The position in this list is the goods' `buy_type`: 0 has no limit text, 1 has the daily
    // count, 2 the note on limited stock. Keep the order when adding a type.
    const limits = ['', getLanguage(1008029 /* 今日已换 … */, bought, buy_number), getLanguage(1008030 /* 限量兑换 */)];
    const deed = buy_type === Limits.daily ? 1005309 /* 购买 */ : 1008004 /* 兑换 */;
    // The inherited claim comes first, so that the limit and the button text written after it win.
    return {
      ...super.claimOf(goods),
      limit: limits[buy_type],
      buttonPlace: isGone(goods) ? 1005319 /* 已售罄 */ : deed,
    };
  }
}

/** The goods that the wheel's tokens buy, in a shop next to the event's own. */
export class HuoDongShopPanel extends PointsSale {
  protected override row = HuoDongShopRender;
  protected override says = () => getLanguage(1008028 /* 用兑换令换好礼 */);

  /**
   * Both parameters become fields once super() has returned, so the base constructor cannot rely
   * on `shop` or `picture` yet.
   */
  constructor(
    private ownShop: number,
    protected override picture: string,
  ) {
    super();
  }
  protected override get shop(): number {
    return this.ownShop;
  }
}
