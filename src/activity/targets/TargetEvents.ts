import { event, push } from '../../core/mvc/events';
import type { TaskVo } from './tables';

/** Tasks have changed. Each has only the fields that are new. */
export class TargetTaskChangeEvent extends push<Partial<TaskVo>[]>('core.TargetTaskChangeEvent') {}

/** Claims a task, by its table. */
export class TargetTaskTakeEvent extends event<{ id: number; typee: number }>('war.TargetTaskTakeEvent') {}
/** Claims a task of the week. */
export class TargetTaskTakeEvent1 extends event<{ id: number }>('war.TargetTaskTakeEvent1') {}

/** Asks for the road of chests. */
export class TargetTaskHydEvent1 extends event('war.TargetTaskHydEvent1') {}
/** Opens a pair of chests of the road. */
export class TargetTaskHydEvent extends event<{ id: number }>('war.TargetTaskHydEvent') {}

/** Asks for the level of the achievements. */
export class TargetAchieveEvent extends event('war.TargetAchieveEvent') {}
/** Opens a level's chest. */
export class TargetAchieveBoxEvent extends event<{ id: number }>('war.TargetAchieveBoxEvent') {}

/** Asks whether today's pay of the office can be claimed. */
export class TargetOfficeInfoEvent extends event('war.TargetOfficeInfoEvent') {}
/** Claims the office's pay. */
export class TargetDrawEvent extends event('war.TargetDrawEvent') {}
/** Rises to the next office. */
export class TargetUpEvent extends event('war.TargetUpEvent') {}

/** Asks for the titles that the player has. */
export class TargetTitleEvent extends event('war.TargetTitleEvent') {}
export class TargetTitleOnEvent extends event<{ id: number }>('war.TargetTitleOnEvent') {}
export class TargetTitleOffEvent extends event<{ id: number }>('war.TargetTitleOffEvent') {}
