import { event, push } from '../../core/mvc/events';
import type { TaskVo } from './tables';

/** Tasks have moved on; of each, what has changed. */
export class TargetTaskChangeEvent extends push<Partial<TaskVo>[]>('core.TargetTaskChangeEvent') {}

/** Claims a task, by its table; and one of the week. */
export class TargetTaskTakeEvent extends event<{ id: number; typee: number }>('war.TargetTaskTakeEvent') {}
export class TargetTaskTakeEvent1 extends event<{ id: number }>('war.TargetTaskTakeEvent1') {}

/** Asks for the way of chests, and opens a place of it. */
export class TargetTaskHydEvent1 extends event('war.TargetTaskHydEvent1') {}
export class TargetTaskHydEvent extends event<{ id: number }>('war.TargetTaskHydEvent') {}

/** Asks for the level of the achievements, and opens a level's chest. */
export class TargetAchieveEvent extends event('war.TargetAchieveEvent') {}
export class TargetAchieveBoxEvent extends event<{ id: number }>('war.TargetAchieveBoxEvent') {}

/** The office: whether today's pay waits; draws it; rises to the next one. */
export class TargetOfficeInfoEvent extends event('war.TargetOfficeInfoEvent') {}
export class TargetDrawEvent extends event('war.TargetDrawEvent') {}
export class TargetUpEvent extends event('war.TargetUpEvent') {}

/** Titles: asks for those that the player has; wears one; takes it off. */
export class TargetTitleEvent extends event('war.TargetTitleEvent') {}
export class TargetTitleOnEvent extends event<{ id: number }>('war.TargetTitleOnEvent') {}
export class TargetTitleOffEvent extends event<{ id: number }>('war.TargetTitleOffEvent') {}
