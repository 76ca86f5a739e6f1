import type { Sent, Told } from '../server/contract';
import type { Connection } from '../server/core/connection';
import { type Reply, State } from '../server/core/protocol';
import { Refusal } from '../server/core/refusal';
import type { GameServer } from '../server/server';
import { encodeRequest } from '../src/core/net/frames';
import { type RequestName, RmList } from '../src/core/net/RmList';
import { nameOf, type PushName } from './pushes';
import { ReplyReader } from './replies';

type IdOf<Name extends RequestName> = (typeof RmList)[Name]['command'];

/** A player without the client, for further players in a test. */
export class BareClient {
  /** All pushes, in order. */
  readonly pushes: { id: number; data: any }[] = [];
  closed = false;
  readonly connection: Connection;
  private replies = new ReplyReader();
  private token = 0;
  private reply?: Reply;
  /** The token with which the client reconnects. */
  private pass = '';

  /** With `isGuest`, the player plays from another machine. */
  constructor(
    readonly server: GameServer,
    isGuest = false,
  ) {
    this.connection = server.connect({
      isGuest,
      send: (bytes) => {
        for (const reply of this.replies.read(bytes)) {
          if (reply.state === State.push) this.pushes.push({ id: reply.id, data: reply.data });
          else this.reply = reply;
        }
      },
      close: () => {
        this.closed = true;
      },
    });
  }

  /** Sends a request and returns the reply's data; a refusal is thrown. */
  request(id: number, body?: unknown): any;
  request<Name extends RequestName>(name: Name, body?: Sent<IdOf<Name>>): Told<IdOf<Name>>;
  request(name: RequestName | number, body?: unknown): unknown {
    const id = typeof name === 'number' ? name : RmList[name].command;
    this.reply = undefined;
    this.connection.receive(encodeRequest(++this.token, id, body));
    const reply = this.reply as Reply | undefined;
    if (reply?.token !== this.token) throw new Error(`request ${name} has no reply`);
    if (reply.state !== State.success) throw new Refusal(reply.data.errorCode);
    return reply.data;
  }

  /** The player's letters of one kind, as in `client.letters(letters.arena)`. */
  letters(kind: number): Told<IdOf<'WAR_EMAIL'>> {
    return this.request('WAR_EMAIL').filter(({ emailTempletId }) => emailTempletId === kind);
  }

  signIn(openid: string, sid = 1): any {
    const reply = this.request('CMD_LOGIN', { openid, pf: 20083, sid });
    this.pass = reply.reconntionToken;
    return reply;
  }

  /**
   * Loses the connection and signs in again over a new one. The server may be another one, which has been restarted.
   */
  relink(server = this.server): BareClient {
    this.connection.closed();
    const next = new BareClient(server);
    next.request('CHONGXING_LOGIN', { reconntionToken: this.pass });
    next.pass = this.pass;
    return next;
  }

  /** The data of all pushes so far that this event of the client carries. Forgets all pushes. */
  take(event?: PushName | number): any[] {
    const isIt = ({ id }: { id: number }) => event === id || event === nameOf(id);
    return this.pushes.splice(0).flatMap((push) => (event && isIt(push) ? [push.data] : []));
  }

  /** The data of all pushes that these events of the client carry, in order. Forgets none. */
  heard(...events: PushName[]): any[] {
    return this.pushes.flatMap(({ id, data }) => (events.includes(nameOf(id)!) ? [data] : []));
  }
  /** The latest data of these events. */
  last(...events: PushName[]): any {
    return this.heard(...events).at(-1);
  }
}
