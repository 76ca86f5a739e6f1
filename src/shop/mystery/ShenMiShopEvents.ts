import type { TenMore } from '../../core/hooks';
import { event } from '../../core/mvc/events';

/** Refreshes the goods. */
export class ShenMiShopEvent extends event('core.ShenMiShopEvent') {}

/** Draws one hero or ten. `more` says how the player can repeat ten draws. */
export class ShenMiRoleEvent extends event<{ id: 1 | 10; more: () => TenMore }>('war.ShenMiRoleEvent') {}

/** Asks which hero is featured, and how many draws count already. */
export class ShenMiRole1Event extends event('core.ShenMiRole1Event') {}
