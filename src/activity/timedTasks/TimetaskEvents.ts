import { event, push } from '../../core/mvc/events';
import type { TimetaskReply } from './TimetaskData';

/** Asks for the tasks; for others in their place; claims what waits of one. */
export class TimetaskEvent extends event('war.TimetaskEvent') {}
export class TimetaskShXEvent extends event('war.TimetaskShXEvent') {}
export class TimetaskLQEvent extends event<{ id: number }>('war.TimetaskLQEvent') {}
/** A task is done; the tasks are others. */
export class TimetaskWanChEvent extends push<TimetaskReply>('war.TimetaskWanChEvent') {}
export class TimetaskChangeEvent extends push<TimetaskReply>('core.TimetaskChangeEvent') {}
