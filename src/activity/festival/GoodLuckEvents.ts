import { event } from '../../core/mvc/events';

/** Asks how a game stands. */
export class GoodLuckChaXEvent extends event<{ kind: number }>('GoodLuckChaXEvent') {}
/** Pays for a card. */
export class GoodLuckEvent extends event<{ kind: number }>('GoodLuckEvent') {}
/** Turns one. Which prize it is, only the server knows. */
export class GoodLuckRWEvent extends event<{ kind: number }>('GoodLuckRWEvent') {}
