import { Data } from '../../core/mvc/data';
import { RunningTime } from '../../core/time/RunningTime';
import { listOf } from '../../core/util/listOf';
import { single } from '../../engine/single';

/**
 * A festival's tasks of the day, by number: those that can be claimed, those that were claimed, and the progress of
 * each.
 */
export interface ToldTasks {
  ids: number[];
  ida: number[];
  sc: Record<number, number>;
}

interface KnownTasks extends ToldTasks {
  /** The time since the server has sent the tasks. */
  passed: RunningTime;
}

function noTasks(): KnownTasks {
  const passed = new RunningTime('up');
  passed.seconds = 0;
  return { ids: [], ida: [], sc: {}, passed };
}

/** Festivals: the prizes of the last spin, and the tasks. `spinUpdate` goes up with spins, `taskUpdate` with tasks. */
export class JieRiHdData extends Data.with({ spinUpdate: 0, taskUpdate: 0 }) {
  static get instance(): JieRiHdData {
    return single(JieRiHdData);
  }

  /** Goods that were won and not shown yet. */
  rewards: number[] = [];
  private sets: Record<number, KnownTasks> = {};

  tasksOf(hall: number): KnownTasks {
    return this.sets[hall] ?? noTasks();
  }

  setTasks(hall: number, { ids, ida, sc }: Partial<ToldTasks>): void {
    this.sets[hall] = { ...noTasks(), ids: listOf(ids), ida: listOf(ida), sc: { ...sc } };
    this.taskUpdate++;
  }

  claimed(hall: number, task: number): void {
    const { ids, ida, ...rest } = this.tasksOf(hall);
    this.sets[hall] = { ids: ids.filter((id) => id !== task), ida: [...new Set([...ida, task])], ...rest };
    this.taskUpdate++;
  }
}
