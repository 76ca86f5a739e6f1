import { getOneAttributes } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { closest } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { tint } from '../../widgets/goods/itemCells';
import { ShenChongData } from './ShenChongData';
import type { ShenChongSkillVo } from './tables';

const PLATE = { width: 288, height: 58 };
const middle = { top: 0, bottom: 2, align: 'center', verticalAlign: 'middle', fit: true } as const;

const ShenChongJNRenderSkin = skin(
  'ShenChongJNRenderSkin',
  PLATE,
  image('bg', { source: '245_json.245_1', left: 0, right: 0, top: 0, bottom: 0 }),
  image('skill', { x: 10, centerY: 0, width: 44, height: 44 }),
  label('nameLb', { look: 'count', x: 62, centerY: -11, width: 168, fit: true }),
  label('lv', { look: 'count', size: 18, x: 62, centerY: 12 }),
  label('emptyLb', { look: 'noteOnPaper', left: 16, right: 16, ...middle }),
  image('lock', { x: 232, centerY: 0, width: 48, height: 48 }),
);

/** A place for a skill, from 0, and the pet's skill there. */
export type SkillPlace = [place: number, skill: ShenChongSkillVo | undefined];

/** The grade of a skill, which gives the plate and the name their colours. Two levels make a grade. */
const gradeOf = ({ level }: ShenChongSkillVo): number => Math.ceil(level / 2) + 2;

/** One of a pet's skills, with its lock. */
export class ShenChongJNRender extends skinned(ListRenderer<SkillPlace>, ShenChongJNRenderSkin) {
  /** Text for an empty place. */
  protected free = 1005748 /* 洗练后习得技能 */;
  protected hasLocks = true;

  /** Whether the pet can have a skill in this place. Better pets have more places. */
  get isOpen(): boolean {
    return (ShenChongData.instance.shenVo?.quality ?? 0) >= this.data[0] + 2;
  }

  protected refresh(): void {
    const [place, skill] = this.data;
    const [key = '', value = 0] = getOneAttributes(skill?.effect);
    this.bg.source = `245_json.245_${skill ? gradeOf(skill) : 1}`;
    this.bg.alpha = this.isOpen ? 1 : 0.5;
    this.skill.source = skill && `245_json.${skill.pic}`;
    this.nameLb.text = skill && AttributeDefinition.instance.getNameAtt2(key, value);
    tint(this.nameLb, skill ? gradeOf(skill) : 0);
    this.lv.text = skill && `Lv${skill.level}`;
    this.emptyLb.text = skill ? '' : getLanguage(this.isOpen ? this.free : 1005709 /* 暂无 */);
    const locked = ShenChongData.instance.shenVo?.lockInfo.split(';').includes(String(place));
    this.lock.visible = this.hasLocks && !!skill;
    this.lock.source = locked ? '245_json.245_14' : '245_json.245_15';
  }

  /** Shows a light on a skill that has just changed. */
  show(): void {
    if (!this.isOpen || !closest(this, Stage)) return;
    EffectUtil.showEft('baoshi', 33, 32, { parent: this, scaleX: 0.8, scaleY: 0.8 });
  }
}

/** One of the new skills that the player can keep. */
export class ShenChongJNRender1 extends ShenChongJNRender {
  protected override free = 1005709 /* 暂无 */;
  protected override hasLocks = false;
}
