import { event, push } from '../../core/mvc/events';

/** Asks for the player's rank in the arena, and for opponents. */
export class ArenaEvent extends event('war.ArenaEvent') {}
/** Uses all attempts at once against the player with this rank. */
export class ArenaQuickEvent extends event<{ rank: number }>('war.ArenaQuickEvent') {}
/** Asks for the ladder. */
export class ArenaStepEvent extends event('war.ArenaStepEvent') {}
/** Asks for other opponents on the ladder. */
export class ArenaStepRefreshEvent extends event('war.ArenaStepRefreshEvent') {}

export interface BestRank {
  /** The best rank before, and the new one. */
  curRank: number;
  hrank: number;
  gold: number;
}
/** The player has reached a new best rank. */
export class ArenaUpChangeEvent extends push<BestRank | undefined>('core.ArenaUpChangeEvent') {}
