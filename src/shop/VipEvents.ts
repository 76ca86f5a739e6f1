import { MvcEvent } from '../core/mvc/events';

/** Buys attempts of a kind, by the id of their privilege. */
export class VipBuyNumInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.VipBuyNumInfoEvent';
  constructor(
    readonly id: number,
    readonly num: number,
  ) {
    super();
  }
}
