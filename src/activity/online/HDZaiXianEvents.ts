import { event } from '../../core/mvc/events';

/** Asks how long the player has been online today, and which rewards were claimed. */
export class HDZaiXianEvent extends event('HDZaiXianEvent') {}
/** Claims the reward with this number. */
export class HDZaiXianLingQEvent extends event<{ num: number }>('HDZaiXianLingQEvent') {}
