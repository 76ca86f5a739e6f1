import { event } from '../../core/mvc/events';

/** Asks for the red envelopes. */
export class HemlaEvent extends event('HemlaEvent') {}
/** Opens today's envelope. */
export class HemlaEvent1 extends event('HemlaEvent1') {}
/** Pays out the money of the envelopes. */
export class HemlaTxEvent extends event('HemlaTxEvent') {}
/** Asks for the money for victories. */
export class HemlaFlEvent extends event('HemlaFlEvent') {}
/** Pays out a day's money for victories. */
export class HemlaTxEvent1 extends event<{ num: number }>('HemlaTxEvent1') {}

/** Asks how long the player has been online today. */
export class wuxBTGMEvent extends event('wuxBTGMEvent') {}

/** Asks whether the player still has to look at the packs with gifts today. With 1 the player has looked. */
export class HuodLibEvent extends event<{ type1: 0 | 1 }>('HuodLibEvent') {}

/** Claims a gift for a level. */
export class WuxianHaolEvent extends event<{ num: number }>('WuxianHaolEvent') {}
/** Claims a gift for recharging. */
export class WuxianHaolEvent1 extends event<{ num: number }>('WuxianHaolEvent1') {}
