import { event } from '../../core/mvc/events';

/** Asks how many attempts of these kinds were used and bought today. */
export class VipNumInfoEvent extends event<{ ids: number[] }>('core.VipNumInfoEvent') {}

/** Buys attempts. `id` is that of their privilege. */
export class VipBuyNumInfoEvent extends event<{ id: number; num: number }>('core.VipBuyNumInfoEvent') {}

/** Asks for the player's VIP level. */
export class VipInfoEvent extends event('core.VipInfoEvent') {}

/** Buys the pack of a level. */
export class VipUseInfoEvent extends event<{ vipLv: number }>('core.VipUseInfoEvent') {}

/** Asks which packs of gold the player has bought at least once. */
export class VipShopInfoEvent extends event('core.VipShopInfoEvent') {}
