import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { AttributeDefinition, powerOf } from '../../config/tables/AttributeDefinition';
import { ShenChongLvDefinition, ShenChongVo } from '../../config/tables/pets';
import { BaoWuSkillDefinition, type BaoWuVo } from '../../config/tables/treasures';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, closeButton, closeHint, cover, paper, paperInner, ribbonTitle, well } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { ShenChongData } from '../../growth/shenchong/ShenChongData';
import { Dialog } from './Dialog';

/** Labels of the attributes. */
const lines = ['lb7', 'lb8', 'lb9', 'lb10'] as const;
const line = <N extends string>(name: N, x: number, y: number) =>
  label(name, { look: 'onPaper', x, y, width: 230, align: 'center', fit: true });

export const ShowRewardPanel1Skin = skin(
  'ShowRewardPanel1Skin',
  { width: 640, height: 1136 },
  cover(),
  group(
    'panel',
    { width: 640, height: 720, centerY: 0 },
    paper({ width: 560, top: 0, bottom: 0 }),
    ribbonTitle('tetle', { y: 16, width: 380 }),
    image({ source: 'kit_json.rays', centerX: 0, y: 100, width: 290, height: 290, alpha: 0.6 }),
    label('lb', { look: 'heading', y: 104, left: 70, right: 70, align: 'center', fit: true }),
    // The figure stands between these.
    well(
      { y: 372, width: 250, height: 36 },
      label({ look: 'body', x: 34, y: 6, text: '战力' }),
      label('zdl', { look: 'heading', x: 92, y: 2, width: 140 }),
    ),
    bandTitle('tetle1', { y: 422, width: 220 }),
    paperInner({ y: 470, width: 516, height: 146 }),
    bundle(line('lb7', 78, 482), line('lb8', 332, 482), line('lb9', 78, 514), line('lb10', 332, 514)),
    label('lb11', {
      look: 'body',
      y: 548,
      size: 20,
      x: 78,
      width: 484,
      height: 62,
      align: 'center',
      verticalAlign: 'middle',
    }),
    button('btn', { centerX: 0, bottom: 28, width: 150 }),
    closeButton('btn1', { x: 556, y: -14 }),
    closeHint('lb3'),
  ),
);

/** Skills of treasures from this grade on. */
const SKILLED = 4;

/** Tells of a pet as it can become, or of a treasure: what it looks like and what it brings. */
export class ShowRewardPanel1 extends skinned(Dialog, ShowRewardPanel1Skin) {
  static get instance(): ShowRewardPanel1 {
    return single(ShowRewardPanel1);
  }

  protected override closeParts = ['btn', 'btn1'];
  protected override texts = { lb3: 1000160, btn: 1000002, tetle1: 1001125 };

  override show(item: ShenChongVo | BaoWuVo | undefined): void {
    if (!item) return;
    super.show();
    const isPet = item instanceof ShenChongVo;
    this.tetle.text = getLanguage(isPet ? 1005736 : 1005108);
    this.lb.text = item.name;
    this.lb.color = ConfigManager.instance.getColor(item.quality);
    const place = { name: 'figure', x: 320, index: 5 };
    UIUtil.showMc(this.panel, item.pic, isPet ? { ...place, y: 360, scale: 0.5 } : { ...place, y: 260, scale: 0.8 });
    this.showAttributes(isPet ? attributesOf(item) : getAttributesArray(item.effect).reduce<Attribute[]>(addAtt, []));
    this.lb11.text = isPet ? '' : skillOf(item);
    this.lb11.color = ConfigManager.instance.getColor(item.quality);
  }

  private showAttributes(attributes: Attribute[]): void {
    for (const [k, name] of lines.entries()) {
      const [key, value] = attributes[k] ?? ['', 0];
      this[name].text = value > 0 ? AttributeDefinition.instance.getNameAtt1(key, value) : '';
    }
    const power = powerOf(attributes.slice(0, lines.length).filter(([, value]) => value > 0));
    this.zdl.text = AutoUtil.getNumberStr(power, true);
  }
}

/** At the highest level of its grade. */
function attributesOf({ quality }: ShenChongVo): Attribute[] {
  const level = ShenChongData.instance.getLv(1, quality);
  return getAttributesArray(ShenChongLvDefinition.instance.getVo(level, quality).effect);
}

function skillOf({ quality, skill_type }: BaoWuVo): string {
  const hasSkill = quality >= SKILLED && skill_type > 0;
  return hasSkill ? BaoWuSkillDefinition.instance.getVo(1, skill_type, quality).skill_intro : '';
}
