import { Chests } from '../../config/chests';
import { entriesOf } from '../../config/formats/entries';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { isOpen } from '../../core/feature';
import { BindUtil, Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { RoleData } from '../../player/RoleData';
import { ActivityData } from '../hub/ActivityData';
import { HDZaiXianData } from '../online/HDZaiXianData';
import { ACHIEVEMENT, CLAIMABLE, DAILY, UNDER_WAY } from './rules';
import {
  begun,
  OfficeDefinition,
  RETIRED,
  TaskBoxDefinition,
  type TaskBoxVo,
  TaskDefinition,
  type TaskVo,
  TitleDefinition,
  type TitleVo,
} from './tables';

/** Kind of the campaign's tasks that need a number of won stages. */
export const STAGES_TARGET = 25;

/**
 * Daily tasks with their chests, achievements, offices and titles. `taskUpdate` goes up when tasks have changed,
 * `taskInfoChange` with the day's points or chests, `rwupdate` when a chest was opened, and `noteChange` when the red
 * dots were updated.
 */
export class TargetData extends Data.with({
  update: 0,
  noteChange: 0,
  titleUpdata: 0,
  taskUpdate: 0,
  taskInfoChange: 0,
  rwupdate: 0,
  achieveInfoChange: 0,
  officeUpdate: 0,
  /** Goes up when the pass was bought, or has run out. */
  shopupdate: 0,
  /** Points of the day's activity. */
  active: 0,
  /** Whether a fight has led into the next city. The main screen tells that before anything else. */
  areaChange: false,
}) {
  static get instance(): TargetData {
    return single(TargetData);
  }

  /** Red dots: of achievements or the office together, of each tab of achievements, and of the office alone. */
  canNote = false;
  canNote3 = false;
  canNote30 = false;
  canNote31 = false;
  canNote32 = false;
  canNote33 = false;
  canNote4 = false;
  /** The title that the player wears; 0 for none. */
  curTitleId = 0;
  /** Level of the achievements, the points towards the next one, and all points. */
  achieveLv = 1;
  achieve = 0;
  totalAchieve = 0;
  /** Levels whose chest was claimed. */
  achieveLvs: number[] = [];
  /** 0 while today's pay can be claimed. */
  officeState = 1;
  /** Stage of the last city reward that was claimed. */
  hasRewardId = 0;
  /** Tasks of the day and the week. */
  readonly taskList: TaskVo[] = [];
  /** The present achievement of each group. */
  readonly achieveList: TaskVo[] = [];
  /**
   * The free row of chests that points open now, and the chests that were opened in it and in the paid row after it.
   */
  type = 0;
  taskLvs: number[] = [];
  taskLvs1: number[] = [];
  /** When this row of chests ends, in milliseconds; 0 for never. */
  endTime = 0;
  /** The present part of the daily tab: tasks of the day, of the week, the shop, or the road of chests. */
  anNiu = 0;
  /** The task that leads through the campaign. */
  guideTask?: TaskVo;
  /** Whether a fight has led to the next stage. The main screen then asks for everything that the stage has opened. */
  dungeonChange = false;

  private isPrepared = false;
  private ordered?: TitleVo[];

  /** All titles. The one that is worn comes first, and then those that the player has. */
  get titles(): TitleVo[] {
    this.ordered ??= [...TitleDefinition.instance.inFileOrder];
    return this.ordered;
  }

  /**
   * Fills a list with the tasks of the day (1, 1), of the week (1, 2) or with the achievements of a tab. Those that can
   * be claimed come first.
   */
  setTask(list: TaskVo[], kind: number, sub: number): void {
    const tasks =
      kind === DAILY
        ? this.taskList.filter(({ type }) => type === sub)
        : this.achieveList.filter(({ tabs }) => tabs === sub);
    const rank = ({ taskState }: TaskVo) => (taskState === CLAIMABLE ? 0 : taskState);
    list.splice(0, list.length, ...tasks.sort((a, b) => rank(a) - rank(b) || a.taskId - b.taskId));
  }

  /** The task of the day for the main screen: the first that can be claimed, or else the first that isn't done. */
  getCurTask1(): TaskVo | undefined {
    const first = (state: number) => this.taskList.find(({ taskState }) => taskState === state);
    return first(CLAIMABLE) ?? first(UNDER_WAY);
  }

  /** Pairs of a free and a paid chest. Both open at the points of the free one. */
  get chests(): { free: TaskBoxVo; paid?: TaskBoxVo }[] {
    const [free, paid] = [this.type, this.type + 1].map((type) => TaskBoxDefinition.instance.getVosByType(type));
    return free.map((box, k) => ({ free: box, paid: paid[k] }));
  }
  get hasPass(): boolean {
    return ActivityData.instance.actList[Halls.chestRoad]?.useCnt === 1;
  }
  /** Whether a pair of chests has something to claim. */
  isChestDue({ free, paid }: { free: TaskBoxVo; paid?: TaskBoxVo }): boolean {
    if (this.active < free.value) return false;
    return !this.taskLvs.includes(free.id) || (this.hasPass && !!paid && !this.taskLvs1.includes(paid.id));
  }

  /** Whether the button of this window has a red dot. */
  override getNoteAll(): boolean {
    return this.canNote || this.noteOnline || this.noteDaily;
  }
  get noteOnline(): boolean {
    return isOpen(Functions.targets) && HDZaiXianData.instance.setNote();
  }
  get noteDaily(): boolean {
    return this.setNote2() || this.setNote1(1) || this.setNote1(2);
  }
  /** Whether a task of the day (1) or of the week (2) can be claimed. */
  setNote1(kind: number): boolean {
    return (
      isOpen(Functions.dailyTasks) &&
      this.taskList.some(({ type, taskState }) => type === kind && taskState === CLAIMABLE)
    );
  }
  /** Whether a chest can be opened. */
  setNote2(): boolean {
    return isOpen(Functions.dailyTasks) && this.chests.some((pair) => this.isChestDue(pair));
  }

  /** Updates the red dots of achievements and the office. */
  setNote(): void {
    const due = isOpen(Functions.achievements)
      ? this.achieveList.filter(({ taskState }) => taskState === CLAIMABLE)
      : [];
    const isDue = (tab: number) => due.some(({ tabs }) => tabs === tab);
    assign(this, { canNote30: isDue(1), canNote31: isDue(2), canNote32: isDue(3), canNote33: isDue(4) });
    this.canNote3 = due.length > 0 || (isOpen(Functions.achievements) && this.isLevelDue);
    const { officialId, gongxun } = RoleData.instance;
    const cost = entriesOf(OfficeDefinition.instance.find(officialId)?.consume)[0]?.[2];
    this.canNote4 = isOpen(Functions.office) && (this.officeState === 0 || Number(cost) <= gongxun);
    this.canNote = this.canNote3 || this.canNote4;
    this.noteChange++;
  }
  /** Updates the red dots after each change of the values that they depend on. */
  startNoteWatch(): void {
    const counters = ['achieveInfoChange', 'taskInfoChange', 'officeUpdate', 'taskUpdate', 'update'] as const;
    for (const counter of counters) BindUtil.bindSetter(this.setNote, this, counter, this);
    for (const field of ['dungeonId', 'officialId', 'gongxun'] as const) {
      BindUtil.bindSetter(this.setNote, RoleData.instance, field, this);
    }
    this.setNote();
  }

  /** The lowest level of achievements whose chest wasn't claimed yet. */
  getNowAchieveBox(): number {
    let level = 1;
    while (this.achieveLvs.includes(level)) level++;
    return level;
  }
  /** The points that the present level needs. */
  get levelGoal(): number {
    return TaskBoxDefinition.instance.getVo(this.achieveLv, Chests.achievements).value;
  }
  /** Whether the chest of a level can be opened. */
  get isLevelDue(): boolean {
    const level = this.getNowAchieveBox();
    if (!TaskBoxDefinition.instance.find(level, Chests.achievements)) return false;
    return this.achieveLv > level || (this.achieveLv === level && this.achieve >= this.levelGoal);
  }

  /** Makes records for all tasks of the tables. This has to happen before anything uses them. */
  prepare(): void {
    if (this.isPrepared) return;
    this.isPrepared = true;
    this.initTask();
    this.initAchieve();
  }
  /** Sets all tasks of the day to not done. */
  initTask(): void {
    this.taskList.splice(0, this.taskList.length, ...Object.values(TaskDefinition.instance.list1).map(begun));
  }
  initGuide(): void {
    this.taskList.splice(0, this.taskList.length, ...Object.values(TaskDefinition.instance.list3).map(begun));
  }
  /** Begins each group of achievements with its first one. */
  private initAchieve(): void {
    this.achieveList.length = 0;
    for (const task of Object.values(TaskDefinition.instance.list2)) {
      if (!this.hasAchieveGroup(task.group)) this.achieveList.push(begun(task));
    }
  }

  /** Takes a change of a task from the server. Missing fields have their value from the table. */
  addVo(news: Partial<TaskVo>): void {
    const task = Object.assign(TaskDefinition.instance.getVo(news.taskId!, news.taskType!), news);
    const { taskId, taskType, group } = task;
    if (!(task.name || task.tabs) || (taskType === DAILY && taskId === RETIRED)) return;
    if (taskType === DAILY) put(this.taskList, task, (one) => one.taskId === taskId);
    else if (taskType === ACHIEVEMENT) put(this.achieveList, task, (one) => one.group === group);
    else {
      task.taskState = task.judge >= task.value ? CLAIMABLE : UNDER_WAY;
      this.guideTask = task;
    }
  }

  hasAchieveGroup(group: number): boolean {
    return this.achieveList.some((task) => task.group === group);
  }

  setTitles(worn: number, owned: readonly number[]): void {
    this.curTitleId = worn;
    for (const title of this.titles) title.has = owned.includes(title.id);
    const rank = ({ id, has }: TitleVo) => (id === worn && worn ? 0 : has ? 1 : 2);
    this.titles.sort((a, b) => rank(a) - rank(b) || a.id - b.id);
    this.titleUpdata++;
  }
  wear(title: number): void {
    this.curTitleId = RoleData.instance.titleId = title;
    this.titleUpdata++;
  }
}

/**
 * Replaces the task in the list that is the same or comes before this one. If there is none, adds the task at the end.
 */
function put(list: TaskVo[], task: TaskVo, isSame: (one: TaskVo) => boolean): void {
  const at = list.findIndex(isSame);
  list[at < 0 ? list.length : at] = task;
}

export const nextCityReward = () =>
  BattleDefinition.instance.getCityRewardVo(RoleData.instance.dungeonId, TargetData.instance.hasRewardId);
/** Whether the player can claim the next city reward. */
export function cityRewardWaits(): boolean {
  const next = nextCityReward();
  return !!next && RoleData.instance.dungeonId > next.id;
}
