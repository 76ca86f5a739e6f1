import { WarData } from '../../battle/WarData';
import { Conditions } from '../../config/conditions';
import { FunDefinition, type FunVo } from '../../config/tables/FunDefinition';
import { CORE } from '../../core/constants';
import { fromFeatures, isOpen } from '../../core/feature';
import { Lesson, type LessonMode } from '../../core/lessons';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getConfig } from '../../core/startup/config';
import { Main } from '../../core/startup/Main';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { GuideEvent } from './GuideEvents';
import { STEP_BY_STEP } from './rules';
import { GuideDefinition, type GuideVo } from './tables';

/** The group of the opening; the tutorial is over for players who have seen it. */
const OPENING = 1;
/** The groups of the story that belong to one stage of the campaign. Behind them functions begin. */
const stages: Record<number, number> = { 101: 1, 102: 2 };
const FIRST_LESSON = 101;
export const FIRST_OF_FUNCTIONS = 108;
/** Steps that are done at a stage of the campaign: from which stage on, and the last step by group. */
const seeds: [stage: number, steps: Record<number, number>][] = [
  [2, { 101: 1, 102: 3, 103: 3, 104: 6 }],
  [4, { 105: 6 }],
  [5, { 106: 6 }],
  [6, { 107: 5 }],
];
/** The groups that follow certain steps. */
const sequels: Record<string, number | undefined> = { '6_6': 7, '4_2': 5 };

/** The step that ends the tutorial, as the app around the page counts it. */
const LAST_STEP = { group: 38, step: 3 };

/**
 * The tutorial: groups of steps, of which one runs at a time. Each step points at one place of the screen; the windows
 * tell what the player has done, and that moves the group on.
 */
