import { EventEmitter } from 'pixi.js';

interface SocketNotices {
  open: [];
  data: [bytes: Uint8Array];
  /** The link has ended, whoever ended it. Comes after `error` too. */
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

export class PageSocket extends Socket {
  private link?: WebSocket;

  open(url: string): void {
    try {
      this.link = new WebSocket(url);
    } catch {
      // An address that can't be one fails as a server that isn't there does: later.
      queueMicrotask(() => {
        this.emit('error');
        this.emit('close');
      });
      return;
    }
    this.link.binaryType = 'arraybuffer';
    this.link.onopen = () => this.emit('open');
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
