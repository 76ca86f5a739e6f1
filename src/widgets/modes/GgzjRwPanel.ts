/*
 * Shows a list of rewards in a popup whose height follows the number of rows. `show` turns the
 * reward string into items, sets the texts and the state of the button, and fills the list. A tap
 * on a reward closes the popup and passes the touch on to `showTappedItem`.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { fitRows } from '../blocks';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { ItemCell } from '../goods/itemCells';
import { GgzjGongJRender2 } from './GgzjGongJRender';

/** Rewards in a row, and the height of a row. */
const IN_ROW = 4;
const ROW_HEIGHT = 146;

const GgzjRwPanelSkin = skin(
  'GgzjRwPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 342, title: 'title', close: 'btn' },
    label('noteLb', { look: 'noteOnPaper', y: 48, left: 32, right: 32, align: 'center' }),
    scrollList('bar', 'list', {
      x: 20,
      y: 86,
      width: 544,
      height: ROW_HEIGHT,
      itemRenderer: () => GgzjGongJRender2,
      layout: tile({ cnum: IN_ROW, hgap: 14, vgap: 4 }),
    }),
    button('sureBtn', { centerX: 0, bottom: 28, width: 216 }),
  ),
);

/** Shows the rewards that a fight can bring. */
export class GgzjRwPanel extends skinned(Dialog, GgzjRwPanelSkin) {
  static get instance(): GgzjRwPanel {
    return single(GgzjRwPanel);
  }

  protected override closeParts = ['sureBtn'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, (tap: Touch) => {
      // Taps in the gaps between the cells leave the popup open.
      if (!closest(tap.target, ItemCell)) return;
      this.hide();
      showTappedItem(tap);
    });
  }

  /**
   * Without any rewards in the string nothing opens. With `canClaim` false the button is disabled
   * and says that the rewards have been claimed.
   */
  override show(rewards: string, title = '', note = '', canClaim = true): void {
    const items = getRewards(rewards);
    if (!items.length) return;
    super.show();
    this.title.text = title || getLanguage(1002011 /* 获得奖励 */);
    this.noteLb.text = note;
    this.sureBtn.enabled = canClaim;
    this.sureBtn.text = getLanguage(canClaim ? 1000002 /* 确定 */ : 1006115 /* 已领取 */);
    // Five rewards make Math.ceil(5 / 4) = 2 rows; the limit is 3 * 146 = 438 pixels.
    fitRows(this, Math.ceil(items.length / IN_ROW), ROW_HEIGHT, 3 * ROW_HEIGHT);
    // The one panel is used again each time, so it could still be scrolled down from the last
    // rewards.
    this.bar.scrollV = 0;
    this.list.dataProvider = items;
    // If the rewards don't fill a row, they stand in the middle.
    this.list.x = Math.max(0, (this.bar.width - this.list.width) / 2);
  }
}
