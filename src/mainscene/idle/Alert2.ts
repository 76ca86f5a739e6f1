/*
 * Builds the dialog that confirms the purchase of an hour of idle rewards. The caller hands over a
 * function for the price, so the dialog can read it again when the player confirms, and sends the
 * claim only if it hasn't risen. The checkbox stores a choice that the idle window reads to skip
 * this dialog.
 */
import { getRewards } from '../../config/formats/rewards';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, checkBox, image, richLabel, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { LoginData } from '../../login/LoginData';
import { PromptRender } from '../../widgets/goods/itemCells';
import { GuaJiRwLqEvent } from './GuaJiEvents';

const Alert2Skin = skin(
  'Alert2Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 560, textId: 1001039 /* 快速挂机 */, close: 'backBtn', hint: 'lb1' },
    richLabel('txt', { look: 'onPaper', size: 22, y: 70, left: 16, right: 16, align: 'center' }),
    image('coin', { source: 'gold_png', y: 70, width: 28, height: 28 }),
    scrollList('bar', 'list', {
      x: 25,
      y: 136,
      width: 470,
      height: 286,
      itemRenderer: () => PromptRender,
      layout: tile({ cnum: 4 }),
    }),
    checkBox('istrue', { x: 190, y: 428, look: 'noteOnPaper', textId: 1001029 /* 不再提示 */ }),
    button('sureBtn', { centerX: 0, y: 474, width: 216, textId: 1000002 /* 确定 */ }),
  ),
);

/** Key under which the device remembers that the player claims idle rewards without the question. */
const KEY = 'GuaJiReward';
/** Pixels from the text's beginning to the gap in which the coin lies. */
const BEFORE_COIN = 44;

/** Asks the player before idle rewards are bought for gold, and shows them. */
export class Alert2 extends skinned(Dialog, Alert2Skin) {
  static get instance(): Alert2 {
    return single(Alert2);
  }

  private price = () => 0;
  /**
   * The price that the text quotes, kept for the comparison on confirmation.
   */
  private shown = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.sureBtn.on(TAP, () => {
      this.hide();
      // An equal or lower price goes through. If the text said 40 and the price is 60 by now, no
      // claim is sent and the player gets the message instead.
      if (this.price() <= this.shown) MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent());
      else ErrorCode.addCode(Codes.changed);
    });
    // The second argument is the value to store: 1 for a tick, 2 for none.
    this.istrue.on('change', (always: boolean) => LoginData.instance.getGameXX(KEY, always ? 1 : 2));
  }

  override show(price: () => number, reward: string, rate = 1): void {
    super.show();
    const count = price();
    this.price = price;
    this.shown = count;
    const highlight = (text: string) => `<font color='#da3a02'>${text}</font>`;
    const hour = highlight(`1${getLanguage(1001021 /* 小时 */)}`);
    this.txt.markup = getLanguage(1001030 /* 花费{0}元宝，… */, highlight(`      ${count}`), hour);
    // Half of the unused width is the left edge of the centered text. With a field of 400 and a
    // text of 300 pixels the coin lies 50 + 44 = 94 pixels from the field's edge. The markup has
    // to be set first, because textWidth depends on it.
    this.coin.x = this.txt.x + (this.txt.width - this.txt.textWidth) / 2 + BEFORE_COIN;
    this.list.dataProvider = getRewards(reward, rate);
    this.istrue.selected = LoginData.instance.getGameXX1(KEY);
  }
}
