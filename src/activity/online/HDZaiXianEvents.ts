import { event } from '../../core/mvc/events';

export class HDZaiXianEvent extends event('HDZaiXianEvent') {}
/** Claims the reward of that number. */
export class HDZaiXianLingQEvent extends event<{ num: number }>('HDZaiXianLingQEvent') {}
