/*
 * Presents one pet or treasure with its figure, up to four attributes, their combined power and a
 * skill text. show receives all of it in one object and fills the parts from top to bottom,
 * leaving the attribute labels and the power to showAttributes. Callers share the panel through
 * instance, so texts without a new value must be blanked, or those of the previous companion would
 * remain.
 */
import type { Attribute } from '../../config/formats/attributes';
import { AttributeDefinition, powerOf } from '../../config/tables/AttributeDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, paperInner, powerWell, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { tint } from '../goods/itemCells';

/** Labels of the attributes. */
const lines = ['lb7', 'lb8', 'lb9', 'lb10'] as const;
/**
 * The type parameter keeps the exact name, such as 'lb7', instead of a plain string, so the type
 * of the label still tells which part it is.
 */
const line = <N extends string>(name: N, x: number, y: number) =>
  label(name, { look: 'onPaper', x, y, width: 252, align: 'center', fit: true });

const ShowRewardPanel1Skin = skin(
  'ShowRewardPanel1Skin',
  SCREEN,
  popup(
    'panel',
    { height: 690, title: 'tetle', close: 'btn1', hint: 'lb3' },
    image({ source: 'kit_json.rays', centerX: 0, y: 60, width: 290, height: 290, alpha: 0.6 }),
    label('itemName', { look: 'headingOnPaper', y: 56, left: 70, right: 70, align: 'center', fit: true }),
    // The figure stands between the two fields.
    powerWell('zdl', { y: 328, width: 220 }),
    heading('tetle1', { y: 382, width: 360, textId: 1001125 /* 属性 */ }),
    paperInner({ y: 426, height: 146 }),
    bundle(line('lb7', 32, 438), line('lb8', 300, 438), line('lb9', 32, 470), line('lb10', 300, 470)),
    label('skill', {
      look: 'noteOnPaper',
      x: 32,
      y: 506,
      width: 520,
      height: 62,
      align: 'center',
      verticalAlign: 'middle',
    }),
    button('btn', { centerX: 0, bottom: 32, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** A pet or a treasure: its figure, and what it gives. */
interface Companion {
  /** Id of the popup's title. */
  title: number;
  record: IItemDisplay;
  /** The y of the figure's feet, and its scale. */
  stand: { y: number; scale: number };
  attributes: Attribute[];
  /**
   * May be left out; show then uses an empty text, which clears the skill of the companion before.
   */
  skill?: string;
}

/** Shows a pet at its highest level, or a treasure. */
export class ShowRewardPanel1 extends skinned(Dialog, ShowRewardPanel1Skin) {
  static get instance(): ShowRewardPanel1 {
    return single(ShowRewardPanel1);
  }

  protected override closeParts = ['btn'];

  override show({ title, record, stand, attributes, skill = '' }: Companion): void {
    super.show();
    this.tetle.text = getLanguage(title);
    this.itemName.text = record.name;
    tint(this.itemName, record.quality);
    // stand is spread last and supplies y and scale. The x of 292 is the middle of a panel 584
    // wide.
    UIUtil.showMc(this.panel, record.pic, { name: 'figure', x: 292, index: 3, ...stand });
    this.showAttributes(attributes);
    this.skill.text = skill;
    tint(this.skill, record.quality);
  }

  private showAttributes(attributes: Attribute[]): void {
    for (const [k, name] of lines.entries()) {
      // Labels beyond the end of the list get a value of 0 and so become blank. Gaps aren't closed
      // up: with values 100, 0 and 50, lb7 and lb9 are filled while lb8 and lb10 stay empty.
      const [key, value] = attributes[k] ?? ['', 0];
      this[name].text = value > 0 ? AttributeDefinition.instance.getNameAtt1(key, value) : '';
    }
    // The power counts just the attributes that have a label and a value above 0, so it matches
    // what is on view. A fifth attribute would add nothing to it.
    const power = powerOf(attributes.slice(0, lines.length).filter(([, value]) => value > 0));
    this.zdl.text = powerText(power);
  }
}
