import { event } from '../../core/mvc/events';

/** Asks how many attempts of some kinds were used and bought today. */
export class VipNumInfoEvent extends event<{ ids: number[] }>('core.VipNumInfoEvent') {}

/** Buys attempts of a kind, by the id of their privilege. */
export class VipBuyNumInfoEvent extends event<{ id: number; num: number }>('core.VipBuyNumInfoEvent') {}

/** Asks for the player's level. */
export class VipInfoEvent extends event('core.VipInfoEvent') {}

/** Buys the pack of a level. */
export class VipUseInfoEvent extends event<{ vipLv: number }>('core.VipUseInfoEvent') {}

/** Asks what was recharged at least once. */
export class VipShopInfoEvent extends event('core.VipShopInfoEvent') {}
