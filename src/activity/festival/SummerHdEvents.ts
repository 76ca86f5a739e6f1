import { event } from '../../core/mvc/events';
import type { Guest } from './SummerHdData';

/** Asks for the guests on the beach. Several such requests may be under way, one for each lane. */
export class SummerHdEvent extends event<{ num: number; loc: number }>('SummerHdEvent') {}
/** Turns the summer wheel. */
export class SummerHdRWEvent extends event('SummerHdRWEvent') {}
/** Opens a chest on the beach. */
export class SummerHdRewardEvent extends event<{ chest: Guest }>('SummerHdRewardEvent') {}
