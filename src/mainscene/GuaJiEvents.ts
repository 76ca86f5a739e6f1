import { MvcEvent } from '../core/mvc/events';

/** Claims idle rewards for gold. */
export class GuaJiRwLqEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.GuaJiRwLqEvent ';
}
