import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import type { SummerHdVo } from './tables';

/** A runner on the beach, or a chest that lies there. */
export type Guest = SummerHdVo & {
  /**
   * Lanes 1 to 5 are for runners from the left, and 6 to 10 for those from the right. Higher numbers are the places of
   * chests.
   */
  location: number;
  /** Milliseconds until the guest leaves. They pass while the player looks at the beach. */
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
 * The summer event. `update` goes up when the beach has changed, `cDupdate` when the player has paid for a new beach,
 * `buzhNum` with the tries, `lingQupdate` with the wheel.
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
  /** When the player gets the next try, by the server's clock. 0 until the server has told it. */
  nextTry = 0;
  /** The prize of the wheel, until it is shown. */
  shopId = 0;

  /** Adds guests, and removes those whose places they take. */
  setGuests(guests: Guest[]): void {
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
