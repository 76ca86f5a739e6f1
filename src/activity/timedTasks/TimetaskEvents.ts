import { event, push } from '../../core/mvc/events';
import type { TimetaskReply } from './TimetaskData';

/** Asks for the tasks. */
export class TimetaskEvent extends event('war.TimetaskEvent') {}
/** Asks for other tasks instead. */
export class TimetaskShXEvent extends event('war.TimetaskShXEvent') {}
/** Claims the rewards of a task. */
export class TimetaskLQEvent extends event<{ id: number }>('war.TimetaskLQEvent') {}
/** A task is done. */
export class TimetaskWanChEvent extends push<TimetaskReply>('war.TimetaskWanChEvent') {}
/** There are new tasks. */
export class TimetaskChangeEvent extends push<TimetaskReply>('core.TimetaskChangeEvent') {}
