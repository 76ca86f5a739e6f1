import { UI_ID_JIERIHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { EventPanel } from '../../widgets/events/EventPanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';

import { JieRiHdEvent, JieRiHdRwEvent } from './JieRiEvents';

import { JieRiHdData } from './JieRiHdData';
import { JieRitaskDefinition, type JieRitaskVo } from './tables';

/** The task that counts minutes, in both festivals; its progress is in seconds. */
const ONLINE = [2, 7];
const isOnline = ({ id }: JieRitaskVo): boolean => ONLINE.includes(id);

class TaskRow extends ClaimRow<JieRitaskVo> {
  protected claimOf(task: JieRitaskVo): Claim {
    const { id, type: hall, name, value, reward } = task;
    const { ids, ida, sc } = JieRiHdData.instance.tasksOf(hall);
    const done = Math.floor((sc[id] ?? 0) / (isOnline(task) ? 60 : 1));
    const state = ida.includes(id) ? 'claimed' : ids.includes(id) ? 'due' : 'closed';
    return {
      text: name,
      rewards: reward,
      now: state === 'claimed' ? value : Math.min(done, value),
      goal: value,
      state,
      deed: state === 'closed' ? 1007513 /* 进行中 */ : undefined,
      press: () => MvcEventDispatcher.dispatch(UI_ID_JIERIHD, new JieRiHdRwEvent({ hall, num: id })),
    };
  }
}

/** A festival's tasks of the day. The minutes go on while somebody looks. */
export class JieRiHd2 extends EventPanel<JieRitaskVo> {
  protected picture = 'lanterns';
  protected row = TaskRow;
  protected rows = () => JieRitaskDefinition.instance.getAll(this.hall);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(JieRiHdData.instance, ['taskUpdate'], () => this.update());
  }

  override show(hall?: number): void {
    super.show(hall);
    this.tick(() => this.countSecond());
    MvcEventDispatcher.dispatch(UI_ID_JIERIHD, new JieRiHdEvent({ hall: this.hall }));
  }

  private countSecond(): void {
    const task = this.rows().find(isOnline);
    if (!task) return;
    const { sc } = JieRiHdData.instance.tasksOf(this.hall);
    sc[task.id] = (sc[task.id] ?? 0) + 1;
    if (sc[task.id] % 60 === 0) this.update();
  }
}

export const isTaskDue = (hall: number): boolean => JieRiHdData.instance.tasksOf(hall).ids.length > 0;
