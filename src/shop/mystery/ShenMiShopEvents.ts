import { event } from '../../core/mvc/events';

/** Refreshes the goods. */
export class ShenMiShopEvent extends event('core.ShenMiShopEvent') {}

/** Draws one hero or ten. */
export class ShenMiRoleEvent extends event<{ id: 1 | 10 }>('war.ShenMiRoleEvent') {}

/** Asks which hero is featured, and how many draws count already. */
export class ShenMiRole1Event extends event('core.ShenMiRole1Event') {}
