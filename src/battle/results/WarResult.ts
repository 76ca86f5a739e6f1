import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Wars, WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { come, jumpUp } from '../../core/anim/motion';
import { Common } from '../../core/Common';
import { POP_ID_WARRESULT, SCENE_ID_WAR } from '../../core/constants';
import { fromFeatures, isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { beams } from '../../core/ui/Beams';
import { PopUpManager } from '../../core/ui/PopUpManager';
import type { Way } from '../../core/ui/places';
import { cover } from '../../core/ui/popup';
import { paper, paperInner, redDot, ribbonTitle, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { War, WarEnd } from '../../core/war';
import { TAP, TOUCH_BEGIN } from '../../engine/component';
import { button, group, image, label, list, richLabel, scroller } from '../../engine/kit';
import { column, tile } from '../../engine/layouts';
import { bundle, part, skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ease, stopTweens, tween } from '../../engine/tween';
import { EVENING, STAGES } from '../../mainscene/campaign/rules';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { boxStep } from '../../player/bag/boxStep';
import { EquipData } from '../../player/equip/EquipData';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { bestStep } from '../../widgets/bestStep';
import { Runners } from '../../widgets/modes/Runners';
import { closeSkipped } from '../exit';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import { Company } from './Company';
import { foesLeft } from './FoesLeft';
import { Gift } from './Gift';
import { leaveClock } from './LeaveClock';
import { peakScore } from './PeakScore';
import { stepCard } from './StepCard';
import { WarResultRender } from './WarResultRender';
import { winCard } from './WinCard';

/** Won and lost. */
const looks = {
  true: {
    title: 0xfed38a,
    band: 2,
    ribbon: 12,
    noteBand: 10,
    backdrop: '102bg0_jpg',
    clip: 'arenaResult',
    sound: 'win_mp3',
  },
  false: {
    title: 0x8ad1fe,
    band: 3,
    ribbon: 13,
    noteBand: 9,
    backdrop: '102bg1_jpg',
    clip: 'arenaDefeat',
    sound: 'lose_mp3',
  },
};
/** Seconds until the result closes by itself: players who watched a fight want to read what it brought, if that is much. */
const SECONDS = { much: 5, little: 2 };
/** Where to grow stronger: the function that opens the way, and its text. */
const ways = { btn1: [8, 1001100], btn2: [12, 1001700], btn3: [29, 1002900] } as const;

/**
 * Upper edge of the paper and its height: for a fight that was seen, for one with a single row of gifts, and for one that
 * was skipped, which is about gifts, and leaves heads free where they are few.
 */
const PAPER = { seen: [612, 376], short: [748, 240], skipped: [570, 272], brief: [620, 172] };
/** Place of the first gift in a full row, and the step from one gift to the next. Fewer gifts stand in the middle. */
const GIFTS = { x: 3, step: 95 };
/** More gifts than that stand in rows of about the same length. */
const IN_ROW = 6;
/** Scale of the company above a short paper. The figures stand on one line, around the middle. */
const LARGER = 1.22;
const FEET = { x: 320, y: 590 };
/** Room that stays between blades and the screen's edges. */
const EDGE = 6;
/**
 * What part of a taller screen's additional height the banner moves down by, and the paper. A lesson points at the
 * paper's button.
 */
const [RISES, SINKS] = [0.3, 0.5];
/** The title of what was won, and below it the gifts, which have less room below a note; above advice that has one line. */
const TITLE = { alone: 20, usual: 70, belowNote: 146, belowLine: 112 };
const GIFTS_HEIGHT = { usual: 218, belowNote: 160 };
const NOTE_TOP = 66;
/** The button that closes it stands beside the one of the statistics, or alone; the countdown is so far to its right. */
const EXIT_LEFT = { beside: 357, alone: 237 };
const CLOCK_STEP = 171;
/** Top of the line below the banner which tells how near a lost fight was. */
const NEARNESS_TOP = 286;
/** Height of the ways to grow, which are lower below the step that helps most, and the room which that takes. */
const WAY_HEIGHT = { alone: 204, belowStep: 148 };
const STEP_HEIGHT = 92;
/** Widths of the ribbon behind the title of what was won, or of what is missing. */
const RIBBON = { usual: 300, long: 440 };
/** Distance from the paper down to the button that ends a chain of fights; its runners stand on it. */
const CHAIN = 194;
/** How far below its place the paper begins, and how long the damage is counted up. */
const [COMING, COUNTING] = [90, 500];
/** Room between the ways to grow and the lower edge. */
const FOOT = 22;
/** Place of the light behind winners, from the middle of the screen. */
const LIGHT = -192;

const advice = <K extends '1' | '2' | '3'>(k: K, picture: string) => {
  const x = 200 * Number(k) - 200;
  return bundle(
    paperInner(`way${k}`, { x, width: 184 }),
    image(`sign${k}`, { source: `102_json.${picture}`, touchEnabled: false }),
    button(`btn${k}`, { x: x + 12, width: 160 }, redDot(`dot${k}`)),
  );
};

const WarResultSkin = skin(
  'WarResultSkin',
  SCREEN,
  group(
    'group2 as front',
    { left: 0, right: 0, top: 0, bottom: 0, touchChildren: false },
    image('bg2 as backdrop', { centerY: 0 }),
    beams('shine', { centerX: 0, centerY: LIGHT, width: 1800, height: 1800, tint: 0xfff3b8 }),
    part(Company)('company'),
  ),
  foesLeft('left'),
  winCard('card', { x: 12, y: 218 }),
  group(
    'lower',
    { width: 640, height: 460 },
    paper('sheet', { y: 0 }),
    image('bg as hurtBand', { x: 28, y: 16, width: 584, height: 44, touchEnabled: false }),
    label('hurt', { look: 'value', size: 26, x: 28, y: 22, width: 584, align: 'center', touchEnabled: false }),
    image('bg1 as noteBand', { x: 28, width: 584 }),
    richLabel('note', {
      look: 'body',
      x: 44,
      y: 72,
      width: 552,
      height: 64,
      align: 'center',
      verticalAlign: 'middle',
    }),
    image('bg0 as ribbon', { height: 40 }),
    label('title', { look: 'body', align: 'center', fit: true }),
    scroller(
      'bar0 as giftsBar',
      { x: 28, width: 584, horizontal: false },
      list('list as gifts', { itemRenderer: () => Gift }),
    ),
    stepCard('step', { x: 28 }),
    group('group as advices', { x: 28 }, advice('1', 'role'), advice('2', 'equip'), advice('3', 'recruit')),
    peakScore('group1 as peak', { x: 28, y: 64 }),
    button('okBtn', { kind: 'second', x: 117, width: 166, height: 72 }),
    button('exitBtn', { width: 166, height: 72 }),
    leaveClock('cdLb'),
    button('btn', { kind: 'second', x: 224, width: 192 }),
  ),
  group(
    'panel',
    { left: 0, right: 0, top: 0, bottom: 0 },
    cover('shade'),
    paper(
      { width: 624, height: 800, centerY: -40 },
      ribbonTitle('titleLb'),
      label('lb0 as ownSide', { look: 'gainOnPaper', x: 24, y: 50, width: 280, align: 'center' }),
      label('lb1 as foesSide', { look: 'warningOnPaper', x: 320, y: 50, width: 280, align: 'center' }),
      scroller(
        'bar as hurtBar',
        { x: 16, y: 86, width: 592, height: 700, horizontal: false },
        group(
          'lists',
          {},
          list('list0 as ownRows', { itemRenderer: () => WarResultRender, layout: column({ vgap: 2 }) }),
          list('list1 as foeRows', { x: 300, itemRenderer: () => WarResultRender, layout: column({ vgap: 2 }) }),
        ),
      ),
    ),
    button('closeBtn', { centerX: 0, centerY: 414, width: 166, height: 72 }),
  ),
);

/** The result of a fight: what was won, the damage of each fighter, and after a loss where to grow stronger. */
export class WarResult extends skinned(UIPanel, WarResultSkin) {
  private end: WarEnd = {};
  private war: War = {};
  private size: keyof typeof PAPER = 'seen';
  private goesByItself = false;
  private outcome?: MovieClip;
  private rain?: MovieClip;
  private runners?: Runners;
  /** The player taps something beside the card. */
  private passOn = () => this.exit();
  #counted = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.okBtn.text = getLanguage(1001603 /* 统计 */);
    this.exitBtn.text = this.closeBtn.text = getLanguage(1000002 /* 确定 */);
    this.btn.text = getLanguage(1007730 /* 停止 */);
    this.ownSide.text = getLanguage(1001601 /* 我方 */);
    this.foesSide.text = getLanguage(1001602 /* 敌方 */);
    this.titleLb.text = getLanguage(1006531 /* 伤害 */);
    this.okBtn.on(TAP, () => this.showStatistics());
    for (const leaves of [this.exitBtn, this.closeBtn]) leaves.on(TAP, () => this.leave());
    this.btn.on(TAP, () => {
      this.war.stop?.();
      this.exit();
    });
    this.step.goes = (way) => this.takeStep(way);
    for (const [name, [fun, text]] of Object.entries(ways)) {
      const button = this[name as keyof typeof ways];
      button.text = getLanguage(text);
      button.on(TAP, () => this.takeWay(fun, Object.keys(ways).indexOf(name) + 1));
    }
  }

  override onResizePanel(): void {
    super.onResizePanel();
    const rest = this.height - Common.instance.minHeight;
    const [y, usual] = PAPER[this.size];
    const height = this.step.visible ? this.advices.y + WAY_HEIGHT.belowStep + FOOT : usual;
    const scale = Math.min(this.size === 'short' ? LARGER : 1, (FEET.x - EDGE) / this.company.reach);
    this.company.scale.set(scale);
    this.company.position.set(FEET.x * (1 - scale), FEET.y * (1 - scale) + rest * RISES + y - PAPER.seen[0]);
    this.left.y = NEARNESS_TOP + rest * RISES;
    this.lower.y = y + rest * SINKS;
    this.sheet.height = height;
    this.okBtn.y = this.exitBtn.y = height + 14;
    this.cdLb.y = height + 32;
    this.btn.y = height + CHAIN;
  }

  /** Shows the fight that has just ended. */
  override create(): void {
    super.create();
    const data = WarData.instance;
    const { isPast, warResult: won } = data;
    const warType = isPast ? data.pastType : data.warType;
    const isPeak = warType === Wars.peak;
    this.war = fromFeatures('wars', warType) ?? {};
    this.end = data.resultData ?? {};
    data.resultData = undefined;
    const { rewards } = this.end;
    const isCard = isPast && won && warType === WarType.TYPE1;
    this.showParts(isCard);
    if (isCard) {
      this.showCard();
      return;
    }
    const note = this.war.note?.(won, this.end);
    const isSeen = !isPast && !data.isPast1;
    data.isPast1 = false;
    const isShort = won && !isPeak && !note && getRewards(rewards).length <= IN_ROW;
    if (isPast || (won && !isSeen)) this.size = isShort ? 'brief' : 'skipped';
    else this.size = isShort ? 'short' : 'seen';
    this.onResizePanel();
    if (warType === WarType.TYPE1 && won) beginLesson();
    this.showOutcome(won, isPeak);
    this.showHurt(isSeen);
    this.peak.visible = isPeak;
    if (isPeak) this.peak.show();
    const isAdvising = !!this.war.advises && !won && !rewards;
    // What nobody has seen has no line of damage.
    const first = isSeen ? 0 : TITLE.alone - TITLE.usual;
    this.showNote(note, isAdvising, NOTE_TOP + (isAdvising ? first : 0));
    const usual = TITLE.usual + first;
    const top = note ? (isAdvising ? TITLE.belowLine + first : TITLE.belowNote) : usual;
    this.showRewards(rewards, top, GIFTS_HEIGHT[note ? 'belowNote' : 'usual']);
    this.showAdvice(isAdvising, top);
    this.left.show(won || isPeak ? undefined : this.end.left, isSeen ? undefined : this.end.dealt);
    this.title.visible = this.ribbon.visible = !isPeak && (isAdvising || !!rewards);
    this.sheet.visible = isSeen || this.title.visible;
    // A chain of fights has ended with a defeat, so there is nothing to stop.
    this.showChain(isPast && won);
    this.placeExit(isSeen);
    const { story_id } = BattleDefinition.instance.getVo(RoleData.instance.dungeonId1) ?? {};
    const isLittle = isPast || (warType === WarType.TYPE1 && !story_id);
    if (isAdvising) this.cdLb.stop();
    else this.cdLb.start(SECONDS[isLittle ? 'little' : 'much'], () => this.exit(true));
    come(this.lower, { y: COMING }, 220);
    jumpUp([this.gifts], 200);
  }

  private showParts(isCard: boolean): void {
    this.panel.visible = false;
    this.card.visible = this.touchThrough = isCard;
    this.front.visible = this.lower.visible = !isCard;
    this.left.visible = false;
  }

  /** Stages that are won by themselves leave the main screen to the player: a touch there closes the card. */
  private showCard(): void {
    this.card.show(this.end.rewards);
    this.cdLb.start(SECONDS.little, this.passOn);
    Stage.instance.on(`${TOUCH_BEGIN}capture`, this.passOn);
    SoundManager.instance.play(looks.true.sound);
  }

  /** Below the card the player goes on undisturbed, also at the moment when it goes. */
  protected override get takesTaps(): boolean {
    return !this.card.visible && super.takesTaps;
  }

  override hide(): void {
    if (this.goesByItself) Stage.instance.uncover();
    Stage.instance.off(`${TOUCH_BEGIN}capture`, this.passOn);
    this.company.clear();
    super.hide();
  }

  /** What all of them have done, as far as it is counted. */
  get counted(): number {
    return this.#counted;
  }
  set counted(hurt: number) {
    this.#counted = hurt;
    this.hurt.text = getLanguage(1008715 /* 总伤害{0} */, Math.round(hurt));
  }

  private showHurt(isSeen: boolean): void {
    stopTweens(this);
    this.counted = 0;
    tween<WarResult>(this).to({ counted: WarData.instance.totalHurt }, COUNTING, ease.quadOut);
    this.hurt.visible = this.hurtBand.visible = this.okBtn.visible = isSeen;
  }

  /** Shows a note: in one line above advice, else in two. */
  private showNote(note: string | undefined, isLine: boolean, y: number): void {
    this.note.visible = this.noteBand.visible = !!note;
    this.note.markup = note ?? '';
    this.noteBand.y = y;
    this.note.y = y + 6;
    this.noteBand.height = isLine ? 42 : 76;
    this.note.height = this.noteBand.height - 12;
  }

  /** How much more power beats these foes, where the server has told. */
  private get missing(): number {
    return Math.max(0, (this.end.enough ?? 0) - RoleData.instance.power);
  }

  /** Shows the step that helps most after a defeat, and the ways to others. */
  private showAdvice(isAdvising: boolean, top: number): void {
    const { missing } = this;
    const answer = isAdvising ? this.war.step?.() : undefined;
    const step = isAdvising ? (answer ?? helpFor(missing)) : undefined;
    const isNear =
      !answer && missing > 0 && missing <= RoleData.instance.power * EVENING && (step?.gain ?? 0) < missing;
    if (answer) this.title.text = getLanguage(1012365 /* 换个阵容再来 */);
    else if (missing) {
      const says = isNear ? 1012452 /* 差{0}战力，一… */ : 1011664 /* 约差{0}战力 */;
      this.title.text = getLanguage(says, AutoUtil.getNumberStr1(missing));
    } else this.title.text = getLanguage(isAdvising ? 1001610 /* 变强了再来 */ : 1000162 /* 获得奖励 */);
    this.ribbon.width = isNear ? RIBBON.long : RIBBON.usual;
    this.ribbon.x = 320 - this.ribbon.width / 2;
    this.title.width = this.ribbon.width - 60;
    this.title.x = this.ribbon.x + 30;
    this.showStep(step, top + 44, missing);
    this.advices.visible = isAdvising;
    for (const [name, [fun]] of Object.entries(ways)) this[name as keyof typeof ways].locked = !isOpen(fun);
    this.showWay('1', RoleData.instance.calls);
    this.showWay('2', EquipData.instance.calls);
    this.showWay('3', RecruitData.instance.canNote);
  }

  private showOutcome(won: boolean, isPeak: boolean): void {
    // A peak battle is celebrated if the score has risen.
    const hasRisen = isPeak ? this.peak.hasRisen : won;
    const look = looks[`${hasRisen}`];
    this.hurtBand.source = `102_json.102_${look.band}`;
    this.ribbon.source = `102_json.102_${look.ribbon}`;
    this.noteBand.source = `102_json.102_${look.noteBand}`;
    this.backdrop.source = look.backdrop;
    this.shine.visible = hasRisen;
    this.title.color = look.title;
    this.exitBtn.kind = hasRisen ? 'main' : 'second';
    this.outcome?.destroy();
    this.outcome = this.front.addChild(new MovieClip(look.clip));
    this.outcome.position.set(320, 300 + (this.height - Common.instance.minHeight) * RISES);
    this.outcome.gotoAndPlay('daiji', 0, 1);
    this.rain?.removeFromParent();
    if (!hasRisen) {
      this.rain ??= new MovieClip('arenaRain');
      this.rain.position.set(320, this.height / 2);
      this.front.addChildAt(this.rain, 1);
    }
    this.company.show(hasRisen, this.size === 'short');
    SoundManager.instance.play(looks[`${won}`].sound);
  }

  /** What helps most comes before the ways to everything else. */
  private showStep(step: GrowthStep | undefined, y: number, missing: number): void {
    this.step.y = y;
    this.step.show(step, missing);
    const height = step ? WAY_HEIGHT.belowStep : WAY_HEIGHT.alone;
    this.advices.y = y + (step ? STEP_HEIGHT : 0);
    for (const k of ['1', '2', '3'] as const) {
      this[`way${k}`].height = height;
      const sign = this[`sign${k}`];
      const size = step ? 66 : 100;
      Object.assign(sign, { x: 200 * Number(k) - 108 - size / 2, y: step ? 6 : 14, width: size, height: size });
      this[`btn${k}`].y = height - 76;
    }
    this.onResizePanel();
  }

  /** Green is what helps now; below the step that helps most, that one alone. */
  private showWay(k: '1' | '2' | '3', helps: boolean): void {
    this[`dot${k}`].visible = helps;
    this[`btn${k}`].kind = helps && !this.step.visible ? 'claim' : 'second';
  }

  private showRewards(rewards: string | undefined, y: number, height: number): void {
    this.ribbon.y = y - 4;
    this.title.y = y;
    this.giftsBar.y = y + 42;
    this.giftsBar.height = height;
    this.giftsBar.visible = !!rewards;
    const gifts = getRewards(rewards);
    const rows = Math.ceil(gifts.length / IN_ROW) || 1;
    const columns = Math.ceil(gifts.length / rows) || 1;
    this.gifts.layout = tile({ cnum: columns, hgap: -9, vgap: -18, centred: true });
    this.gifts.x = GIFTS.x + ((IN_ROW - columns) * GIFTS.step) / 2;
    this.gifts.dataProvider = gifts;
  }

  /** Shows the way to end skipped fights, which follow each other until then. */
  private showChain(isChain: boolean): void {
    this.btn.visible = isChain;
    this.runners?.removeFromParent();
    if (!isChain) return;
    this.runners ??= new Runners();
    this.runners.position.set(Common.instance.stageWidth / 2, this.lower.y + this.btn.y - 20);
    this.front.addChild(this.runners);
  }

  private placeExit(isBeside: boolean): void {
    this.exitBtn.x = EXIT_LEFT[isBeside ? 'beside' : 'alone'];
    this.cdLb.x = this.exitBtn.x + CLOCK_STEP;
  }

  /** Everybody's damage, against the largest. */
  private showStatistics(): void {
    this.cdLb.stop();
    this.lower.visible = false;
    this.panel.visible = true;
    const all = Object.values(WarData.instance.hurtList);
    const most = Math.max(0, ...all.map(({ hurt }) => hurt));
    const rows = all.map((one) => ({ ...one, most }));
    this.ownRows.dataProvider = rows.filter(({ camp }) => camp === 0);
    this.foeRows.dataProvider = rows.filter(({ camp }) => camp !== 0);
    this.hurtBar.scrollV = 0;
  }

  private takeStep(way: Way): void {
    WarData.instance.next = way;
    this.exit();
  }
  private takeWay(fun: number, way: number): void {
    if (!isOpen(fun, true)) return;
    RoleData.instance.pveBol = way;
    this.exit();
  }

  /** Closing the result of a skipped stage also ends the automatic fights. */
  private leave(): void {
    const data = WarData.instance;
    if (data.isPast && data.pastType === WarType.TYPE1) this.war.stop?.();
    this.exit();
  }

  /** Behind a fight that was seen it covers the field until the player is back. */
  private exit(byItself = false): void {
    this.cdLb.stop();
    this.goesByItself = byItself;
    if (WarData.instance.isPast) {
      PopUpManager.instance.hidePopUp(POP_ID_WARRESULT);
      closeSkipped(this.end);
    } else {
      this.rest();
      MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
    }
  }
}

/** The first victory teaches where to go on. */
function beginLesson(): void {
  const guide = GuideData.instance;
  if (!guide.isGuide(Guides.firstTask)) return;
  guide.guideId = Guides.firstTask;
  guide.playGuide(Guides.firstTask, 1);
}

/** What helps most after a defeat. In the first city players still overlook their boxes, which bring more than levels. */
function helpFor(missing: number): GrowthStep | undefined {
  const best = bestStep();
  const isNew = RoleData.instance.dungeonId <= STAGES;
  return (isNew && (best?.gain ?? 0) < missing && boxStep()) || best;
}
