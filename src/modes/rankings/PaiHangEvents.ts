import { event } from '../../core/mvc/events';

/** Asks for a ranking, either to show it or only to compare levels with its first player. */
export class PaiHangEvent extends event<{ num: number; bool: boolean }>('PaiHangEvent') {}
/** Worships the first player of a ranking. */
export class PaiHangLevelEvent extends event<{ num: number }>('PaiHangLevelEvent') {}
