import { CORE } from '../../core/constants';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { single } from '../../engine/single';
import { RoleData } from '../RoleData';
import { OutlookEvent } from './FormationEvents';
import type { Order } from './rules';

/**
 * How the next fight would end, as the server reckons it. It is asked when the player comes in another order, and again once
 * the team has grown as much as it said. `update` goes up with each answer.
 */
export class OutlookData extends Data.with({ update: 0 }) {
  static get instance(): OutlookData {
    return single(OutlookData);
  }

  /** What was asked, with how much power, and what was missing then. */
  private asked = '';
  private power = 0;
  private lacks?: number;

  /** The power that is missing for a team in this order, 0 if it wins; undefined until the server has answered. */
  missing(order: Order): number | undefined {
    const { dungeonId, power, enough } = RoleData.instance;
    const asked = JSON.stringify([dungeonId, enough, order]);
    const there = this.power + (this.lacks ?? 0);
    const holds = this.lacks ? power < there : power >= there;
    if (asked !== this.asked || !holds) {
      this.asked = asked;
      this.power = power;
      this.lacks = undefined;
      MvcEventDispatcher.dispatch(CORE, new OutlookEvent({ asked }));
    }
    return this.lacks === undefined ? undefined : Math.max(0, this.power + this.lacks - power);
  }

  /** The server has answered. What was asked for another order no longer counts. */
  fill(asked: string, missing: number): void {
    if (asked !== this.asked) return;
    this.lacks = missing;
    this.update++;
  }
}
