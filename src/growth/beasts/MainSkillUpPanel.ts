/*
 * Fills one popup with the details of a skill, in one of three modes: a beast's own skill, a book
 * that a beast reads, or a book in the bag. `show` stores the skill and the mode, sets the head
 * and the buttons, and then passes on to `showOwn` or straight to `showLevel`, which writes the
 * effect texts and picks the height. Only a beast's own skill can show a second block for the next
 * level. The button listeners are added once and read the stored skill and mode when tapped, so
 * `show` has to run before them.
 */
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { bandTitle, paperInner, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { percentsOf, skillPicture } from './beastArt';
import { MainSkillChoosePanel } from './MainSkillChoosePanel';
import { lastLevels, MainSkillData } from './MainSkillData';
import { ShengShoffEvent } from './MainSkillEvents';
import { LEVELS_PER_SKILL } from './rules';
import type { ShengShSkillVo } from './tables';

/** Where a skill comes from: it is the beast's own, or a book that a beast reads, or a book in the bag. */
const [OWN, WORN, BAG] = [1, 2, 3] as const;
const PICTURE = { x: 28, y: 52, width: 90, height: 90 };
/** Heights of the popup: for a book, and for a beast's own skill with one effect or two. */
const heights = { book: 420, last: 372, next: 464 };
/**
 * Distance used to stack the effect blocks. The first starts at 158 and its paper ends at 158 + 34
 * + 96 = 288; the second starts at 158 + 122 + 22 = 302.
 */
const EFFECT_HEIGHT = 122;

/**
 * The type parameters keep both part names as literal types, so the class can use `nowLb` or
 * `effectNext` as typed fields.
 */
const effect = <T extends string, E extends string>(title: T, text: E, y: number) =>
  bundle(
    label(title, { look: 'warningOnPaper', x: 40, y, width: 504 }),
    paperInner(
      { x: 24, y: y + 34, width: 536, height: EFFECT_HEIGHT - 26 },
      richLabel(text, { look: 'onPaper', x: 16, y: 14, width: 504 }),
    ),
  );

/**
 * The block for the next level and the note take the same space, so at most one of them may be
 * visible. `showOwn` keeps this rule.
 */
const MainSkillUpPanelSkin = skin(
  'MainSkillUpPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: heights.book, textId: 1004050 /* 技能详情 */, close: 'closeBtn' },
    image('slot', { source: 'kit_json.slot', ...PICTURE }),
    image('pic', PICTURE),
    label('nameLb', { look: 'headingOnPaper', size: 24, x: 136, y: 50, width: 280, fit: true }),
    label('levelNow', { look: 'onPaper', x: 424, y: 54, width: 132, align: 'right' }),
    label('opensAt', { look: 'noteOnPaper', x: 136, y: 86, width: 420, fit: true }),
    label('fury', { look: 'noteOnPaper', x: 136, y: 86, width: 210, fit: true }),
    label('cd', { look: 'noteOnPaper', x: 350, y: 86, width: 210, fit: true }),
    effect('nowLb', 'effectNow', 158),
    group(
      'nextLevel',
      { y: 158 + EFFECT_HEIGHT + 22, width: 584, height: EFFECT_HEIGHT },
      effect('nextLb', 'effectNext', 0),
    ),
    bandTitle('note', { ground: 'noteGround', y: 158 + EFFECT_HEIGHT + 24, left: 24, right: 24 }),
    button('btn', { x: 36, bottom: 32, width: 240, kind: 'second', textId: 1002854 /* 卸下 */ }),
    button('upBtn', { bottom: 32, width: 240 }),
  ),
);

/** Shows what a skill of beasts does, now and after the next step. */
export class MainSkillUpPanel extends skinned(Dialog, MainSkillUpPanelSkin) {
  static get instance(): MainSkillUpPanel {
    return single(MainSkillUpPanel);
  }

