import { event } from '../../core/mvc/events';

/** Asks how a game stands. */
export class GoodLuckChaXEvent extends event<{ kind: number }>('GoodLuckChaXEvent') {}
/** Pays for a card. */
export class GoodLuckEvent extends event<{ kind: number }>('GoodLuckEvent') {}
/** Turns a card. Only the server knows the prize. */
export class GoodLuckRWEvent extends event<{ kind: number }>('GoodLuckRWEvent') {}
