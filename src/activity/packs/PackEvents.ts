import { event } from '../../core/mvc/events';

/** Asks for the envelopes; opens today's; pays out. */
export class HemlaEvent extends event('HemlaEvent') {}
export class HemlaEvent1 extends event('HemlaEvent1') {}
export class HemlaTxEvent extends event('HemlaTxEvent') {}
/** The same for victories. */
export class HemlaFlEvent extends event('HemlaFlEvent') {}
export class HemlaTxEvent1 extends event<{ num: number }>('HemlaTxEvent1') {}

/** Asks how long the player was there. */
export class wuxBTGMEvent extends event('wuxBTGMEvent') {}

/** Asks for that; with 1 the player looks. */
export class HuodLibEvent extends event<{ type1: 0 | 1 }>('HuodLibEvent') {}

/** Claims a gift for a level, and one for money. */
export class WuxianHaolEvent extends event<{ num: number }>('WuxianHaolEvent') {}
export class WuxianHaolEvent1 extends event<{ num: number }>('WuxianHaolEvent1') {}
