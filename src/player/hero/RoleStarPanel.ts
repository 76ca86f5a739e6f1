import { Graphics } from 'pixi.js';
import { getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { Items } from '../../config/items';
import { tuned } from '../../config/loading/ConfigDefinition';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { Tuning } from '../../config/tuning';
import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import { Common } from '../../core/Common';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, paper, redDot } from '../../core/ui/style';
import { Component, draw, TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { costCell, showCost, stepLine } from '../../widgets/heroes/growth';
import { gainsText } from '../../widgets/heroes/heroTexts';
import { RoleData } from '../RoleData';
import { RoleStarEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { boxes, LEFT, PANEL, setVisible, TrainingPanel, valueBoxes } from './TrainingPanel';
import { SoulDefinition, StarConsumeDefinition, StarDefinition } from './tables';

/** Width and height of the ball that fills up to the next star. */
const BALL_SIZE = 90;

/** Masks the upper part of a ball. The height of the component is the height of the visible part. */
class BallMask extends Component {
  readonly shape = draw(this, new Graphics());

  protected override resized(): void {
    super.resized();
    const radius = BALL_SIZE / 2;
    const from = Math.asin(1 - Math.min(this.height, BALL_SIZE) / radius);
    this.shape.clear();
    if (this.height > 0) this.shape.arc(radius, radius, radius, from, Math.PI - from).fill(0xffffff);
  }
}

const at = { x: 38, y: 165 };
const PRICE_Y = 176;

const RoleStarPanelSkin = skin(
  'RoleStarPanelSkin',
  PANEL,
  paper({ height: PANEL.height }),
  stepLine('step', { x: 28, y: 10 }),
  valueBoxes(51, 36, 3),
  bandTitle('soulLb', { ground: 'soulGround', x: LEFT, width: 584, y: 129, height: 34 }),
  group(
    'growth',
    PANEL,
    image({ source: '203_json.ball', x: at.x - 6, y: at.y - 6 }),
    group('ball', at),
    part(BallMask)('luckyMask', { ...at, width: BALL_SIZE, height: 0, touchEnabled: false }),
    image({ source: '203_json.ballGloss', ...at, touchEnabled: false }),
    label('luck', { look: 'count', ...at, y: at.y + 24, width: BALL_SIZE, align: 'center', fit: true }),
    label('lucky0', {
      look: 'count',
      x: at.x,
      y: at.y + 50,
      width: BALL_SIZE,
      align: 'center',
      fit: true,
      textId: 1001111 /* 经验 */,
    }),
    // “升星材料”
    label('note2', { look: 'noteOnPaper', x: 234, y: PRICE_Y + 2, width: 150, fit: true, textId: 1001109 }),
    costCell('itemBg', 'addPic', 'count', { x: 156, y: PRICE_Y, size: 68, countAt: { x: 78, y: 32, width: 120 } }),
    label('manyStars', {
      look: 'noteOnPaper',
      x: 428,
      y: PRICE_Y + 53,
      width: 170,
      align: 'center',
      fit: true,
      textId: 1001108 /* 星越高，所需经验… */,
    }),
    button('btn', { x: 428, y: PRICE_Y - 10, width: 184 }, redDot('btnNote')),
  ),
  label('noteMax', { look: 'noteOnPaper', left: 32, right: 32, y: PRICE_Y + 28, align: 'center' }),
);

/** Milliseconds between two tries. The server accepts no faster requests of one kind. */
const TRY_PAUSE = 150;
/** The end of the keys of gains that are percentages. */
const SUFFIX = '_percent';

/**
 * Stars of a hero. Each try fills a ball a little. Tries follow each other until the player stops them or the star is
 * complete.
 */
export class RoleStarPanel extends skinned(TrainingPanel, RoleStarPanelSkin) {
  /** Whether tries follow each other. */
  private isTrying = false;
  private isShort = false;
  private readonly filling = new FrameMovieClip('hero_up_star_ball_mc');

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.filling.position.set(BALL_SIZE / 2, BALL_SIZE / 2);
    this.filling.mask = this.luckyMask.shape;
    this.ball.addChild(this.filling);
    this.hear(RoleData.instance, ['starChange'], () => this.tried());
    this.btn.on(TAP, this.toggle, this);
    this.addPic.on(TAP, () => {
      const { guide, name } = ItemDefinition.instance.getVo(Items.starStone);
      GetFromPanel.instance.show(guide, name);
    });
  }

  /** Shows a hero and stops the tries. */
  protected refresh(hero: HeroVo): void {
    const { star, quality } = hero;
    this.filling.gotoAndPlay(1, -1);
    this.stop();
    this.showTry();
    this.manyStars.visible = star >= tuned(Tuning.manyStars);
    const soul = SoulDefinition.instance.getNextVo(star, quality);
    setVisible(!!soul, this.soulGround);
    this.soulLb.text =
      soul && getLanguage(1001161 /* 星魂（{0}星）… */, soul.star_lv) + soul.name + gainsText(soul.effect);
  }

  /** Each try changes the goods. This panel doesn't show the hero again then, as that would stop the tries. */
  protected override goodsChanged(): void {
    this.showTry();
  }

  noteChange(): void {
    this.btnNote.visible = this.has('canStarUp');
  }

  /**
   * Shows how full the ball is and what the next try costs. With `floats`, the points of the last try rise from the
   * ball.
   */
  private showTry(floats = false): void {
    const hero = this.hero!;
    const next = StarConsumeDefinition.instance.find(hero.star + 1);
    const isOpen = !!next?.consume && next.lord_level <= RoleData.instance.level;
    this.showStep(hero, isOpen);
    setVisible(isOpen, this.growth);
    setVisible(!isOpen, this.noteMax);
    if (!isOpen) {
      // “主公达到{0}级后可以继续升星” “已达到最高等级”
      this.noteMax.text = next?.consume ? getLanguage(1001177, next.lord_level) : getLanguage(1001131);
      return;
    }
    hero.starExp = Math.min(hero.starExp, next.blessing);
    this.luck.text = `${hero.starExp}/${next.blessing}`;
    const height = (hero.starExp / next.blessing) * BALL_SIZE;
    this.luckyMask.height = height;
    const [item] = getRewards(next.consume);
    this.isShort = !showCost(item, [this.itemBg, this.addPic, this.count], false, this.btn);
    const changePoint = { x: 130, y: Common.instance.stageHeight - 230 };
    if (floats) ErrorCode.addLanguage(`+${item.num}`, { at: changePoint, color: 0x72df37, size: 20 });
  }

  private showStep({ star, quality, coefficient }: HeroVo, isOpen: boolean): void {
    // “{0}星”
    this.step.show(getLanguage(1001160, star), isOpen ? getLanguage(1001160, star + 1) : undefined);
    for (const [key, gain] of getAttributesArray(StarDefinition.instance.getVo(quality).effect)) {
      const name = key.slice(0, -SUFFIX.length) as keyof typeof boxes;
      const step = (gain / 100) * coefficient;
      const present = rounded(step * star);
      this[boxes[name]]?.show(`${present}%`, isOpen ? `${rounded(present + step)}%` : undefined);
    }
  }

  private toggle(): void {
    if (!this.hero) return;
    if (this.isTrying) this.stop();
    else {
      this.isTrying = true;
      this.ask(new RoleStarEvent({ id: this.hero.id }));
    }
  }

  private stop(): void {
    this.isTrying = false;
    this.btn.text = getLanguage(1001118 /* 升星 */);
    this.clearTimeout();
  }

  /** Called when a try has filled the ball a little. The next one follows. */
  private tried(): void {
    if (!this.hero) return;
    this.showTry(true);
    if (this.isShort || !this.isTrying) {
      this.stop();
      return;
    }
    this.btn.text = getLanguage(1001119 /* 停止 */);
    const event = new RoleStarEvent({ id: this.hero.id });
    this.after(TRY_PAUSE, () => this.ask(event));
  }
}

const rounded = (value: number): number => Math.round(value * 10) / 10;
