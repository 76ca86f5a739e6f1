import { event, push } from '../../core/mvc/events';
import type { BossRank } from './BossData';

/** Asks for the player's own bosses. */
export class BossInfoEvent extends event('core.BossInfoEvent') {}

/**
 * Uses all tries for a beaten boss without a fight. `refresh` is false if several bosses are swept one after another.
 */
export class BossMopInfoEvent extends event<{ id: number; refresh: boolean }>('core.BossMopInfoEvent') {}

/** Asks for the bosses in the open. Without `refresh`, only their state has changed. */
export class BossPeopleInfoEvent extends event<{ refresh: boolean }>('core.BossPeopleInfoEvent') {}

/** Asks for the world boss. With `refresh`, also for the player's tries. */
export class BossWordInfoEvent extends event<{ refresh: boolean }>('core.BossWordInfoEvent') {}

/** Cheers the heroes, so that they get stronger against the world boss. */
export class WordinspireCntInfoEvent extends event('core.WordinspireCntInfoEvent') {}

/** The damage of all players in the present fight. */
export class BossPaiHInfoEvent extends push<BossRank[]>('BossPaiHInfoEvent') {}
