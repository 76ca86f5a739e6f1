import type { Container, PointData } from 'pixi.js';
import { MovieClip } from '../src/core/anim/MovieClip';
import { Common } from '../src/core/Common';
import { SCENE_ID_MAIN, SCENE_ID_WAR } from '../src/core/constants';
import { SceneManager } from '../src/core/ui/SceneManager';
import { UIComponent } from '../src/core/ui/UIComponent';
import { UIManager } from '../src/core/ui/UIManager';
import { Button } from '../src/engine/button';
import { Component } from '../src/engine/component';
import { centreOf, isShown, shownTexts, walk } from '../src/engine/sight';
import { Stage } from '../src/engine/stage';
import { MINUTE, SECOND } from '../src/engine/units';
import { MainScenePanel } from '../src/mainscene/MainScenePanel';
import { GuidePanel1 } from '../src/mainscene/tutorial/GuidePanel1';
import { StoryPanel } from '../src/mainscene/tutorial/StoryPanel';
import { RoleData } from '../src/player/RoleData';
import type { Game } from './game';

/**
 * Why the player taps: to hear more of a talk, to answer a popup, because a hand points there, to leave a window, or to
 * begin the next fight.
 */
type Why = 'talk' | 'popup' | 'hand' | 'back' | 'fight';
interface Aim {
  why: Why;
  what: string;
  at: PointData;
}

/** A tap, with its time and the player's stage. */
interface Deed extends Aim {
  second: number;
  stage: number;
}

/** Milliseconds that new players look at something new before they tap it. */
const FIRST_LOOK = 1200;
const STEP_TIME = 200;
/** Milliseconds that new players look at a popup without a button. */
const POPUP_TIME = 3500;
/** Seconds in which a popup closes by itself, so that the player doesn't tap it. */
const CLOSES_SOON = 3;
/** A place beside every popup. */
const BESIDE = { x: 320, y: 1000 };
const hands = ['guide_1', 'guide_2'];

/** A new player, who does everything that the game points at, one thing after the other. */
export class Newcomer {
  readonly deeds: Deed[] = [];
  /**
   * How many seconds each state took: a fight to watch, with its result, fights that go on by themselves, or nothing at
   * all.
   */
  readonly seconds = { fight: 0, auto: 0, idle: 0 };
  private now = 0;
  private answered: { popup?: unknown; since: number; deeds: string[] } = { since: 0, deeds: [] };

  constructor(private game: Game) {}

  async play(isThere: () => boolean, minutes = 20): Promise<void> {
    while (!isThere()) {
      if (this.now > minutes * MINUTE) throw new Error(`not there within ${minutes} minutes:\n${this.story}`);
      const aim = this.next;
      if (!aim) {
        this.seconds[this.state] += STEP_TIME / SECOND;
        await this.pass(STEP_TIME);
        continue;
      }
      await this.pass(FIRST_LOOK);
      const seen = this.next;
      if (!seen || seen.what !== aim.what) continue;
      if (this.deeds.length > 5 && this.deeds.slice(-5).every(({ at }) => at.x === seen.at.x && at.y === seen.at.y))
        throw new Error(`stuck; shown are ${this.game.texts().join(' ')}:\n${this.story}`);
      const { dungeonId: stage } = RoleData.instance;
      this.deeds.push({ ...seen, second: Math.round(this.now / SECOND), stage });
      if (seen.why === 'popup') this.answered.deeds.push(seen.what.split(': ')[1]);
      this.now += STEP_TIME;
      await this.game.tap(seen.at);
    }
  }

  /** Everything that the player has done, with a line for each tap. */
  get story(): string {
    const { fight, auto, idle } = this.seconds;
    const lines = this.deeds.map(({ second, stage, why, what }, k) => `${k + 1}. ${second}s 关${stage} ${why} ${what}`);
    const times = `fights ${Math.round(fight)}s, by themselves ${Math.round(auto)}s, nothing ${Math.round(idle)}s`;
    return [...lines, `${this.deeds.length} taps in ${Math.round(this.now / SECOND)}s: ${times}`].join('\n');
  }

  private async pass(ms: number): Promise<void> {
    this.now += ms;
    await this.game.pass(ms);
  }

  private get state(): keyof Newcomer['seconds'] {
    if (SceneManager.instance.isFighting) return 'fight';
    return RoleData.instance.autoFight ? 'auto' : 'idle';
  }

