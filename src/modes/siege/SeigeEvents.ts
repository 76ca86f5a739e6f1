import { event, push } from '../../core/mvc/events';
import type { RightState, TownState } from './SeigeData';

/** Asks for the owners of all towns. */
export class SeigeInfoEvent extends event('war.SeigeInfoEvent') {}
/** Asks who defends a town. */
export class SeigeDetailEvent extends event<{ id: number }>('war.SeigeDetailEvent') {}
/** Places a hero in a city's garrison, or takes one away from it. */
export class SeigeStationEvent extends event<{
  cityId: number;
  /** 0 for nobody. */
  pid: number;
  pos: number;
  /** The hero who leaves, if anybody does. */
  kickId?: number;
}>('war.SeigeStationEvent') {}
/** Heroes take the free places. */
export class SeigeQuickStationEvent extends event<{ cityId: number; pids: number[] }>('war.SeigeQuickStationEvent') {}
/** Gives a town up. */
export class SeigeGiveUpEvent extends event<{ id: number }>('war.SeigeGiveUpEvent') {}
/** Takes what the towns have paid. */
export class SeigeGetRewardEvent extends event('war.SeigeGetRewardEvent') {}
/** Opens a right for everybody. */
export class SeigeAuthOpenEvent extends event<{ id: number }>('core.SeigeAuthOpenEvent') {}

/** Tells for each town how many payments wait. */
export class SeigeRewardEvent extends push<Record<string, number>>('core.SeigeRewardEvent') {}
/** Towns that have changed hands, or are attacked. */
export class SeigeCityChangeEvent extends push<TownState[]>('core.SeigeCityChangeEvent') {}
/** Tells how the rights stand that a capital's holder can open. */
export class SeigeAuthChangeEvent extends push<RightState | RightState[]>('core.SeigeAuthChangeEvent') {}
