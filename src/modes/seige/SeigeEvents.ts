import { MvcEvent } from '../../core/mvc/events';

/** Places a hero in a city's garrison, or takes one away from it. */
export class SeigeStationEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.SeigeStationEvent';
  constructor(
    readonly cityId: number,
    /** 0 for nobody. */
    readonly pid: number,
    readonly pos: number,
    /** Who leaves; 0 for nobody. */
    readonly kickId = 0,
  ) {
    super();
  }
}
