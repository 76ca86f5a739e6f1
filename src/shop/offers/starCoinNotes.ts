/*
 * Holds two small dialogs about star coins: one announces an event that multiplies them, the other
 * gives away the free pack. Both take their state from `ZhkChzhData` and react to updates of
 * `ActivityData`, so they close by themselves when their event or pack is gone. The first sets its
 * texts once in `show`, while the second rebuilds everything in `fill`, on updates and when its
 * countdown ends.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_ZHKOUCHZH } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { claim } from '../../widgets/events/PackRow';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { visit } from '../../widgets/visit';
import { ZhkChzhData } from './ZhkChzhData';

const line = { left: 30, right: 30, align: 'center', fit: true } as const;
/**
 * In the second dialog two buttons share this place, so only one of them may be visible at a time.
 */
const buttonPlace = { bottom: 30, width: 216, height: 72 } as const;

/** Tells that star coins are multiplied for some days. */
export class ZhKChzhTip extends skinned(
  Dialog,
  skin(
    'ZhKChzhTipSkin',
    SCREEN,
    popup(
      'panel',
      { size: 'small', height: 420, textId: 1007072 /* 星币加送 */ },
      image({ source: 'starCoins7_png', centerX: 0, y: 60, width: 183, height: 168, touchEnabled: false }),
      label('coinsLb', { look: 'headingOnPaper', y: 236, ...line }),
      label('time', { look: 'noteOnPaper', y: 278, ...line }),
      button('btn1', { centerX: 0, ...buttonPlace, textId: 1002629 /* 前往 */ }),
    ),
  ),
) {
  static get instance(): ZhKChzhTip {
    return single(ZhKChzhTip);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn1.on(TAP, () => {
      this.hide();
      visit(`1,${UI_ID_ZHKOUCHZH},0`);
    });
    // The dialog only makes sense during an event, so it closes on the first update without one.
    this.watch(ActivityData.instance, ['update'], () => !ZhkChzhData.instance.getShopId() && this.hide());
  }

  override show(): void {
    const coins = ZhkChzhData.instance;
    // Without an event nothing opens. This also guarantees the entry read below: `getShopId`
    // returns an id only if `actList` has an entry for it.
    if (!coins.getShopId()) return;
    super.show();
    this.coinsLb.text = getLanguage(1007073 /* 买星币，得{0}… */, coins.getShopNum());
    const { endTime } = ActivityData.instance.actList[coins.getShopId()]!;
    // The end of an earlier countdown hides this label, and the dialog is a singleton, so it must
    // be shown again.
    this.time.visible = true;
    countDown(this.time, endTime ?? 0, {
      text: (left) => getLanguage(1007069 /* 剩余时间： */) + TimeUtil.formatDays(left),
      done: () => {
        this.time.visible = false;
      },
    });
  }
}

/** Offers the free pack, from the server's fourth day on. */
export class ZhKLbPanel extends skinned(
  Dialog,
  skin(
    'ZhKLbPanelSkin',
    SCREEN,
    popup(
      'panel',
      { size: 'small', height: 360, textId: 1007074 /* 见面礼 */ },
      label({ look: 'onPaper', y: 62, ...line, textId: 1007075 /* 开服第四天起，免… */ }),
      strip('bar', 'list', { x: 60, y: 104, width: 400, height: 96, gap: 9, itemRenderer: () => BossRWRender }),
      label('time', { look: 'noteOnPaper', y: 212, ...line }),
      button('btn', { centerX: 0, ...buttonPlace, kind: 'second', enabled: false }),
      button('btn1', { centerX: 0, ...buttonPlace, kind: 'claim', textId: 1007019 /* 免费领取 */ }),
    ),
  ),
) {
  static get instance(): ZhKLbPanel {
    return single(ZhKLbPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The pack is looked up at the time of the tap, since an update may have removed it.
    this.btn1.on(TAP, () => ZhkChzhData.instance.pack && claim(ZhkChzhData.instance.pack));
    this.list.on(TAP, showTappedItem);
    this.display(ActivityData.instance, ['update'], this.fill);
  }

  private fill(): void {
    const coins = ZhkChzhData.instance;
    if (!coins.pack) {
      this.hide();
      return;
    }
    this.list.dataProvider = getRewards(coins.pack.reward);
    this.btn1.visible = coins.getNote();
    // `btn` is disabled in the skin and merely tells why nothing can be claimed: the pack is
    // already taken, or its day hasn't come.
    this.btn.visible = !this.btn1.visible;
    this.btn.text = getLanguage(coins.isPackTaken ? 1007020 /* 已领取 */ : 1007019 /* 免费领取 */);
    // The label also shows after a claim, if `packTime` still lies ahead. It is hidden when there
    // is nothing to wait for.
    this.time.visible = coins.packTime !== undefined;
    if (coins.packTime) {
      countDown(this.time, coins.packTime, {
        text: (left) => `${TimeUtil.formatDays(left)} ${getLanguage(1007068 /* 后可领取 */)}`,
        // Time alone can make the pack claimable, without any update from the server, so the end
        // of the countdown fills the dialog again.
        done: () => this.fill(),
      });
    }
  }
}
