import { event, push } from '../../core/mvc/events';

/** Asks for the player's place in the arena, and for opponents. */
export class ArenaEvent extends event('war.ArenaEvent') {}
/** Uses all attempts at once against whoever holds that place. */
export class ArenaQuickEvent extends event<{ rank: number }>('war.ArenaQuickEvent') {}
/** Asks for the ladder; for other opponents there. */
export class ArenaStepEvent extends event('war.ArenaStepEvent') {}
export class ArenaStepRefreshEvent extends event('war.ArenaStepRefreshEvent') {}

/** The player has a better place than ever before. */
export interface BestRank {
  /** The best so far, and now. */
  curRank: number;
  hrank: number;
  gold: number;
}
export class ArenaUpChangeEvent extends push<BestRank | undefined>('core.ArenaUpChangeEvent') {}
