import { Graphics } from 'pixi.js';
import { getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { ConfigDefinition } from '../../config/loading/ConfigDefinition';
import { SoulDefinition, StarConsumeDefinition, StarDefinition } from '../../config/tables/heroGrowth';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import { Common } from '../../core/Common';
import { UI_ID_ROLE } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { paper, redDot } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { Component, draw, TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { Label } from '../../engine/label';
import { part, skin, skinned } from '../../engine/skin';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import {
  costCell,
  type Places,
  placeValues,
  showCost,
  stepNext,
  stepNow,
  valueNext,
  valueNow,
} from '../../widgets/growth';
import { gainsText } from '../../widgets/heroTexts';
import { RoleData } from '../RoleData';
import { RoleStarEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { FIRST, LEFT, PANEL, PRICE, RIGHT, SECOND, setVisible, TrainingPanel } from './TrainingPanel';

/** Across the ball that fills with experience. */
const BALL = 90;

/** The lower part of a ball, as high as the component. */
class BallMask extends Component {
  readonly shape = draw(this, new Graphics());

  protected override resized(): void {
    super.resized();
    const radius = BALL / 2;
    const from = Math.asin(1 - Math.min(this.height, BALL) / radius);
    this.shape.clear();
    if (this.height > 0) this.shape.arc(radius, radius, radius, from, Math.PI - from).fill(0xffffff);
  }
}

const at = { x: 38, y: 152 };

export const RoleStarPanelSkin = skin(
  'RoleStarPanelSkin',
  PANEL,
  paper({ height: PANEL.height }),
  stepNow('lb0', 16),
  valueNow('atk', 'att0', { x: LEFT, y: FIRST, width: 72 }),
  valueNow('def', 'def0', { x: RIGHT, y: FIRST, width: 72 }),
  valueNow('hp', 'hp0', { x: LEFT, y: SECOND, width: 72 }),
  valueNow('sdef', 'm_def0', { x: RIGHT, y: SECOND, width: 72 }),
  label('note', { look: 'noteOnPaper', left: 32, right: 32, y: 118, align: 'center', fit: true }),
  group(
    'group',
    PANEL,
    stepNext('lb1', 16),
    valueNext('att1', { x: LEFT, y: FIRST }),
    valueNext('def1', { x: RIGHT, y: FIRST }),
    valueNext('hp1', { x: LEFT, y: SECOND }),
    valueNext('m_def1', { x: RIGHT, y: SECOND }),
    image({ source: '203_json.ball', x: at.x - 6, y: at.y - 6 }),
    group('ball', at),
    part(BallMask)('luckyMask', { ...at, width: BALL, height: 0, touchEnabled: false }),
    image({ source: '203_json.ballGloss', ...at, touchEnabled: false }),
    label('lucky1', { look: 'count', ...at, y: at.y + 34, width: BALL, align: 'center', fit: true }),
    label('lucky0', { look: 'noteOnPaper', size: 16, x: at.x - 10, y: at.y + 97, width: BALL + 20, align: 'center' }),
    label('note2', { look: 'noteOnPaper', size: 18, x: 232, y: PRICE + 8, width: 140, fit: true }),
    costCell('itemBg', 'addPic', 'count', { x: 152, y: PRICE, countAt: { x: 80, y: 36, width: 140 } }),
    label('note3', { look: 'noteOnPaper', size: 18, x: 152, y: PRICE + 84, width: 450, fit: true }),
    button('btn', { x: 468, y: PRICE + 4, width: 140 }, redDot('btnNote')),
  ),
  label('noteMax', { look: 'noteOnPaper', size: 24, left: 32, right: 32, y: PRICE + 20, align: 'center' }),
);

const places: Places = {
  att0: [106, 156],
  hp0: [106, 156],
  def0: [397, 446],
  m_def0: [397, 446],
  lb0: [216, 280],
};

/** The item that stars take. */
const MATERIAL = 102;
/** Game setting: the star from which the panel says that stars get dearer. */
const DEAR = 28;
/** Between two tries: requests of a kind may not follow each other faster. */
const PAUSE = 150;
/** After the attribute in the keys of the gains. */
const SUFFIX = '_percent';

/** Stars: tries fill a ball with experience, one after another until the player stops them or the star rises. */
export class RoleStarPanel extends skinned(TrainingPanel, RoleStarPanelSkin) {
  /** Tries follow each other. */
  private isDoing = false;
  private noteEnough = false;
  private readonly luckyMc = new FrameMovieClip('hero_up_star_ball_mc');

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.note2.text = getLanguage(1001109);
    this.note3.text = getLanguage(1001108);
    this.lucky0.text = getLanguage(1001111);
    this.luckyMc.position.set(BALL / 2, BALL / 2);
    this.luckyMc.mask = this.luckyMask.shape;
    this.ball.addChild(this.luckyMc);
    BindUtil.bindSetter(this.tried, RoleData.instance, 'starChange', this);
    this.btn.on(TAP, this.toggle, this);
    this.addPic.on(TAP, () => {
      const { guide, name } = ItemDefinition.instance.getVo(MATERIAL);
      GetFromPanel.instance.show(guide, name);
    });
  }

  /** Whatever shows the hero anew ends the tries. */
  protected refresh(hero: HeroVo): void {
    const { star, quality, coefficient } = hero;
    this.luckyMc.gotoAndPlay(1, -1);
    this.stop();
    this.lb0.text = getLanguage(1001160, star);
    this.lb1.text = getLanguage(1001160, star + 1);
    for (const [key, gain] of getAttributesArray(StarDefinition.instance.getVo(quality).effect)) {
      const name = key.slice(0, -SUFFIX.length);
      const [now, next] = [this.partNamed(`${name}0`), this.partNamed(`${name}1`)];
      if (!(now instanceof Label && next instanceof Label)) continue;
      const step = (gain / 100) * coefficient;
      const present = rounded(step * star);
      now.text = `${present}%`;
      next.text = `${rounded(present + step)}%`;
    }
    this.setConmuse();
    this.note3.visible = star >= Number(ConfigDefinition.instance.getValueById(DEAR));
    const soul = SoulDefinition.instance.getNextVo(star, quality);
    this.note.text = soul && getLanguage(1001161, soul.star_lv) + soul.name + gainsText(soul.effect);
  }

  noteChange(): void {
    this.btnNote.visible = this.has('canStarUp');
  }

  /** Shows what is in the ball and what the next try takes. After a try, what it took rises from the ball. */
  private setConmuse(floats = false): void {
    const hero = this.vo!;
    const next = StarConsumeDefinition.instance.find(hero.star + 1);
    const isOpen = !!next?.consume && next.lord_level <= RoleData.instance.level;
    placeValues(this, places, !isOpen);
    setVisible(isOpen, this.group);
    setVisible(!isOpen, this.noteMax);
    if (!isOpen) {
      this.noteMax.text = next?.consume ? getLanguage(1001177, next.lord_level) : getLanguage(1001131);
      return;
    }
    hero.starExp = Math.min(hero.starExp, next.blessing);
    this.lucky1.text = `${hero.starExp}/${next.blessing}`;
    const height = (hero.starExp / next.blessing) * BALL;
    this.luckyMask.height = height;
    const [item] = getRewards(next.consume);
    this.noteEnough = !showCost(item, [this.itemBg, this.addPic, this.count]);
    const changePoint = { x: 130, y: Common.instance.stageHeight - 230 };
    if (floats) ErrorCode.addLanguage(`+${item.num}`, { at: changePoint, color: 0x72df37, size: 20 });
  }

  private toggle(): void {
    if (!this.vo) return;
    if (this.isDoing) this.stop();
    else {
      this.isDoing = true;
      this.ask(new RoleStarEvent(this.vo.id));
    }
  }

  private stop(): void {
    this.isDoing = false;
    this.btn.text = getLanguage(1001118);
    this.clearTimeout();
  }

  /** A try has added experience: the next one follows. */
  private tried(): void {
    if (!this.vo || !this.parent || !UIManager.instance.hasModule(UI_ID_ROLE)) return;
    this.setConmuse(true);
    if (this.noteEnough || !this.isDoing) {
      this.stop();
      return;
    }
    this.btn.text = getLanguage(1001119);
    const event = new RoleStarEvent(this.vo.id);
    this.after(PAUSE, () => this.ask(event));
  }
}

/** One decimal, where there are any. */
const rounded = (value: number): number => Math.round(value * 10) / 10;
