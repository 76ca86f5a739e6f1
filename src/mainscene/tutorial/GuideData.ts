import { WarData } from '../../battle/WarData';
import { Conditions } from '../../config/conditions';
import { FunDefinition, type FunVo } from '../../config/tables/FunDefinition';
import { CORE } from '../../core/constants';
import { isOpen } from '../../core/feature';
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

/** The group of the opening. The tutorial is over for players who have seen it. */
export const OPENING = 1;
/** Groups of the story, and the stage of the campaign to which each belongs. The groups of functions follow them. */
const stages: Record<number, number> = { 101: 1, 102: 2, 103: 2, 104: 2, 105: 4, 106: 5, 107: 6 };
const FIRST_LESSON = 101;
const FIRST_OF_FUNCTIONS = 108;
/** Steps that count as done from a stage on: the last one in each group. */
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
 * The tutorial. It has groups of steps, and one group runs at a time. Each step points at one place on the screen.
 * Windows report what the player has done, and that leads to the next step.
 */
export class GuideData extends Data.with({
  /** The present step, which the overlay shows. */
  step: undefined as GuideVo | undefined,
  /** Goes up when the overlay comes or goes. */
  isTrueupdate: 0,
  /** Goes up when the player has reached a new level or stage. */
  update: 0,
  /** Goes up when the next function of `funList` has to be announced. */
  openupdate: 0,
}) {
  static get instance(): GuideData {
    return single(GuideData);
  }

  /** The group that hears what the player does; 0 for none. The number stays after the group's end. */
  guideId = 0;
  /** The last group that players could skip. */
  guideId1 = 0;
  /** Number of the present line of the talk before the step, from 1. */
  duihuaNum = 1;
  /** The sound that plays for this line. */
  soundStr = '';
  /** Whether the overlay is on the stage. */
  isTrue = false;

  /**
   * Functions that the player's level or stage has just opened: those with a group of steps, and those that are only
   * announced.
   */
  funList: FunVo[] = [];
  funList1: FunVo[] = [];
  /** Whether the announcement closes by itself and is reported to the server. */
  fristBol = false;

  /** The player's stage and level as the tutorial knows them. `updateBol` tells whether they are up to date. */
  dungeonId = 0;
  level = 0;
  updateBol = false;
  /** Whether the stage and the level have risen at the last update. Only a new one can have opened a function. */
  hasRisen = { dungeonId: true, level: true };
  /** Whether the present fight ends as soon as a hero is hurt, because the next group shows what helps. */
  isDungeonId2 = false;
  isDungeonId6 = false;

  /** Places of buttons on the main screen: weapons, formations, awakening, beasts; and pets, treasures, life stars. */
  btnPos: [x: number, y: number][] = [];
  btnPos1: [x: number, y: number][] = [];

  /** Whether the player has finished the opening. It is true if there is no opening. */
  isEnd(): boolean {
    const table = GuideDefinition.instance;
    return !getConfig('guide') || !table.getAll(OPENING).length || table.isGuideComplete(OPENING);
  }

  /**
   * Called when the player enters the game at this stage. No step runs, and the steps of earlier stages count as done.
   */
  beginAt(dungeonId: number): void {
    this.step = undefined;
    this.guideId = 0;
    const done = seeds.filter(([stage]) => dungeonId >= stage).map(([, steps]) => steps);
    GuideDefinition.instance.initGuide(Object.assign({}, ...done));
  }

  /** Shows a step, or the group's first one that isn't done. */
  playGuide(group: number, step = -1): void {
    if (!getConfig('guide')) return;
    const table = GuideDefinition.instance;
    RoleData.instance.autoFight = false;
    this.step = undefined;
    if (table.isGuideComplete(group)) return;
    this.duihuaNum = 1;
    this.step = step < 0 ? table.getNowGuide(group) : table.getGuide(group, step);
  }

  /** Marks a step as done, and shows what comes next. */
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
  /** Hides a group's step during a fight. The group goes on when its window is open again. */
  rest(group: number): void {
    if (this.step?.group === group) this.step = undefined;
  }
  /** Hides the overlay. The rest of the group counts as done. */
  comGuideSeries(group: number): void {
    this.step = undefined;
    this.passOver(group);
  }

  /**
   * Called when the player has done a step. If `mode` says that a group begins: in the story that is the next group,
   * once this step is done, and for a function it is the step's own group.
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
  private begin(group: number, step: number): void {
    this.guideId = group;
    this.playGuide(group, step);
  }
  /** Begins a group if it is due now. Returns whether it is. */
  beginIfDue(group: number): boolean {
    const isDue = this.isGuide(group);
    if (isDue) this.begin(group, 1);
    return isDue;
  }
  /** Repeats a group as if its function had just opened. Returns whether there is such a group. */
  replay(group: number, fun: number): boolean {
    const table = GuideDefinition.instance;
    if (table.getGuide(group)?.function_id !== fun) return false;
    table.delGuide(group);
    this.funList.push(FunDefinition.instance.getVo(fun));
    this.fristBol = true;
    this.openupdate++;
    return true;
  }
  private end(group: number, step: number): void {
    this.guideId = group;
    this.completeGuide(undefined, group, step);
  }

  /** Whether a group has to begin now. If the player is already past it, it counts as done. */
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
  /** Lets a group count as done. */
  passOver(group: number): void {
    const last = GuideDefinition.instance.getAll(group).at(-1);
    if (last && !last.state) this.mark(last);
  }
  /** Marks a step as done. Some steps are also stored by the server. */
  private mark(done: GuideVo): void {
    GuideDefinition.instance.completeGuide(done);
    const { group, step, save } = done;
    if (!save) return;
    MvcEventDispatcher.dispatch(CORE, new GuideEvent({ id: group, step }));
    if (group === LAST_STEP.group && step === LAST_STEP.step) Main.sendToApp('FinishTutorial_newGuide');
  }

  private resumeBattle(): void {
    WarData.instance.pause = false;
    WarData.instance.pauseChange++;
  }
}
