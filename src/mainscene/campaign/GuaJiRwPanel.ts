/*
 * Shows a small dialog with the picture, name and description of one function. `CityRewards` opens
 * it through the shared `instance`, and each `show` replaces all three, so nothing remains of the
 * function shown before.
 */
import type { FunVo } from '../../config/tables/FunDefinition';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';

const GuaJiRwPanelSkin = skin(
  'GuaJiRwPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 410, textId: 1002526 /* 即将开启 */, close: 'btn' },
    image('gnenbg', { centerX: 0, y: 58, width: 110, height: 110 }),
    label('goodsName', { look: 'headingOnPaper', y: 172, left: 32, right: 32, align: 'center', fit: true }),
    label('introLb', { look: 'onPaper', y: 218, left: 32, right: 32, height: 90, align: 'center' }),
    button('btn1', { centerX: 0, bottom: 28, width: 216, textId: 1000002 /* 确定 */ }),
  ),
);

/** Tells what the next function of the campaign is good for. */
export class GuaJiRwPanel extends skinned(Dialog, GuaJiRwPanelSkin) {
  static get instance(): GuaJiRwPanel {
    return single(GuaJiRwPanel);
  }

  /**
   * The button has no listener here. Its name is handed to `Dialog` in this list instead.
   */
  protected override closeParts = ['btn1'];

  override show({ id, name, intro, note }: FunVo): void {
    super.show();
    this.goodsName.text = name;
    // The texts mark line breaks with `[br]`. Joining them first lets one replacement handle all
    // breaks: `a[br]b` and `c` become three lines.
    this.introLb.text = `${intro}[br]${note}`.replaceAll('[br]', '\n');
    this.gnenbg.source = `tipBtn_json.fun_${id}`;
  }
}
