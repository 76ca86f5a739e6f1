/*
 * Draws the training of the chosen beast and sends the request for its next step. MainSkillData
 * decides between three states: training, raising the beast's own skill, or nothing more to do.
 * `refresh` lays out the same parts differently for each of them. A tap on the button sends
 * ShengShLvEvent, and its reply raises `shsupdate`, which brings the control back to `refresh`.
 * The panel keeps no levels of its own.
 */
import { getOneAttributes } from '../../config/formats/attributes';
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import type { GoodsVo } from '../../config/tables/GoodsDefinition';
import { UI_ID_MAIN_SKILL, UI_ID_YEWAI } from '../../core/constants';
import { mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { signButton } from '../../core/ui/SignButton';
import { paper, paperInner, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image, label, progressBar } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { affords } from '../../widgets/goods/owned';
import { costCell, showCost, stepLine } from '../../widgets/heroes/growth';
import { visit } from '../../widgets/visit';
import { skillPicture } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { ShengShEvent, ShengShLvEvent } from './MainSkillEvents';
import { MainSkillUpPanel } from './MainSkillUpPanel';
import { OWN } from './rules';
import { ShengShDefinition, ShengShSkillDefinition } from './tables';

const PAPER_HEIGHT = 262;
const PICTURE = { width: 90, height: 90 };
/**
 * The note for a beast that can't go on takes the room of the price and the button, which are
 * hidden then.
 */
const PRICE_Y = 178;

/** The button that leads to the hunt. */
export const HUNT = { up: '203_json.hunt', textId: 1004065 /* 去狩猎 */, x: 552, y: 310 } as const;

const MainSkillPanelSkin = skin(
  'MainSkillPanelSkin',
  { ...SCREEN, touchThrough: true },
  signButton('huntLink', HUNT),
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    image('pic', { x: 18, y: 16, ...PICTURE }),
    label('nameLb', { look: 'noteOnPaper', x: 8, y: 110, width: 112, align: 'center', fit: true }),
    stepLine('level', { x: 128, y: 12, width: 370 }),
    image('nextPic', { x: 508, y: 16, ...PICTURE }),
    label('nextNameLb', { look: 'gainOnPaper', size: 20, x: 498, y: 110, width: 112, align: 'center', fit: true }),
    group(
      'gains',
      { x: 128, y: 58, width: 370, height: 46 },
      paperInner({ left: 0, right: 0, height: 46 }),
      stepLine('atk', { y: 2, width: 370 }),
    ),
    progressBar('bar', { x: 128, y: 112, width: 370, height: 32, fill: 'green', maximum: 100 }),
    group(
      'growth',
      { width: 616, height: PAPER_HEIGHT },
      costCell('itembg', 'picture', 'count', { x: 18, y: PRICE_Y, countAt: { x: 76, y: 18, width: 200 } }),
      button('btn', { x: 380, y: PRICE_Y - 2, width: 220, height: 68 }),
    ),
    label('noteMax', { look: 'onPaper', left: 16, right: 16, y: PRICE_Y - 16, align: 'center', fit: true }),
  ),
);

/** Opens the hunt, which brings books, and food for beasts. */
export const toHunt = (): void => {
  if (mayEnter(Functions.hunting)) visit(`1,${UI_ID_YEWAI},1`);
};

