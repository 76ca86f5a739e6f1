import { MvcEvent } from '../core/mvc/events';

/** Asks how many attempts of some kinds were used and bought today. */
export class VipNumInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.VipNumInfoEvent';
  constructor(readonly ids: number[]) {
    super();
  }
}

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
