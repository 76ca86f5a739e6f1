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
 * When the team is this many times as strong as at the last question, the server is asked again: growth may help more
 * or less than power says.
 */
const NEW_TEAM_FACTOR = 1.01;

/**
 * How the next fight would end. The server works it out, and is asked again when the order changes or the team has
 * grown. `update` goes up with each answer.
 */
export class OutlookData extends Data.with({ update: 0 }) {
  static get instance(): OutlookData {
    return single(OutlookData);
  }

  /** The order that the server was asked about, the team's power then, and the power that was missing. */
  private asked = '';
  private power = 0;
  private lacks?: number;
  /** Whether the fight may go either way although some power is missing. */
  isEven = false;

  /** The power that is missing for a victory in this order, or 0. Undefined until the server has answered. */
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

  /**
   * The next leader on the road, and the calling that helps most against them. `calling` is 0 until the server has
   * answered.
   */
  readonly leader = { stage: 0, name: '', calling: 0 };

  /** Asks once for each leader which calling helps most. */
  lookAhead(): void {
    const { dungeonId } = RoleData.instance;
    const next = BattleDefinition.instance.list.find(({ id, story_id }) => id >= dungeonId && story_id);
    if (!next || next.id === this.leader.stage) return;
    const foes = unitsOf(MonsterGroupDefinition.instance.find(next.monster_id)?.group_config);
    assign(this.leader, { stage: next.id, name: headOf(foes)?.name, calling: 0 });
    MvcEventDispatcher.dispatch(CORE, new LeaderEvent({ stage: next.id }));
  }
  takeLeader(stage: number, calling: number): void {
    if (stage === this.leader.stage) this.leader.calling = calling;
  }

  /** Takes the server's answer, unless the player has changed the order since the question. */
  take(asked: string, missing: number, isEven: boolean): void {
    if (asked !== this.asked) return;
    this.lacks = missing;
    this.isEven = isEven;
    this.update++;
  }
}
