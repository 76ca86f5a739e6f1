import { event, push } from '../../core/mvc/events';

/** Asks for the beast's state. */
export class YearShouEvent extends event('war.YearShouEvent') {}
/** Throws a cracker of a kind. */
export class YearShouEvent1 extends event<{ num: number }>('YearShouEvent1') {}
/** Asks for the players with the most damage. */
export class YearShouPHEvent extends event('YearShouPHEvent') {}
/** Opens the chest with this id, for a number of beasts driven off. */
export class YearShouRwEvent extends event<{ num: number }>('core.YearShouRwEvent') {}
/** New totals of crackers. */
export class YearShouChangeEvent extends push<{ type: string; number: number }[]>('core.YearShouChangeEvent') {}
/** A player has driven a beast off, which has left something. */
export class YearShouChangeEvent1 extends push<string[]>('core.YearShouChangeEvent1') {}
