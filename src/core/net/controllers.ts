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
  /** Id of the push. */
  command: string;
}>('core.UpdateEvent') {}

/** Gives an answer of the server to the command that has asked, or passes on a push. */
class SocketDataProcessCommand {
  execute({ frame: { token, commond, state, data } }: SocketDataProcessEvent): void {
    // The dots are updated in the next frame, after the message is handled.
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
    if (state !== State.failure || !data.data) return;
    const { errorCode } = data.data;
    // A screen may repeat a request at midnight for something that has just ended. The player hasn't asked for this, so
    // no message is shown.
    if (errorCode === Codes.missing && asked?.kind === 'reading' && asked.isAwaited) return;
    ErrorCode.addCode(errorCode, '', { color: '#ffcc00' });
    // The offer has changed since the player saw it. The window reads it again.
    if (errorCode === Codes.changed && asked?.kind === 'deed') SocketService.instance.readAgain();
  }
}

/** Sends a push to its channel as an event. Pushes that no feature handles are dropped. */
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

/** The commands and pushes that core handles itself, in the form of a feature. */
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

/** Handles the events of the channel that all features share. */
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
