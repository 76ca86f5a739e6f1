import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Wars, WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { come, jumpUp } from '../../core/anim/motion';
import { Common } from '../../core/Common';
import { POP_ID_WARRESULT, SCENE_ID_WAR } from '../../core/constants';
import { fromFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import type { War, WarEnd } from '../../core/war';
import { TAP } from '../../engine/component';
import { button, group, image, label, list, richLabel, scroller } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { ease, stopTweens, tween } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { RoleData } from '../../player/RoleData';
import { closeSkipped } from '../exit';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import { Gift } from './Gift';
import { leaveClock } from './LeaveClock';
import { peakScore } from './PeakScore';
import { resultScene } from './ResultScene';
import { warStatistics } from './WarStatistics';
import { waysToGrow } from './WaysToGrow';

/** Looks of the result after a victory (`true`) and a defeat. */
const looks = {
  true: { title: 0xfed38a, band: 2, ribbon: 12, noteBand: 10, sound: 'win_mp3' },
  false: { title: 0x8ad1fe, band: 3, ribbon: 13, noteBand: 9, sound: 'lose_mp3' },
};
/** Seconds until the result closes by itself. */
const SECONDS = 2;

/**
 * Upper edge and height of the paper. `seen`, `short`, `noted` and `bare` are for fights that players have watched:
 * usually, with a single row of gifts, with only a note, and without anything to tell. `skipped` and `brief` are for
 * skipped fights, with many gifts and with few.
 */
const PAPER = {
  seen: [612, 376],
  short: [744, 244],
  noted: [744, 158],
  bare: [820, 76],
  skipped: [560, 298],
  brief: [610, 194],
};
/** Most gifts in a row. */
const IN_ROW = 5;
/** Part of a taller screen's additional height by which the paper moves down. A lesson points at its button. */
const SHARE_OF_SPARE = 0.5;
/**
 * Top of the title above the gifts: without damage, usually, below a note, and below a note of one line. The gifts have
 * less height below a note.
 */
const TITLE = { alone: 20, usual: 70, belowNote: 146, belowLine: 112 };
const GIFTS_HEIGHT = { usual: 218, belowNote: 160 };
/** Height of the band behind a note of one line, which stands above the ways to grow, and of two lines. */
const NOTE_HEIGHT = { line: 42, usual: 76 };
/** Left edge of the way back, beside the statistics and alone. The countdown is to the right of it. */
const EXIT = { beside: 357, alone: 237 };
const CLOCK_STEP = 171;
/** Width of the ribbon behind the title. */
const RIBBON = 300;
/**
 * Pixels from the paper down to the button that stops a chain of skipped fights. The player's heroes run on top of that
 * button.
 */
const CHAIN_BELOW = 182;
/** Room that the buttons below the paper take, without and with the one that stops a chain. */
const BUTTONS = { usual: 86, chain: CHAIN_BELOW + 72 };
/** Pixels that the paper slides up when it appears. */
const PAPER_DROP = 90;
/** Milliseconds in which the damage is counted up. */
const COUNTING_TIME = 500;
/** Pixels from the title down to the ways to grow. */
const BELOW_TITLE = 44;
/** Pixels between the ways to grow and the paper's lower edge. */
const WAYS_FOOT = 22;

const WarResultSkin = skin(
  'WarResultSkin',
  SCREEN,
  resultScene('scene'),
  group(
    'lower',
    { width: 640, height: 460 },
    paper('sheet', { y: 0 }),
    image('hurtBand', { x: 28, y: 16, width: 584, height: 44, touchEnabled: false }),
    label('hurt', { look: 'value', size: 26, x: 28, y: 22, width: 584, align: 'center', touchEnabled: false }),
    image('noteBand', { x: 28, y: 66, width: 584 }),
    richLabel('note', {
      look: 'body',
      x: 44,
      y: 72,
      width: 552,
      align: 'center',
      verticalAlign: 'middle',
    }),
    image('ribbon', { x: 320 - RIBBON / 2, width: RIBBON, height: 40 }),
    label('title', { look: 'body', x: 350 - RIBBON / 2, width: RIBBON - 60, align: 'center', fit: true }),
    scroller(
      'giftsBar',
      { x: 28, width: 584, horizontal: false },
      list('gifts', { x: 50, itemRenderer: () => Gift, layout: tile({ cnum: IN_ROW, hgap: -9, vgap: -18 }) }),
    ),
    waysToGrow('advice', { x: 28 }),
    peakScore('peak', { x: 28, y: 64 }),
    button('okBtn', { kind: 'second', x: 117, width: 166, height: 72, textId: 1001603 /* 统计 */ }),
    button('exitBtn', { width: 166, height: 72, textId: 1000002 /* 确定 */ }),
    leaveClock('cdLb'),
    button('btn', { kind: 'second', x: 224, width: 192, textId: 1007730 /* 停止 */ }),
  ),
  warStatistics('statistics'),
);

type Size = keyof typeof PAPER;

/** What the paper tells of a fight. */
interface Fight {
  won: boolean;
  isSeen: boolean;
  isPeak: boolean;
  /** Whether the paper shows where to grow stronger, after a defeat. */
  isAdvising: boolean;
  note?: string;
  rewards?: string;
}

const isShort = ({ isPeak, isAdvising, note, rewards }: Fight): boolean =>
  !isPeak && !isAdvising && !note && getRewards(rewards).length <= IN_ROW;

function sizeOf(fight: Fight): Size {
  const { isSeen, isPeak, isAdvising, note, rewards } = fight;
  if (!isSeen) return isShort(fight) ? 'brief' : 'skipped';
  if (!rewards && !isPeak && !isAdvising) return note ? 'noted' : 'bare';
  return isShort(fight) ? 'short' : 'seen';
}

/** The result of a fight: what was won, the damage of each fighter, and after a loss where to grow stronger. */
export class WarResult extends skinned(UIPanel, WarResultSkin) {
  private end: WarEnd = {};
  private war: War = {};
  private size: Size = 'seen';
  /** Whether the result is celebrated: after a victory, or after a peak battle that has raised the score. */
  private hasRisen = true;
  private runners?: MovieClip;
  private hurtSoFar = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.okBtn.on(TAP, () => this.showStatistics());
    this.exitBtn.on(TAP, () => this.leave());
    this.statistics.closes = () => this.leave();
    this.btn.on(TAP, () => {
      this.war.stop?.();
      this.leave();
    });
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
    const height = advice.visible ? advice.y + advice.height + WAYS_FOOT : usual;
    if (this.hasRisen) {
      this.scene.place(rest, y - PAPER.seen[0], this.isHigh);
      this.lower.y = y + rest * SHARE_OF_SPARE;
    } else this.lower.y = this.scene.placeLost(this.height, height + BUTTONS[this.btn.visible ? 'chain' : 'usual']);
    this.sheet.height = height;
    this.okBtn.y = this.exitBtn.y = height + 14;
    this.cdLb.y = height + 32;
    this.btn.y = height + CHAIN_BELOW;
  }

  /** Shows the fight that has just ended. */
  override create(): void {
    super.create();
    const battle = WarData.instance;
    const { isPast, warResult: won } = battle;
    const warType = isPast ? battle.pastType : battle.warType;
    this.war = fromFeatures('wars', warType) ?? {};
    this.end = battle.resultData ?? {};
    battle.resultData = undefined;
    const isSeen = !isPast && !battle.isPast1;
    battle.isPast1 = false;
    const { rewards } = this.end;
    const isAdvising = !!this.war.advises && !won && !rewards;
    const note = this.war.note?.(won, this.end);
    const fight: Fight = { won, isSeen, isPeak: warType === Wars.peak, isAdvising, note, rewards };
    this.size = sizeOf(fight);
    this.btn.visible = isPast;
    this.showSheet(fight);
    this.showRunners(isPast);
    const isLesson = warType === WarType.TYPE1 && won && GuideData.instance.beginIfDue(Guides.firstTask);
    if (isAdvising || isLesson) this.cdLb.stop();
    else this.cdLb.start(SECONDS, () => this.exit());
    come(this.lower, { y: PAPER_DROP }, 220);
    jumpUp([this.gifts], 200);
  }

  /** Shows what came of the fight, from the top of the paper down. */
  private showSheet({ won, isSeen, isPeak, isAdvising, note, rewards }: Fight): void {
    this.statistics.visible = false;
    this.lower.visible = true;
    this.showOutcome(won, isPeak);
    this.showHurt(isSeen);
    this.okBtn.visible = isSeen;
    this.exitBtn.x = isSeen ? EXIT.beside : EXIT.alone;
    this.cdLb.x = this.exitBtn.x + CLOCK_STEP;
    this.peak.visible = isPeak;
    if (isPeak) this.peak.show();
    this.note.visible = this.noteBand.visible = !!note;
    this.note.markup = note ?? '';
    this.noteBand.height = isAdvising ? NOTE_HEIGHT.line : NOTE_HEIGHT.usual;
    this.note.height = this.noteBand.height - 12;
    const belowNote = isAdvising ? TITLE.belowLine : TITLE.belowNote;
    const top = note ? belowNote : isSeen ? TITLE.usual : TITLE.alone;
    this.showRewards(rewards, top, GIFTS_HEIGHT[note ? 'belowNote' : 'usual']);
    this.title.visible = this.ribbon.visible = !isPeak && (isAdvising || !!rewards);
    this.title.text = getLanguage(isAdvising ? 1001610 /* 变强了再来 */ : 1000162 /* 获得奖励 */);
    this.advice.visible = isAdvising;
    this.advice.y = top + BELOW_TITLE;
    if (isAdvising) this.advice.show();
    this.sheet.visible = isSeen || this.title.visible;
    this.onResizePanel();
  }

  /** Whether a low paper leaves room above the heroes. */
  private get isHigh(): boolean {
    return ['short', 'noted', 'bare'].includes(this.size);
  }

  override hide(): void {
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
    this.gifts.dataProvider = getRewards(rewards);
  }

  /** Shows the heroes who run on to the next skipped fight. */
  private showRunners(isChain: boolean): void {
    this.runners?.removeFromParent();
    if (!isChain) return;
    this.runners ??= new MovieClip('zdzdou');
    this.runners.position.set(Common.instance.stageWidth / 2, this.lower.y + this.btn.y - 20);
    this.scene.addChild(this.runners);
  }

  private showStatistics(): void {
    this.cdLb.stop();
    this.lower.visible = false;
    this.statistics.show(Object.values(WarData.instance.hurtList));
  }

  /** A player who closes the result of a skipped fight also ends the campaign's automatic fights. */
  private leave(): void {
    if (WarData.instance.isPast) RoleData.instance.autoFight = false;
    this.exit();
  }

  /** Leaves the result. After a fight that players have seen, it covers the field until they are back. */
  private exit(): void {
    this.cdLb.stop();
    if (WarData.instance.isPast) {
      PopUpManager.instance.hidePopUp(POP_ID_WARRESULT);
      closeSkipped(this.end);
    } else {
      this.rest();
      MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
    }
  }
}
