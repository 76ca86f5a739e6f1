import { Guides } from '../../config/guides';
import { CutScene } from '../../core/anim/CutScene';
import { filesOf, MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { tellFeatures } from '../../core/feature';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, SCREEN } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { assign } from '../../engine/assign';
import { type Component, TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { ease } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { setHero } from '../../widgets/heroes/heroCells';
import { skillOf } from '../../widgets/heroes/heroTexts';
import { type HeroVo, newHero } from '../hero/HeroVo';
import { RecruitData } from './RecruitData';
import { RecruitDraw10Panel } from './RecruitDraw10Panel';
import { honourOf } from './rules';

/** Size of the letters of the hero's name, which stands on a scroll beside the hero. */
const LETTER_SIZE = 80;
/** The y of the middle of the name, on the scroll. */
const NAME_MIDDLE = 200;

const skillLines = <N extends string, T extends string>(name: N, text: T, y: number) =>
  bundle(
    label(name, { look: 'heading', size: 24, x: 24, y, width: 540, fit: true }),
    label(text, { look: 'body', size: 20, x: 24, y: y + 36, width: 544, lineSpacing: 3 }),
  );

const RecruitDrawPanelSkin = skin(
  'RecruitDrawPanelSkin',
  SCREEN,
  // There is no shade: the player sees the last screen until the doors appear.
  group('hall', { touchEnabled: false }, image('ground', { width: 640, height: 1336 })),
  inMiddle(
    1136,
    group(
      'grpInfo',
      { x: 14, y: 318, width: 124, height: 410, touchEnabled: false },
      image({ source: '218_json.scroll', width: 124, height: 410 }),
      image('quality', { x: 8, y: -32, width: 108, height: 108 }),
      // The label is as wide as a letter, so that the letters stand below each other.
      label('nameLb', {
        look: 'brushed',
        size: LETTER_SIZE,
        x: (124 - LETTER_SIZE) / 2,
        y: NAME_MIDDLE,
        width: LETTER_SIZE,
        lineSpacing: -14,
      }),
      image('country', { x: 32, y: 322, width: 60, height: 60 }),
    ),
    group(
      'grpSkill',
      { x: 0, width: 640 },
      image('imgSkillBg', { source: 'kit_json.lacquer', x: 26, width: 588, alpha: 0.85 }),
      group(
        'lines',
        { x: 26, y: 12 },
        skillLines('plainName', 'plainText', 16),
        skillLines('greatName', 'greatText', 108),
      ),
    ),
    image('imgNew', { source: '218_json.new', x: 22, y: 704, scaleX: 1.6, scaleY: 1.6, touchEnabled: false }),
    button('btnConfirm', { x: 225, width: 190 }),
  ),
);

const DOOR = { x: 320, y: 570, clip: 'kaimen01' };
/** The doors stay closed for at most this many milliseconds, until the pictures are loaded. */
const MOST_WAIT = 10_000;
/** The point where the hero's feet stand. */
const FEET = { x: 320, y: 950 };
const HERO_SCALE = 0.9;
/** Tops of the skills and the button. The hero stands between them. */
const SKILL_TOP = 24;
const BUTTON_TOP = 1036;
/** Height of the frame around the skills, if the second skill's text has one line. Each further line adds to it. */
const SKILLS_HEIGHT = 216;
const LINE_HEIGHT = 38;

/** Presents new heroes one after another. `RecruitDraw10Panel` shows ten drawn heroes as cards. */
export class RecruitDrawPanel extends skinned(UIPop, RecruitDrawPanelSkin) {
  static get instance(): RecruitDrawPanel {
    return single(RecruitDrawPanel);
  }

  override tapEventListener = false;
  /** Heroes who are still to come. */
  private heroIds: number[] = [];
  private hero!: HeroVo;
  private rolePic?: MovieClip;
  private scene = new CutScene();

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The font of the names. Recruitment has loaded it, but heroes also come from elsewhere.
    void resources.load('Brush');
    this.ground.pivot.set(this.ground.width / 2, this.ground.height / 2);
    this.btnConfirm.text = getLanguage(1000002 /* 确定 */);
    this.btnConfirm.on(TAP, this.next, this);
    this.on('removed', this.left, this);
  }

  override onResizePanel(): void {
    super.onResizePanel();
    if (!this.hasParts) return;
    const { stageHeight } = Common.instance;
    this.ground.position.set(320, stageHeight / 2);
    const lower = (stageHeight - SCREEN.height) / 2;
    this.grpSkill.y = SKILL_TOP - lower / 2;
    this.btnConfirm.y = BUTTON_TOP + lower;
  }

  override show(heroIds: number[], type?: number): void {
    if (heroIds.length === 10) {
      RecruitDraw10Panel.instance.show(heroIds, type);
      return;
    }
    this.heroIds = [...heroIds];
    super.show();
  }

  protected override init(): void {
    this.present();
    tellFeatures('guideStep', Guides.firstDraw, 1);
  }

  private present(): void {
    const heroId = this.heroIds.shift();
    if (heroId === undefined) return;
    this.clear();
    this.hero = newHero(heroId);
    this.rolePic = new MovieClip(`${this.hero.pic}_l`);
    this.describe();
    this.conceal();
    this.close();
  }

  private describe(): void {
    const { quality, country, skill, skill_hero } = this.hero;
    this.ground.source = honourOf(quality);
    this.quality.source = `ui_json.ui_q${quality}`;
    this.country.source = `ui_json.ui_guo${country}`;
    setHero(this.nameLb, undefined, this.hero);
    this.nameLb.pivot.y = this.nameLb.textHeight / 2;
    const { skill_comm_add, skill_hero_add } = this.hero.getAwakeEft();
    const [plain, great] = [skillOf(skill, skill_comm_add * 1000), skillOf(skill_hero, skill_hero_add * 1000)];
    this.plainName.text = plain.name;
    this.plainText.text = plain.text;
    this.greatName.text = great.name;
    this.greatText.text = great.text;
    this.imgSkillBg.height = SKILLS_HEIGHT + Math.max(0, this.greatText.textHeight - LINE_HEIGHT);
  }

  /** Puts all parts where their animations begin. */
  private conceal(): void {
    const { ground, grpInfo, grpSkill, btnConfirm, imgNew } = this;
    ground.scale.set(0.7);
    ground.visible = false;
    for (const part of [grpInfo, grpSkill, btnConfirm, imgNew]) part.alpha = 0;
    grpSkill.x = 200;
  }

  /** Shows closed doors. They open as soon as the hero and the ground are loaded. */
  private close(): void {
    const { scene } = this;
    const doors = scene.show(this.grpMid, new MovieClip(DOOR.clip));
    doors.position.copyFrom(DOOR);
    doors.stop(0);
    void resources.load(this.awaited, 'now', { ahead: true });
    scene.when(
      () => this.hasCome,
      () => this.open(doors),
      MOST_WAIT,
    );
  }

  /** The pictures that the doors wait for. */
  private get awaited(): string[] {
    return [this.ground.source!, ...[DOOR.clip, this.rolePic!.res].flatMap(filesOf)];
  }
  private get hasCome(): boolean {
    return resources.isLoaded(this.awaited);
  }

  /** Opens the doors and lets the hero enter. Then the hero's name and skills appear. */
  private open(doors: MovieClip): void {
    const { scene, ground, grpInfo, grpSkill, btnConfirm } = this;
    const appear = (part: Component) => scene.tween(part).to({ alpha: 1 }, 300);
    SoundManager.instance.play('kaimen_mp3');
    scene.play([
      [0, () => scene.end(doors)],
      // By now the doors cover the whole screen.
      [250, () => (ground.visible = true)],
      [500, () => scene.tween(ground).to({ scaleX: 1, scaleY: 1 }, 300)],
      [1000, () => this.enter()],
      [2000, () => appear(grpInfo)],
      [2200, () => scene.tween<Component>(grpSkill).to({ x: 0, alpha: 1 }, 300)],
      [2400, () => appear(btnConfirm)],
      [2600, () => this.settle()],
    ]);
  }

  private enter(): void {
    const { scene, grpMid, hero } = this;
    const figure = this.rolePic!;
    SoundManager.instance.play(`${hero.pic}_mp3`);
    scene.effect(grpMid, 'lizi01', { x: 320, y: 590, animation: 'daiji01' });
    grpMid.addChildAt(figure, 0);
    assign(figure, { ...FEET, alpha: 0, scaleX: 0.5, scaleY: 0.5 });
    scene.tween<MovieClip>(figure).to({ alpha: 1, scaleX: HERO_SCALE, scaleY: HERO_SCALE }, 300, ease.backOut);
  }

  /** Puts all parts where they stay. */
  private settle(): void {
    assign(this.rolePic!, { alpha: 1, scaleX: HERO_SCALE, scaleY: HERO_SCALE });
    this.ground.visible = true;
    this.ground.scale.set(1);
    this.grpSkill.x = 0;
    for (const part of [this.grpInfo, this.grpSkill, this.btnConfirm]) part.alpha = 1;
    this.imgNew.alpha = Number(RecruitData.instance.judgeNewHero(this.hero.heroId));
  }

  /** Shows the next hero, or closes the panel. */
  private next(): void {
    if (this.heroIds.length) this.present();
    else this.hide();
    tellFeatures('guideStep', Guides.firstDraw, 2);
    GuideData.instance.beginIfDue(Guides.lineUp);
  }

  /** Called when the panel is gone. If the hero was on one of ten cards, the next card turns. */
  private left(): void {
    this.clear();
    const cards = RecruitDraw10Panel.instance;
    if (cards.parent) cards.showCardTurnUpEft();
    else RecruitData.instance.initNewHero();
  }

  private clear(): void {
    this.scene.cancel();
    this.rolePic?.destroy();
    this.rolePic = undefined;
  }
}
