import { event } from '../../core/mvc/events';

/** Claims what a tier gives. */
export class BtVipRwEvent extends event<{ goodsId: number }>('BtVipRwEvent') {}
