import { event } from '../../core/mvc/events';

/** Asks what cards have brought lately. */
export class GuagualeLogEvent extends event<{ logType?: number }>('GuagualeLogEvent') {}

/** Claims gifts of the first recharge. */
export class FristRechargeDrawEvent extends event<{ ids: number[] }>('war.FristRechargeDrawEvent') {}
