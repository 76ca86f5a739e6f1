import { event, push } from '../../core/mvc/events';

/** Asks how the player stands in the preliminary. */
export class CrossServiceEvent extends event('war.CrossServiceEvent') {}
/** Asks for the preliminary's ranking. */
export class CrossRankEvent extends event('war.CrossRankEvent') {}

/** Draws an opponent. */
export class CrossMatchEvent extends event('war.CrossMatchEvent') {}

/** Opens a box. */
export class CrossDrawBoxEvent extends event<{ idx: number }>('war.CrossDrawBoxEvent') {}

/** Asks for the bracket of the final. */
export class CrossFinalEvent extends event('war.CrossFinalEvent') {}

/** Asks for the state of a fight in the final. */
export class CrossWatchEvent extends event<{ atk: number; def: number; round: number }>('war.CrossWatchEvent') {}

/** Bets tickets on one player of the fight. */
export class CrossGuessEvent extends event<{ atk: number; def: number; guessPid: number; guessNum: number }>(
  'war.CrossGuessEvent',
) {}

/** Watches the fight. */
export class CrossWatchWarEvent extends event<{ atk: number; def: number }>('war.CrossWatchWarEvent') {}

/** The server tells whether the final is on. */
export class CrossStateChangeEvent extends push<unknown>('core.CrossStateChangeEvent') {}
