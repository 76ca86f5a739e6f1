import { UI_ID_TIMETASK } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, event, push } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { TimetaskData, type TimetaskReply } from './TimetaskData';

/** Asks for the tasks; for others in their place; claims what waits of one. */
export class TimetaskEvent extends event('war.TimetaskEvent') {}
export class TimetaskShXEvent extends event('war.TimetaskShXEvent') {}
export class TimetaskLQEvent extends event<{ id: number }>('war.TimetaskLQEvent') {}
/** A task is done; the tasks are others. */
export class TimetaskWanChEvent extends push<TimetaskReply>('war.TimetaskWanChEvent') {}
export class TimetaskChangeEvent extends push<TimetaskReply>('core.TimetaskChangeEvent') {}

const OTHERS_CAME = 100007 /* 新的委托到了 */;

const TimetaskCommand = command(RmList.WAR_TIMETASKCHAX, {
  body: () => undefined,
  reply: (tasks: TimetaskReply) => TimetaskData.instance.take({ num: 0, ...tasks }),
});

const TimetaskShXCommand = command(RmList.WAR_TIMETASKSHX, {
  body: () => undefined,
  reply(tasks: TimetaskReply) {
    ErrorCode.addCode(OTHERS_CAME);
    TimetaskData.instance.take({ ...tasks, num: TimetaskData.instance.vipNum + 1 });
  },
});

const TimetaskLQCommand = command(RmList.WAR_TIMETASKREWARD, {
  body: ({ id }: TimetaskLQEvent) => ({ id }),
  reply: (_, { id }) => TimetaskData.instance.claimed(id),
});

export class TimetaskChangeCommand {
  execute({ data }: TimetaskChangeEvent): void {
    if (data) TimetaskData.instance.take(data);
  }
}

export const TimetaskController = controller(
  UI_ID_TIMETASK,
  [TimetaskEvent, TimetaskCommand],
  [TimetaskShXEvent, TimetaskShXCommand],
  [TimetaskLQEvent, TimetaskLQCommand],
);
