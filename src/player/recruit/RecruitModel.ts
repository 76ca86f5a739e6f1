/*
 * Switches between normal draws, the tavern and high draws, and keeps the times, red dots and
 * locks on their three buttons current. Module.curIdx holds the chosen kind: choose and create
 * write it, and showPanel copies it and arranges the window accordingly. Parts and data are
 * matched by place, so buttons, kinds, notes and the list in RecruitData must keep one order. A
 * tick counts the times and requests news when an awaited one runs out.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { UI_ID_RECRUIT } from '../../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { BOTTOM_BAR, redDot, SCREEN } from '../../core/ui/style';
import type { Guided } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, image, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { grounds, WAYS_HEIGHT } from './looks';
import { RecruitData, type RecruitTypeVo } from './RecruitData';
import { RecruitDrinkPanel } from './RecruitDrinkPanel';
import { RecruitInfoEvent } from './RecruitEvents';
import { RecruitPanel } from './RecruitPanel';
import { NORMAL, PREMIUM, TAVERN } from './rules';

/** The button of a kind of recruitment, with the time until the next free draw or the next guests. */
const kindButton = <K extends number>(k: K, textId: number) =>
  button(
    `btn${k}` as const,
    { kind: 'tab', textId, x: 14 + k * 206, bottom: BOTTOM_BAR, width: 200, height: WAYS_HEIGHT },
    richLabel(`time${k}` as const, { look: 'note', x: 16, width: 168, bottom: 18, align: 'center', fit: true }),
    redDot(`note${k}` as const, { right: 2, top: -2 }),
  );

const RecruitModelSkin = skin(
  'RecruitModelSkin',
  SCREEN,
  image('ground', { centerY: 0 }),
  kindButton(0, 1002920 /* 普通招募 */),
  kindButton(1, 1011424 /* 酒馆 */),
  kindButton(2, 1011425 /* 高级招募 */),
);

/** Kinds of recruitment in the order of their buttons. The server's list has the same order. */
const kinds = [NORMAL, TAVERN, PREMIUM];
/**
 * The literal types let btn, time and note plus a place be checked as names of skin parts.
 */
const PLACES = [0, 1, 2] as const;

/** The window of recruitment: normal draws, the tavern and high draws. It always opens with the high draws. */
export class RecruitModel extends skinned(Module, RecruitModelSkin) {
  override title = 'wz_json.05' /* 招募 */;
  override guided: Guided = {
    leave: [
      [Guides.tavern, 4],
      [Guides.tavernAgain, 4],
    ],
  };
  /**
   * Serves both normal and high draws; showPanel tells it which by setting its type.
   */
  private draws = new RecruitPanel();
  private tavern = new RecruitDrinkPanel();
  override PanelList = [this.draws, this.tavern];
  /**
   * Does nothing at first, so that create can call it without asking whether a tick is running.
   */
  private endTick = () => {};

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const k of PLACES) {
      this[`btn${k}`].caption.pin({ bottom: 40 });
      this[`btn${k}`].on(TAP, () => this.choose(kinds[k]));
    }
    const recruit = RecruitData.instance;
    this.hear(recruit, ['update'], () => this.update());
    this.hear(recruit, ['showIdxChange'], () => this.showPanel());
  }

  /**
   * curIdx is shared by modules through the static field, so it is set before super.create; a
   * value left by another window would otherwise count.
   */
  override create(): void {
    RecruitData.instance.initNewHero();
    MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());
    Module.curIdx = PREMIUM;
    super.create();
    // Ends the tick of an earlier opening. Without this, each reopening could add another timer.
    this.endTick();
    this.endTick = this.tick(() => this.timeHandler());
    this.showTimes();
    for (const lesson of [Guides.firstDraw, Guides.tavern, Guides.tavernAgain])
      tellFeatures('guideStep', lesson, 1, Lesson.ends);
  }

  override hide(): void {
    super.hide();
    RecruitData.instance.initNewHero();
  }

  override showPanel(): void {
    this.curIdx = Module.curIdx;
    this.ground.source = grounds[this.curIdx];
    // Has to precede showTimes, which reads selected to choose the colors for a light or dark
    // button.
    for (const k of PLACES) this[`btn${k}`].selected = kinds[k] === this.curIdx;
    this.showTimes();
    // Set before the panel is put in place, because RecruitPanel.show picks its cards and prices
    // by type. In the tavern the value goes unused, as the other panel is shown.
    this.draws.type = this.curIdx;
    this.putPanel(this.curIdx === TAVERN ? this.tavern : this.draws, 2);
  }

  private choose(type: number): void {
    // Leaves before curIdx is touched, so a locked tavern keeps the present panel and selection.
    if (type === TAVERN && !mayEnter(Functions.tavern)) return;
    Module.curIdx = type;
    this.showPanel();
  }

  private update(): void {
    this.showTimes();
    // Showing the panel again makes it read the new data.
    this.curPanel?.show();
  }

  /** When the time of a kind is up, asks the server for its news. */
  private timeHandler(): void {
    for (const kind of RecruitData.instance.list) {
      if (!kind.isAwaited || kind.time > 0) continue;
      // Cleared before the request, so that later ticks don't repeat it while the time is still 0.
      kind.isAwaited = false;
      MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());
    }
    this.showTimes();
  }

  private showTimes(): void {
    const { list, canNote1, canNote2, canNote3 } = RecruitData.instance;
    const notes = [canNote1, canNote2, canNote3];
    for (const k of PLACES) {
      const isChosen = this[`btn${k}`].selected;
      this[`time${k}`].look = isChosen ? 'noteOnPaper' : 'note';
      // Empty until the list has arrived. The darker green is for the chosen button, whose note is
      // styled for paper.
      this[`time${k}`].markup = list[k] ? timeText(list[k], isChosen ? '#28721a' : '#00FF48') : '';
      this[`note${k}`].visible = notes[k];
      this[`btn${k}`].locked = kinds[k] === TAVERN && !isOpen(Functions.tavern);
    }
  }
}

/**
 * A positive time gives a countdown. At 0 the draws are announced as free, while the tavern shows
 * nothing, since its time only says when the guests change.
 */
function timeText({ type, time }: RecruitTypeVo, color: string): string {
  const green = (text: string) => `<font color="${color}">${text}</font>`;
  // “{0}后换客人” “{0}后免费”
  if (time > 0) return getLanguage(type === TAVERN ? 1002910 : 1002906, green(TimeUtil.format(time)));
  return type === TAVERN ? '' : getLanguage(1002908 /* 本次 */) + green(getLanguage(1002909 /* 免费 */));
}
