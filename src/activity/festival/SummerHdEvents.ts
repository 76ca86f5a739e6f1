import { event } from '../../core/mvc/events';
import type { Guest } from './SummerHdData';

/** Asks for the guests on the beach. Several lanes may be asked for at once. */
export class SummerHdEvent extends event<{ num: number; loc: number }>('SummerHdEvent') {}
/** Turns the summer wheel. */
export class SummerHdRWEvent extends event('SummerHdRWEvent') {}
/** Opens a chest on the beach. */
export class SummerHdRewardEvent extends event<{ chest: Guest }>('SummerHdRewardEvent') {}
