import { event } from '../../core/mvc/events';

/** Asks for the latest prizes of other players. */
export class GuagualeLogEvent extends event<{ logType?: number }>('GuagualeLogEvent') {}

/** Claims gifts of the first recharge. */
export class FristRechargeDrawEvent extends event<{ ids: number[] }>('war.FristRechargeDrawEvent') {}
