/*
 * Describes two config tables, the timed tasks and the goals they point to by task_type_id, each
 * reached through one shared instance.
 */
import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A task with a time limit. */
export class TimetaskVo extends record({
  id: num,
  quality: num,
  task_type_id: num,
  function: num,
  reward: text,
  weight: num,
  intro: text,
  guide: text,
}) {}

export class TimetaskDefinition extends table('hd_challenge', TimetaskVo, 'id') {
  static get instance(): TimetaskDefinition {
    return single(TimetaskDefinition);
  }
}

/** The goal of a task with a time limit. */
export class TaskTypeVo extends record({
  id: num,
  key: num,
  type: num,
  value: num,
  disappear_type: num,
  disappear_value: num,
}) {}

/**
 * TimetaskRender looks up a task's goal here by its task_type_id. Several tasks can share a goal,
 * so a changed row affects them all.
 */
export class TaskTypeDefinition extends table('task_type', TaskTypeVo, 'id') {
  static get instance(): TaskTypeDefinition {
    return single(TaskTypeDefinition);
  }
}
