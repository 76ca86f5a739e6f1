/*
 * Shows a passing notice when a layer has been climbed. `show` restarts the band's growth and then
 * fills in both texts. Which texts it picks depends on how the passed layer compares with
 * `ChinaHdData.top`.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { lightBand, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { PassingNotice } from '../../widgets/PassingNotice';
import { ChinaHdData } from './ChinaHdData';

/** Milliseconds in which the notice grows from half its size. */
const GROW_TIME = 600;

const ChinaOffPanelSkin = skin(
  'ChinaOffPanelSkin',
  { ...SCREEN, touchEnabled: false, touchChildren: false },
  lightBand(
    'group',
    { y: 420, height: 150 },
    label('title', { look: 'heading', size: 34, y: 28, width: 640, align: 'center' }),
    label('note', { look: 'body', y: 88, width: 640, align: 'center' }),
  ),
);

/** Shows for a moment that the player has climbed a layer, or all layers. */
export class ChinaOffPanel extends skinned(PassingNotice, ChinaOffPanelSkin) {
  static get instance(): ChinaOffPanel {
    return single(ChinaOffPanel);
  }

  override show(passed: number, next: number): void {
    super.show();
    const { group } = this;
    // The same band serves every notice. If the last one is still growing, its tween would go on
    // changing the x and scale that are set next.
    stopTweens(group);
    // At half scale, a band as wide as the screen covers half of it, so a quarter of the width on
    // the left keeps it in the middle.
    assign(group, { x: SCREEN.width / 4, scaleX: 0.5, scaleY: 0.5 });
    tween<typeof group>(group).to({ x: 0, scaleX: 1, scaleY: 1 }, GROW_TIME);
    const isAll = passed >= ChinaHdData.top;
    this.title.text = getLanguage(isAll ? 1005833 /* 全部登顶 */ : 1005817 /* 更上一层 */);
    this.note.text = isAll ? getLanguage(1005832 /* 山顶的灯，… */) : getLanguage(1005818 /* 第{0}层… */, passed, next);
  }
}
