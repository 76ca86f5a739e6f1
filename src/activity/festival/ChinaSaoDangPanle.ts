/*
 * Sends sweep requests and lists the rewards of the sweeps made since the popup was opened. The
 * panel keeps no results itself: `sweep` only dispatches an event, and the rewards are read from
 * the shared `ChinaHdData` when `saodupdate` changes. `update` then sets the rows, the attempts
 * and the button from that data.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_CHINAHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { rowList, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { MOST_SWEPT_HEIGHT, SweptRow, showSwept } from '../../widgets/modes/SweptRow';
import { ChinaHdData } from './ChinaHdData';
import { ChinaHdRWEvent } from './ChinaHdEvents';

class Sweep extends SweptRow<{ number: number; rewards: string }> {
  protected refresh(): void {
    this.showRewards(getLanguage(1005816 /* 第{0}次 */, this.data.number), getRewards(this.data.rewards));
  }
}

const ChinaSaoDangPanleSkin = skin(
  'ChinaSaoDangPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: MOST_SWEPT_HEIGHT + 212, textId: 1005805 /* 扫荡 */, close: 'btn' },
    label('lb0', { look: 'onPaper', left: 24, right: 24, y: 50, align: 'center' }),
    rowList('bar', 'list', { y: 84, height: MOST_SWEPT_HEIGHT, itemRenderer: () => Sweep }),
    label('triesLeft', { look: 'onPaper', x: 28, bottom: 48, width: 240, fit: true }),
    button('sweepBtn', { right: 28, bottom: 28, width: 200, kind: 'claim', textId: 1005805 /* 扫荡 */ }),
  ),
);

/** Sweeps the highest layer: once when it opens, and once for each tap. */
export class ChinaSaoDangPanle extends skinned(Dialog, ChinaSaoDangPanleSkin) {
  static get instance(): ChinaSaoDangPanle {
    return single(ChinaSaoDangPanle);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lb0.text = getLanguage(1005805 /* 扫荡 */) + getLanguage(1005812 /* 奖励 */);
    this.sweepBtn.on(TAP, () => this.sweep());
    this.list.on(TAP, showTappedItem);
    this.display(ChinaHdData.instance, ['saodupdate'], this.update);
  }

  override show(): void {
    // The list belongs to the shared data and outlives the popup. Without this, the rows of the
    // last visit would come back and the new sweep wouldn't be number 1.
    ChinaHdData.instance.rewardList = [];
    super.show();
    this.sweep();
  }

  private sweep(): void {
    // This check also covers the sweep on opening, which comes without a tap on the button. With
    // no attempts left, the popup opens with a message and sends nothing.
    if (ChinaHdData.instance.triesLeft <= 0) ErrorCode.addCode(Codes.noAttempts);
    else MvcEventDispatcher.dispatch(UI_ID_CHINAHUODONG, new ChinaHdRWEvent());
  }

  private update(): void {
    const { rewardList, triesLeft } = ChinaHdData.instance;
    // The last argument is the sweeps done plus those still possible: 2 rewards and 3 attempts
    // left give 5. A sweep that adds one reward and uses one attempt leaves the sum as it is.
    showSwept(
      this,
      rewardList.map((rewards, k) => ({ number: k + 1, rewards })),
      rewardList.length + triesLeft,
    );
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.climbing);
    this.triesLeft.text = getLanguage(1005802 /* 挑战次数 {0}… */, triesLeft, base_num);
    // The same condition as in `sweep`. Change both together, or the button and the check will
    // disagree.
    this.sweepBtn.refuses = triesLeft <= 0;
  }
}
