import { event } from '../../core/mvc/events';

/** Asks for the latest events of a function. */
export class RecordEvent extends event<{ logType: number }>('core.RecordEvent') {}
