import { event, push } from '../../core/mvc/events';
import type { RightState, TownState } from './SeigeData';

/** Asks for the owners of all towns. */
export class SeigeInfoEvent extends event('war.SeigeInfoEvent') {}
/** Asks for the guards of a town. */
export class SeigeDetailEvent extends event<{ id: number }>('war.SeigeDetailEvent') {}
/** Puts a hero into a town's guard, or takes one out. */
export class SeigeStationEvent extends event<{
  cityId: number;
  /** Id of the new guard. 0 means none. */
  pid: number;
  pos: number;
  /** Id of the hero who leaves the guard. */
  kickId?: number;
}>('war.SeigeStationEvent') {}
/** Fills the free places of a town's guard. */
export class SeigeQuickStationEvent extends event<{ cityId: number; pids: number[] }>('war.SeigeQuickStationEvent') {}
/** Gives a town up. */
export class SeigeGiveUpEvent extends event<{ id: number }>('war.SeigeGiveUpEvent') {}
/** Takes all payments of the towns. */
export class SeigeGetRewardEvent extends event('war.SeigeGetRewardEvent') {}
/** Opens a right for everybody. */
export class SeigeAuthOpenEvent extends event<{ id: number }>('core.SeigeAuthOpenEvent') {}

/** For each town, how many payments wait. */
export class SeigeRewardEvent extends push<Record<string, number>>('core.SeigeRewardEvent') {}
/** Towns that have a new owner or are attacked. */
export class SeigeCityChangeEvent extends push<TownState[]>('core.SeigeCityChangeEvent') {}
/** New states of the rights that owners of capitals can open. */
export class SeigeAuthChangeEvent extends push<RightState | RightState[]>('core.SeigeAuthChangeEvent') {}
