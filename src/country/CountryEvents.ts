import { event, push } from '../core/mvc/events';
import type { Trade } from './CountryData';

/** Asks for everything that the map shows. */
export class CountryEvent extends event('core.CountryEvent') {}

/** Takes today's gift. */
export class CountryQiandRwEvent extends event('core.CountryQiandRwEvent') {}

/** Asks for the country's levels. */
export class CountryLvEvent extends event('core.CountryLvEvent') {}
/** Takes the reward of a level. */
export class CountryLvLqEvent extends event<{ num: number }>('core.CountryLvLqEvent') {}

/** Asks for the ranking of givers. */
export class CountryPhEvent extends event('CountryPhEvent') {}

/** Begins a job. `param` is the offer. */
export class CountryWorkEvent extends event<{ workType: Trade; param: number }>('core.CountryWorkEvent') {}
/** Ends a job, which pays if it is done. */
export class CountryWorkRwEvent extends event<{ workType: Trade; param: number }>('core.CountryWorkRwEvent') {}

/** Deals with the happening at a place. `param` is the number of an answer, or 1 to accept and 0 to refuse. */
export class CountryEventEvent extends event<{ pos: number; param: number }>('core.CountryEventEvent') {}

/** Asks how far the trades have come. */
export class CountryJxEvent extends event('core.CountryJxEvent') {}
/** Gives goods to a trade, by stacks of the bag. */
export class CountryJxRWEvent extends event<{ useMap: Record<number, number>; trade: Trade }>('war.CountryJxRWEvent') {}
/** Takes a chest of the trades. */
export class CountryLingQEvent extends event<{ num: number }>('core.CountryLingQEvent') {}

/** Asks how the trial stands. */
export class CountryTrialEvent extends event('core.CountryTrialEvent') {}
/** Opens the box of a beaten foe. */
export class CountryTrialBossAwardEvent extends event<{ id: number }>('core.CountryTrialBossAwardEvent') {}
/** Takes the reward of a chapter. */
export class CountryTrialChapterAwardEvent extends event<{ id: number }>('core.CountryTrialChapterAwardEvent') {}

/** Something happens in the country. */
export class CountryTuiSEvent extends push<{ eventId: number; pos: number; endSec: number }[]>(
  'core.CountryTuiSEvent',
) {}
