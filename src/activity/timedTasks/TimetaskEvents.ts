import { event, push } from '../../core/mvc/events';
import type { TimetaskReply } from './TimetaskData';

/** Asks for the tasks. */
export class TimetaskEvent extends event('war.TimetaskEvent') {}
/** Asks for other tasks in their place. */
export class TimetaskShXEvent extends event('war.TimetaskShXEvent') {}
/** Claims what waits of a task. */
export class TimetaskLQEvent extends event<{ id: number }>('war.TimetaskLQEvent') {}
/** A task is done. */
export class TimetaskWanChEvent extends push<TimetaskReply>('war.TimetaskWanChEvent') {}
/** The tasks are others. */
export class TimetaskChangeEvent extends push<TimetaskReply>('core.TimetaskChangeEvent') {}
