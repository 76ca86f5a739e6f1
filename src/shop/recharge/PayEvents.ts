import { event, push } from '../../core/mvc/events';

/**
 * Orders goods that cost money. `rechargeCoins` is 0 for money and 2 for star coins. If it is missing, the player is
 * asked.
 */
export class ActivityPayEvent extends event<{ shopId: number; goodsId: number; rechargeCoins?: number }>(
  'ActivityPayEvent',
) {}

/** The server has booked a payment. */
export class PayChangeEvent extends push<{ goodsId?: number; map?: { goodsId: number } }>('core.PayChangeEvent') {}

/** The player has read that a payment was booked. */
export class PaySureEvent extends event('PaySureEvent') {}
