import { event } from '../../core/mvc/events';

/** Asks how far the player is. */
export class ChinaHdEvent extends event('ChinaHdEvent') {}
/** Takes the rewards of the highest layer once more. */
export class ChinaHdRWEvent extends event('ChinaHdRWEvent') {}
/** Turns a card for the next fight. */
export class ChinaHdFPZEvent extends event('ChinaHdFPZEvent') {}
/** Asks for the ranking. */
export class ChinaHdPHEvent extends event('ChinaHdPHEvent') {}
