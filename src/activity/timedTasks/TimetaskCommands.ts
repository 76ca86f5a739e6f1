/*
 * Ties the task window's events to server requests and puts each reply into TimetaskData, whose
 * counter then tells the views.
 */
import { UI_ID_TIMETASK } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { TimetaskData, type TimetaskReply } from './TimetaskData';
import { TimetaskChangeEvent, TimetaskEvent, TimetaskLQEvent, TimetaskShXEvent } from './TimetaskEvents';

const OTHERS_CAME = 100007 /* 新的委托到了 */;

/**
 * A reply without num counts as 0 changes; otherwise setTasks would keep the old count.
 */
const TimetaskCommand = command(TimetaskEvent, RmList.WAR_TIMETASKCHAX, {
  body: () => undefined,
  reply: (tasks: TimetaskReply) => TimetaskData.instance.setTasks({ num: 0, ...tasks }),
});

const TimetaskShXCommand = command(TimetaskShXEvent, RmList.WAR_TIMETASKSHX, {
  body: () => undefined,
  reply(tasks: TimetaskReply) {
    ErrorCode.addCode(OTHERS_CAME);
    // num comes after the spread, so the client's own count wins: 2 becomes 3.
    TimetaskData.instance.setTasks({ ...tasks, num: TimetaskData.instance.vipNum + 1 });
  },
});

const TimetaskLQCommand = command(TimetaskLQEvent, RmList.WAR_TIMETASKREWARD, {
  body: ({ id }) => ({ id }),
  // Uses the id from the request, not the reply.
  reply: (_, { id }) => TimetaskData.instance.claimed(id),
  inTurn: true,
});

/**
 * Without num, the count stays; lists left out become empty.
 */
export const TimetaskChangeCommand = command(TimetaskChangeEvent, ({ data }) => {
  if (data) TimetaskData.instance.setTasks(data);
});

export const TimetaskController = controller(UI_ID_TIMETASK, TimetaskCommand, TimetaskShXCommand, TimetaskLQCommand);
