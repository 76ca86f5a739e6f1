import { readFileSync } from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { loadImage } from '@napi-rs/canvas';
import { unzipSync } from 'fflate';
import { TextureSource } from 'pixi.js';
import type { Connection } from '../server/core/connection';
import { encodeReply, State } from '../server/core/protocol';
import type { GameServer } from '../server/server';
import { clock } from '../src/engine/clock';
import type { Platform } from '../src/engine/platform';
import type { Files } from '../src/engine/resources';
import { Socket } from '../src/engine/socket';
import type { Sound } from '../src/engine/sound';
import { Stage } from '../src/engine/stage';
import { createPage, type Page } from '../src/page/shell';
import { GlobalFonts } from './headless';

/** A sound that was started. */
interface Heard {
  /** The file's name without its folders. */
  file: string;
  loops: number;
  stopped: boolean;
}

/** A phone without screen and loudspeaker. Its network leads to the server in this process. */
export class Device implements Platform {
  readonly storage = new Map<string, string>();
  readonly heard: Heard[] = [];
  /** Texts that the client has sent to the app around the page. */
  readonly told: string[] = [];
  /** Whether there is a network. Without it, nothing arrives on either side. */
  online = true;
  /** For how many frames the network holds everything back. */
  lag = 0;
  /** Milliseconds that each message takes. A player waits for an answer twice as long. */
  delay = 0;
  /** If this returns an error code, the request is answered with it, and the server doesn't get the request. */
  refuse: (id: number) => number | undefined = () => undefined;
  /** Whether the client has asked for the page to be loaded again. */
  reloads = false;
  private links = new Set<Link>();
  private deliveries: { due: number; run: () => void }[] = [];
  private reading = new Set<Promise<unknown>>();
  private tilts: ((degrees: number) => void)[] = [];

  constructor(
    readonly server: GameServer,
    private height: number,
  ) {}

