import { event } from '../../core/mvc/events';

/** Asks for one of the first days' rankings. */
export class HDRankingEvent extends event<{ num: number }>('HDRankingEvent') {}
