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

/** Asks what a shop sells, and how much of it was bought. */
export class ShopInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.ShopInfoEvent';
  constructor(readonly id: number) {
    super();
  }
}

/** Buys goods for what lies in the bag. */
export class ShopExchangeInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.ShopExchangeInfoEvent';
  constructor(
    readonly shopId: number,
    readonly goodsId: number,
    readonly num: number,
  ) {
    super();
  }
}
