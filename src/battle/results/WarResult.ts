import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Wars, WarType } from '../../config/wars';
import { come, jumpUp } from '../../core/anim/motion';
import { Common } from '../../core/Common';
import { POP_ID_WARRESULT, SCENE_ID_WAR } from '../../core/constants';
import { askFeatures, fromFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { PopUpManager } from '../../core/ui/PopUpManager';
import type { Way } from '../../core/ui/places';
import { paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { War, WarEnd } from '../../core/war';
import { assign } from '../../engine/assign';
import { TAP, TOUCH_BEGIN } from '../../engine/component';
import { button, group, image, label, list, richLabel, scroller } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ease, stopTweens, tween } from '../../engine/tween';
import { ALMOST_PERCENT } from '../../mainscene/campaign/rules';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { eveningsUntil } from '../../mainscene/evenings';
import { RoleData } from '../../player/RoleData';
import { helpFor } from '../../widgets/bestStep';
import { Runners } from '../../widgets/modes/Runners';
import { closeSkipped } from '../exit';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import { Gift } from './Gift';
import { leaveClock } from './LeaveClock';
import { peakScore } from './PeakScore';
import { resultScene } from './ResultScene';
import { warStatistics } from './WarStatistics';
import { waysToGrow } from './WaysToGrow';
import { winCard } from './WinCard';

/** Won and lost. */
const looks = {
  true: { title: 0xfed38a, band: 2, ribbon: 12, noteBand: 10, sound: 'win_mp3' },
  false: { title: 0x8ad1fe, band: 3, ribbon: 13, noteBand: 9, sound: 'lose_mp3' },
};
/**
 * Seconds until the result closes by itself, and leads on to the next fight of the kind, if there is one: players who
 * watched a fight want to read what it brought, if that is much.
 */
const SECONDS = { much: 5, little: 3, skipped: 2 };

/**
 * Upper edge of the paper and its height: for a fight that was seen, for one with a single row of gifts, for one that has
 * brought nothing, and for one that was skipped, which is about gifts, and leaves heads free where they are few.
 */
const PAPER = { seen: [612, 376], short: [748, 240], bare: [820, 76], skipped: [570, 272], brief: [620, 172] };
/** Place of the first gift in a full row, and the step from one gift to the next. Fewer gifts stand in the middle. */
const GIFTS = { x: 3, step: 95 };
/** More gifts than that stand in rows of about the same length. */
const IN_ROW = 6;
/** Part of a taller screen's additional height by which the paper moves down. A lesson points at its button. */
const SHARE_OF_SPARE = 0.5;
/** The title of what was won, and below it the gifts, which have less room below a note; above advice that has one line. */
const TITLE = { alone: 20, usual: 70, belowNote: 146, belowLine: 112 };
const GIFTS_HEIGHT = { usual: 218, belowNote: 160 };
const NOTE_TOP = 66;
/** The buttons of the statistics, of the way back and of the next fight, where there are these. */
const BUTTONS = { both: [117, 357], alone: [0, 237], all: [22, 200, 452], next: [0, 117, 369] };
/** Distance from the button that is tapped by itself to its countdown: to the right of the way back, to the left of the way on. */
const CLOCK_STEP = { back: 171, on: -65 };
/** Widths of the ribbon behind the title of what was won, or of what is missing. */
const RIBBON = { usual: 300, long: 440 };
/** Distance from the paper down to the button that ends a chain of fights; its runners stand on it. */
const CHAIN_BELOW = 194;
/** Room that the buttons below the paper take. */
const BUTTON_ROW = 86;
/** Pixels below its place at which the paper begins. */
const PAPER_DROP = 90;
/** Milliseconds in which the damage is counted up. */
const COUNTING_TIME = 500;
/** Milliseconds until a fight's damage and gifts can be read. */
const READING_TIME = COUNTING_TIME + 100;
/** Distance from the title down to the ways to grow. */
const BELOW_TITLE = 44;
/** Room between those and the lower edge. */
const GAINS_FOOT = 22;

const WarResultSkin = skin(
  'WarResultSkin',
  SCREEN,
  resultScene('group2 as scene'),
  winCard('card', { x: 12, y: 268 }),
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
    waysToGrow('group as advice', { x: 28 }),
    peakScore('group1 as peak', { x: 28, y: 64 }),
    button('okBtn', { kind: 'second', x: 117, width: 166, height: 72, textId: 1001603 /* 统计 */ }),
    button('exitBtn', { width: 166, height: 72, textId: 1000002 /* 确定 */ }),
    button('nextBtn', { kind: 'claim', width: 166, height: 72, textId: 1017701 /* 下一场 */ }),
    leaveClock('cdLb'),
    button('btn', { kind: 'second', x: 224, width: 192, textId: 1007730 /* 停止 */ }),
  ),
  warStatistics('panel as statistics'),
);

