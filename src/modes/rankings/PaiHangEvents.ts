import { event } from '../../core/mvc/events';

/** Asks for a board, to show it or only to know how far ahead its first is. */
export class PaiHangEvent extends event<{ num: number; bool: boolean }>('PaiHangEvent') {}
/** Worships the first of a board. */
export class PaiHangLevelEvent extends event<{ num: number }>('PaiHangLevelEvent') {}
