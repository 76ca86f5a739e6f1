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
import { SceneManager } from '../../core/ui/SceneManager';
import { paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import type { War, WarEnd } from '../../core/war';
import { TAP, TOUCH_BEGIN } from '../../engine/component';
import { button, group, image, label, list, richLabel, scroller } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ease, stopTweens, tween } from '../../engine/tween';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { RoleData } from '../../player/RoleData';
import { Runners } from '../../widgets/modes/Runners';
import { closeSkipped } from '../exit';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import { type Advice, adviceAfter } from './advice';
import { Gift } from './Gift';
import { leaveClock } from './LeaveClock';
import { peakScore } from './PeakScore';
import { resultScene } from './ResultScene';
import { warStatistics } from './WarStatistics';
import { waysToGrow } from './WaysToGrow';
import { winCard } from './WinCard';

/** Looks of the result after a victory (`true`) and a defeat. */
const looks = {
  true: { title: 0xfed38a, band: 2, ribbon: 12, noteBand: 10, sound: 'win_mp3' },
  false: { title: 0x8ad1fe, band: 3, ribbon: 13, noteBand: 9, sound: 'lose_mp3' },
};
/**
 * Seconds until the result closes by itself. It then leads to the next fight of the same kind, if there is one. Players
 * have more time after a fight that they have watched, if it has brought much.
 */
const SECONDS = { much: 5, little: 3, skipped: 2 };

/**
 * Upper edge and height of the paper. `seen`, `short` and `bare` are for fights that players have watched: usually,
 * with a single row of gifts, and without anything to tell. `skipped` and `brief` are for skipped fights, with many
 * gifts and with few.
 */
const PAPER = { seen: [612, 376], short: [748, 240], bare: [820, 76], skipped: [570, 272], brief: [620, 172] };
/** Place of the first gift in a full row, and the step from one gift to the next. Fewer gifts stand in the middle. */
const GIFTS = { x: 3, step: 95 };
/** Most gifts in a row. More of them fill several rows of about the same length. */
const IN_ROW = 6;
/** Part of a taller screen's additional height by which the paper moves down. A lesson points at its button. */
const SHARE_OF_SPARE = 0.5;
/**
 * Top of the title above the gifts: without damage, usually, below a note, and below a note of one line. The gifts have
 * less height below a note.
 */
const TITLE = { alone: 20, usual: 70, belowNote: 146, belowLine: 112 };
const GIFTS_HEIGHT = { usual: 218, belowNote: 160 };
const NOTE_TOP = 66;
/** Left edges of the buttons for the statistics, the way back and the next fight, by which of these are there. */
const BUTTONS = { both: [117, 357], alone: [0, 237], all: [22, 200, 452], next: [0, 117, 369] };
/**
 * Pixels from the button that is tapped by itself to its countdown. The countdown is to the right of the way back, and
 * to the left of the next fight.
 */
const CLOCK_STEP = { back: 171, on: -65 };
/** Widths of the ribbon behind the title of what was won, or of what is missing. */
const RIBBON = { usual: 300, long: 440 };
/**
 * Pixels from the paper down to the button that stops a chain of skipped fights. The player's heroes run on top of that
 * button.
 */
const CHAIN_BELOW = 194;
/** Room that the buttons below the paper take. */
const BUTTON_ROW = 86;
/** Pixels that the paper slides up when it appears. */
const PAPER_DROP = 90;
/** Milliseconds in which the damage is counted up. */
const COUNTING_TIME = 500;
/** Milliseconds until a fight's damage and gifts can be read. */
const READING_TIME = COUNTING_TIME + 100;
/** Pixels from the title down to the ways to grow. */
const BELOW_TITLE = 44;
/** Pixels between the ways to grow and the paper's lower edge. */
const GAINS_FOOT = 22;

/** Place of the card for a stage that was won by itself: below the words about a new icon. */
const CARD = { x: 12, y: 276 };
/** Milliseconds between two looks whether a window covers that card. */
const CHECK_INTERVAL = 100;

const WarResultSkin = skin(
  'WarResultSkin',
  SCREEN,
  resultScene('group2 as scene'),
  winCard('card', CARD),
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
  /** Whether the paper tells what could help, after a defeat. */
  isAdvising: boolean;
  note?: string;
  rewards?: string;
}

const isShort = ({ isPeak, isAdvising, note, rewards }: Fight): boolean =>
  !isPeak && !isAdvising && !note && getRewards(rewards).length <= IN_ROW;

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
  /** What the player is told after a defeat. */
  private told?: Advice;
  /** Whether the result is celebrated: after a victory, or after a peak battle that has raised the score. */
  private hasRisen = true;
  private goesByItself = false;
  /** The way to the next fight of the kind. */
  private next?: Way;
  private runners?: Runners;
  /** Closes the card when the player taps anything on the screen. */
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
    this.told = won || rewards ? undefined : adviceAfter(this.end, this.war);
    const fight: Fight = {
      won,
      isSeen,
      isPeak: warType === Wars.peak,
      isAdvising: !!this.told,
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
    // With advice, the damage stands in the line with the foes' health.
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
    this.showAdvice(top);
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

  /**
   * Shows a card for a stage that was won by itself. The player can go on with the main screen, and the next touch
   * closes the card. So does a window, as the card belongs to the main screen only.
   */
  private showCard(): void {
    const scenes = SceneManager.instance;
    if (!scenes.sceneVisible) {
      this.exit();
      return;
    }
    this.repeat(CHECK_INTERVAL, () => scenes.sceneVisible || this.exit());
    this.card.show(this.end.rewards);
    this.cdLb.start(SECONDS.skipped, this.passOn);
    Stage.instance.on(`${TOUCH_BEGIN}capture`, this.passOn);
    SoundManager.instance.play(looks.true.sound);
  }

  /** The card takes no taps, so the player can use everything below it, also while it closes. */
  protected override get takesTaps(): boolean {
    return !this.card.visible && super.takesTaps;
  }

  override hide(): void {
    if (this.goesByItself) Stage.instance.uncover();
    Stage.instance.off(`${TOUCH_BEGIN}capture`, this.passOn);
    this.scene.company.clear();
    super.hide();
  }

  /** The team's damage, as far as it is counted up. */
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

  /** Shows the title of the paper's lower half, and below it how a defeated player can win. */
  private showAdvice(top: number): void {
    const { told: advice } = this;
    this.title.text = advice?.title ?? getLanguage(1000162 /* 获得奖励 */);
    this.ribbon.width = advice?.isLong ? RIBBON.long : RIBBON.usual;
    this.ribbon.x = 320 - this.ribbon.width / 2;
    this.title.width = this.ribbon.width - 60;
    this.title.x = this.ribbon.x + 30;
    // A note says more than a vague title, and takes its place.
    const isTitled = !advice?.isVague || !this.note.visible;
    this.title.visible = this.ribbon.visible &&= isTitled;
    this.advice.visible = !!advice;
    this.advice.y = top + (isTitled ? BELOW_TITLE : 0);
    if (advice) this.advice.show(advice.step, advice.missing, advice.hasWays);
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

  /** Shows the button that stops a chain of skipped fights. */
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
    // Only one button stands out, and is tapped by itself. It is the one for the next fight, if there is one.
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

  /** Goes to the next fight of the same kind, or back if there is none. */
  private goOn(byItself = false): void {
    if (this.next) WarData.instance.next = this.next;
    this.exit(byItself);
  }

  /** Leaves the result. After a fight that players have seen, it covers the field until they are back. */
  private exit(byItself = false): void {
    this.cdLb.stop();
    // Once the result has begun to close by itself, a tap can't change that.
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
