import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import type { SummerHdVo } from './tables';

/** A runner on the beach, or a chest that lies there. */
export type Guest = SummerHdVo & {
  /** Runners: lane 1 to 5 from the left, 6 to 10 from the right. Chests have places behind those. */
  location: number;
  /** When the guest is gone, by the server's clock. */
  endTime: number;
  /** Health of a runner who is hurt. */
  hp?: number;
  maxHp?: number;
};

export const LANES = 5;
export const isRunner = ({ type }: Guest): boolean => type <= 2;
export const laneOf = ({ location }: Guest): number => (location - 1) % LANES;
export const isFromRight = ({ location }: Guest): boolean => location > LANES;

/**
 * The summer event. `update` goes up when the beach has changed, `cDupdate` when the player has paid for that, `buzhNum` with
 * the tries, `lingQupdate` with the wheel.
 */
export class SummerHdData extends Data.with({
  hd_item1: 0,
  hd_item2: 0,
  hd_item3: 0,
  hd_item4: 0,
  hd_item5: 0,
  hd_zhuanpan: 0,
  update: 0,
  cDupdate: 0,
  buzhNum: 0,
  lingQupdate: 0,
}) {
  static get instance(): SummerHdData {
    return single(SummerHdData);
  }

  list: Guest[] = [];
  /** When the next try is back, by the server's clock. */
  nextTry = 0;
  /** What the wheel has won, until it was shown. */
  shopId = 0;

  /** Adds guests, and removes those whose places they take. */
  take(guests: Guest[]): void {
    this.list = [
      ...this.list.filter(({ location }) => !guests.some((guest) => guest.location === location)),
      ...guests,
    ];
    this.update++;
  }
  leave({ location, groupID }: Guest): void {
    this.list = this.list.filter((guest) => guest.location !== location || guest.groupID !== groupID);
    this.update++;
  }
}
