import { getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { bandTitle, card, filling, paperInner, SCREEN } from '../../core/ui/style';
import { button, group, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { levelOfTier } from './EquipGrowth';
import { EquipResonateDefinition } from './tables';

/**
 * Place of a list of gains. The list of the present level stands on the left, or in the middle if there is no next
 * level.
 */
const BLOCK = { y: 96, width: 262, height: 206 };
const LEFT_X = 20;
const MIDDLE_X = 161;

const line = (k: number) => ({ y: 54 + k * 35, height: 28 });
const name = (k: number) => label({ look: 'noteOnPaper', x: 18, width: 110, fit: true, ...line(k) });
const value = (look: 'onPaper' | 'gainOnPaper') => (k: number) =>
  label({ look, x: 130, width: 114, align: 'right', fit: true, ...line(k) });

const EquipMinPanelSkin = skin(
  'EquipMinPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 430, title: 'title', close: 'cancelBtn', hint: 'lb1' },
    label('note', { look: 'noteOnPaper', left: 30, right: 30, y: 54, align: 'center', fit: true }),
    group(
      'present',
      { x: LEFT_X, ...BLOCK },
      card({}),
      bandTitle('presentTitle', { x: 10, y: 8, width: 242 }),
      each('cur', 4, name),
      each('curValue', 4, value('onPaper')),
    ),
    paperInner(
      'none',
      { x: LEFT_X, ...BLOCK },
      label('notLb', { look: 'noteOnPaper', ...filling(16), textId: 1001723 /* 尚未激活共鸣 */ }),
    ),
    group(
      'coming',
      { x: 302, ...BLOCK },
      card({}),
      bandTitle('comingTitle', { x: 10, y: 8, width: 242 }),
      each('next', 4, name),
      each('nextValue', 4, value('gainOnPaper')),
    ),
    button('sureBtn', { centerX: 0, bottom: 32, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** Shows how the four pieces of a hero strengthen each other, at the present level of resonance and at the next. */
export class EquipMinPanel extends skinned(Dialog, EquipMinPanelSkin) {
  static get instance(): EquipMinPanel {
    return single(EquipMinPanel);
  }

  protected override closeParts = ['sureBtn'];

  /** `kind` is 1 for enhancing, 2 for refining, 3 for gems. `tier` is the present level of resonance. */
  override show(kind: number, tier: number, isTop: boolean): void {
    super.show();
    this.title.text = getLanguage(1001950 /* 强化共鸣… */ + kind);
    // “共鸣已达到最高等级” “四件装备都强化到{0}级，激活下…”
    this.note.text = isTop ? getLanguage(1001720) : getLanguage(1001900 + kind, levelOfTier(tier + 1));
    this.presentTitle.text = getLanguage(1001724 /* 当前{0}级共鸣 */, tier);
    this.comingTitle.text = getLanguage(1001722 /* {0}级共鸣 */, tier + 1);
    this.present.visible = tier !== 0;
    this.none.visible = this.notLb.visible = tier === 0;
    this.coming.visible = !isTop;
    this.present.x = isTop ? MIDDLE_X : LEFT_X;
    const gains = getAttributesArray(EquipResonateDefinition.instance.find(kind)?.effect);
    for (let k = 0; k < 4; k++) {
      const [key, gain] = gains[k] ?? [];
      this[`cur${k}`].text = this[`next${k}`].text = key && AttributeDefinition.instance.getName(key);
      this[`curValue${k}`].text = gain && `+${(gain * tier) / 100}%`;
      this[`nextValue${k}`].text = gain && `+${(gain * (tier + 1)) / 100}%`;
    }
  }
}
