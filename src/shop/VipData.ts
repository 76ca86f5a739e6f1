import type { VipVo } from '../config/tables/VipDefinition';
import { VipPowerDefinition, type VipPowerVo } from '../config/tables/VipPowerDefinition';
import { UI_ID_VIP } from '../core/constants';
import { Data } from '../core/mvc/data';
import { MvcEventDispatcher } from '../core/mvc/events';
import { single } from '../engine/single';
import { VipNumInfoEvent } from './VipEvents';

/** The player's VIP level and what it brings. */
export class VipData extends Data.with({ update: 0 }) {
  static get instance(): VipData {
    return single(VipData);
  }

  /** The levels and the privileges, once their tables are read. */
  list: VipVo[] = [];
  list2: VipPowerVo[] = [];
  /** The row of the player's level, and the experience gathered so far, once the server has told of them. */
  Vip?: VipVo & { exp: number };
  /** All experience so far. */
  vipExp = 0;
  /** The player has looked at the VIP window in this run. */
  bol = false;
  /** By privilege, the attempts that were used and bought today; those that the server has told of. */
  timesList: Record<number, [used: number, bought: number] | undefined> = {};

  /** Asks the server for the attempts of some kinds. */
  reqNum(ids: number[]): void {
    MvcEventDispatcher.dispatch(UI_ID_VIP, new VipNumInfoEvent(ids));
  }

  /** How many more attempts the player may buy today; none before the server has told of them. */
  getMaxBuyTimes(id: number): number {
    const times = this.timesList[id];
    return times ? (VipPowerDefinition.instance.list[id]?.timesAll ?? 0) - times[1] : 0;
  }
}
