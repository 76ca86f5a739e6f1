import type { Answer, Sent } from '../../../server/contract';
import type { RequestModel, RmList } from '../net/RmList';
import { SocketService } from '../net/SocketService';
import type { CommandClass, MvcEvent } from './events';

/** What the server tells of the player whom it has let in. */
export type LoginReply = Answer<(typeof RmList)['CMD_LOGIN']['command']>;

interface Exchange<E extends MvcEvent, S, R> {
  /** Parameters of the request; an empty record if left out, and none at all where the function gives undefined. */
  body?: (event: E) => S;
  /** Called with the answer once the server has done it. */
  reply?: (data: R, event: E) => void;
  /** Called when the server has refused. The player has been told why by then. */
  refused?: (error: { errorCode?: number } | undefined, event: E) => void;
  /** For batches: a request that comes too soon after an equal one is sent a little later, and not dropped. */
  inTurn?: boolean;
  /** For batches: drops a request if an equal one is on its way or waits for its turn. */
  once?: boolean;
}

/**
 * A command that sends one request for one event:
 *
 *     const EmailDelInfoCommand = command(RmList.WAR_EMAILDEL, {
 *       body: ({ emailIdList }: EmailDelInfoEvent) => ({ emailIdList }),
 *       reply: ({ emailList = [] }) => emailList.forEach((id) => EmailData.instance.delEmail(id)),
 *     });
 *
 * Name the event's class once, in the first function; the others know it then. What the server takes and answers is
 * known from its handler. Lists and records that are empty may be missing in an answer.
 *
 * A deed is done once, however long the answer takes. Until it has come the player can tap nothing, and a second request
 * that code sends by itself is dropped.
 *
 * Where the request depends on the event, give a function in its place:
 * `command(({ all }: EquipUpEvent) => (all ? RmList.EQUIP_UP_ALL : RmList.EQUIP_UP), …)`. It may also give undefined, and
 * nothing is sent. What a reply and a push have in common is a function that both call.
 */
export function command<E extends MvcEvent, Id extends number>(
  request: RequestModel<Id> | ((event: E) => RequestModel<Id> | undefined),
  { body, reply, refused, inTurn, once }: Exchange<E, Sent<Id>, Answer<Id>> = {},
): CommandClass<E> {
  return class {
    execute(event: E): void {
      const model = typeof request === 'function' ? request(event) : request;
      const service = SocketService.instance;
      if (!model) return;
      const sent = body ? body(event) : {};
      if (inTurn ? once && service.isAsking(model, sent) : service.owes(model)) return;
      const heard = (ok: boolean, data: any) => (ok ? reply : refused)?.(data, event);
      if (inTurn) service.sendInTurn(model, sent, heard);
      else service.send(model, sent, heard);
    }
  };
}
