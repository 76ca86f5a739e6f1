import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A task that has to be done in time. */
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

/** What such a task asks for. */
export class TaskTypeVo extends record({
  id: num,
  key: num,
  type: num,
  value: num,
  disappear_type: num,
  disappear_value: num,
}) {}

export class TaskTypeDefinition extends table('task_type', TaskTypeVo, 'id') {
  static get instance(): TaskTypeDefinition {
    return single(TaskTypeDefinition);
  }
}
