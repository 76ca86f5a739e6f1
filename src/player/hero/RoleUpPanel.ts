/*
 * Shows one hero's level, its four values now and one level later, and the price in shared
 * experience, and asks for one or ten levels. The base class stores the hero, then calls `refresh`
 * and `noteChange`. A tap sends an event and changes no values here; the panel redraws when
 * `showRole` is called, or when `hero_exp` or the bag changes.
 */
import { getAttributesList } from '../../config/formats/attributes';
import { Guides } from '../../config/guides';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { tellFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { redDot } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, label, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { frameOf, iconOf } from '../../widgets/goods/itemCells';
import { costCell } from '../../widgets/heroes/growth';
import { RoleData } from '../RoleData';
import { RoleUpEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { LEFT, PANEL, setVisible, stepSheet, TrainingPanel, valuesOf } from './TrainingPanel';
import { UpDefinition, UpEffectDefinition } from './tables';

/**
 * The price row, `noteMax` and `waitsFor` share this strip, so `refresh` must leave just one of
 * them visible.
 */
const PRICE_Y = 198;

const RoleUpPanelSkin = skin(
  'RoleUpPanelSkin',
  PANEL,
  stepSheet(66),
  group(
    'growth',
    PANEL,
    costCell('itembg', 'expIcon', 'exp', { x: LEFT, y: PRICE_Y, countAt: { x: 72, y: 18, width: 188 } }),
    button(
      'raiseTenBtn',
      { x: 292, y: PRICE_Y, width: 150, kind: 'second', textId: 1001114 /* 升十级 */ },
      redDot('raiseTenDot'),
    ),
    button('raiseBtn', { x: 452, y: PRICE_Y, width: 160, textId: 1001101 /* 升级 */ }, redDot('raiseDot')),
  ),
  // “已达到最高等级”
  label('noteMax', { look: 'noteOnPaper', left: 32, right: 32, y: PRICE_Y + 18, align: 'center', textId: 1001131 }),
  richLabel('waitsFor', { look: 'onPaper', left: 32, right: 32, y: PRICE_Y + 18, align: 'center' }),
);

/** Levels of a hero. They cost experience that all heroes share. */
export class RoleUpPanel extends skinned(TrainingPanel, RoleUpPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const experience = GoodsDefinition.instance.getVo('hero_exp');
    this.itembg.source = frameOf(experience.quality);
    this.expIcon.source = iconOf(experience);
    // The base class listens to the bag; this adds the experience. Before the first `showRole`
    // there is no hero to redraw. Afterwards the hero is the same one, so the numbers roll instead
    // of jumping.
    this.hear(RoleData.instance, ['hero_exp'], () => this.hero && this.goodsChanged());
    this.raiseBtn.on(TAP, () => this.hero && this.ask(new RoleUpEvent({ id: this.hero.id, types: 0 })));
    this.raiseTenBtn.on(TAP, this.upTen, this);
  }

  protected refresh(hero: HeroVo, isSame: boolean): void {
    const { level, quality, stages, levelup_id, coefficient } = hero;
    const { exp, evolve_level } = UpDefinition.instance.getVo(level, quality);
    // A row without a price marks the last level: no next step, no next values, and `noteMax`
    // instead of the buttons.
    const isLast = !exp;
    this.step.show(`LV.${level}`, isLast ? undefined : `LV.${level + 1}`);
    // This must come before `showNext`, because `showNow` also clears the next values. At the last
    // level they stay cleared.
    this.showNow(valuesOf(hero), isSame);
    if (!isLast) {
      const gains = getAttributesList(UpEffectDefinition.instance.getVo(levelup_id).effect);
      // The gain is rounded down after scaling: 15 with a coefficient of 1.25 gives 18.75, so 18
      // is added. An attribute without a gain keeps its value.
      this.showNext(valuesOf(hero).map(([key, now]) => [key, now + Math.floor((gains[key] ?? 0) * coefficient)]));
      const { hero_exp, level: most } = RoleData.instance;
      this.exp.runs = AutoUtil.getCountStr(hero_exp, exp, true);
      // Both buttons share one test, so ten levels also need just the price of the next one. A
      // hero at level 40 is refused while the player's level is 40, however much experience there
      // is.
      this.raiseBtn.refuses = this.raiseTenBtn.refuses = level >= most || hero_exp < exp;
    }
    // With `stages` 2 and `evolve_level` 3 the hero waits, and the text names stage 3.
    const waits = !isLast && stages < evolve_level;
    setVisible(!isLast, this.growth);
    setVisible(isLast, this.noteMax);
    // `growth` itself stays visible while the hero waits, so its parts are hidden one by one to
    // make room for the text.
    setVisible(!waits, this.raiseBtn, this.raiseTenBtn, this.exp, this.expIcon, this.itembg);
    setVisible(waits, this.waitsFor);
    if (!waits) return;
    const stage = `<font color="#ff0400">${getLanguage(1001180 /* 突破到{0}阶 */, evolve_level)}</font>`;
    this.waitsFor.markup = getLanguage(1001179 /* 英雄{0}后可以… */, stage);
  }

  noteChange(): void {
    this.raiseDot.visible = this.has('canLvUp');
    this.raiseTenDot.visible = this.has('canLvUps');
  }

  private upTen(): void {
    if (this.hero) this.ask(new RoleUpEvent({ id: this.hero.id, types: 1 }));
    tellFeatures('guideStep', Guides.levels, 3);
    tellFeatures('guideStep', Guides.levels, 1);
    tellFeatures('guideStep', Guides.levelsAgain, 4);
    tellFeatures('guideStep', Guides.levelsAgain, 2);
    for (const lesson of Guides.cityRewards) tellFeatures('guideStep', lesson, 5);
  }
}