/** The tab where the chosen beast trains. After every fifth level its own skill has to rise, too. */
export class MainSkillPanel extends skinned(UIPanel, MainSkillPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.atk.setLooks({ look: 'onPaper' }, { look: 'gainOnPaper' });
    this.display(MainSkillData.instance, ['shsupdate'], this.refresh);
    // The points pay for training, so the price is drawn again when they change, even if the beast
    // hasn't.
    this.display(RoleData.instance, ['lord_points'], this.refresh);
    this.huntLink.on(TAP, toHunt);
    this.btn.on(TAP, () => this.raise());
    this.pic.on(TAP, () => this.ownSkill && MainSkillUpPanel.instance.show(this.ownSkill, 1));
    this.nextPic.on(TAP, () => this.ownSkill && MainSkillUpPanel.instance.show(this.ownSkill, 1, true));
    this.picture.on(TAP, () => {
      // The cost is read at the time of the tap, because it depends on the chosen beast and on its
      // step.
      const cost = MainSkillData.instance.getCost(this.beast) as GoodsVo | undefined;
      if (cost) GetFromPanel.instance.show(cost.guide, cost.name);
    });
  }

  override show(): void {
    super.show();
    // Asks for fresh levels and books at each showing. Until the answer raises `shsupdate`, the
    // panel shows what is already stored.
    MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShEvent());
  }

  private get beast(): number {
    return MainSkillData.instance.beast;
  }
  private get ownSkill() {
    return ShengShSkillDefinition.instance.getVo1(this.beast, OWN);
  }

  private refresh(): void {
    const beasts = MainSkillData.instance;
    const { ownSkill, beast } = this;
    // A beast without stored levels counts as level 0, for which `getStep` gives 'done'.
    const { level = 0, sch = 0, skill = 0 } = beasts.levelMap[beast] ?? {};
    const step = beasts.getStep(beast);
    const learns = step === 'learn';
    // Without a row for the beast's own skill, the panel stays as it was last drawn.
    if (!ownSkill) return;
    this.pic.source = this.nextPic.source = skillPicture(ownSkill);
    const skillAt = (level: number) => `${level}${getLanguage(1004068 /* 级 */)} ${ownSkill.name}`;
    this.nameLb.text = skillAt(skill);
    this.nextNameLb.text = learns ? skillAt(skill + 1) : '';
    this.nextPic.visible = learns;
    // Only a beast whose next step is training can be held. If its row has `player_level` 30, it
    // is held while the player is at level 30 or below, and goes on from 31.
    const isLocked = beasts.isHeld(beast);
    const goesOn = step !== 'done' && !isLocked;
    const wordOf = (number: number) => getLanguage(1004069 /* 等级 */) + number;
    // The line of levels speaks of whatever rises next. With beast level 10 and skill 1 it shows 1
    // and 2 if the skill is due, and 10 and 11 if the beast trains.
    const now = learns ? skill : level;
    this.level.show(wordOf(now), goesOn ? wordOf(now + 1) : undefined);
    // Gives an empty text for a level that has no row or no attribute, so it can also be asked for
    // level 0.
    const attack = (level: number) => {
      const [key, value] = getOneAttributes(ShengShDefinition.instance.find(level)?.att);
      return key === undefined ? '' : AttributeDefinition.instance.getNameAtt1(key, value!);
    };
    this.atk.show(attack(level), goesOn ? attack(level + 1) : undefined);
    this.gains.visible = !learns;
    // A beast that can't rise now shows only its attack, beside the middle of the picture.
    this.level.visible = goesOn;
    // Without the line of levels above it, the attack moves up from 58 to 38.
    this.gains.y = goesOn ? 58 : 38;
    this.bar.visible = goesOn && !learns;
    // Between the pictures of the two skills, the levels stand alone.
    this.level.y = learns ? 40 : 12;
    // Progress is stored in hundredths of a percent and the bar runs to 100, so 4550 fills it to
    // 45.5 and reads “45.5%”.
    assign(this.bar, { value: sch / 100, text: `${sch / 100}%` });
    this.growth.visible = goesOn;
    this.noteMax.visible = !goesOn;
    // The row of the next level is read only for a beast that is held. One at the end of its
    // growth gets the other text, so no row beyond the last is asked for.
    this.noteMax.text = isLocked
      ? getLanguage(1004046 /* 主公达到{0}级… */, ShengShDefinition.instance.getVo(level + 1).player_level)
      : getLanguage(1004020 /* 已经到顶了，连它… */);
    // When the beast can't go on, the cell and the button keep their old contents, which is
    // harmless because `growth` hides both.
    const cost = goesOn && beasts.getCost(beast);
    if (!cost) return;
    showCost(cost, [this.itembg, this.picture, this.count], false, this.btn);
    this.btn.textId = learns ? 1004012 /* 提升天赋 */ : 1004013 /* 升级 */;
  }

  private raise(): void {
    // The guide is told of the tap before the price is checked, so this step counts even when the
    // player can't pay.
    tellFeatures('guideStep', Guides.beasts, 1);
    const beasts = MainSkillData.instance;
    const cost = beasts.getCost(this.beast);
    // With too little to pay, the player gets a message and no request is sent.
    if (!affords(cost)) {
      ErrorCode.addCode(Codes.short);
      return;
    }
    // `getCost` chooses the price by the same step, so the kind that is sent fits what was just
    // checked. 'done' would also give 2, but the button is hidden in that state.
    const shstype = beasts.getStep(this.beast) === 'train' ? 1 : 2;
    MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShLvEvent({ shstype, skilltype: this.beast }));
  }
}
