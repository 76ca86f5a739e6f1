import { event, push } from '../../core/mvc/events';

/** Asks for the player's place in the arena, and for opponents. */
export class ArenaEvent extends event('war.ArenaEvent') {}
/** Asks for the name of the first, and for the player's place. */
export class ArenaPlacesEvent extends event('war.ArenaPlacesEvent') {}
/** Uses all attempts at once against the holder of that place. */
export class ArenaQuickEvent extends event<{ rank: number }>('war.ArenaQuickEvent') {}
/** Asks for the ladder. */
export class ArenaStepEvent extends event('war.ArenaStepEvent') {}
/** Asks for other opponents on the ladder. */
export class ArenaStepRefreshEvent extends event('war.ArenaStepRefreshEvent') {}

export interface BestRank {
  /** The best so far, and now. */
  curRank: number;
  hrank: number;
  gold: number;
}
/** The player has a better place than ever before. */
export class ArenaUpChangeEvent extends push<BestRank | undefined>('core.ArenaUpChangeEvent') {}
