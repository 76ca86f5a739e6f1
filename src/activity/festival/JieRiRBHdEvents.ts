import { event } from '../../core/mvc/events';
import type { ShopVo } from '../../shop/tables';

/** Asks for the state of an event. */
export class JieRiRBHdEvent extends event<{ id: number }>('JieRiRBHdEvent') {}
/** Buys a pack. */
export class JieRiRBHdGmEvent extends event<{ num: number }>('JieRiRBHdGmEvent') {}
/** Claims the day's gift. */
export class JieRiRBHdRwEvent extends event<{ pack: ShopVo }>('JieRiRBHdRwEvent') {}
