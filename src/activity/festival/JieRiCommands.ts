import { HallKinds, Halls } from '../../config/halls';
import { fly } from '../../config/showGain';
import { Tuning } from '../../config/tuning';
import { UI_ID_JIERIHD } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, type EventClass } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ActivityData } from '../hub/ActivityData';
import { JieRiDrawEvent, JieRiHdChangeEvent, JieRiHdChangeEvent1, JieRiHdEvent, JieRiHdRwEvent } from './JieRiEvents';
import { JieRiHdData } from './JieRiHdData';
import { JieRitaskDefinition } from './tables';

/** Wheels that players spin for gold, by the kind of their event: the request, and the number of their price. */
export const wheels = {
  [HallKinds.newYearWheel]: { spin: RmList.WAR_ZHUANPANONE, price: Tuning.festivalSpins[0] },
  [HallKinds.lanternWheel]: { spin: RmList.WAR_ZHUANPANTWO, price: Tuning.festivalSpins[1] },
  [HallKinds.flowerWheel]: { spin: RmList.WAR_ZHUANPANTHERE, price: Tuning.festivalSpins[2] },
  [HallKinds.moonWheel]: { spin: RmList.WAR_ZHUANPANFOUR, price: Tuning.festivalSpins[3] },
  64: { spin: RmList.WAR_RBZHUANPANONE, price: Tuning.seasonSpins[0] },
  65: { spin: RmList.WAR_RBZHUANPANTWO, price: Tuning.seasonSpins[1] },
  66: { spin: RmList.WAR_RBZHUANPANTHERE, price: Tuning.seasonSpins[2] },
  67: { spin: RmList.WAR_RBZHUANPANFOUR, price: Tuning.seasonSpins[3] },
};
export type WheelKind = keyof typeof wheels;

const JieRiDrawCommand = command(JieRiDrawEvent, ({ kind }) => wheels[kind].spin, {
  reply(won, { hall }) {
    if (!Array.isArray(won)) return;
    const record = ActivityData.instance.actList[hall];
    if (record) record.useCnt = (record.useCnt ?? 0) + 1;
    JieRiHdData.instance.rewards = won;
    JieRiHdData.instance.spinUpdate++;
  },
});

const JieRiHdCommand = command(
  JieRiHdEvent,
  ({ hall }) => (hall === Halls.festivalTasks ? RmList.WAR_JIERITASK : RmList.WAR_JIERITASKTWO),
  {
    reply: (tasks, { hall }) => tasks && JieRiHdData.instance.setTasks(hall, tasks),
  },
);

const JieRiHdRwCommand = command(
  JieRiHdRwEvent,
  ({ hall }) => (hall === Halls.festivalTasks ? RmList.WAR_JIERITASKREWARD : RmList.WAR_JIERITASKRWTWO),
  {
    body: ({ num }) => ({ id: num }),
    reply(_, { hall, num }) {
      JieRiHdData.instance.claimed(hall, num);
      fly(JieRitaskDefinition.instance.getVo(num).reward);
    },
    inTurn: true,
  },
);

const taking = (Event: EventClass<JieRiHdChangeEvent>, hall: number) =>
  command(Event, ({ data }) => {
    JieRiHdData.instance.setTasks(hall, data);
  });
export const JieRiHdChangeCommand = taking(JieRiHdChangeEvent, Halls.festivalTasks);
export const JieRiHdChangeCommand1 = taking(JieRiHdChangeEvent1, Halls.festivalErrands);

export const JieRiHdController = controller(UI_ID_JIERIHD, JieRiDrawCommand, JieRiHdCommand, JieRiHdRwCommand);
