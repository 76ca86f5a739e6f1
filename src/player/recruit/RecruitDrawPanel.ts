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
import { setHero } from '../../widgets/heroes/heroCells';
import { skillOf } from '../../widgets/heroes/heroTexts';
import { type HeroVo, newHero } from '../hero/HeroVo';
import { RARE, RecruitData } from './RecruitData';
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
      image('quality', { x: 62, y: 22, width: 108, height: 108 }),
      // The label is as wide as a letter, so that the letters stand below each other.
      label('nameLb', {
        look: 'brushed',
        size: LETTER_SIZE,
        x: (124 - LETTER_SIZE) / 2,
        width: LETTER_SIZE,
        lineSpacing: -14,
      }),
      image('country', { x: 62, y: 352, width: 60, height: 60 }),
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
const FEET = { x: 336, y: 910 };
/** The x of the middle of the figure and its weapon. Heroes with long weapons stand further left for that. */
const FIGURE_MIDDLE = 340;
/** The least x of a hero's feet. */
const LEAST_X = 256;
/** Height in pixels to which heroes are scaled. */
const HERO_HEIGHT = 540;
/** The largest scale. Small heroes such as children have it. */
const MOST_SCALE = 1.3;
/** The smallest scale. Heroes with the longest weapons have it. */
const LEAST_SCALE = 0.8;
/** The ground is a little larger than the screen, so that its edges don't show when it trembles. */
const COVER_SCALE = 1.03;
/** Tops of the skills and the button. The hero stands between them. */
const SKILL_TOP = 24;
const BUTTON_TOP = 1036;
/** Pixels above the floor from which the hero leaps in. */
const LEAP_HEIGHT = 1100;
/** The animation that the hero plays after landing. */
const GREETING = 'dianji';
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
  private size = 1;
  /** The light that strikes down where a rare hero will stand. */
  private glory?: MovieClip;
  private scene = new CutScene();

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The font of the names. Recruitment has loaded it, but heroes also come from elsewhere.
    void resources.load('Brush');
    for (const part of [this.ground, this.quality, this.country]) part.pivot.set(part.width / 2, part.height / 2);
    this.btnConfirm.text = getLanguage(1000002 /* 确定 */);
    this.btnConfirm.on(TAP, this.goOn, this);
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
    const { pic, quality } = this.hero;
    this.rolePic = new MovieClip(`${pic}_l`);
    this.glory = quality >= RARE ? new MovieClip(`denglin${quality}`) : undefined;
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
    const { ground, grpInfo, quality, nameLb, country, grpSkill, btnConfirm, imgNew } = this;
    // The ground begins larger than the screen, so that its edges never show.
    ground.scale.set(1.2);
    ground.visible = false;
    for (const part of [grpInfo, nameLb, grpSkill, btnConfirm, imgNew]) part.alpha = 0;
    grpSkill.x = 200;
    quality.scale.set(2.4);
    nameLb.y = NAME_MIDDLE - 60;
    country.scale.set(0);
  }

  /** Shows closed doors. They open as soon as the hero and the ground are loaded. */
  private close(): void {
    const { scene } = this;
    const doors = scene.show(this.grpMid, new MovieClip(DOOR.clip));
    doors.position.copyFrom(DOOR);
    doors.stop(0);
    resources.prepare(this.awaited);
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
    return this.awaited.every((key) => resources.isLoaded(key));
  }

  /** Opens the doors and lets the hero enter. Then grade, name and country fall onto the scroll, one after another. */
  private open(doors: MovieClip): void {
    const { scene, ground, grpMid, grpInfo, quality, nameLb, country, grpSkill, btnConfirm } = this;
    const appear = (part: Component) => scene.tween(part).to({ alpha: 1 }, 300);
    SoundManager.instance.play('kaimen_mp3');
    scene.play([
      [0, () => scene.end(doors)],
      [0, () => this.glory && scene.effect(grpMid, `menfeng${this.hero.quality}`, DOOR)],
      // By now the doors cover the whole screen.
      [250, () => (ground.visible = true)],
      [500, () => scene.tween(ground).to({ scaleX: COVER_SCALE, scaleY: COVER_SCALE }, 300)],
      [1000, () => this.enter()],
      [2000, () => appear(grpInfo)],
      [2000, () => scene.tween<Component>(quality).to({ scaleX: 1, scaleY: 1 }, 200, ease.quadIn)],
      [2200, () => scene.tween<Component>(nameLb).to({ y: NAME_MIDDLE, alpha: 1 }, 200, ease.backOut)],
      [2200, () => scene.tween<Component>(grpSkill).to({ x: 0, alpha: 1 }, 300)],
      [2400, () => scene.tween<Component>(country).to({ scaleX: 1, scaleY: 1 }, 200, ease.backOut)],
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
    if (this.glory) this.strike(this.glory);
    const size = this.sizeOf(figure);
    this.size = size;
    const x = this.placeOf(figure, size);
    if (this.glory) this.glory.x = x;
    assign(figure, { x, y: FEET.y - LEAP_HEIGHT, scaleX: size, scaleY: size });
    scene
      .tween<MovieClip>(figure)
      .to({ y: FEET.y }, 260, ease.quadIn)
      .call(() => this.tremble())
      .to({ scaleX: 1.1 * size, scaleY: 0.84 * size }, 60)
      .to({ scaleX: size, scaleY: size }, 260, ease.backOut)
      .call(() => figure.gotoAndPlay(GREETING));
  }

  /** The largest scale at which the figure, with its weapon, fits on the screen. */
  private sizeOf(figure: MovieClip): number {
    const { minY, maxX } = figure.getLocalBounds();
    const room = HERO_HEIGHT + 0.4 * (Common.instance.stageHeight - SCREEN.height);
    return Math.max(LEAST_SCALE, Math.min(MOST_SCALE, room / -minY, (SCREEN.width - LEAST_X) / maxX));
  }

  private placeOf(figure: MovieClip, size: number): number {
    let [left, right] = [0, 0];
    figure.trace((x) => {
      left = Math.min(left, x);
      right = Math.max(right, x);
    });
    return Math.max(LEAST_X, Math.min(FEET.x, FIGURE_MIDDLE - (size * (left + right)) / 2));
  }

  private strike(glory: MovieClip): void {
    SoundManager.instance.play('denglin_mp3');
    this.grpMid.addChildAt(glory, 0);
    glory.position.copyFrom(FEET);
    glory.gotoAndPlay('chuchang');
  }

  /** Shakes the ground when the hero has landed. */
  private tremble(): void {
    const shake = this.scene.tween<Component>(this.ground);
    for (const y of [14, -10, 7, -4, 0]) shake.to({ y: Common.instance.stageHeight / 2 + y }, 45);
  }

  /** Puts all parts where they stay. */
  private settle(): void {
    assign(this.rolePic!, { y: FEET.y, scaleX: this.size, scaleY: this.size });
    this.ground.visible = true;
    this.ground.scale.set(COVER_SCALE);
    for (const mark of [this.quality, this.country]) mark.scale.set(1);
    this.nameLb.y = NAME_MIDDLE;
    this.grpSkill.x = 0;
    for (const part of [this.grpInfo, this.nameLb, this.grpSkill, this.btnConfirm]) part.alpha = 1;
    this.imgNew.alpha = Number(RecruitData.instance.judgeNewHero(this.hero.heroId));
  }

  /** Shows the next hero, or closes the panel. */
  private goOn(): void {
    if (this.heroIds.length) this.present();
    else this.hide();
    tellFeatures('guideStep', Guides.firstDraw, 2);
    tellFeatures('beginGuide', Guides.lineUp);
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
    this.glory?.destroy();
    this.rolePic = this.glory = undefined;
  }
}
