/*
 * Asks how to pay: with star coins or with money. The caller passes both actions to `show`, which
 * keeps them in fields and switches the one dialog between two layouts. The buttons only run the
 * stored actions; no payment is made here. The tick box writes its choice through `ZhkChzhData`,
 * and each `show` reads it back.
 */
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, checkBox, group, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ZhkChzhData } from '../offers/ZhkChzhData';

/** The number of star coins that one unit of money buys. */
const COINS = 200;

/**
 * The place of both groups, of which only one is visible. The one for too few coins has a single
 * row and starts lower.
 */
const lines = { x: 86, y: 112, width: 400, height: 90 };
const caption = { look: 'noteOnPaper', y: 3, width: 126, align: 'right' } as const;
const value = { look: 'onPaper', x: 130, width: 270, fit: true } as const;

const Alert1Skin = skin(
  'Alert1Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 370, textId: 1000161 /* 提示 */, close: 'backBtn', hint: 'lb1' },
    label('lb', { look: 'headingOnPaper', y: 62, left: 40, right: 40, align: 'center', textId: 1007053 /* 选择支… */ }),
    group(
      'enough',
      lines,
      label('txt', { ...caption, textId: 1007054 /* 需要星币： */ }),
      label('enoughLb', value),
      checkBox('istrue', { x: 74, y: 38, look: 'noteOnPaper', textId: 1007056 /* 以后都用星币支付 */ }),
    ),
    group(
      'short',
      { ...lines, y: 134 },
      label('txt1', { ...caption, textId: 1007055 /* 星币不足： */ }),
      richLabel('shortLb', value),
    ),
    richLabel('more', { look: 'onPaper', y: 206, left: 40, right: 40, align: 'center' }),
    button('payBtn', { x: 36, bottom: 34, width: 216, height: 72, kind: 'pay', textId: 1007050 /* 现金支付 */ }),
    button('sureBtn', { bottom: 34, width: 216, height: 72 }),
  ),
);

/** Lets the player choose between star coins and money. */
export class Alert1 extends skinned(Dialog, Alert1Skin) {
  static get instance(): Alert1 {
    return single(Alert1);
  }

  private sure?: () => void;
  private pay?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The handlers are attached once and read the fields when tapped, so they run the actions of
    // the latest `show`. Hiding comes first here, so `sure` may open this same dialog again.
    this.sureBtn.on(TAP, () => {
      this.hide();
      this.sure?.();
    });
    // Here the action runs before the dialog hides. A `pay` that opened this dialog again would
    // see it closed at once.
    this.payBtn.on(TAP, () => {
      this.pay?.();
      this.hide();
    });
    this.istrue.on('change', (always: boolean) => ZhkChzhData.instance.getUseXB(always ? 1 : 2));
  }

  /**
   * With type 1, the player has too few star coins, and `sure` leads to more. With type 2, `sure` pays with star coins.
   * `pay` always pays with money.
   */
  override show(type: 1 | 2, sure: () => void, pay: () => void, amount = 0): void {
    super.show();
    this.sure = sure;
    this.pay = pay;
    const isEnough = type === 2;
    this.payBtn.visible = !Main.VERSION(Main.PF_ZEB);
    // Next to the other button, this one starts at 36 + 216 + 16 = 268. Alone it stands at 152, in
    // the middle of a width of 152 + 216 + 152 = 520.
    this.sureBtn.x = this.payBtn.visible ? 268 : 152;
    this.sureBtn.text = getLanguage(isEnough ? 1007051 /* 星币支付 */ : 1007052 /* 获取星币 */);
    this.enough.visible = isEnough;
    this.short.visible = !isEnough;
    const held = getLanguage(1007057 /* （拥有{0}） */, RoleData.instance.xingbi);
    this.enoughLb.text = amount + held;
    this.shortLb.markup = `<font color='#ff3636' stroke='2' strokecolor='#2b0000'>${amount}</font>${held}`;
    // At 200 coins a unit, 6000 gives "30.00" and is shown as 30, while 250 stays 1.25 and 100
    // stays 0.50. With `is_solt` the amount is shown unconverted.
    const price = Main.is_solt ? amount : (amount / COINS).toFixed(2).replace('.00', '');
    // “用星币支付，相当于” “元”
    this.more.markup = `${getLanguage(1007058)}<font color='#3fd4ff' stroke='2' strokecolor='#0b3a52'>${price}${getLanguage(1007018)}</font>`;
    this.istrue.selected = ZhkChzhData.instance.getUseXB1();
  }
}
