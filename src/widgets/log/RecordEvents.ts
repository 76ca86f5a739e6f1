import { event } from '../../core/mvc/events';

/** Asks for what has happened lately in a function of the game. */
export class RecordEvent extends event<{ logType: number }>('core.RecordEvent') {}
