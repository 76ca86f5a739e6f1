import type { Container } from 'pixi.js';
import { lessons } from '../content/tables/guide_main';
import { HuoDongData } from '../src/activity/chance/HuoDongData';
import { HuodongTip } from '../src/activity/timed/HuodongTip';
import { SCENE_ID_HOME, SCENE_ID_MAIN, SCENE_ID_WAR } from '../src/core/constants';
import { SceneManager } from '../src/core/ui/SceneManager';
import { UIManager } from '../src/core/ui/UIManager';
import type { Component } from '../src/engine/component';
import { List } from '../src/engine/list';
import { isShown, walk } from '../src/engine/sight';
import { View } from '../src/engine/skin';
import { Stage } from '../src/engine/stage';
import { MainScenePanel } from '../src/mainscene/MainScenePanel';
import { FunOpenPanel } from '../src/mainscene/tutorial/FunOpenPanel';
import { GuideData } from '../src/mainscene/tutorial/GuideData';
import { GuidePanel1 } from '../src/mainscene/tutorial/GuidePanel1';
import { NewGiftPanel } from '../src/mainscene/tutorial/NewGiftPanel';
import { GuideDefinition, type GuideVo } from '../src/mainscene/tutorial/tables';
import { RecruitDrawPanel } from '../src/player/recruit/RecruitDrawPanel';
import type { Game } from './game';

/** The place and size of a target on the stage. */
export interface Spot {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Milliseconds in which a step has to end after its tap. */
const STEP_TIMEOUT = 6000;
const CHECK_INTERVAL = 100;
/** Seconds in which the next light has to come. */
const MOST_DARKNESS = 60;
/** A place beside all popups. A tap there closes them. */
const BESIDE = { x: 320, y: 900 };
/** Higher than the number of steps in any lesson. */
const ALL_STEPS = 100;

/** Makes the player know all lessons, and closes the welcome. */
export function skipLessons(): void {
  GuideDefinition.instance.initGuide(Object.fromEntries(Object.keys(lessons).map((group) => [group, ALL_STEPS])));
  GuideData.instance.step = undefined;
  NewGiftPanel.instance.hide();
  // Offers don't come up until the next login.
  HuodongTip.instance.hide();
  HuoDongData.instance.huodongArr.push(1);
}

/** A new player, who only taps the middle of the light. */
export class Pupil {
  /** The targets of all steps, by "group.step". */
  readonly spots: Record<string, Spot> = {};

  constructor(private game: Game) {}

  /** Plays from the start of the game up to a step. If there is no light, the hand still points at the next fight. */
  async play(last: string): Promise<string[]> {
    const { game } = this;
    const done: string[] = [];
    for (let dark = 0; done.at(-1) !== last; dark++) {
      if (dark > MOST_DARKNESS) throw new Error(`nothing leads on behind step ${done.at(-1)}`);
      await this.meet();
      if (NewGiftPanel.instance.parent || FunOpenPanel.instance.parent) {
        await game.pass(400);
        await game.tap(BESIDE);
      }
      const learned = await this.follow(last);
      done.push(...learned);
      const isHome = SceneManager.instance.nowSceneId === SCENE_ID_MAIN;
      if (learned.length) dark = 0;
      // Something has been announced, and its window has opened.
      else if (isHome && UIManager.instance.hasWindow) await game.tap('backBtn');
      else if (SceneManager.instance.nowSceneId === SCENE_ID_HOME) await game.open(SCENE_ID_MAIN);
      else if (isHome) {
        // The main screen may first show news, or begin a lesson.
        await game.pass(300);
        if (!FunOpenPanel.instance.parent && !GuideData.instance.step)
          await game.tap(game.find(MainScenePanel).fireBtn);
      }
      await game.pass(1000);
    }
    return done;
  }

