/*
 * Offers two ways to go on with a purchase, star coins or money, in one shared popup that `show`
 * fills anew each time. The type decides which of two groups of text is visible and what `sureBtn`
 * says. The callbacks wait in fields until a button is tapped, whereas a change of the box goes to
 * `ZhkChzhData` at once.
 */
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeHint, cover, popupFrame } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, checkBox, group, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ZhkChzhData } from '../../shop/ZhkChzhData';
import { Dialog } from './Dialog';

/** Star coins for one unit of money. */
const COINS = 200;

const lines = { x: 86, y: 112, width: 400, height: 90 };
const value = { look: 'onPaper', x: 130, width: 270, fit: true } as const;

export const Alert1Skin = skin(
  'Alert1Skin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: 520, height: 350, title: 'title', close: 'backBtn' },
    label('lb', { look: 'headingOnPaper', y: 66, left: 40, right: 40, align: 'center' }),
    group(
      'group0',
      lines,
      label('txt', { look: 'noteOnPaper', width: 126, align: 'right' }),
      label('txt0', value),
      checkBox('istrue', { x: 74, y: 38, textLook: 'noteOnPaper' }),
    ),
    group(
      'group1',
      { ...lines, y: 134 },
      label('txt1', { look: 'noteOnPaper', width: 126, align: 'right' }),
      richLabel('txt3', value),
    ),
    richLabel('lb0', { look: 'body', y: 204, left: 40, right: 40, align: 'center' }),
    // As wide as the screen, so that places in it are the screen's.
    group(
      'foot',
      { x: -60, y: 250, width: 640, height: 62 },
      button('payBtn', { x: 125, width: 130, kind: 'pay' }),
      button('sureBtn', { width: 130 }),
    ),
    closeHint('lb1'),
  ),
);

/** Lets the player choose between star coins and money. */
export class Alert1 extends skinned(Dialog, Alert1Skin) {
  static get instance(): Alert1 {
    return single(Alert1);
  }

  protected override closeParts = ['backBtn'];
  protected override texts = {
    payBtn: 1007050,
    txt: 1007054,
    txt1: 1007055,
    istrue: 1007056,
    lb: 1007053,
    title: 1000161,
    lb1: 1000160,
  };
  private sure?: () => void;
  private pay?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Hiding comes first, so that `sure` may show this same popup again without having it closed
    // right after.
    this.sureBtn.on(TAP, () => {
      this.hide();
      this.sure?.();
    });
    this.payBtn.on(TAP, () => {
      this.pay?.();
      this.hide();
    });
    // A tick is passed on as 1, no tick as 2.
    this.istrue.on('change', (always: boolean) => ZhkChzhData.instance.getUseXB(always ? 1 : 2));
  }

  /** Type 1: the player lacks star coins, and `sure` leads to more of them. Type 2: `sure` pays with them. */
  override show(type: 1 | 2, sure: () => void, pay: () => void, amount = 0): void {
    super.show();
    this.sure = sure;
    this.pay = pay;
    const isEnough = type === 2;
    this.payBtn.visible = !Main.VERSION(Main.PF_ZEB);
    // `foot` is 640 wide and the buttons 130. Side by side they leave 125 at either edge (640 -
    // 385 - 130); alone, 256 puts the button in the middle.
    this.sureBtn.x = this.payBtn.visible ? 385 : 256;
    this.sureBtn.text = getLanguage(isEnough ? 1007051 : 1007052);
    this.group0.visible = isEnough;
    this.group1.visible = !isEnough;
    const held = getLanguage(1007057, RoleData.instance.xingbi);
    // `held` is text, so this joins the two and adds nothing up. Both groups are filled whatever
    // the type, as only one is visible.
    this.txt0.text = amount + held;
    this.txt3.markup = `<font color='#ff36363' strokecolor='#2b0000'>${amount}</font>${held}`;
    // 500 coins become "2.50" and 1000 become "5", because only a fraction of ".00" is dropped.
    // With `is_solt` the amount is shown unconverted.
    const price = Main.is_solt ? amount : (amount / COINS).toFixed(2).replace('.00', '');
    this.lb0.markup = `${getLanguage(1007058)}<font color='#3fd4ff'>${price}${getLanguage(1007018)}</font>`;
    // Read at each opening, since the shared popup would otherwise keep the tick from its last
    // use.
    this.istrue.selected = ZhkChzhData.instance.getUseXB1();
  }
}
