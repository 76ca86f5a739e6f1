import { UI_ID_JIERIHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { type Captions, EventPanel } from '../../widgets/events/EventPanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { JieRiHdEvent, JieRiHdRwEvent } from './JieRiEvents';
import { festivalTime } from './JieRiHd1';
import { JieRiHdData } from './JieRiHdData';
import { JieRitaskDefinition, type JieRitaskVo } from './tables';

/** The tasks of both festivals that count minutes. Their progress comes in seconds. */
const ONLINE = [2, 7];
const isOnline = ({ id }: JieRitaskVo): boolean => ONLINE.includes(id);

function minutesOf({ id, type }: JieRitaskVo): number {
  const { sc, passed } = JieRiHdData.instance.tasksOf(type);
  return Math.floor(((sc[id] ?? 0) + passed.seconds) / 60);
}

/** Texts on the button, by state. The button of a task that isn't done yet does nothing. */
const deeds = { due: 1007511 /* 领取 */, claimed: 1007512 /* 已领取 */, open: 1007513 /* 进行中 */ };

class JieRiHd2Render extends ClaimRow<JieRitaskVo> {
  protected claimOf(task: JieRitaskVo): Claim {
    const { id, type: hall, name, value, reward } = task;
    const { ids, ida, sc } = JieRiHdData.instance.tasksOf(hall);
    const done = isOnline(task) ? minutesOf(task) : (sc[id] ?? 0);
    const state = ida.includes(id) ? 'claimed' : ids.includes(id) ? 'due' : 'open';
    const claim = () => MvcEventDispatcher.dispatch(UI_ID_JIERIHD, new JieRiHdRwEvent({ hall, num: id }));
    const progress = `(${state === 'claimed' ? value : Math.min(done, value)}/${value})`;
    return {
      text: `${name}<font color="#28721a">${progress}</font>`,
      rewards: reward,
      state,
      buttonPlace: deeds[state],
      press: state === 'due' ? claim : undefined,
    };
  }
}

/** A festival's tasks of the day. */
export class JieRiHd2 extends EventPanel<JieRitaskVo> {
  protected picture = 'lanterns';
  protected row = JieRiHd2Render;
  protected override captions: Captions = [1007501 /* 剩余 */];
  protected override timeWords = festivalTime;
  private minutes?: number;
  protected rows = () => JieRitaskDefinition.instance.getAll(this.hall);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(JieRiHdData.instance, ['taskUpdate'], this.update);
  }

  override show(hall?: number): void {
    super.show(hall);
    this.tick(() => this.countMinutes());
    MvcEventDispatcher.dispatch(UI_ID_JIERIHD, new JieRiHdEvent({ hall: this.hall }));
  }

  private countMinutes(): void {
    const task = this.rows().find(isOnline);
    const minutes = task && minutesOf(task);
    if (minutes !== this.minutes) this.update();
    this.minutes = minutes;
  }
}

export const isTaskDue = (hall: number): boolean => JieRiHdData.instance.tasksOf(hall).ids.length > 0;
