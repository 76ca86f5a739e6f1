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
import { ACHIEVEMENT, CLAIMABLE, CLAIMED, DAILY, UNDER_WAY } from './rules';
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

/** Target of the road's tasks that want a number of stages won. */
export const STAGES_TARGET = 25;

/** What asks for a function that isn't open yet stays out of sight. */
const isAsked = ({ function_id, taskState }: TaskVo): boolean => taskState === CLAIMED || isOpen(function_id);

/**
 * Daily tasks with their chests, achievements, offices and titles. Of the counters, `taskUpdate` goes up when tasks have
 * changed, `taskInfoChange` when the day's activity or its chests have, `rwupdate` when a chest was claimed, and
 * `noteChange` when the red dots were worked out anew.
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
  /** The pass was bought, or has run out. */
  shopupdate: 0,
  /** Points of the day's activity. */
  active: 0,
  /** A fight has led into the next city: the main screen tells of it before anything else. */
  areaChange: false,
}) {
  static get instance(): TargetData {
    return single(TargetData);
  }

  /** Whether an achievement or the office waits for the player; achievements by tab; the office alone. */
  canNote = false;
  canNote3 = false;
  canNote30 = false;
  canNote31 = false;
  canNote32 = false;
  canNote33 = false;
  canNote4 = false;
  /** The title that the player bears; 0 for none. */
  curTitleId = 0;
  /** Level of the achievements, the points towards the next one, and all points. */
  achieveLv = 1;
  achieve = 0;
  totalAchieve = 0;
  /** Levels whose chest was claimed. */
  achieveLvs: number[] = [];
  /** 0 while today's pay waits. */
  officeState = 1;
  /** Stage of the last chapter's reward that was claimed. */
  hasRewardId = 0;
  /** Tasks of the day and the week. */
  readonly taskList: TaskVo[] = [];
  /** The achievement of each group that the player is at. */
  readonly achieveList: TaskVo[] = [];
  /** The free row of chests that activity opens now, and what was claimed of it and of the paid row behind it. */
  type = 0;
  taskLvs: number[] = [];
  taskLvs1: number[] = [];
  /** When the road ends, in milliseconds; 0 for never. */
  endTime = 0;
  /** Part of the daily tab: tasks of the day, of the week, the shop, the road of chests. */
  anNiu = 0;
  /** The task that leads through the campaign. */
  guideTask?: TaskVo;
  /** A fight has led to the next stage: the main screen asks for what that has opened. */
  dungeonChange = false;

  private isPrepared = false;
  private ordered?: TitleVo[];

  /** All that there are, the worn and the owned first. */
  get titles(): TitleVo[] {
    this.ordered ??= [...TitleDefinition.instance.inFileOrder];
    return this.ordered;
  }

  /** Fills a list with the tasks of the day (1, 1), of the week (1, 2) or with the achievements of a tab, the due first. */
  setTask(list: TaskVo[], kind: number, sub: number): void {
    const tasks =
      kind === DAILY
        ? this.taskList.filter(({ type }) => type === sub)
        : this.achieveList.filter(({ tabs }) => tabs === sub);
    const rank = ({ taskState }: TaskVo) => (taskState === CLAIMABLE ? 0 : taskState);
    list.splice(0, list.length, ...tasks.filter(isAsked).sort((a, b) => rank(a) - rank(b) || a.taskId - b.taskId));
  }

  /** The task of the day to show: the first that can be claimed, or else the first under way. */
  getCurTask1(): TaskVo | undefined {
    const first = (state: number) => this.taskList.find((task) => task.taskState === state && isAsked(task));
    return first(CLAIMABLE) ?? first(UNDER_WAY);
  }

  /** Free and paid chests stand in pairs, which open at the points of the free one. */
  get chests(): { free: TaskBoxVo; paid?: TaskBoxVo }[] {
    const [free, paid] = [this.type, this.type + 1].map((type) => TaskBoxDefinition.instance.getVosByType(type));
    return free.map((box, k) => ({ free: box, paid: paid[k] }));
  }
  get hasPass(): boolean {
    return ActivityData.instance.actList[Halls.chestRoad]?.useCnt === 1;
  }
  /** What today's tasks still bring, their chests included, to whoever does all of them; or on another day. */
  goodsOfDay(isToday: boolean): string {
    const tasks = this.taskList.filter(
      (task) => task.type === DAILY && isAsked(task) && !(isToday && task.taskState === CLAIMED),
    );
    const points = tasks.reduce((sum, { active }) => sum + Number(entriesOf(active)[0]?.[2] ?? 0), this.active);
    const chests = this.chests.filter(({ free }) => free.value <= points && !this.taskLvs.includes(free.id));
    return [...tasks, ...chests.map(({ free }) => free)].map(({ reward }) => reward).join(';');
  }
  /** Whether a pair of chests has something to claim. */
  isChestDue({ free, paid }: { free: TaskBoxVo; paid?: TaskBoxVo }): boolean {
    if (this.active < free.value) return false;
    return !this.taskLvs.includes(free.id) || (this.hasPass && !!paid && !this.taskLvs1.includes(paid.id));
  }

  /** Whether anything waits behind the button of the targets. */
  override getNoteAll(): boolean {
    return this.canNote || this.noteOnline || this.noteDaily;
  }
  get noteOnline(): boolean {
    return isOpen(Functions.targets) && HDZaiXianData.instance.setNote();
  }
  get noteDaily(): boolean {
    return this.setNote2() || this.setNote1(1) || this.setNote1(2);
  }
  /** Tasks of the day and the week that wait to be claimed. */
  get dueTasks(): TaskVo[] {
    return this.taskList.filter((task) => task.taskState === CLAIMABLE && isAsked(task));
  }
  /** Whether one of the day (1) or of the week (2) does. */
  setNote1(kind: number): boolean {
    return isOpen(Functions.dailyTasks) && this.dueTasks.some(({ type }) => type === kind);
  }
  /** Whether a chest waits. */
  setNote2(): boolean {
    return isOpen(Functions.dailyTasks) && this.chests.some((pair) => this.isChestDue(pair));
  }

  /** The next office can be paid. */
  get canRise(): boolean {
    const { officialId, gongxun } = RoleData.instance;
    const cost = entriesOf(OfficeDefinition.instance.find(officialId)?.consume)[0]?.[2];
    return cost !== undefined && Number(cost) <= gongxun;
  }

  /** Works out the dots of achievements and office. */
  setNote(): void {
    const due = isOpen(Functions.achievements)
      ? this.achieveList.filter(({ taskState }) => taskState === CLAIMABLE)
      : [];
    const isDue = (tab: number) => due.some(({ tabs }) => tabs === tab);
    assign(this, { canNote30: isDue(1), canNote31: isDue(2), canNote32: isDue(3), canNote33: isDue(4) });
    this.canNote3 = due.length > 0 || (isOpen(Functions.achievements) && this.isLevelDue);
    this.canNote4 = isOpen(Functions.office) && (this.officeState === 0 || this.canRise);
    this.canNote = this.canNote3 || this.canNote4;
    this.noteChange++;
  }
  /** The dots follow everything that they tell of. */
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
  /** What the present level asks for. */
  get levelGoal(): number {
    return TaskBoxDefinition.instance.getVo(this.achieveLv, Chests.achievements).value;
  }
  /** The chest of a level can be opened. */
  get isLevelDue(): boolean {
    const level = this.getNowAchieveBox();
    if (!TaskBoxDefinition.instance.find(level, Chests.achievements)) return false;
    return this.achieveLv > level || (this.achieveLv === level && this.achieve >= this.levelGoal);
  }

  /** Makes records for all tasks of the tables, before anybody looks at them or tells of them. */
  prepare(): void {
    if (this.isPrepared) return;
    this.isPrepared = true;
    this.initTask();
    this.initAchieve();
  }
  /** Puts the day's tasks before the player, all to be done. */
  initTask(): void {
    this.taskList.splice(0, this.taskList.length, ...Object.values(TaskDefinition.instance.list1).map(begun));
  }
  initGuide(): void {
    this.taskList.splice(0, this.taskList.length, ...Object.values(TaskDefinition.instance.list3).map(begun));
  }
  /** The first of each group of achievements. */
  private initAchieve(): void {
    this.achieveList.length = 0;
    for (const task of Object.values(TaskDefinition.instance.list2)) {
      if (!this.hasAchieveGroup(task.group)) this.achieveList.push(begun(task));
    }
  }

  /** Takes in what the server tells of a task; what it leaves out is as in the table. */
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

  /** The road's task that waits to be claimed, if the player rises by it or by the stages that come up behind it. */
  get raisingTask(): TaskVo | undefined {
    const { guideTask } = this;
    if (guideTask?.taskState !== CLAIMABLE) return undefined;
    const isWon = ({ target, value }: TaskVo) => target === STAGES_TARGET && value < RoleData.instance.dungeonId;
    let task: TaskVo | undefined = guideTask;
    do {
      if (task.reward.includes('lord_exp')) return guideTask;
      task = TaskDefinition.instance.list3[task.next];
    } while (task && isWon(task));
    return undefined;
  }

  hasAchieveGroup(group: number): boolean {
    return this.achieveList.some((task) => task.group === group);
  }

  /** The server tells which titles the player has. */
  takeTitles(worn: number, owned: readonly number[]): void {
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

/** Puts a task in the place of the one that it follows, or at the end. */
function put(list: TaskVo[], task: TaskVo, isSame: (one: TaskVo) => boolean): void {
  const at = list.findIndex(isSame);
  list[at < 0 ? list.length : at] = task;
}

/** The chapter's reward that is next. */
export const nextCityReward = () =>
  BattleDefinition.instance.getCityRewardVo(RoleData.instance.dungeonId, TargetData.instance.hasRewardId);
/** The player has reached it. */
export function cityRewardWaits(): boolean {
  const next = nextCityReward();
  return !!next && RoleData.instance.dungeonId > next.id;
}
