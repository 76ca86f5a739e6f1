import { Data } from '../core/mvc/data';
import { ServerClock } from '../core/time/ServerClock';
import { single } from '../engine/single';

export class ShopData extends Data.with({ update: 0 }) {
  static get instance(): ShopData {
    return single(ShopData);
  }

  /** Goods and their shop that wait for the channel's leave to be paid; 0 for none. */
  buyId = 0;
  buyType = 0;
  /** Amount of the running activity's own currency. */
  value = 0;
  ploy_res1 = 0;

  /** The server clock in milliseconds since 1970; 0 before its first answer. */
  get mvcTime(): number {
    return ServerClock.instance.mvcTime;
  }
  set mvcTime(now: number) {
    ServerClock.instance.mvcTime = now;
  }
}