  readonly files: Files = {
    bytes: async (url) => bytesOf(pathOf(url)),
    picture: async (from, size) => {
      const [width, height] = size ?? (await this.sizeOf(from));
      return new TextureSource({ width, height });
    },
    unzip: unzipped,
    sound: async (url) => this.record(pathOf(url).replace(/.*\//, '')),
    font: async (url, name) => GlobalFonts.has(name) || GlobalFonts.register(readFileSync(pathOf(url)), name),
  };

  readonly http = async (url: string, body?: string): Promise<string> => {
    if (!this.online) throw new Error(`no network for ${url}`);
    const { host, pathname, search } = new URL(url, 'http://localhost');
    const { status, text } = this.server.http(pathname + search, body, host);
    if (status !== 200) throw new Error(`${status} from ${url}`);
    return text;
  };

  socket(): Socket {
    return new Link(this);
  }
  expectSocket(): void {}

  watchTilt(listener: (degrees: number) => void): void {
    this.tilts.push(listener);
  }
  tilt(degrees: number): void {
    for (const listener of this.tilts) listener(degrees);
  }

  async show(stage: Stage): Promise<void> {
    stage.setScreenSize(640, this.height);
    stage.active = true;
  }

  /** The page around the client, signed in to an account. */
  page(account: string): Page {
    globalThis.nativeShell = { postMessage: (text) => this.told.push(text) };
    const page = createPage();
    Object.assign(page.loginVars, { pf: 20083, openid: account });
    const torefresh = () => {
      this.reloads = true;
      // The page is covered until there is a connection.
      Stage.instance.eventMode = 'none';
    };
    Object.assign(page.functions, { torefresh });
    Object.assign(page.callbacks, { torefresh });
    return page;
  }

  /** Removes what the client leaves behind when its page is loaded again. */
  unload(): void {
    for (const link of this.links) link.drop();
    this.deliveries = [];
    this.tilts = [];
    this.reloads = false;
  }

  get connected(): boolean {
    return this.links.size > 0;
  }

  cut(): void {
    this.online = false;
    for (const link of this.links) link.drop(() => link.emit('close'));
  }

  /** Breaks the connection. The client can open a new one at once. */
  fail(): void {
    for (const link of this.links) {
      link.drop(() => {
        link.emit('error');
        link.emit('close');
      });
    }
  }

  /** Runs a frame: messages arrive, time passes, and promises settle. */
  async frame(ms: number): Promise<void> {
    if (this.lag > 0) this.lag--;
    else await this.deliver();
    clock.tick(ms);
    await setImmediate();
    while (this.reading.size) await Promise.all(this.reading);
  }

  /**
   * Delivers the messages that are due. Promises settle between two of them, as in a browser. So the first message
   * can't use what the second one brings.
   */
  private async deliver(): Promise<void> {
    const due = this.deliveries.filter((each) => each.due <= clock.now);
    this.deliveries = this.deliveries.filter((each) => each.due > clock.now);
    for (const { run } of due) {
      run();
      await setImmediate();
    }
  }

  /** Sends something over the network. It arrives a frame later, or after `delay`. */
  send(deliver: () => void): void {
    this.deliveries.push({ due: clock.now + this.delay, run: deliver });
  }
  opened(link: Link): void {
    this.links.add(link);
  }
  closed(link: Link): void {
    this.links.delete(link);
  }

  private async sizeOf(from: string | Uint8Array): Promise<[number, number]> {
    const reading = loadImage(typeof from === 'string' ? pathOf(from) : from);
    this.reading.add(reading);
    const { width, height } = await reading.finally(() => this.reading.delete(reading));
    return [width, height];
  }

  private record(file: string): Sound {
    return {
      play: (loops = 1) => {
        const heard = { file, loops, stopped: false };
        this.heard.push(heard);
        return { setVolume() {}, stop: () => void (heard.stopped = true) };
      },
      close: () => {
        for (const heard of this.heard) if (heard.file === file) heard.stopped = true;
      },
    };
  }
}

const pathOf = (url: string): string => url.split('?')[0];

// Files are read and unpacked only once, as every test starts the game with the same pack.
const bytesOf = once((path: string): Uint8Array => readFileSync(path));
const unzipped = once((archive: Uint8Array): Uint8Array => {
  const [file] = Object.values(unzipSync(archive));
  texts.set(file.buffer, new Map());
  return file;
});

/** Texts in unpacked files by their places. Decoding them would take a tenth of each start. */
const texts = new WeakMap<ArrayBufferLike, Map<string, string>>();
const { decode } = TextDecoder.prototype;
TextDecoder.prototype.decode = function (bytes, options) {
  const known = ArrayBuffer.isView(bytes) && texts.get(bytes.buffer);
  if (!known) return decode.call(this, bytes, options);
  const place = `${bytes.byteOffset} ${bytes.byteLength}`;
  if (!known.has(place)) known.set(place, decode.call(this, bytes, options));
  return known.get(place)!;
};

function once<K, V>(make: (from: K) => V): (from: K) => V {
  const made = new Map<K, V>();
  return (from) => {
    if (!made.has(from)) made.set(from, make(from));
    return made.get(from)!;
  };
}

class Link extends Socket {
  private far?: Connection;

  constructor(private device: Device) {
    super();
  }

  open(): void {
    const { device } = this;
    device.send(() => {
      if (!device.online) {
        this.emit('error');
        this.emit('close');
        return;
      }
      device.opened(this);
      this.far = device.server.connect({
        send: (bytes) => device.send(() => this.far && this.emit('data', new Uint8Array(bytes))),
        close: () => device.send(() => this.drop(() => this.emit('close'))),
      });
      this.emit('open');
    });
  }

  send(bytes: Uint8Array): void {
    this.device.send(() => {
      if (!this.far) return;
      const request = Buffer.from(bytes);
      const [token, id] = [request.readInt32BE(4), request.readInt16BE(8)];
      const errorCode = this.device.refuse(id);
      if (errorCode === undefined) this.far.receive(bytes);
      else this.emit('data', encodeReply({ token, id, state: State.failure, data: { errorCode } }));
    });
  }

  close(): void {
    this.device.send(() => this.drop(() => this.emit('close')));
  }

  /** Ends the connection, if there is one, and then calls `tell`. */
  drop(tell = () => {}): void {
    if (!this.far) return;
    this.far.closed();
    this.far = undefined;
    this.device.closed(this);
    tell();
  }
}
