import { event, push } from '../../core/mvc/events';
import type { ShopVo } from '../../shop/tables';
import type { State } from './TimedCommands';

/** Makes one wish or five. */
export class TimeHd7Event extends event<{ num: 1 | 5 }>('TimeHd7Event') {}

/** The server tells how the hub's events stand. */
export class BtChangeEvent extends push<State>('core.BtChangeEvent') {}
export class BtChangeEvent1 extends push<State>('core.BtChangeEvent1') {}
export class BtChangeEvent2 extends push<State>('core.BtChangeEvent2') {}
/** Asks how one of the timed window's stands. */
export class RBchongzh1Event extends event<{ hall: number }>('RBchongzh1Event') {}
/** Claims what a step brings. */
export class BtDrawEvent extends event<{ step: ShopVo }>('BtDrawEvent') {}
