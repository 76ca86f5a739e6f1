import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { ActivityData } from '../hub/ActivityData';
import { TimetaskDefinition, type TimetaskVo } from './tables';

/** What the server tells of the tasks. */
export interface TimetaskReply {
  ids?: (number | Partial<TimetaskVo>)[];
  /** First rewards that were claimed, and that wait; then the second ones. */
  lid?: number[];
  rid?: number[];
  mid?: number[];
  rmdIds?: number[];
  reward?: Record<number, string>;
  /** Progress of each task, and what its goal is counted from. */
  ll?: Record<number, number>;
  l?: Record<number, number>;
  /** Changes of tasks so far. */
  num?: number;
}

/** Tasks that are there for a day, with two rewards each: one for everybody, one for who has recharged. */
export class TimetaskData extends Data.with({ update: 0 }) {
  static get instance(): TimetaskData {
    return single(TimetaskData);
  }

  titles: TimetaskVo[] = [];
  /** First rewards that wait and that were claimed, and the second ones. */
  rewardId: number[] = [];
  rewardIds: number[] = [];
  rewardId1: number[] = [];
  rewardIds1: number[] = [];
  rewards: Record<number, string> = {};
  jindut: Record<number, number> = {};
  jindutNum: Record<number, number> = {};
  /** Changes of tasks so far. */
  vipNum = 0;

  take({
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

  /** All that waited of a task was claimed. */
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

  /** Time until the event ends, in milliseconds; 0 while it isn't on. */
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
