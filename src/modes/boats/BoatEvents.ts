import { event, push } from '../../core/mvc/events';
import type { BoatVo } from './tables';

/** Asks for the state of the river. The server then also sends changes of boats. */
export class BoatEvent extends event('war.BoatEvent') {}
/** Tells the server that the player has left the river. */
export class BoatExitEvent extends event('war.BoatExitEvent') {}
/** Asks for other boats. */
export class BoatRefreshEvent extends event('war.BoatRefreshEvent') {}

/** Sends out a boat. `id` is its type. */
export class BoatStartEvent extends event<{ id: number }>('war.BoatStartEvent') {}
/** Makes the boat faster. */
export class BoatAccelerateEvent extends event('war.BoatAccelerateEvent') {}
/** Puts out the boat's fire. */
export class BoatPutOutEvent extends event('war.BoatPutOutEvent') {}

/** Robs another player's boat. */
export class BoatFireEvent extends event<{ id: number | string }>('war.BoatFireEvent') {}

/** Asks what has happened to the boat on its way. */
export class BoatInquireEvent extends event('war.BoatInquireEvent') {}
/** Takes the boat's goods. */
export class BoatDrawEvent extends event('war.BoatDrawEvent') {}

/** New states of boats. */
export class BoatChangeEvent extends push<Partial<BoatVo>[]>('core.BoatChangeEvent') {}
