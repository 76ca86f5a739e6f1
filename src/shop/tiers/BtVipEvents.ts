import { event } from '../../core/mvc/events';

/** Claims the rewards of a tier. */
export class BtVipRwEvent extends event<{ goodsId: number }>('BtVipRwEvent') {}