  /** Begins a lesson as its announcement does. Returns the steps that it has led through. */
  async learn(group: number): Promise<string[]> {
    GuideDefinition.instance.delGuide(group);
    GuideData.instance.guideId = group;
    GuideData.instance.playGuide(group);
    if (lessons[group].begins === 'city') await this.game.open(SCENE_ID_HOME);
    const steps = await this.follow();
    const isOver = () => GuideDefinition.instance.isGuideComplete(group);
    if (isOver() || SceneManager.instance.nowSceneId !== SCENE_ID_WAR) return steps;
    // The lesson goes on or ends after the fight.
    while (SceneManager.instance.isFighting) await this.game.pass(1000);
    await this.wait(() => GuideData.instance.step || isOver());
    return [...steps, ...(await this.follow())];
  }

  /**
   * Follows the light. Ends when there is no step, when the target of a step doesn't come, or after the step `last`.
   */
  async follow(last = ''): Promise<string[]> {
    const done: string[] = [];
    for (;;) {
      const { step } = GuideData.instance;
      const name = step && lessons[step.group].steps[step.step - 1].target;
      const target = name && (await this.wait(() => find(name)));
      if (!target) return done;
      const id = `${step.group}.${step.step}`;
      await this.listen();
      const spot = await this.rest(target);
      this.spots[id] = spot;
      aim(step, spot);
      const place = { x: spot.x + spot.width / 2, y: spot.y + spot.height / 2 };
      // News or a reward may cover the target. Then the first taps close that.
      let isOver = false;
      for (let taps = 0; taps < 4 && !isOver; taps++) {
        await this.game.tap(place);
        isOver = await this.wait(() => GuideData.instance.step !== step);
      }
      if (!isOver) throw new Error(`a tap on ${name} doesn't end step ${id}`);
      done.push(id);
      if (id === last) return done;
    }
  }

  /** Reads what is said, and taps to go on. */
  private async listen(): Promise<void> {
    while (GuidePanel1.instance.parent && GuidePanel1.instance.bg.visible)
      await this.game.tap(GuidePanel1.instance.content);
  }

  /** Closes the popup of a new hero. */
  private async meet(): Promise<void> {
    const [panel] = this.game.findAll(RecruitDrawPanel);
    if (!panel) return;
    await this.game.pass(STEP_TIMEOUT);
    await this.game.tap(panel.btnConfirm);
  }

  /** The place of a part, as soon as it has stopped moving. */
  private async rest(part: Component): Promise<Spot> {
    for (let before = ''; ; ) {
      const spot = spotOf(part);
      const now = JSON.stringify(spot);
      if (now === before) return spot;
      before = now;
      await this.game.pass(CHECK_INTERVAL * 3);
    }
  }

  private async wait<T>(look: () => T): Promise<T> {
    for (let waited = 0; waited < STEP_TIMEOUT && !look(); waited += CHECK_INTERVAL)
      await this.game.pass(CHECK_INTERVAL);
    return look();
  }
}

/**
 * Moves the light to where the target really is, whatever the table says. Tests compare the table with these places
 * later.
 */
function aim(step: GuideVo, { x, y, width, height }: Spot): void {
  Object.assign(step, { xy: `${x + width / 2};${y + height / 2}`, xy_size: `${width};${height}`, screen: 0 });
  GuidePanel1.instance.play(step);
}

/** Views that can be there several times. The first one is the target. */
const cards = ['TargetDailyRender3', 'ChooseRoleRender', 'BoatSelectRender', 'GgzjBattleRender1'];

/** Finds a part by the name of its view, its own name, and its place in a list: "RoleModule.heros.3". */
function find(name: string): Component | undefined {
  const [view, part, place] = name.split('.');
  const isOf = (object: Container): object is View => object instanceof View && object.constructor.name === view;
  const found = [...walk(Stage.instance)]
    .filter(isOf)
    .filter(isShown)
    .at(cards.includes(view) ? 0 : -1);
  const named = (found as any)?.[part] as Component | undefined;
  const target = named instanceof List && place ? (named.cells[Number(place)] as Component) : named;
  return target && isShown(target) ? target : undefined;
}

function spotOf(part: Component): Spot {
  const [from, to] = [part.toGlobal({ x: 0, y: 0 }), part.toGlobal({ x: part.width, y: part.height })];
  const [x, y, right, bottom] = [from.x, from.y, to.x, to.y].map(Math.round);
  return { x, y, width: right - x, height: bottom - y };
}