type Size = keyof typeof PAPER;

/** What the paper tells of a fight. */
interface Fight {
  won: boolean;
  isSeen: boolean;
  isPeak: boolean;
  /** Whether it tells how to grow, after a defeat. */
  isAdvising: boolean;
  note?: string;
  rewards?: string;
}

const isShort = ({ won, isPeak, note, rewards }: Fight): boolean =>
  won && !isPeak && !note && getRewards(rewards).length <= IN_ROW;

const sizeOfSkipped = (fight: Fight): Size => (isShort(fight) ? 'brief' : 'skipped');

function sizeOf(fight: Fight): Size {
  const { isPeak, isAdvising, note, rewards } = fight;
  if (!rewards && !isPeak && !note && !isAdvising) return 'bare';
  return isShort(fight) ? 'short' : 'seen';
}

/** The result of a fight: what was won, the damage of each fighter, and after a loss where to grow stronger. */
export class WarResult extends skinned(UIPanel, WarResultSkin) {
  private end: WarEnd = {};
  private war: War = {};
  private size: Size = 'seen';
  /** Whether it is celebrated: a peak battle is if the score has risen. */
  private hasRisen = true;
  private goesByItself = false;
  /** The way to the next fight of the kind. */
  private next?: Way;
  private runners?: Runners;
  /** The player taps something beside the card. */
  private passOn = () => this.exit();
  private hurtSoFar = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.okBtn.on(TAP, () => this.showStatistics());
    this.exitBtn.on(TAP, () => this.leave());
    this.nextBtn.on(TAP, () => this.goOn());
    this.statistics.closes = () => this.leave();
    this.btn.on(TAP, () => {
      this.war.stop?.();
      this.exit();
    });
    this.advice.step.goes = (way) => {
      WarData.instance.next = way;
      this.exit();
    };
    this.advice.chosen = (place) => {
      RoleData.instance.pveBol = place;
      this.exit();
    };
  }

  override onResizePanel(): void {
    super.onResizePanel();
    const rest = this.height - Common.instance.minHeight;
    const [y, usual] = PAPER[this.size];
    const { advice } = this;
    const height = advice.visible ? advice.y + advice.height + GAINS_FOOT : usual;
    if (this.hasRisen) {
      this.scene.place(rest, y - PAPER.seen[0], this.isHigh);
      this.lower.y = y + rest * SHARE_OF_SPARE;
    } else this.lower.y = this.scene.placeLost(this.height, height + BUTTON_ROW);
    this.sheet.height = height;
    this.okBtn.y = this.exitBtn.y = this.nextBtn.y = height + 14;
    this.cdLb.y = height + 32;
    this.btn.y = height + CHAIN_BELOW;
  }

  /** Shows the fight that has just ended. */
  override create(): void {
    super.create();
    this.goesByItself = false;
    const battle = WarData.instance;
    const { isPast, warResult: won } = battle;
    const warType = isPast ? battle.pastType : battle.warType;
    this.war = fromFeatures('wars', warType) ?? {};
    this.end = battle.resultData ?? {};
    battle.resultData = undefined;
    const isStage = warType === WarType.TYPE1;
    const isCard = isPast && won && isStage;
    this.showParts(isCard);
    if (isCard) {
      this.showCard();
      return;
    }
    const isSeen = !isPast && !battle.isPast1;
    battle.isPast1 = false;
    const { rewards } = this.end;
    const fight: Fight = {
      won,
      isSeen,
      isPeak: warType === Wars.peak,
      isAdvising: !!this.war.advises && !won && !rewards,
      note: this.war.note?.(won, this.end),
      rewards,
    };
    this.size = isPast || (won && !isSeen) ? sizeOfSkipped(fight) : sizeOf(fight);
    this.showSheet(fight);
    if (isStage && won) askFeatures('beginGuide', Guides.firstTask);
    // A chain of fights has ended with a defeat, so there is nothing to stop.
    this.showChain(isPast && won);
    this.startClock(fight.isAdvising, isPast, isStage);
    come(this.lower, { y: PAPER_DROP }, 220);
    jumpUp([this.gifts], 200);
  }

  /** Shows what came of the fight, from the top of the paper down. */
  private showSheet(fight: Fight): void {
    const { won, isSeen, isPeak, isAdvising, note, rewards } = fight;
    this.showOutcome(won, isPeak);
    const left = won || isPeak ? undefined : this.end.left;
    // Above advice the damage stands beside how near the fight was.
    const hasHurt = isSeen && !(isAdvising && left !== undefined);
    this.scene.left.show(left, isSeen ? (hasHurt ? 0 : WarData.instance.totalHurt) : this.end.dealt);
    this.showHurt(hasHurt);
    this.okBtn.visible = isSeen;
    this.peak.visible = isPeak;
    if (isPeak) this.peak.show();
    const first = hasHurt ? 0 : TITLE.alone - TITLE.usual;
    this.showNote(note, isAdvising, NOTE_TOP + (isAdvising ? first : 0));
    const belowNote = isAdvising ? TITLE.belowLine + first : TITLE.belowNote;
    const top = note ? belowNote : TITLE.usual + first;
    this.showRewards(rewards, top, GIFTS_HEIGHT[note ? 'belowNote' : 'usual']);
    this.title.visible = this.ribbon.visible = !isPeak && (isAdvising || !!rewards);
    this.showAdvice(isAdvising, top);
    this.sheet.visible = isSeen || isAdvising || this.title.visible;
    this.placeButtons(isSeen, won);
    this.onResizePanel();
  }

  /** The result closes by itself, unless it has advice. */
  private startClock(isAdvising: boolean, isPast: boolean, isStage: boolean): void {
    if (isAdvising) {
      this.cdLb.stop();
      return;
    }
    const isLittle = isStage && !BattleDefinition.instance.getVo(RoleData.instance.dungeonId1)?.story_id;
    const seconds = SECONDS[isPast ? 'skipped' : isLittle || this.next ? 'little' : 'much'];
    this.cdLb.start(seconds, () => this.goOn(true), isPast ? 0 : READING_TIME);
  }

  /** Whether a low paper leaves room above the heroes. */
  private get isHigh(): boolean {
    return this.size === 'short' || this.size === 'bare';
  }

  private showParts(isCard: boolean): void {
    this.statistics.visible = false;
    this.card.visible = this.touchThrough = isCard;
    this.scene.visible = this.lower.visible = !isCard;
  }

  /** Stages that are won by themselves leave the main screen to the player: a touch there closes the card. */
  private showCard(): void {
    this.card.show(this.end.rewards);
    this.cdLb.start(SECONDS.skipped, this.passOn);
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
    this.scene.company.clear();
    super.hide();
  }

  /** What all of them have done, as far as it is counted. */
  get counted(): number {
    return this.hurtSoFar;
  }
  set counted(hurt: number) {
    this.hurtSoFar = hurt;
    this.hurt.text = getLanguage(1008715 /* 总伤害{0} */, Math.round(hurt));
  }

  private showHurt(isShown: boolean): void {
    stopTweens(this);
    this.counted = 0;
    tween<WarResult>(this).to({ counted: WarData.instance.totalHurt }, COUNTING_TIME, ease.quadOut);
    this.hurt.visible = this.hurtBand.visible = isShown;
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
    const { enough, lacking = 0 } = this.end;
    // A skipped fight is over when this closes, but the advice goes by what it has taught.
    if (enough) assign(RoleData.instance, { enough, lacking });
    const answer = isAdvising ? this.war.step?.() : undefined;
    const step = isAdvising ? (answer ?? helpFor(missing)) : undefined;
    const isAlmost = !answer && missing > 0 && (this.end.left ?? 100) <= ALMOST_PERCENT;
    const isNear = !answer && !isAlmost && missing > 0 && (step?.gain ?? 0) < missing && eveningsUntil(missing) <= 1;
    if (answer) this.title.text = getLanguage(1012365 /* 换个阵容再来 */);
    else if (isAlmost) this.title.text = getLanguage(1016301 /* 就差一口气！ */);
    else if (missing) {
      const says = isNear ? 1012452 /* 差{0}战力，一… */ : 1011664 /* 约差{0}战力 */;
      this.title.text = getLanguage(says, AutoUtil.getNumberStr1(missing));
    } else this.title.text = getLanguage(isAdvising ? 1001610 /* 变强了再来 */ : 1000162 /* 获得奖励 */);
    this.ribbon.width = isNear ? RIBBON.long : RIBBON.usual;
    this.ribbon.x = 320 - this.ribbon.width / 2;
    this.title.width = this.ribbon.width - 60;
    this.title.x = this.ribbon.x + 30;
    this.advice.visible = isAdvising;
    // A note is title enough where nothing more is known.
    const isTitled = !isAdvising || !this.note.visible || !!answer || missing > 0;
    this.title.visible = this.ribbon.visible &&= isTitled;
    this.advice.y = top + (isTitled ? BELOW_TITLE : 0);
    this.advice.show(step, missing);
  }

  private showOutcome(won: boolean, isPeak: boolean): void {
    this.hasRisen = isPeak ? this.peak.hasRisen : won;
    const { hasRisen } = this;
    const look = looks[`${hasRisen}`];
    this.hurtBand.source = `102_json.102_${look.band}`;
    this.ribbon.source = `102_json.102_${look.ribbon}`;
    this.noteBand.source = `102_json.102_${look.noteBand}`;
    this.title.color = look.title;
    this.exitBtn.kind = hasRisen ? 'main' : 'second';
    this.scene.show(hasRisen, this.isHigh);
    SoundManager.instance.play(looks[`${won}`].sound);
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
    this.scene.addChild(this.runners);
  }

  private placeButtons(isSeen: boolean, won: boolean): void {
    this.next = won ? this.war.goesOn?.() : undefined;
    this.nextBtn.visible = !!this.next;
    // One button calls, and is tapped by itself: the way on, if there is one.
    if (this.next) this.exitBtn.kind = 'second';
    const [ok, exit, next = 0] = BUTTONS[this.next ? (isSeen ? 'all' : 'next') : isSeen ? 'both' : 'alone'];
    this.okBtn.x = ok;
    this.exitBtn.x = exit;
    this.nextBtn.x = next;
    this.cdLb.x = this.next ? next + CLOCK_STEP.on : exit + CLOCK_STEP.back;
  }

  private showStatistics(): void {
    this.cdLb.stop();
    this.lower.visible = false;
    this.statistics.show(Object.values(WarData.instance.hurtList));
  }

  /** Closing the result of a skipped stage also ends the automatic fights. */
  private leave(): void {
    const battle = WarData.instance;
    if (battle.isPast && battle.pastType === WarType.TYPE1) this.war.stop?.();
    this.exit();
  }

  /** To the next fight of the kind, or back where there is none. */
  private goOn(byItself = false): void {
    if (this.next) WarData.instance.next = this.next;
    this.exit(byItself);
  }

  /** Behind a fight that was seen it covers the field until the player is back. */
  private exit(byItself = false): void {
    this.cdLb.stop();
    // A tap may come too late to end it: the way back has begun.
    this.goesByItself ||= byItself;
    if (WarData.instance.isPast) {
      PopUpManager.instance.hidePopUp(POP_ID_WARRESULT);
      closeSkipped(this.end);
    } else {
      this.rest();
      MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
    }
  }
}
