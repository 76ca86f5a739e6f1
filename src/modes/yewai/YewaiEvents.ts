import { MvcEvent } from '../../core/mvc/events';

/** Asks for the state of the destiny board. */
export class YewaiDestinyEvent extends MvcEvent {
  static override readonly EVENT_ID = 'YewaiDestinyEvent';
}
