import { event, push } from '../../core/mvc/events';

/** Asks for the seats, or for the places of the evening. */
export class CrossAllChaEvent extends event('war.CrossAllChaEvent') {}

/** Takes a free seat, or turns the card of one that is worse than the own. */
export class CrossAllZhDEvent extends event<{ lo: number }>('war.CrossAllZhDEvent') {}

/** Likes the holder of a place. */
export class CrossAllPHEvent extends event<{ num: number }>('CrossAllPHEvent') {}

/** Takes the thanks for it. */
export class CrossAllPHRwEvent extends event('CrossAllPHRwEvent') {}

/** Asks for the log of the evening. */
export class CrossAllRzhEvent extends event('core.CrossAllRzhEvent') {}

/** The server tells what goes on with the seats. */
export class CrossAllEvent extends push<{ type: number; status: number; startTime: number }>('core.CrossAllEvent') {}
