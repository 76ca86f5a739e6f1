/*
 * Lets the player choose how many portions to buy, shows the gold price and the amount for that
 * number, and sends the purchase. `show` opens the dialog only if purchases are left, and starts
 * at one portion. Each change of the stepper draws the price and keeps it in `shown`. `buy` works
 * the price out again and sends the order only if it is still the one on show and the player has
 * enough gold.
 */
import { UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { CHANGED, ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition, type VipPowerVo } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { VipBuyNumInfoEvent } from '../../shop/vip/VipEvents';
import { stepper } from '../../widgets/blocks';
import { priceOfMore } from '../../widgets/dialogs/BuyTimesPanel';
import { costLine } from '../../widgets/goods/price';

const NONE_LEFT = 1002233 /* 今日的购买次数已… */;
const line = { left: 40, right: 40, align: 'center', fit: true } as const;

const MaoXianBuyPanelSkin = skin(
  'MaoXianBuyPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 430, title: 'title', close: 'closeBtn', hint: 'lb2' },
    label('note', { look: 'noteOnPaper', y: 58, ...line }),
    label('note0', { look: 'gainOnPaper', y: 98, ...line }),
    stepper('stepper', { x: 140, y: 134 }),
    label('countLb0', { look: 'onPaper', x: 60, y: 222, width: 190, align: 'right', fit: true, textId: 1005603 }),
    costLine('countLb1', { x: 256, y: 215 }),
    label('note1', { look: 'noteOnPaper', y: 270, ...line, textId: 1005614 /* 体力可以超过上限 */ }),
    button('buyBtn', { x: 160, bottom: 34, width: 200, height: 72, textId: 1005615 /* 补充 */ }),
  ),
);

/** Sells what comes in portions, such as energy: how many, and what that gives. */
export class MaoXianBuyPanel extends skinned(Dialog, MaoXianBuyPanelSkin) {
  static get instance(): MaoXianBuyPanel {
    return single(MaoXianBuyPanel);
  }

  protected override lift = 60;
  private vo!: VipPowerVo;
  /**
   * The price that the player sees now. `buy` compares it with a fresh one.
   */
  private shown = 0;
  private amountId = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.stepper.on('change', this.showPrice, this);
    this.buyBtn.on(TAP, this.buy, this);
  }

  /** Ids of the title and of the line that tells the amount; `hasNote` tells that there is room for more. */
  override show(attempts: number, titleId: number, amountId: number, hasNote = true): void {
    const max = VipData.instance.getMaxBuyTimes(attempts);
    // With nothing left to buy the player gets a message, and the dialog isn't opened or changed.
    if (max <= 0) {
      ErrorCode.addLanguage(getLanguage(NONE_LEFT));
      return;
    }
    super.show();
    // `showPrice` needs this and `amountId`, so both are set before the stepper is touched.
    this.vo = VipPowerDefinition.instance.getVo(attempts);
    this.amountId = amountId;
    this.title.text = getLanguage(titleId);
    this.note.text = getLanguage(1005612 /* 贵族{0}今日还… */, RoleData.instance.vip, max);
    this.note1.visible = hasNote;
    this.stepper.maximum = max;
    this.stepper.value = 1;
    // Called directly, because the stepper may already stand at 1 from the last time while what is
    // sold has changed.
    this.showPrice();
  }

  /**
   * Total price of the chosen number, worked out at each reading and not kept. Only so can `buy`
   * notice that it has changed since it was drawn.
   */
  private get price(): number {
    return priceOfMore(this.vo, this.stepper.value);
  }

  /**
   * Keeps the price it draws, so `shown` always matches the screen. The amount is the portion
   * times the number: portions of 20 give 60 for a value of 3.
   */
  private showPrice(): void {
    const { value } = this.stepper;
    this.shown = this.price;
    this.countLb1.show(`[gold:-1:${this.shown}]`);
    this.note0.text = getLanguage(this.amountId, VipPowerDefinition.instance.getPortion(this.vo.id) * value);
  }

  /**
   * With too little gold the dialog stays open, so that the player can choose fewer. After a
   * changed price or a sent order it closes.
   */
  private buy(): void {
    // Midnight has come, or others were bought meanwhile.
    if (this.price !== this.shown) ErrorCode.addCode(CHANGED);
    else if (!RoleData.instance.isGoldEnough(this.price)) return;
    else MvcEventDispatcher.dispatch(UI_ID_VIP, new VipBuyNumInfoEvent({ id: this.vo.id, num: this.stepper.value }));
    this.hide();
  }
}
