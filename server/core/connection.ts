import type { Link, Player } from './player';
import { encodeReply, type Request, RequestReader, State } from './protocol';
import { Codes, Refusal } from './refusal';
import type { World } from './world';

/** The other end of a connection. */
export interface Peer {
  send(bytes: Uint8Array): void;
  close(): void;
  /** Whether the client runs on another machine. Then it may not use what is there for testing. */
  readonly isGuest?: boolean;
}

/**
 * Most requests that may come at once. Clients send theirs one by one, and thousands together would hold up everybody.
 */
const MOST_TOGETHER = 30;

/** One connection: reads requests, finds who answers them, and keeps the order of pushes and replies. */
export class Connection implements Link {
  private reader = new RequestReader();
  private player?: Player;
  private open = true;

  constructor(
    readonly world: World,
    readonly peer: Peer,
  ) {}

  receive(bytes: Uint8Array): void {
    if (!this.open) return;
    // Runs what is due by now before the requests.
    this.world.tick();
    let count = 0;
    try {
      for (const request of this.reader.read(bytes)) {
        if (++count > MOST_TOGETHER) throw new Error('too many requests');
        this.world.inTurn(() => this.answer(request));
      }
    } catch {
      // The game's own client never fails here. After a broken frame, nobody can tell where the next request begins.
      this.end();
    }
  }

  /** The peer has gone. */
  closed(): void {
    this.open = false;
    this.leave();
  }

  /** Ends the link between this connection and its player, if there still is one. */
  private leave(): void {
    if (this.player?.link === this) this.player.leave();
  }

  get isGuest(): boolean {
    return this.peer.isGuest ?? false;
  }

  push(id: number, data: unknown): void {
    if (this.open) this.peer.send(encodeReply({ token: 0, id, state: State.push, data }));
  }

  end(): void {
    if (!this.open) return;
    this.closed();
    this.peer.close();
  }

  private answer({ token, id, text }: Request): void {
    if (!this.open) return;
    let reply: Uint8Array;
    let success = true;
    try {
      const data = this.handle(id, readText(text));
      reply = encodeReply({ token, id, state: State.success, data });
    } catch (error) {
      if (!(error instanceof Refusal)) this.world.log(`request ${id}`, error);
      const errorCode = error instanceof Refusal ? error.code : Codes.broken;
      reply = encodeReply({ token, id, state: State.failure, data: { errorCode } });
      success = false;
    }
    this.world.sendTold();
    if (this.open) this.peer.send(reply);
    this.world.replied(success);
  }

  private handle(id: number, body: Record<string, unknown>): unknown {
    const entrance = this.world.entrances.get(id);
    if (entrance) {
      const { player, reply, notice } = entrance(this.world, body, this.isGuest);
      // The reply already contains what a new role or a new day has changed. So the pushes about it are dropped, as
      // this client isn't linked yet.
      this.world.sendTold();
      this.enter(player, notice);
      return reply;
    }
    if (!this.player) throw new Refusal(Codes.signedOut);
    this.player.startDay();
    this.world.memory?.concerns(this.player);
    return this.world.handler(id)(this.player, body);
  }

  /** Links this connection to a player. The player's earlier connection ends, after a notice if there is one. */
  private enter(player: Player, notice?: number): void {
    this.leave();
    if (player.link && notice) player.link.push(notice, {});
    player.link?.end();
    this.player = player;
    player.link = this;
    this.world.afterReply(() => this.world.notify('entered', player));
  }
}

function readText(text: string): Record<string, unknown> {
  if (!text) return {};
  let body: unknown;
  try {
    body = JSON.parse(text);
  } catch {
    throw new Refusal(Codes.malformed);
  }
  return typeof body === 'object' && body !== null && !Array.isArray(body)
    ? (body as Record<string, unknown>)
    : { value: body };
}
