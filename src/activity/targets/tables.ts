import { copyOf, from, GameTable, num, readRows, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';
import { ACHIEVEMENT, DAILY, GUIDE, UNDER_WAY } from './rules';

/** An office that players reach by merit. The row after the highest one has no name. */
export class OfficeVo extends record({
  id: num,
  effect: text,
  level: num,
  pic: text,
  name: text,
  pic_name: text,
  /** The merit that the next office costs. */
  consume: text,
  /** Reward of each day. */
  reward: text,
}) {}

export class OfficeDefinition extends table('position', OfficeVo, 'id') {
  static get instance(): OfficeDefinition {
    return single(OfficeDefinition);
  }
}

/** A task of one of three tables; each has the columns that it needs. */
export class TaskVo extends record({
  taskId: from('id', num),
  name: text,
  reward: text,
  pic: text,
  intro: text,
  /** How often the player has to do something, or how much of it. */
  value: num,
  /** 1: of the day. 2: of the week. */
  type: num,
  function_id: num,
  guide: text,
  /** What the task adds to the points for chests, or to the achievements. */
  active: text,
  tabs: num,
  /** Achievements that follow each other. */
  group: num,
  progress_bar: num,
  /** Kind of the goal, for tasks of the campaign. */
  target: num,
  next: num,
}) {
  /** The table: `DAILY`, `ACHIEVEMENT` or `GUIDE`. */
  taskType = 0;
  /** `UNDER_WAY`, `CLAIMABLE` or `CLAIMED`. */
  taskState = 0;
  /** How much of `value` is done. */
  judge = 0;
}

/** A daily task that is never shown, even if the server sends it. */
export const RETIRED = 3;

export const begun = (task: TaskVo): TaskVo => Object.assign(task, { taskState: UNDER_WAY, judge: 0 });

export class TaskDefinition extends GameTable {
  static get instance(): TaskDefinition {
    return single(TaskDefinition);
  }

  readonly list1 = tasksOf('task_daily', DAILY);
  readonly list2 = tasksOf('task_achieve', ACHIEVEMENT);
  readonly list3 = tasksOf('guide_task', GUIDE);

  constructor() {
    super();
    delete this.list1[RETIRED];
  }

  getVo(id: number, taskType: number): TaskVo {
    const lists: Record<number, Record<number, TaskVo>> = {
      [DAILY]: this.list1,
      [ACHIEVEMENT]: this.list2,
      [GUIDE]: this.list3,
    };
    return copyOf(TaskVo, lists[taskType]?.[id]);
  }
}

function tasksOf(name: string, taskType: number): Record<number, TaskVo> {
  const tasks = readRows(name, TaskVo);
  return Object.fromEntries(tasks.map((task) => [task.taskId, Object.assign(task, { taskType })]));
}

/** A chest. */
export class TaskBoxVo extends record({
  id: num,
  /** The row that the chest stands in, one of `Chests`. */
  type: num,
  reward: text,
  pic: text,
  /** What the player needs to open the chest. */
  value: num,
  /** The chest's place in the row. */
  level: num,
  tab: num,
}) {}

export class TaskBoxDefinition extends table('task_box', TaskBoxVo, 'level', 'type') {
  static get instance(): TaskBoxDefinition {
    return single(TaskBoxDefinition);
  }

  getVo1(id: number): TaskBoxVo | undefined {
    return this.rows.find((box) => box.id === id);
  }

  getVosByType(board: number): TaskBoxVo[] {
    return this.rows.filter(({ type }) => type === board).sort((a, b) => a.id - b.id);
  }
  /** The first chest of a row that wasn't opened yet. */
  next(type: number, taken: readonly number[]): TaskBoxVo | undefined {
    return this.getVosByType(type).find(({ level }) => !taken.includes(level));
  }

  /** Counts every row of the file, also rows that later ones have replaced. */
  getLength(board: number): number {
    return this.inFileOrder.filter(({ type }) => type === board).length;
  }
}

export class TitleVo extends record({
  id: num,
  /** 1 for titles that last for ever. */
  type: num,
  /** The title's animation. */
  pic: text,
  icon: text,
  getfrom: text,
  /** The text that tells how the title is won. */
  getintro: text,
  effect: text,
  guide: text,
}) {
  /** Whether the player has the title. */
  has = false;
}

export class TitleDefinition extends table('title', TitleVo, 'id') {
  static get instance(): TitleDefinition {
    return single(TitleDefinition);
  }
}
