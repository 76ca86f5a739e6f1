import { MvcEvent } from '../core/mvc/events';

/** Orders goods that cost money. */
export class ActivityPayEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ActivityPayEvent';
  constructor(
    readonly shopId: number,
    readonly goodsId: number,
  ) {
    super();
  }
}
