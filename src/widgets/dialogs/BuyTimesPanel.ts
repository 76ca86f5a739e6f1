import { Attempts, priceOfMore } from '../../config/attempts';
import { some } from '../../config/items';
import { UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import type { VipPowerVo } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { VipBuyNumInfoEvent } from '../../shop/vip/VipEvents';
import { type Stepper, stepper } from '../blocks';
import { type CostLine, costLine } from '../goods/price';

const MOST_TIMES = 10;

const BuyTimesPanelSkin = skin(
  'BuyTimesPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 360, textId: 1002016 /* 购买次数 */, close: 'closeBtn', hint: 'lb2' },
    label('note', { look: 'noteOnPaper', y: 62, left: 40, right: 40, align: 'center', fit: true }),
    stepper('stepper', { x: 108, y: 98 }),
    // “花费元宝：”
    label('countLb0', { look: 'onPaper', x: 86, y: 190, width: 190, align: 'right', fit: true, textId: 1002018 }),
    costLine('countLb1', { x: 282, y: 183 }),
    button('buyBtn', { x: 160, bottom: 34, width: 200, height: 72, textId: 1002227 /* 购买 */ }),
  ),
);

/** Base of the popups that sell more of something that is limited each day. Each one costs more than the last. */
export abstract class DailySale extends Dialog {
  declare readonly stepper: Stepper;
  declare readonly countLb1: CostLine;
  declare readonly buyBtn: Button;
  protected attempts!: VipPowerVo;
  /** Whether the popup stays open if the player has too little gold. */
  protected readonly waitsForGold: boolean = false;
  /** The price that the player has seen. */
  private shown = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.stepper.on('change', this.showPrice, this);
    this.buyBtn.on(TAP, this.buy, this);
  }

  /** Offers up to `most` of what the popup sells. If nothing is left to buy today, a message says so. */
  protected offer(attempts: VipPowerVo, most: number): boolean {
    if (most <= 0) {
      ErrorCode.addLanguage(getLanguage(1002233 /* 今日的购买次数已… */));
      return false;
    }
    super.show();
    this.attempts = attempts;
    this.stepper.maximum = most;
    this.stepper.value = 1;
    this.showPrice();
    return true;
  }

  private get price(): number {
    const times = VipData.instance.timesList[this.attempts.id];
    return times ? priceOfMore(this.attempts, times[1], this.stepper.value) : 0;
  }

  protected showPrice(): void {
    this.shown = this.price;
    this.countLb1.show(some({ gold: this.shown }));
  }

  private buy(): void {
    // The price has changed since the player saw it, at midnight or by another purchase.
    if (this.price !== this.shown) ErrorCode.addCode(Codes.changed);
    else if (RoleData.instance.isGoldEnough(this.price)) {
      MvcEventDispatcher.dispatch(UI_ID_VIP, new VipBuyNumInfoEvent({ id: this.attempts.id, num: this.stepper.value }));
    } else if (this.waitsForGold) return;
    this.hide();
  }
}

/** Sells more attempts for a feature. */
export class BuyTimesPanel extends skinned(DailySale, BuyTimesPanelSkin) {
  static get instance(): BuyTimesPanel {
    return single(BuyTimesPanel);
  }

  override show(attempts: VipPowerVo): void {
    const isUnlimited = attempts.id === Attempts.siege;
    const most = isUnlimited ? MOST_TIMES : VipData.instance.getMaxBuyTimes(attempts.id);
    if (!this.offer(attempts, most)) return;
    this.note.visible = attempts.id !== Attempts.destiny;
    // “每次最多购买10次” “贵族{0}今日还可购买{1}次”
    this.note.text = isUnlimited ? getLanguage(1002609) : getLanguage(1002017, RoleData.instance.vip, most);
  }
}
