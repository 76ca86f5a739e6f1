import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { ActivityData } from '../hub/ActivityData';
import { TimetaskDefinition, type TimetaskVo } from './tables';

/** The tasks as the server sends them. */
export interface TimetaskReply {
  ids?: (number | Partial<TimetaskVo>)[];
  /** First rewards that were claimed, and those that can be claimed. Then the same for second rewards. */
  lid?: number[];
  rid?: number[];
  mid?: number[];
  rmdIds?: number[];
  reward?: Record<number, string>;
  /** Progress of each task, and the value from which it counts. */
  ll?: Record<number, number>;
  l?: Record<number, number>;
  /** How often the player has changed the tasks. */
  num?: number;
}

/** Tasks that last for a day. Each has a reward for everybody, and a second one for players who have recharged. */
export class TimetaskData extends Data.with({ update: 0 }) {
  static get instance(): TimetaskData {
    return single(TimetaskData);
  }

  titles: TimetaskVo[] = [];
  /** First rewards that can be claimed, and those that were claimed. Then the same for second rewards. */
  rewardId: number[] = [];
  rewardIds: number[] = [];
  rewardId1: number[] = [];
  rewardIds1: number[] = [];
  rewards: Record<number, string> = {};
  jindut: Record<number, number> = {};
  jindutNum: Record<number, number> = {};
  /** How often the player has changed the tasks. */
  vipNum = 0;

  setTasks({
    ids = [],
    lid = [],
    rid = [],
    mid = [],
    rmdIds = [],
    reward = {},
    ll = {},
    l = {},
    num,
  }: TimetaskReply): void {
    this.titles = ids.map((task) => {
      const id = typeof task === 'number' ? task : task.id!;
      return Object.assign(TimetaskDefinition.instance.getVo(id), typeof task === 'number' ? {} : task);
    });
    assign(this, { rewardId: [...rid], rewardIds: [...lid], rewardId1: [...rmdIds], rewardIds1: [...mid] });
    assign(this, { rewards: reward, jindut: ll, jindutNum: l, vipNum: num ?? this.vipNum });
    this.update++;
  }

  /** Marks all rewards of a task as claimed. */
  claimed(id: number): void {
    const pairs = [
      [this.rewardId, this.rewardIds],
      [this.rewardId1, this.rewardIds1],
    ];
    for (const [due, had] of pairs) {
      const at = due.indexOf(id);
      if (at < 0) continue;
      due.splice(at, 1);
      if (!had.includes(id)) had.push(id);
    }
    this.update++;
  }

  /** Milliseconds until the event ends; 0 while it isn't on. */
  get left(): number {
    return timeLeft(ActivityData.instance.actList[Halls.timedTasks]?.endTime);
  }

  isDue(id: number): boolean {
    return this.rewardId.includes(id) || (this.rewardId1.includes(id) && this.rewardIds.includes(id));
  }
  setNote(): boolean {
    return this.titles.some(({ id }) => this.isDue(id));
  }
}
