import { event } from '../../core/mvc/events';

/** Asks for other goods. */
export class ShenMiShopEvent extends event('core.ShenMiShopEvent') {}

/** Draws one hero or ten. */
export class ShenMiRoleEvent extends event<{ id: 1 | 10 }>('war.ShenMiRoleEvent') {}

/** Asks which hero is featured, and how near the player is. */
export class ShenMiRole1Event extends event('core.ShenMiRole1Event') {}
