import { event, push } from '../../core/mvc/events';
import type { BoatVo } from './tables';

/** Comes to the river, leaves it, wants to see other boats. */
export class BoatEvent extends event('war.BoatEvent') {}
export class BoatExitEvent extends event('war.BoatExitEvent') {}
export class BoatRefreshEvent extends event('war.BoatRefreshEvent') {}

/** Sends out a boat of that type; makes it faster; puts out its fire. */
export class BoatStartEvent extends event<{ id: number }>('war.BoatStartEvent') {}
export class BoatAccelerateEvent extends event('war.BoatAccelerateEvent') {}
export class BoatPutOutEvent extends event('war.BoatPutOutEvent') {}

/** Robs somebody's boat. */
export class BoatFireEvent extends event<{ id: number | string }>('war.BoatFireEvent') {}

/** Asks what has happened on the way; takes what the boat has brought. */
export class BoatInquireEvent extends event('war.BoatInquireEvent') {}
export class BoatDrawEvent extends event('war.BoatDrawEvent') {}

/** Boats as they are now. */
export class BoatChangeEvent extends push<Partial<BoatVo>[]>('core.BoatChangeEvent') {}
