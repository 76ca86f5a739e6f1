import { event, push } from '../../core/mvc/events';
import type { BoatVo } from './tables';

/** Comes to the river. */
export class BoatEvent extends event('war.BoatEvent') {}
/** Leaves the river. */
export class BoatExitEvent extends event('war.BoatExitEvent') {}
/** Wants to see other boats. */
export class BoatRefreshEvent extends event('war.BoatRefreshEvent') {}

/** Sends out a boat of that type. */
export class BoatStartEvent extends event<{ id: number }>('war.BoatStartEvent') {}
/** Makes the boat faster. */
export class BoatAccelerateEvent extends event('war.BoatAccelerateEvent') {}
/** Puts out the boat's fire. */
export class BoatPutOutEvent extends event('war.BoatPutOutEvent') {}

/** Robs another player's boat. */
export class BoatFireEvent extends event<{ id: number | string }>('war.BoatFireEvent') {}

/** Asks what has happened on the way. */
export class BoatInquireEvent extends event('war.BoatInquireEvent') {}
/** Takes what the boat has brought. */
export class BoatDrawEvent extends event('war.BoatDrawEvent') {}

/** Boats as they are now. */
export class BoatChangeEvent extends push<Partial<BoatVo>[]>('core.BoatChangeEvent') {}
