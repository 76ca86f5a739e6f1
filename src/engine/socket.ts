import { EventEmitter } from 'pixi.js';
import { clock } from './clock';
import { single } from './single';

interface SocketNotices {
  open: [];
  data: [bytes: Uint8Array];
  /** The link has ended, whichever side has ended it. Comes after `error` too. */
  close: [];
  error: [];
}

/**
 * One link to a server, from its opening to its end. A new link is a new object: listeners that were taken off the old
 * one hear nothing more of it.
 */
export abstract class Socket extends EventEmitter<SocketNotices> {
  abstract open(url: string): void;
  /** Bytes for a link that isn't open are lost. */
  abstract send(bytes: Uint8Array): void;
  abstract close(): void;
}

/** Milliseconds for which a link that was opened ahead is used: an older one may have died unnoticed. */
const LIFETIME_AHEAD = 10_000;

/** A link that lies ready for the next socket to its address. */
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
    // The clock has stood still while the page was away.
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

/** Connects to a server while the player still looks at the login, as a phone takes a tenth of a second for that. */
export const layLink = (url: string): void => single(Ahead).lay(url);

export class PageSocket extends Socket {
  private link?: WebSocket;

  open(url: string): void {
    try {
      this.link = single(Ahead).take(url) ?? new WebSocket(url);
    } catch {
      // An impossible address fails later, as a server that isn't there does.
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
