import { getAttributesList } from '../../config/formats/attributes';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { UpDefinition, UpEffectDefinition } from '../../config/tables/heroGrowth';
import { tellFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { divider, paper, redDot } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, label, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { costCell, type Places, placeValues, stepNext, stepNow } from '../../widgets/growth';
import { frameOf, iconOf } from '../../widgets/itemCells';
import { RoleData } from '../RoleData';
import { RoleUpEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { PANEL, PRICE, setVisible, TrainingPanel, valuesNext, valuesNow, valuesOf } from './TrainingPanel';

export const RoleUpPanelSkin = skin(
  'RoleUpPanelSkin',
  PANEL,
  paper({ height: PANEL.height }),
  stepNow('lb0', 16),
  valuesNow(92),
  divider({ y: 124 }),
  group(
    'group',
    PANEL,
    stepNext('lb1', 16),
    valuesNext,
    costCell('itembg', 'expIcon', 'exp', { x: 32, y: PRICE + 6, countAt: { x: 82, y: 24, width: 190 } }),
    button('btn2', { x: 322, y: PRICE + 10, width: 140, kind: 'second' }, redDot('btn2Note')),
    button('btn1', { x: 468, y: PRICE + 10, width: 140 }, redDot('btn1Note')),
  ),
  label('noteMax', { look: 'noteOnPaper', size: 24, left: 32, right: 32, y: PRICE + 20, align: 'center' }),
  richLabel('noteMax0', { look: 'onPaper', left: 32, right: 32, y: PRICE + 20, align: 'center' }),
);

const places: Places = {
  atk0: [86, 146],
  hp0: [86, 146],
  def0: [377, 436],
  sdef0: [377, 436],
  lb0: [216, 280],
};

/** Levels for the experience that all heroes share. */
export class RoleUpPanel extends skinned(TrainingPanel, RoleUpPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn1.text = getLanguage(1001101);
    this.btn2.text = getLanguage(1001114);
    this.noteMax.text = getLanguage(1001131);
    const experience = GoodsDefinition.instance.getVo('hero_exp');
    this.itembg.source = frameOf(experience.quality);
    this.expIcon.source = iconOf(experience);
    this.btn1.on(TAP, () => this.vo && this.ask(new RoleUpEvent(this.vo.id, 0)));
    this.btn2.on(TAP, this.upTen, this);
  }

  protected refresh(hero: HeroVo, isSame: boolean): void {
    const { level, quality, stages, levelup_id, coefficient } = hero;
    const { exp, evolve_level } = UpDefinition.instance.getVo(level, quality);
    const isLast = !exp;
    this.lb0.text = `LV.${level}`;
    this.lb1.text = `LV.${level + 1}`;
    placeValues(this, places, isLast);
    this.showNow(valuesOf(hero), isSame);
    if (!isLast) {
      const gains = getAttributesList(UpEffectDefinition.instance.getVo(levelup_id).effect);
      this.showNext(valuesOf(hero).map(([key, now]) => [key, now + Math.floor((gains[key] ?? 0) * coefficient)]));
      this.exp.runs = AutoUtil.getCountStr(RoleData.instance.hero_exp, exp, true);
    }
    const waits = !isLast && stages < evolve_level;
    setVisible(!isLast, this.group);
    setVisible(isLast, this.noteMax);
    setVisible(!waits, this.btn1, this.btn2, this.exp, this.expIcon, this.itembg);
    setVisible(waits, this.noteMax0);
    if (!waits) return;
    const stage = `<font color="#ff0400">${getLanguage(1001180, evolve_level)}</font>`;
    this.noteMax0.markup = getLanguage(1001179, stage);
  }

  noteChange(): void {
    this.btn1Note.visible = this.has('canLvUp');
    this.btn2Note.visible = this.has('canLvUps');
  }

  private upTen(): void {
    if (this.vo) this.ask(new RoleUpEvent(this.vo.id, 1));
    for (const [group, step] of guideSteps) tellFeatures('guideStep', group, step);
  }
}

/** Groups of steps that end with ten levels at once. */
const guideSteps = [
  [105, 3],
  [105, 1],
  [109, 4],
  [109, 2],
  [111, 5],
  [120, 5],
  [122, 5],
] as const;
