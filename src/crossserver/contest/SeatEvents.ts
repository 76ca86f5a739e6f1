import { event, push } from '../../core/mvc/events';

/** Asks for the seats, or for the places of the evening. */
export class CrossAllChaEvent extends event('war.CrossAllChaEvent') {}

/** Takes a free seat, or turns the card of a seat that is worse than the player's own. */
export class CrossAllZhDEvent extends event<{ lo: number }>('war.CrossAllZhDEvent') {}

/** Likes the holder of a place. */
export class CrossAllPHEvent extends event<{ num: number }>('CrossAllPHEvent') {}

/** Takes the reward for likes. */
export class CrossAllPHRwEvent extends event('CrossAllPHRwEvent') {}

/** Asks for the log of the evening. */
export class CrossAllRzhEvent extends event('core.CrossAllRzhEvent') {}

/** The seats have come to another phase. */
export class CrossAllEvent extends push<{ type: number; status: number; startTime: number }>('core.CrossAllEvent') {}
