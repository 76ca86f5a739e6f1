import { COMMON, CORE } from '../constants';
import { command } from '../mvc/command';
import { controller, event, MvcEventDispatcher, PushEvent } from '../mvc/events';
import { HongDianData } from '../redDots/HongDianData';
import { GoodsChangeCommand, HongDianCommand, IconInfoCommand } from '../redDots/redDotCommands';
import { Codes } from '../text/codes';
import { ErrorCode } from '../text/ErrorCode';
import { TimeInfoCommand } from '../time/TimeInfoCommand';
import { LoginChlianCommand, LoginErrorCommand } from './loginCommands';
import { type PushId, pushes } from './pushes';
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
  static readonly event = SocketDataProcessEvent;

  execute({ frame: { token, commond, state, data } }: SocketDataProcessEvent): void {
    // The dots are updated in the next frame, after the message is handled.
    HongDianData.instance.refreshSoon();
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
    if (errorCode === Codes.changed && asked?.kind === 'action') SocketService.instance.readAgain();
  }
}

/** Sends a push to its channel as an event. Pushes that no feature handles are dropped. */
const UpdateCommand = command(UpdateEvent, ({ data, command }) => {
  const row = (pushes as Record<string, readonly [channel: string, event: PushId]>)[command];
  if (!row) return;
  const [channel, id] = row;
  const record = data || {};
  if (typeof record === 'object') record.command = command;
  MvcEventDispatcher.dispatch(channel, new PushEvent(record, id));
});

export const CommonController = controller(COMMON, SocketDataProcessCommand);

/** The commands of core itself on the channel that all features share. */
export const CoreController = controller(
  CORE,
  UpdateCommand,
  LoginErrorCommand,
  LoginChlianCommand,
  TimeInfoCommand,
  HongDianCommand,
  IconInfoCommand,
  GoodsChangeCommand,
);
