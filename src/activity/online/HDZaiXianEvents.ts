import { event } from '../../core/mvc/events';

/** Asks how long the player was here today, and what was claimed for it. */
export class HDZaiXianEvent extends event('HDZaiXianEvent') {}
/** Claims the reward of that number. */
export class HDZaiXianLingQEvent extends event<{ num: number }>('HDZaiXianLingQEvent') {}
