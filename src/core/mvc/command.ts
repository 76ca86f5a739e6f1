import type { Answer, Sent } from '../../../server/contract';
import { RequestModel, type RmList } from '../net/RmList';
import { SocketService } from '../net/SocketService';
import type { CommandClass, EventClass, MvcEvent } from './events';

/** The server's answer to a login. It describes the player. */
export type LoginReply = Answer<(typeof RmList)['CMD_LOGIN']['command']>;

interface Exchange<E extends MvcEvent, S, R> {
  /**
   * Returns the parameters of the request. Without this function, the request has an empty record. If the function
   * returns undefined, the request has no parameters.
   */
  body?: (event: E) => S;
  /** Called with the server's answer when the request has succeeded. */
  reply?: (data: R, event: E) => void;
  /** Called when the server has refused the request. The player has already seen why. */
  refused?: (error: { errorCode?: number } | undefined, event: E) => void;
  /**
   * For requests that are sent in series. If one comes too soon after the last one with the same id, it is sent a
   * little later instead of being dropped.
   */
  inTurn?: boolean;
  /** For requests that are sent in series. Drops a request if an equal one is already sent or queued. */
  once?: boolean;
}

/**
 * A command that sends one request for one event:
 *
 *     const EmailDelInfoCommand = command(EmailDelInfoEvent, RmList.WAR_EMAILDEL, {
 *       body: ({ emailIdList }) => ({ emailIdList }),
 *       reply: ({ emailList = [] }) => emailList.forEach((id) => EmailData.instance.delEmail(id)),
 *     });
 *
 * The types of the request and its answer come from the server's handler. The server may leave out empty lists and
 * records in an answer.
 *
 * Until a request that changes something is answered, taps are ignored, and a second one with the same id is dropped.
 *
 * A function can choose the request by the event:
 * `command(EquipUpEvent, ({ all }) => (all ? RmList.EQUIP_UP_ALL : RmList.EQUIP_UP), …)`. If it returns undefined,
 * nothing is sent. So a command can also be plain code: `command(GongGaoChangeEvent, ({ data }) => { … })`.
 */
export function command<E extends MvcEvent>(event: EventClass<E>, run: (event: E) => void): CommandClass<E>;
export function command<E extends MvcEvent, Id extends number>(
  event: EventClass<E>,
  request: RequestModel<Id> | ((event: E) => RequestModel<Id> | undefined),
  exchange?: Exchange<E, Sent<Id>, Answer<Id>>,
): CommandClass<E>;
export function command<E extends MvcEvent, Id extends number>(
  event: EventClass<E>,
  request: RequestModel<Id> | ((event: E) => unknown),
  { body, reply, refused, inTurn, once }: Exchange<E, Sent<Id>, Answer<Id>> = {},
): CommandClass<E> {
  return class {
    static readonly event = event;
    execute(event: E): void {
      const model = typeof request === 'function' ? request(event) : request;
      const service = SocketService.instance;
      if (!(model instanceof RequestModel)) return;
      const sent = body ? body(event) : {};
      if (inTurn ? once && service.isAsking(model, sent) : service.isPending(model)) return;
      const heard = (ok: boolean, data: any) => (ok ? reply : refused)?.(data, event);
      if (inTurn) service.sendInTurn(model, sent, heard);
      else service.send(model, sent, heard);
    }
  };
}