  private get next(): Aim | undefined {
    const talk = this.game.findAll(StoryPanel).find(({ bg }) => isShown(bg));
    if (talk) return { why: 'talk', what: talk.content.text, at: centreOf(talk.content) };
    const lesson = this.handIn(GuidePanel1.instance);
    if (lesson || (GuidePanel1.instance.parent && GuidePanel1.instance.around.visible)) return lesson;
    const isHome = !UIManager.instance.hasWindow;
    // A popup covers everything below it.
    if (this.top) return this.popup;
    return (isHome ? this.handIn(Common.instance.sceneLayer) : undefined) ?? this.wayBack ?? this.fight;
  }

  /** The next fight, if nothing on the main screen leads elsewhere. */
  private get fight(): Aim | undefined {
    const { autoFight } = RoleData.instance;
    if (SceneManager.instance.nowSceneId !== SCENE_ID_MAIN || autoFight) return undefined;
    const { fireBtn } = this.game.find(MainScenePanel);
    return this.game.placeOf(fireBtn) && { why: 'fight', what: fireBtn.text, at: centreOf(fireBtn) };
  }

  /** The popup on top of all others. */
  private get top(): UIComponent | undefined {
    const isOver = (part: Container): part is UIComponent =>
      part instanceof UIComponent && isShown(part) && !part.touchThrough;
    const popups = [
      ...Common.instance.popLayer.children.filter(isOver),
      ...Stage.instance.children.filter((part) => isOver(part) && part.isPopup),
    ] as UIComponent[];
    return popups.at(-1);
  }

  /**
   * The best answer to the popup. Undefined if the popup closes by itself. The player taps each button of a popup once.
   */
  private get popup(): Aim | undefined {
    const { top } = this;
    if (top !== this.answered.popup) this.answered = { popup: top, since: this.now, deeds: [] };
    if (!top || this.closesSoon(top)) return undefined;
    const buttons = [...walk(top)].filter((part): part is Button => part instanceof Button && isShown(part));
    const open = buttons.filter((button) => button.enabled && this.game.placeOf(button));
    const all = ['claim', 'main'].flatMap((kind) => open.filter((one) => one.kind === kind));
    const best = all.find(({ text }) => !this.answered.deeds.includes(text));
    // Buttons may still appear, and some popups close by themselves.
    if (!best && this.now < this.answered.since + POPUP_TIME) return undefined;
    const what = `${top.constructor.name}: ${best ? best.text : 'beside'}`;
    return { why: 'popup', what, at: best ? centreOf(best) : BESIDE };
  }

  private closesSoon(popup: Container): boolean {
    const clocks = [...walk(popup)].filter((part) => part.label === 'cdLb' && isShown(part));
    return clocks.flatMap(shownTexts).some((left) => Number(left) <= CLOSES_SOON);
  }

  private handIn(place: Container): Aim | undefined {
    const isHand = (part: Container) => part instanceof MovieClip && hands.includes(part.res) && isShown(part);
    const hand = [...walk(place)].findLast(isHand);
    if (!hand) return undefined;
    const at = hand.toGlobal({ x: 0, y: 0 });
    return { why: 'hand', what: this.nameAt(at), at };
  }

  private get wayBack(): Aim | undefined {
    const isHome = [SCENE_ID_MAIN, SCENE_ID_WAR].includes(SceneManager.instance.nowSceneId!);
    if ((isHome && !UIManager.instance.hasWindow) || UIManager.instance.isOpening) return undefined;
    const name = UIManager.instance.hasWindow ? 'backBtn' : 'mainBtn';
    const button = [...walk(Stage.instance)].findLast((part) => part.label === name && isShown(part)) as Component;
    const at = button && this.game.placeOf(button);
    return at && { why: 'back', what: UIManager.instance.top ?? 'scene', at };
  }

  /** The name of the smallest part at that place. */
  private nameAt({ x, y }: PointData): string {
    const isThere = (part: Component) => {
      const frame = part.getBounds();
      return x >= frame.x && x <= frame.x + frame.width && y >= frame.y && y <= frame.y + frame.height;
    };
    const parts = this.game
      .findAll(Component)
      .filter((part) => part.label && !(part instanceof MovieClip) && isThere(part));
    const size = ({ width, height }: Component) => width * height;
    const [part] = parts.filter(({ width }) => width >= 40).sort((a, b) => size(a) - size(b));
    return part instanceof Button && part.text ? part.text : (part?.label ?? '?');
  }
}