  protected override closeParts = ['btn', 'upBtn'];
  protected override lift = 95;
  private skill!: ShengShSkillVo;
  private kind: 1 | 2 | 3 = OWN;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => {
      // In this event `skilltype` is the number of the beast that gives up the book, and `pid` is
      // the id of the single copy, not of the kind of book.
      const { beast: skilltype } = MainSkillData.instance;
      MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShoffEvent({ skilltype, pid: this.skill.id }));
    });
    this.upBtn.on(TAP, () => {
      const { skill } = this;
      // The place is worked out for the chosen beast, since `getPlace` depends on who reads the
      // book. The list then opens for the place that this book fills.
      if (this.kind === WORN) MainSkillChoosePanel.instance.show(skill.getPlace(MainSkillData.instance.beast));
      else GetFromPanel.instance.show(skill.guide, skill.name);
    });
  }

  /** `kind` is 1 for a beast's own skill, 2 for a book that a beast reads, 3 for a book in the bag. */
  override show(skill: ShengShSkillVo, kind: 1 | 2 | 3, isNext = false): void {
    super.show();
    this.skill = skill;
    this.kind = kind;
    const isOwn = kind === OWN;
    // '0' also means no source. As a string it is truthy, so it needs a check of its own.
    const hasSource = kind === BAG && !!skill.guide && skill.guide !== '0';
    this.btn.visible = kind === WORN;
    this.upBtn.visible = kind === WORN || hasSource;
    // Beside the other button it starts at 308, clear of that one's right edge at 36 + 240 = 276.
    // Alone it is centred in the width of 584: (584 - 240) / 2 = 172.
    this.upBtn.x = kind === WORN ? 308 : 172;
    this.upBtn.textId = kind === WORN ? 1004034 /* 佩戴 */ : 1004035 /* 去获得 */;
    this.pic.source = isOwn ? skillPicture(skill) : iconOf(skill);
    this.nameLb.text = skill.name;
    tint(this.nameLb, skill.quality);
    this.opensAt.text = isOwn ? '' : getLanguage(10040151, skill.beast_level);
    // The cooldown depends on the energy cost as well: a skill that costs none shows neither line.
    this.fury.visible = this.cd.visible = skill.skill_fury > 0;
    this.fury.text = getLanguage(1004006 /* 消耗能量：{0} */, skill.skill_fury);
    this.cd.text = getLanguage(1004007 /* 冷却时间：{0}… */, skill.skill_cd / SECOND);
    // A book without a level, or with level 0, is shown at level 1, and never with a next level.
    if (isOwn) this.showOwn(skill, isNext);
    else this.showLevel(skill, skill.level || 1, false);
  }

  private showOwn(skill: ShengShSkillVo, isNext: boolean): void {
    const beasts = MainSkillData.instance;
    const beast = Number(skill.beast_id);
    // A beast without an entry counts as level 0 with its skill at level 1, so its skill can be
    // shown before the beast is there.
    const { level = 0, skill: now = 1 } = beasts.levelMap[beast] ?? {};
    // With `isNext`, the popup starts one level higher and compares that level with the one after
    // it.
    const shown = now + Number(isNext);
    const [topLevel, topSkill] = lastLevels();
    const isTop = level === topLevel || shown === topSkill;
    const { player_level = 0 } = beasts.getRow(beast) ?? {};
    // The next level is shown if the player's level is high enough, or if the beast stands at a
    // step where its skill is due to rise. With skill 2 and beast level 10, 2 * 5 = 10 holds and
    // the player's level doesn't matter; at beast level 9 it does.
    const goesOn = !isTop && (player_level <= RoleData.instance.level || level === now * LEVELS_PER_SKILL);
    this.showLevel(skill, shown, goesOn);
    // Has to follow `showLevel`, which hides the note.
    this.noteGround.visible = !goesOn;
    this.note.text = getLanguage(isTop ? 1001719 /* 已达到最高等级 */ : 1004008 /* 主公超过{0}级… */, player_level);
  }

  private showLevel(skill: ShengShSkillVo, level: number, hasNext: boolean): void {
    const introAt = (level: number) => {
      // A missing percent stays an empty string instead of an empty font tag, but keeps its
      // position, so the second one can't slip into the first gap of the text.
      const percents = percentsOf(skill, level).map((percent) => percent && `<font color="#177636">${percent}</font>`);
      return getReplaceString(skill.intro, ...percents).replaceAll('[br]', '\n');
    };
    this.levelNow.text = `LV.${level}`;
    this.nowLb.text = getLanguage(1004036 /* {0}级效果 */, level);
    this.effectNow.markup = introAt(level);
    this.nextLevel.visible = hasNext;
    this.noteGround.visible = false;
    // With a next level the popup is 464 high. Without one, a beast's own skill gets 372, as it
    // has no buttons, and a book gets 420.
    this.panel.height = heights[hasNext ? 'next' : this.kind === OWN ? 'last' : 'book'];
    // The block for the next level keeps its old texts here, which is harmless only because it has
    // just been hidden.
    if (!hasNext) return;
    this.nextLb.text = getLanguage(1004036 /* {0}级效果 */, level + 1);
    this.effectNext.markup = introAt(level + 1);
  }
}
