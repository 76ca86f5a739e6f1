/*
 * Puts a confirmation in front of a purchase. show stores a price function, the amount it gave at
 * that moment and the callback to run. The confirm button asks the price function again and
 * compares the two amounts before it runs the callback. Callers share the panel through instance,
 * so a show that opens it replaces what the previous one stored.
 */
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';

const line = { left: 40, right: 40, align: 'center', fit: true } as const;

const GoldAlertPanelSkin = skin(
  'GoldAlertPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 310, textId: 1000161 /* 提示 */, close: 'btn3', hint: 'lb' },
    richLabel('costLb', { look: 'headingOnPaper', y: 66, ...line }),
    label('question', { look: 'onPaper', y: 116, ...line }),
    label('remark', { look: 'noteOnPaper', y: 154, ...line }),
    button('btn2', { x: 36, bottom: 34, width: 216, height: 72, kind: 'second', textId: 1000003 /* 取消 */ }),
    button('sureBtn', { x: 268, bottom: 34, width: 216, height: 72, textId: 1000002 /* 确定 */ }),
  ),
);

/** Returns the present price, as some fall with time. Undefined if there is nothing left to pay for. */
type Price = () => number | undefined;

/** Asks before gold is spent, and tells how much and for what. Players never pay more than was shown. */
export class GoldAlertPanel extends skinned(Dialog, GoldAlertPanelSkin) {
  static get instance(): GoldAlertPanel {
    return single(GoldAlertPanel);
  }

  protected override closeParts = ['btn2'];
  private price: Price = () => undefined;
  /**
   * The amount on display, kept as the ceiling for the price at the moment of confirming.
   */
  private shown = 0;
  private fun?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.sureBtn.on(TAP, () => {
      this.hide();
      const price = this.price();
      // With 50 shown, a price of 40 or 50 goes ahead, while 60 or undefined gives the
      // Codes.changed message. The callback gets no arguments, so the price found here isn't
      // passed on to it.
      if (price !== undefined && price <= this.shown) this.fun?.();
      else ErrorCode.addCode(Codes.changed);
    });
  }

  override show(price: Price, fun: () => void, note1: string, note2 = ''): void {
    const gold = price();
    // This comes before anything is stored, so the earlier price and callback stay as they were.
    if (gold === undefined) return;
    super.show();
    this.price = price;
    this.shown = gold;
    this.fun = fun;
    const amount = { text: String(gold), color: 0xffcc00, stroke: 2, strokeColor: 0x643210 };
    this.costLb.runs = [{ text: `${getLanguage(1002239 /* 花费元宝 */)} ` }, amount];
    this.question.text = note1;
    this.remark.text = note2;
  }
}
