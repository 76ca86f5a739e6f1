/*
 * Fills one shared dialog with the details of the weapon passed to `show`. As the instance is
 * reused, each call must overwrite what the weapon before it left in the labels and in the picture
 * group.
 */
import { getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, paperInner, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { button, group, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { tint } from '../../widgets/goods/itemCells';
import type { ShenBingVo } from './tables';

/**
 * The four `lb` labels form two columns and two rows: `k % 2` picks the column and `k >> 1` the
 * row. So `lb3` stands at x 300, y 466.
 */
const ShenBingXQPanelSkin = skin(
  'ShenBingXQPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 700, textId: 1003118 /* 神兵详情 */, close: 'btn' },
    group('group', { x: 12, y: 12, width: 560, height: 330, touchChildren: false }),
    label('nameLb', { look: 'headingOnPaper', y: 336, left: 40, right: 40, align: 'center', fit: true }),
    heading({ y: 382, width: 360, textId: 1003117 /* 基础属性 */ }),
    paperInner({ y: 424, height: 78 }),
    each('lb', 4, (k) =>
      label({ look: 'onPaper', x: 32 + (k % 2) * 268, y: 434 + 32 * (k >> 1), width: 252, align: 'center', fit: true }),
    ),
    heading({ y: 510, width: 360, textId: 1003131 /* 来历 */ }),
    label('note', {
      look: 'noteOnPaper',
      x: 40,
      y: 546,
      width: 504,
      height: 56,
      align: 'center',
      verticalAlign: 'middle',
    }),
    button('btn1', { centerX: 0, bottom: 26, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** Shows details of a divine weapon: its picture, its gains, and where to get it. */
export class ShenBingXQPanel extends skinned(Dialog, ShenBingXQPanelSkin) {
  static get instance(): ShenBingXQPanel {
    return single(ShenBingXQPanel);
  }

  protected override closeParts = ['btn1'];
  protected override lift = 60;

  /**
   * Without a weapon this returns before `super.show()`, so no empty dialog opens.
   */
  override show(weapon: ShenBingVo | undefined): void {
    if (!weapon) return;
    super.show();
    const { name, quality, activation, effect, pic } = weapon;
    this.nameLb.text = name.replaceAll('[br]', '\n');
    tint(this.nameLb, quality);
    // The first item of `activation` is the seal, and its `intro` says where to get it. The cast
    // makes `intro` optional, and `?.` covers an empty list.
    const [seal] = getRewards(activation) as { intro?: string }[];
    this.note.text = seal?.intro;
    const gains = getAttributesArray(effect);
    // The loop runs over all four labels, not over the gains. With two gains, `lb2` and `lb3` get
    // the fallback key `''`, which `key &&` passes on as their text, and so the lines of a former
    // weapon disappear.
    for (let k = 0; k < 4; k++) {
      const [key, value] = gains[k] ?? ['', 0];
      this[`lb${k}`].text = key && `${AttributeDefinition.instance.getName(key)} +${value}`;
    }
    // Both clips share one place. Index 0 puts the light behind the weapon, which has index 1.
    const place = { x: 280, y: 176 };
    UIUtil.showMc(this.group, 'shenqiguang', { ...place, index: 0 });
    UIUtil.showMc(this.group, pic, { ...place, name: 'weapon', scale: 0.95, index: 1 });
  }
}
