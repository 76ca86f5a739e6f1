import { Guides } from '../../config/guides';
import { CutScene } from '../../core/anim/CutScene';
import { filesOf, MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { tellFeatures } from '../../core/feature';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { filling, inMiddle, SCREEN, well } from '../../core/ui/style';
import type { Guided } from '../../core/ui/UIComponent';
import { UIPop } from '../../core/ui/UIPop';
import { assign } from '../../engine/assign';
import { Button } from '../../engine/button';
import { type Component, closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { ease } from '../../engine/tween';
import { setHero } from '../../widgets/heroes/heroCells';
import { skillOf } from '../../widgets/heroes/heroTexts';
import { ShownTab } from '../../widgets/TabRender';
import { type HeroVo, newHero } from '../hero/HeroVo';
import { takeSeat } from '../lineUp/choosePlace';
import { type Joiner, Joiners } from '../lineUp/joiners';
import { drawOne } from './draws';
import { RARE, RecruitData } from './RecruitData';
import { RecruitDraw10Panel } from './RecruitDraw10Panel';
import { honourOf, NORMAL, PREMIUM } from './rules';
import { melt, soulsOf, useOfSouls, visitSouls } from './souls';
import { joinerOf, spareBefore, usesOf } from './uses';

/** Size of the letters of the name, which stands on a scroll beside the hero. */
const LETTER_SIZE = 80;
/** The middle of its place. */
const NAME_MIDDLE = 200;

const skillLines = <N extends string, T extends string>(name: N, text: T, y: number) =>
  bundle(
    label(name, { look: 'heading', size: 24, x: 24, y, width: 540, fit: true }),
    label(text, { look: 'body', size: 20, x: 24, y: y + 36, width: 544, lineSpacing: 3 }),
  );

const RecruitDrawPanelSkin = skin(
  'RecruitDrawPanelSkin',
  SCREEN,
  // No shade: until there are doors, the player sees what was there before.
  group('hall', { touchEnabled: false }, image('ground', { width: 640, height: 1336 })),
  inMiddle(
    1136,
    group(
      'grpInfo',
      { x: 14, y: 318, width: 124, height: 410, touchEnabled: false },
      image({ source: '218_json.scroll', width: 124, height: 410 }),
      image('quality', { x: 62, y: 22, width: 108, height: 108 }),
      // As wide as a letter, so that they stand below each other.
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
    well(
      'useGrp',
      { x: 90, width: 460, height: 40, visible: false, touchChildren: false },
      label('useLb', { size: 24, ...filling() }),
    ),
    button('btnConfirm', { width: 190 }),
    button('btnAgain', { x: 340, width: 210 }),
  ),
);

/** Of the way out, alone and beside the next draw. */
const CONFIRM = { alone: 225, beside: 110 };
const DOOR = { x: 320, y: 570, clip: 'kaimen01' };
/** Most milliseconds that the doors stay closed until there is something behind them. */
const MOST_WAIT = 10_000;
/** Place of the hero's feet. */
const FEET = { x: 336, y: 910 };
/** Who holds something long stands further left, so that the middle of both is here. */
const FIGURE_MIDDLE = 340;
/** No hero's feet stand further left than that. */
const LEAST_X = 256;
/** How high heroes are shown. */
const HERO_HEIGHT = 540;
/** The greatest scale, which children have. */
const MOST_SCALE = 1.3;
/** The least scale, for the longest weapons. */
const LEAST_SCALE = 0.8;
/** The ground is a little larger than the screen: it trembles, and its edges never show. */
const COVER_SCALE = 1.03;
/** Heights of the skills, of the buttons, and of what stands above those: the room between is the hero's. */
const SKILL_TOP = 24;
const BUTTONS_TOP = 1036;
const USE_TOP = 988;
/** Height from which the hero leaps in, beyond the upper edge. */
const LEAP_HEIGHT = 1100;
/** The animation with which the hero is glad to be there. */
const GREETING = 'dianji';
/** The frame of the skills, as long as the second one's text has no more than a line. */
const SKILLS_HEIGHT = 216;
const LINE_HEIGHT = 38;

/** What the player can do when the hero has come. */
interface Offer {
  says: string;
  take: () => void;
}

/** Presents heroes whom the player has gained, one after another. Ten at once are dealt as cards. */
export class RecruitDrawPanel extends skinned(UIPop, RecruitDrawPanelSkin) {
  static get instance(): RecruitDrawPanel {
    return single(RecruitDrawPanel);
  }

  override tapEventListener = false;
  override guided: Guided = { means: () => this.btnConfirm };
  /** Heroes who are still to come. */
  private heroIds: number[] = [];
  private hero!: HeroVo;
  /** The kind of draw that has brought them, if they were drawn. */
  private drawType?: number;
  /** What the button beside the way out does. */
  private takeOffer?: () => void;
  /** What a tap on the word about the hero's use does. */
  private takeUse?: () => void;
  private rolePic?: MovieClip;
  private size = 1;
  /** The light that strikes down where a rare hero is about to stand. */
  private glory?: MovieClip;
  private scene = new CutScene();

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Recruitment brings the letters of the names; heroes also come elsewhere.
    void resources.load('Brush');
    for (const part of [this.ground, this.quality, this.country]) part.pivot.set(part.width / 2, part.height / 2);
    this.btnConfirm.text = getLanguage(1000002 /* 确定 */);
    this.btnConfirm.on(TAP, this.goOn, this);
    this.btnAgain.on(TAP, () => this.takeOffer?.());
    this.useGrp.on(TAP, () => this.takeUse?.());
    this.on(TAP, this.hurry, this);
    this.on('removed', this.left, this);
  }

  override onResizePanel(): void {
    super.onResizePanel();
    if (!this.hasParts) return;
    const { stageHeight } = Common.instance;
    this.ground.position.set(320, stageHeight / 2);
    const lower = (stageHeight - SCREEN.height) / 2;
    this.grpSkill.y = SKILL_TOP - lower / 2;
    this.btnConfirm.y = this.btnAgain.y = BUTTONS_TOP + lower;
    this.useGrp.y = USE_TOP + lower;
  }

  override show(heroIds: number[], type?: number): void {
    if (heroIds.length === 10) {
      RecruitDraw10Panel.instance.show(heroIds, type);
      return;
    }
    this.heroIds = [...heroIds];
    this.drawType = type;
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

  /** Puts everything where it comes from. */
  private conceal(): void {
    const { ground, grpInfo, quality, nameLb, country, grpSkill, btnConfirm, btnAgain, imgNew, useGrp } = this;
    // The ground settles from beyond the edges, which never show.
    ground.scale.set(1.2);
    ground.visible = false;
    for (const part of [grpInfo, nameLb, grpSkill, btnConfirm, btnAgain, imgNew, useGrp]) part.alpha = 0;
    grpSkill.x = 200;
    quality.scale.set(2.4);
    nameLb.y = NAME_MIDDLE - 60;
    country.scale.set(0);
  }

  /** Doors close the view, and open as soon as the hero and the hall have come. */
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

  /** What the doors wait for. */
  private get awaited(): string[] {
    return [this.ground.source!, ...[DOOR.clip, this.rolePic!.res].flatMap(filesOf)];
  }
  private get hasCome(): boolean {
    return this.awaited.every((key) => resources.isLoaded(key));
  }

  /** The doors open, and the hero comes in. Then grade, name and country fall onto the scroll, one after another. */
  private open(doors: MovieClip): void {
    const { scene, ground, grpMid, grpInfo, quality, nameLb, country, grpSkill, btnConfirm, btnAgain } = this;
    const appear = (part: Component) => scene.tween(part).to({ alpha: 1 }, 300);
    SoundManager.instance.play('kaimen_mp3');
    scene.play([
      [0, () => scene.end(doors)],
      [0, () => this.glory && scene.effect(grpMid, `menfeng${this.hero.quality}`, DOOR)],
      // By then the doors have grown over the whole screen.
      [250, () => (ground.visible = true)],
      [500, () => scene.tween(ground).to({ scaleX: COVER_SCALE, scaleY: COVER_SCALE }, 300)],
      [1000, () => this.enter()],
      [2000, () => this.offer()],
      [2000, () => appear(grpInfo)],
      [2000, () => scene.tween<Component>(quality).to({ scaleX: 1, scaleY: 1 }, 200, ease.quadIn)],
      [2200, () => scene.tween<Component>(nameLb).to({ y: NAME_MIDDLE, alpha: 1 }, 200, ease.backOut)],
      [2200, () => scene.tween<Component>(grpSkill).to({ x: 0, alpha: 1 }, 300)],
      [2400, () => scene.tween<Component>(country).to({ scaleX: 1, scaleY: 1 }, 200, ease.backOut)],
      [2400, () => [btnConfirm, btnAgain].forEach(appear)],
      [2600, () => this.settle()],
    ]);
  }

  /** Beside the way out stands what is best: a free place of the line-up is filled, then come draws, then stronger heroes join. */
  private offer(): void {
    const { btnAgain, btnConfirm, joins, more, other } = this;
    const { best } = Joiners.instance;
    const isPlaceFree = !!best && !best.before;
    const offer = (isPlaceFree ? joins : undefined) ?? more ?? joins ?? other;
    this.takeOffer = offer?.take;
    btnAgain.visible = !!offer;
    btnAgain.text = offer?.says;
    btnConfirm.x = offer ? CONFIRM.beside : CONFIRM.alone;
    btnConfirm.kind = offer ? 'second' : 'main';
  }

  /** Another draw of the kind that costs no gold. */
  private get more(): Offer | undefined {
    const { drawType } = this;
    const draws = drawType === undefined ? 0 : RecruitData.instance.getDraws(drawType);
    const says = getLanguage(1011666 /* 再招(剩{0}次… */, draws);
    return draws ? { says, take: () => this.draw(drawType!) } : undefined;
  }
  /** The free normal draw, behind a high one. */
  private get other(): Offer | undefined {
    const isFree = this.drawType === PREMIUM && RecruitData.instance.list[0]?.time <= 0;
    return isFree ? { says: getLanguage(1002935 /* 免费招募 */), take: () => this.draw(NORMAL) } : undefined;
  }
  private draw(type: number): void {
    RecruitData.instance.know([this.hero.heroId]);
    drawOne(type);
  }

  /** Others are still to be shown. */
  private get isAmongOthers(): boolean {
    return this.heroIds.length > 0 || !!RecruitDraw10Panel.instance.parent;
  }

  /** Who joins the line-up: the hero who has just come, if that helps, or whoever does better, or fits into a free place. */
  private get joiner(): Joiner | undefined {
    if (this.isAmongOthers) return undefined;
    const { best } = Joiners.instance;
    const own = joinerOf(this.hero.heroId);
    const isBetter = best && (!best.before || (own && best.promise > own.promise));
    return isBetter ? best : own;
  }
  private get joins(): Offer | undefined {
    const { joiner } = this;
    if (!joiner) return undefined;
    const take = () => this.seat(joiner);
    const { hero, before } = joiner;
    // Above it stands when there is a place of his own.
    const isEarly = before && Joiners.instance.next?.hero.heroId === hero.heroId;
    const says = isEarly ? getLanguage(1018423 /* 先替{… */, before.name) : getLanguage(1009212 /* 让{0… */, hero.name);
    return { says, take };
  }
  private seat(joiner: Joiner): void {
    this.hide();
    takeSeat(joiner);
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

  /** As large as the screen allows: the point of a weapon ends at its edge. */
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

  /** The hero has landed. */
  private tremble(): void {
    const shake = this.scene.tween<Component>(this.ground);
    for (const y of [14, -10, 7, -4, 0]) shake.to({ y: Common.instance.stageHeight / 2 + y }, 45);
  }

  /** A tap ends the wait for the hero. */
  private hurry({ target }: Touch): void {
    const isSettled = this.useGrp.alpha > 0;
    if (isSettled || this.glory || !this.rolePic || !this.hasCome || closest(target, Button)) return;
    this.scene.cancel();
    if (!this.rolePic.parent) this.enter();
    this.settle();
  }

  /** Puts everything where it stays. */
  private settle(): void {
    this.offer();
    assign(this.rolePic!, { y: FEET.y, scaleX: this.size, scaleY: this.size });
    this.ground.visible = true;
    this.ground.scale.set(COVER_SCALE);
    for (const mark of [this.quality, this.country]) mark.scale.set(1);
    this.nameLb.y = NAME_MIDDLE;
    this.grpSkill.x = 0;
    for (const part of [this.grpInfo, this.nameLb, this.grpSkill, this.btnConfirm, this.btnAgain]) part.alpha = 1;
    const isNew = RecruitData.instance.judgeNewHero(this.hero.heroId);
    this.imgNew.alpha = Number(isNew);
    this.showUse(isNew);
  }

  private showUse(isNew: boolean): void {
    const [{ says: use, explains = use, isGain, joiner, spare }] = usesOf([this.hero.heroId]);
    this.useLb.look = isGain ? 'gain' : 'note';
    if (spare) this.offerSouls(spare);
    else if (joiner && !this.isAmongOthers) this.offerSeat(explains, joiner);
    else this.sayUse(explains || (isNew ? '' : getLanguage(1011422 /* 已有此英雄 */)));
    this.useGrp.visible = !!this.useLb.text;
    this.useGrp.alpha = 1;
  }
  /** What a tap on the word does, if anything, it shows by a line below. */
  private sayUse(says: string, take?: () => void): void {
    this.useLb.text = says;
    this.useLb.underline = !!take;
    this.takeUse = take;
  }

  /** The word names who joins by a tap: another, where that one does better. */
  private offerSeat(use: string, own: Joiner): void {
    const joiner = this.joiner ?? own;
    const { hero, gain } = joiner;
    const isOther = hero.heroId !== this.hero.heroId;
    const says = isOther ? getLanguage(1018532 /* {0}更合适 战… */, hero.name, Math.floor(gain)) : use;
    this.sayUse(says, () => this.seat(joiner));
  }

  /** Those who have been waiting in the bag go with this one, and count. */
  private offerSouls(spare: HeroVo): void {
    const spares = [spare, ...spareBefore([this.hero.heroId])];
    const { says, leads } = useOfSouls(spares);
    const [count, souls] = [spares.length, soulsOf(spares)];
    const use = count === 1 ? getLanguage(1013043 /* 可换{… */, souls) : getLanguage(1013046 /* {0}… */, count, souls);
    this.sayUse(use + says, () => this.takeSouls(spares, leads));
  }
  /** Heroes whom nobody will miss become souls; those may be enough for what they buy. */
  private takeSouls(spares: HeroVo[], leads: boolean): void {
    const spend = () => {
      this.hide();
      visitSouls();
    };
    melt(spares, () => {
      if (leads) this.sayUse(getLanguage(1016805 /* 去换神将碎片 */), spend);
      else this.sayUse(getLanguage(1013047 /* 已换将魂 */));
    });
  }

  /** Shows the next hero, or closes. Who has used up what was free is shown the other free draw. */
  private goOn(): void {
    if (this.heroIds.length) {
      this.present();
      return;
    }
    this.hide();
    const recruit = RecruitData.instance;
    if (this.drawType !== PREMIUM || recruit.canNote3 || !recruit.canNote1) return;
    ShownTab.instance.curIdx = NORMAL;
    recruit.showIdxChange++;
  }

  /** Called when the reveal has faded: the cards among which the hero was go on. */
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
