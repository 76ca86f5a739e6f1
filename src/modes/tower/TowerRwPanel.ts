/*
 * Shows the contents of a floor's chest, either as a preview or while opening it. The two cases
 * share one dialog and differ in texts, item cells and effect: `show` with 'opened' also
 * dispatches the event that opens the chest. If `TowerData` reports a refusal, the dialog closes
 * again.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { NamedAward, PlainAward } from '../../widgets/goods/itemCells';
import { TowerData } from './TowerData';
import { TowerBossRWEvent } from './TowerEvents';
import type { TowerVo } from './tables';

/** Texts for a closed chest and for an open one: the title and a note. */
// “宝箱预览” “登上这一层就能打开它” “高塔宝箱” “收好你的战利品”
const words = { closed: [1003316, 1003317], opened: [1003328, 1003329] } as const;

const TowerRwPanelSkin = skin(
  'TowerRwPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 352, title: 'title', close: 'btn' },
    label('hint', { look: 'noteOnPaper', y: 52, left: 32, right: 32, align: 'center' }),
    strip('bar', 'list', { x: 20, y: 88, width: 544, height: 150, padding: 14, itemRenderer: () => PlainAward }),
    button('btn1', { centerX: 0, bottom: 28, width: 216, textId: 1000002 /* 确定 */ }),
  ),
);

/** Shows what is in a floor's chest. The player can look before it opens. */
export class TowerRwPanel extends skinned(Dialog, TowerRwPanelSkin) {
  static get instance(): TowerRwPanel {
    return single(TowerRwPanel);
  }

  protected override closeParts = ['btn1'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    // The chest stays closed.
    this.hear(TowerData.instance, ['chestRefused'], () => this.hide());
  }

  /**
   * Without a floor, nothing is shown and no chest is opened. The default is the harmless preview,
   * so a caller has to ask for 'opened' explicitly.
   */
  override show(floor: TowerVo | undefined, chest: keyof typeof words = 'closed'): void {
    if (!floor) return;
    super.show();
    const [title, note] = words[chest];
    this.title.text = getLanguage(title);
    this.hint.text = getLanguage(note);
    // Set on each call and before the data, since the single dialog may have shown the other kind
    // of cell last.
    this.list.itemRenderer = chest === 'closed' ? PlainAward : NamedAward;
    this.list.dataProvider = getRewards(floor.boss_reward);
    // The event names no floor. It fits the row shown here because `TowerRender` offers the opened
    // chest only on the last floor won. It goes out last, so a refusal finds the dialog already
    // open.
    if (chest === 'opened') MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, new TowerBossRWEvent());
  }
}
