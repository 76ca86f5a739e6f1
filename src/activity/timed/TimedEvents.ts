import { event, push } from '../../core/mvc/events';
import type { ShopVo } from '../../shop/tables';

/** Makes one wish, or five. */
export class TimeHd7Event extends event<{ num: 1 | 5 }>('TimeHd7Event') {}

/**
 * State of one of the hub's recharge events. Steps that players reach only once come as lists, the others as counts.
 */
interface RechargeState {
  /** What the player has paid. Only events whose steps are reached once tell it. */
  rmb?: number;
  gawards?: number[];
  oawards?: number[];
  slaward?: Record<number, number>;
  olaward?: Record<number, number>;
  group?: number;
  endTime?: number;
}
/** Recharges of today. */
export class BtChangeEvent extends push<RechargeState>('core.BtChangeEvent') {}
/** Recharges of all days. */
export class BtChangeEvent1 extends push<RechargeState>('core.BtChangeEvent1') {}
/** Recharges that count again for each full step. */
export class BtChangeEvent2 extends push<RechargeState>('core.BtChangeEvent2') {}
/** Asks for the state of a recharge event in the timed window. */
export class RBchongzh1Event extends event<{ hall: number }>('RBchongzh1Event') {}
/** Claims the reward of a step. */
export class BtDrawEvent extends event<{ step: ShopVo }>('BtDrawEvent') {}
