import { single } from '../../engine/single';
import { COMMON, CORE } from '../constants';
import { type Feature, features } from '../feature';
import { controller, event, FrontController, type MvcEvent, MvcEventDispatcher } from '../mvc/events';
import { HongDianData } from '../redDots/HongDianData';
import {
  GoodsChangeCommand,
  GoodsChangeEvent,
  HongDianCommand,
  HongDianEvent,
  IconInfoCommand,
  IconInfoEvent,
} from '../redDots/redDotCommands';
import { Codes } from '../text/codes';
import { ErrorCode } from '../text/ErrorCode';
import { TimeInfoCommand, TimeInfoEvent } from '../time/TimeInfoCommand';
import { LoginChlianCommand, LoginErrorCommand, LoginErrorEvent } from './loginCommands';
import { type PushName, pushes } from './pushes';
import { LoginChlianEvent } from './Reconnection';
import { SocketDataProcessEvent, SocketService } from './SocketService';
import { State } from './states';

/** A message that the server has sent unasked. */
class UpdateEvent extends event<{
  data: any;
  /** The push id. */
  command: string;
}>('core.UpdateEvent') {}

/** Hands an answer of the server to the command that has asked, or sends a push on its way. */
class SocketDataProcessCommand {
  execute({ frame: { token, commond, state, data } }: SocketDataProcessEvent): void {
    // By then it has been taken in.
    HongDianData.instance.lookAgain();
    if (state === State.push) {
      MvcEventDispatcher.dispatch(CORE, new UpdateEvent({ data: data.data, command: String(commond) }));
      return;
    }
    if (state === State.unanswered) {
      SocketService.instance.putOff(commond, token);
      return;
    }
    const asked = SocketService.instance.callback(state === State.success, data.data, commond, token);
    if (asked && asked.kind !== 'aside') HongDianData.instance.answers++;
    if (state !== State.failure || !data.data) return;
    const { errorCode } = data.data;
    // A screen that reads something again by itself may hear that it is over since midnight. It shows that; the player
    // hasn't asked, and needs no message.
    if (errorCode === Codes.missing && asked?.kind === 'reading' && asked.isAwaited) return;
    ErrorCode.addCode(errorCode, '', { color: '#ffcc00' });
    // What the player had agreed to is no longer on offer: the window shows what is.
    if (errorCode === Codes.changed && asked?.kind === 'deed') SocketService.instance.readAgain();
  }
}

/** Carries a push to its channel. Those of features that aren't there are dropped. */
class UpdateCommand {
  execute({ data, command }: UpdateEvent): void {
    const row = (pushes as Record<string, readonly [string, PushName]>)[command];
    if (!row) return;
    const [channel, name] = row;
    const Event = everything()
      .map((one) => one.pushes?.[name])
      .find(Boolean);
    if (!Event) return;
    const record = data || {};
    if (typeof record === 'object') record.command = command;
    MvcEventDispatcher.dispatch(channel, new (Event as unknown as new (data: any) => MvcEvent)(record));
  }
}

export const CommonController = controller(COMMON, [SocketDataProcessEvent, SocketDataProcessCommand]);

/** What core itself does for the server's pushes. */
class Own implements Feature {
  core = [
    [UpdateEvent, UpdateCommand],
    [LoginErrorEvent, LoginErrorCommand],
    [LoginChlianEvent, LoginChlianCommand],
    [TimeInfoEvent, TimeInfoCommand],
    [HongDianEvent, HongDianCommand],
    [IconInfoEvent, IconInfoCommand],
    [GoodsChangeEvent, GoodsChangeCommand],
  ] as const;
  pushes = { LoginErrorEvent, HongDianEvent, IconInfoEvent, GoodsChangeEvent };
}

const everything = (): readonly Feature[] => [single(Own), ...features()];

/** Serves the channel that the features share. */
export class CoreController extends FrontController {
  static get instance(): CoreController {
    return single(CoreController);
  }

  constructor() {
    super(CORE);
    for (const { core = [] } of everything()) {
      for (const [event, command] of core) this.addCommand(event.EVENT_ID, command);
    }
  }
}