export class GuideData extends Data.with({
  /** The step on show: the overlay follows it. */
  step: undefined as GuideVo | undefined,
  /** The overlay has come or gone. */
  isTrueupdate: 0,
  /** Level or stage have risen. */
  update: 0,
  /** A hand shows the way just now: there is only one on the screen. */
  isPointing: false,
  /** The next function of `funList` shall be announced. */
  openupdate: 0,
}) {
  static get instance(): GuideData {
    return single(GuideData);
  }

  /** The group that listens; 0 for none. It stays when the group is over. */
  guideId = 0;
  /** Groups that have begun since the login. One that holds nobody has begun when its hand was seen. */
  readonly begun = new Set<number>();
  /** Groups that hold nobody: whoever opens their window is shown there what to do. */
  readonly waiting = new Set<number>();
  /** The last group that was offered to be skipped. */
  guideId1 = 0;
  /** The player looks through what has folded out on the main screen: nobody points or talks over it. */
  isBrowsing = false;
  /** Line of what is said before the step, from 1. */
  duihuaNum = 1;
  /** The voice that says it. */
  soundStr = '';
  /** The overlay is on the stage. */
  isTrue = false;

  /** What the level or stage has just opened: functions with a group of steps, and those that are only announced. */
  funList: FunVo[] = [];
  funList1: FunVo[] = [];
  /** The announcement goes on by itself, and the server is told of it. */
  fristBol = false;

  /** What the tutorial has last seen of the player, and whether that is still true. */
  dungeonId = 0;
  level = 0;
  updateBol = false;
  /** Whether the stage, or the level, was new then: only a new one can have opened something. */
  hasRisen = { dungeonId: true, level: true };

  /** Places of buttons on the main screen: weapons, formations, awakening, beasts; and pets, treasures, life stars. */
  btnPos: [x: number, y: number][] = [];
  btnPos1: [x: number, y: number][] = [];

  /** Whether the player is past the opening. Where there is none, everybody is. */
  isEnd(): boolean {
    const table = GuideDefinition.instance;
    return !getConfig('guide') || !table.getAll(OPENING).length || table.isGuideComplete(OPENING);
  }

  /**
   * Called when the player comes into the game at this stage: nothing runs, and what belongs to the way so far is done.
   */
  beginAt(dungeonId: number): void {
    this.step = undefined;
    this.guideId = 0;
    this.begun.clear();
    this.waiting.clear();
    const done = seeds.filter(([stage]) => dungeonId >= stage).map(([, steps]) => steps);
    GuideDefinition.instance.initGuide(Object.assign({}, ...done));
  }

  /** Shows a step, or the first one of the group that is still to be done. What can't be done any more is passed over. */
  playGuide(group: number, step = -1): void {
    if (!getConfig('guide')) return;
    const table = GuideDefinition.instance;
    if (!table.isFree(group)) RoleData.instance.holdFights();
    this.step = undefined;
    if (table.isGuideComplete(group)) return;
    const next = step < 0 ? table.getNowGuide(group) : table.getGuide(group, step);
    this.duihuaNum = 1;
    const passed = next && passedWith(group, next.step);
    if (passed) this.completeGuide(undefined, group, passed);
    else this.step = next;
  }

  /** A step is done: what comes next is shown. */
  completeGuide(step: GuideVo | undefined, group = 0, number = 0): void {
    const done = step ?? GuideDefinition.instance.getGuide(group, number);
    if (!done) return;
    this.step = undefined;
    this.mark(done);
    const sequel = sequels[`${done.group}_${done.step}`];
    if (done.start === 1) this.resumeBattle();
    else if (done.next) this.playGuide(sequel ?? done.group, sequel && 1);
    else if (this.funList.length) {
      this.fristBol = true;
      this.openupdate++;
    } else this.playGuide(done.group);
  }
  /** Hides the overlay; the rest of the group is as good as done. */
  comGuideSeries(group: number): void {
    this.step = undefined;
    this.passOver(group);
  }

  /**
   * The player has done a step. Where a group begins by that, a group of the story begins behind the step, and one of a
   * function with it.
   */
  isGuideStart(group: number, step: number, mode: LessonMode = Lesson.endsNext): void {
    const isDone = (group: number, step: number) => GuideDefinition.instance.isGuideStepComplete(group, step);
    if (mode === Lesson.ends) {
      if (!isDone(group, step)) this.end(group, step);
    } else if (mode === Lesson.endsNext) {
      if (isDone(group, step) && !isDone(group, step + 1)) this.end(group, step + 1);
    } else if (group === FIRST_LESSON || group >= FIRST_OF_FUNCTIONS) {
      if (!isDone(group, step)) this.begin(group, step);
    } else if (isDone(group, step) && !isDone(group + 1, 1)) this.begin(group + 1, 1);
  }
  begin(group: number, step = 1): void {
    this.guideId = group;
    if (!GuideDefinition.instance.isFree(group)) this.begun.add(group);
    this.playGuide(group, step);
  }

  /** The player is in the middle of a lesson that comes before everything else. */
  get isHolding(): boolean {
    return !!this.step && !GuideDefinition.instance.isFree(this.step.group);
  }
  /**
   * A group that waits begins where the player has got to alone, unless another one is being taught there. The answer is
   * whether it does.
   */
  joins(group: number, mode: LessonMode): boolean {
    const table = GuideDefinition.instance;
    const isTaught = this.isHolding || (this.step?.step ?? 1) > 1;
    if (isTaught || !this.waiting.has(group) || table.isGuideComplete(group)) return false;
    const first = table.getGuide(group);
    if (first && !first.state && mode === Lesson.endsNext) table.completeGuide(first);
    return true;
  }
  /** The hand on the main screen was seen, and points at other things from now on. */
  stepAside(): void {
    if (this.step) this.begun.add(this.step.group);
    this.step = undefined;
  }
  /** The player is back on the main screen: what a window was to teach is over, or the next thing follows. */
  comeHome(): void {
    const { step } = this;
    if (!step?.isHint || step.step === 1) return;
    if (GuideDefinition.instance.isFree(step.group)) this.comGuideSeries(step.group);
    else this.completeGuide(step);
  }
  private end(group: number, step: number): void {
    this.guideId = group;
    this.completeGuide(undefined, group, step);
    // A lesson that is complete doesn't begin again, though its condition may still hold.
    if (GuideDefinition.instance.isGuideComplete(group)) this.begun.add(group);
  }

  /** Whether a group is due now. One that the player has passed without it counts as done from then on. */
  isGuide(group: number): boolean {
    const last = GuideDefinition.instance.getAll(group).at(-1);
    if (!last) return true;
    if (last.type === STEP_BY_STEP) return this.isStory(last);
    const [kind, value] = FunDefinition.instance.find(last.function_id)?.condition.split('_') ?? [];
    const { level, dungeonId } = RoleData.instance;
    if (Number(kind) === Conditions.level && level === Number(value)) return true;
    if (Number(kind) === Conditions.stage && dungeonId === Number(value) + 1) return true;
    if (!last.function_id || !isOpen(last.function_id)) return true;
    this.passOver(group);
    return false;
  }
  private isStory(last: GuideVo): boolean {
    const table = GuideDefinition.instance;
    const { group } = last;
    const before = table.getAll(group - 1).at(-1);
    const isReady = group === FIRST_LESSON || ((before?.state ?? true) && !table.isGuideStepComplete(group, 1));
    const { dungeonId } = RoleData.instance;
    const stage = stages[group] ?? 1;
    if (isReady && dungeonId > stage) this.passOver(group);
    return isReady && dungeonId === stage;
  }
  /** A group is as good as done, whatever is on show. */
  passOver(group: number): void {
    this.waiting.delete(group);
    const last = GuideDefinition.instance.getAll(group).at(-1);
    if (last && !last.state) this.mark(last);
  }
  /** The server remembers some, for the next time. */
  private mark(done: GuideVo): void {
    GuideDefinition.instance.completeGuide(done);
    const { group, step, save } = done;
    if (!save) return;
    MvcEventDispatcher.dispatch(CORE, new GuideEvent({ id: group, step }));
    if (group === LAST_STEP.group && step === LAST_STEP.step) Main.tell('FinishTutorial_newGuide');
  }

  private resumeBattle(): void {
    WarData.instance.pause = false;
    WarData.instance.pauseChange++;
  }
}

/**
 * The last of the steps that are passed over from this one on, as the player can't do any more what they ask for; undefined if
 * there are none.
 */
export function passedWith(group: number, step: number): number | undefined {
  const deeds = fromFeatures('lessons', group) ?? {};
  let at = step;
  while (at > 0 && !deeds[at]) at--;
  const { canDo, last = 0 } = deeds[at] ?? {};
  return step <= last && canDo?.() === false ? last : undefined;
}
