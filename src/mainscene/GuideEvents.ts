import { MvcEvent } from '../core/mvc/events';

/** Tells the server how far the player is in a group of the tutorial. */
export class GuideEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.GuideEvent';
  constructor(
    readonly id: number,
    readonly step: number,
  ) {
    super();
  }
}
