/*
 * Shows one fighter in a dialog: picture, level, strength, values and skills. The caller passes
 * the unit to show, which overwrites the texts and icons of the fighter shown before, since one
 * dialog serves them all. The animated figure alone is kept between calls and replaced only when
 * the picture differs.
 */
import { VALUES } from '../../config/growth';
import { MovieClip } from '../../core/anim/MovieClip';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { paperInner, SCREEN, well } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { group, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import type { UnitVo } from '../../player/hero/UnitVo';
import { heroValues, skillOf } from '../../widgets/heroes/heroTexts';

/**
 * The values fill the rows from left to right. The value with k = 3 is in the second column of the
 * second row, at x = 32 + 272 = 304 and y = 424 + 29 = 453.
 */
const COLUMNS = 2;

const MoniZhdTipSkin = skin(
  'MoniZhdTipSkin',
  SCREEN,
  popup(
    'panel',
    { height: 880, title: 'titleLb' },
    paperInner({ x: 20, y: 52, width: 544, height: 330 }),
    image('quality', { x: 36, y: 62, width: 60, height: 60 }),
    image('country', { x: 500, y: 62, width: 48, height: 48 }),
    label('nameLb', { look: 'headingOnPaper', x: 110, y: 68, width: 364, align: 'center', fit: true }),
    label('introLb', { look: 'noteOnPaper', x: 110, y: 106, width: 364, align: 'center', fit: true }),
    group('stand', { x: 114, touchChildren: false }),
    well({ x: 110, y: 338, width: 364, height: 36 }),
    label('level', { look: 'count', x: 128, y: 344, width: 150, fit: true }),
    label('zdl', { look: 'count', x: 300, y: 344, width: 156, align: 'right', fit: true }),
    label('gainsTitle', { look: 'onPaper', x: 28, y: 392 }),
    each('add', VALUES.length, (k) =>
      label({
        look: 'noteOnPaper',
        x: 32 + (k % COLUMNS) * 272,
        y: 424 + Math.floor(k / COLUMNS) * 29,
        width: 256,
        fit: true,
      }),
    ),
    label('skillsTitle', { look: 'onPaper', x: 28, y: 634 }),
    richLabel('skill', { look: 'noteOnPaper', x: 32, y: 668, width: 520, height: 90 }),
    richLabel('heroSkill', { look: 'noteOnPaper', x: 32, y: 764, width: 520, height: 90 }),
  ),
);

/** The values of a fighter in the simulator. */
export class MoniZhdTip extends skinned(Dialog, MoniZhdTipSkin) {
  static get instance(): MoniZhdTip {
    return single(MoniZhdTip);
  }

  protected override lift = 60;
  /**
   * Kept to compare its picture with that of the next fighter, and to destroy it when another
   * takes its place.
   */
  private figure?: MovieClip;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.titleLb.text = getLanguage(1001120 /* 英雄详情 */);
    this.gainsTitle.text = getLanguage(1001125 /* 属性 */);
    this.skillsTitle.text = getLanguage(1001126 /* 技能 */);
  }

  override show(unit: UnitVo): void {
    super.show();
    this.nameLb.text = unit.name;
    // Monsters have none.
    this.introLb.text = unit.intro2 ? `【${unit.intro2}】` : '';
    this.country.source = `ui_json.ui_guo${unit.country}`;
    this.quality.source = `ui_q${unit.quality}_png`;
    this.level.text = getLanguage(1001121 /* 等级： */) + unit.level;
    // A strength that the unit already carries goes first; at 0 or below it is worked out by
    // getZdl.
    this.zdl.text = powerText(unit.fighting > 0 ? unit.fighting : unit.getZdl());
    // heroValues must give one text for each entry of VALUES. With more there would be no label to
    // write to, and with fewer the last labels would keep the former fighter's text.
    for (const [k, value] of heroValues(unit).entries()) this[`add${k}`].text = value;
    this.skill.markup = skillMarkup(unit.skill);
    this.heroSkill.markup = skillMarkup(unit.skill_hero);
    // Has to stay behind all the texts, because it ends the method when the same picture is shown
    // again.
    if (this.figure?.res === unit.pic) return;
    this.figure?.destroy();
    this.figure = this.stand.addChild(new MovieClip(unit.pic));
    // The stand begins at 114, so the figure is at 114 + 178 = 292, the middle of the paper, which
    // spans 20 to 564. Its y of 332 is just above the bar with the level.
    this.figure.position.set(178, 332);
  }
}

function skillMarkup(id: number): string {
  const { name, text } = skillOf(id);
  // Without a name the result is the empty name itself, so no lone colon is shown.
  return name && `${name}：<font color="#643200">${text}</font>`;
}
