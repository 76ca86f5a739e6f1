import { event, push } from '../../core/mvc/events';
import type { Id } from './CountryWarData';

/** Asks for the map: the countries and their matches. */
export class CountryWarEvent extends event('war.CountryWarEvent') {}

/** Signs up. */
export class CountryWarSignEvent extends event('war.CountryWarSignEvent') {}
/** Draws another number for the player. The smallest number fights first. */
export class CountryWarSeqEvent extends event('war.CountryWarSeqEvent') {}

/** Asks who has signed up for a country. */
export class CountryWarCountryInfoEvent extends event<{ id: Id }>('war.CountryWarCountryInfoEvent') {}
/** Asks for the duels of a match. */
export class CountryWarGameEvent extends event<{ id: Id }>('war.CountryWarGameEvent') {}

/** Asks for the duel that the replay has come to. */
export class CountryWarReportEvent extends event('war.CountryWarReportEvent') {}

/** Asks who has dealt the most damage. */
export class CountryWarRankEvent extends event('war.CountryWarRankEvent') {}
/** Asks who is in the hall of fame. */
export class CountryWarHallEvent extends event('war.CountryWarHallEvent') {}
/** Asks which countries have won the most. */
export class CountryWarPeakEvent extends event('war.CountryWarPeakEvent') {}

/** Likes the player `likePid`. */
export class CountryWarLikeEvent extends event('war.CountryWarLikeEvent') {}

/** The player's own number, and the likes that are left. */
export class CountryWarSeqChangeEvent extends push<{ seqNum: number; like: number }>('core.CountryWarSeqChangeEvent') {}
/** The war has come to another stage. */
export class CountryWarStateChangeEvent extends push<{ stage: number }>('core.CountryWarStateChangeEvent') {}
