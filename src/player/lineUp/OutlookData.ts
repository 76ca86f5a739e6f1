import { headOf, MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import { CORE } from '../../core/constants';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { RoleData } from '../RoleData';
import { LeaderEvent, OutlookEvent } from './FormationEvents';
import type { Order } from './rules';

/**
 * A team that is this many times as strong is asked for anew: what it gained may help more, or less, than its power
 * says.
 */
const NEW_TEAM_FACTOR = 1.01;

/**
 * How the next fight would end, as the server reckons it. It is asked when the player comes in another order, and again once
 * the team has grown, be it by less than it said. `update` goes up with each answer.
 */
export class OutlookData extends Data.with({ update: 0 }) {
  static get instance(): OutlookData {
    return single(OutlookData);
  }

  /** What was asked, with how much power, and what was missing then. */
  private asked = '';
  private power = 0;
  private lacks?: number;
  /** Whether the fight is worth a try before that is there. */
  isEven = false;

  /** The power that is missing for a team in this order, 0 if it wins; undefined until the server has answered. */
  missing(order: Order): number | undefined {
    const { dungeonId, power, enough } = RoleData.instance;
    const asked = JSON.stringify([dungeonId, enough, order]);
    const there = this.power + (this.lacks ?? 0);
    const holds = this.lacks ? power < Math.min(there, this.power * NEW_TEAM_FACTOR) : power >= there;
    if (asked !== this.asked || !holds) {
      this.asked = asked;
      this.power = power;
      this.lacks = undefined;
      this.isEven = false;
      MvcEventDispatcher.dispatch(CORE, new OutlookEvent({ asked }));
    }
    return this.lacks === undefined ? undefined : Math.max(0, this.power + this.lacks - power);
  }

  /** The next leader on the road, and the calling that helps most against him: 0 until the server has answered. */
  readonly leader = { stage: 0, name: '', calling: 0 };

  /** Asks whom to strengthen against the next leader, once for each. */
  lookAhead(): void {
    const { dungeonId } = RoleData.instance;
    const next = BattleDefinition.instance.list.find(({ id, story_id }) => id >= dungeonId && story_id);
    if (!next || next.id === this.leader.stage) return;
    const foes = unitsOf(MonsterGroupDefinition.instance.find(next.monster_id)?.group_config);
    assign(this.leader, { stage: next.id, name: headOf(foes)?.name, calling: 0 });
    MvcEventDispatcher.dispatch(CORE, new LeaderEvent({ stage: next.id }));
  }
  fillLeader(stage: number, calling: number): void {
    if (stage === this.leader.stage) this.leader.calling = calling;
  }

  /** The server has answered. What was asked for another order no longer counts. */
  fill(asked: string, missing: number, isEven: boolean): void {
    if (asked !== this.asked) return;
    this.lacks = missing;
    this.isEven = isEven;
    this.update++;
  }
}
