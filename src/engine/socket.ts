import { EventEmitter } from 'pixi.js';
import { clock } from './clock';
import { single } from './single';

interface SocketNotices {
  open: [];
  data: [bytes: Uint8Array];
  /** The link has ended, on either side. This also follows `error`. */
  close: [];
  error: [];
}

/**
 * One connection to a server, from its opening to its end. A new connection needs a new object, so that listeners never
 * hear of an old one.
 */
export abstract class Socket extends EventEmitter<SocketNotices> {
  abstract open(url: string): void;
  /** Sends bytes. They are lost if the connection isn't open. */
  abstract send(bytes: Uint8Array): void;
  abstract close(): void;
}

/** Milliseconds for which a connection that was opened ahead can be used. An older one may have ended unnoticed. */
const LIFETIME_AHEAD = 10_000;

/** Keeps a connection that was opened ahead, for the next socket to the same address. */
class Ahead {
  private link?: WebSocket;
  private url = '';
  private laidAt = 0;
  private timer = 0;

  lay(url: string): void {
    this.drop();
    try {
      this.link = new WebSocket(url);
    } catch {
      return;
    }
    this.url = url;
    this.laidAt = Date.now();
    this.timer = clock.after(LIFETIME_AHEAD, () => this.drop());
  }

  take(url: string): WebSocket | undefined {
    const { link } = this;
    // This compares real time, as the game's clock stands still while the page is hidden.
    const isFresh = Date.now() - this.laidAt < LIFETIME_AHEAD;
    if (!link || !isFresh || url !== this.url || link.readyState > WebSocket.OPEN) return undefined;
    this.link = undefined;
    clock.cancel(this.timer);
    return link;
  }

  private drop(): void {
    clock.cancel(this.timer);
    this.link?.close();
    this.link = undefined;
  }
}

/** Connects to a server while the player still looks at the login. On a phone this saves a tenth of a second later. */
export const layLink = (url: string): void => single(Ahead).lay(url);

export class PageSocket extends Socket {
  private link?: WebSocket;

  open(url: string): void {
    try {
      this.link = single(Ahead).take(url) ?? new WebSocket(url);
    } catch {
      // An invalid address reports its failure later, as an unreachable server does.
      queueMicrotask(() => {
        this.emit('error');
        this.emit('close');
      });
      return;
    }
    this.link.binaryType = 'arraybuffer';
    if (this.link.readyState === WebSocket.OPEN) queueMicrotask(() => this.emit('open'));
    else this.link.onopen = () => this.emit('open');
    this.link.onmessage = ({ data }) => this.emit('data', new Uint8Array(data));
    this.link.onerror = () => this.emit('error');
    this.link.onclose = () => this.emit('close');
  }

  send(bytes: Uint8Array): void {
    if (this.link?.readyState === WebSocket.OPEN) this.link.send(bytes as Uint8Array<ArrayBuffer>);
  }

  close(): void {
    this.link?.close();
  }
}
