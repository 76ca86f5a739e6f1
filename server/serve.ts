import {
  createServer as createHttpServer,
  type IncomingHttpHeaders,
  type IncomingMessage,
  type Server,
  type ServerResponse,
} from 'node:http';
import { type AddressInfo, isIP } from 'node:net';
import { setImmediate } from 'node:timers/promises';
import { WebSocketServer } from 'ws';
import { DAY, SECOND } from '../src/engine/units';
import { createServer, type GameServer } from './server';
import { staticFiles } from './staticFiles';

const LARGEST_FORM = 64 * 1024;
/** Milliseconds between two looks at what is due. */
const TICK_INTERVAL = 50;
/** Milliseconds between two saves: what was played since the last one is lost when the machine dies. */
const SAVE_INTERVAL = 700;
/** Most bytes that may wait for a client. One with more isn't reading any more, and is cut off. */
const MOST_UNREAD = 4 * 1024 * 1024;

interface ServeOptions {
  /** 0 takes any free port. */
  port: number;
  /** Whether other machines can reach the server. They need only an account's name to sign in. */
  isShared?: boolean;
  /** Whether players on other machines may use the tester's console and testers' accounts. */
  guestsTest?: boolean;
  /** The folder that holds dist/ and resource/. */
  root?: string;
  game?: GameServer;
}

/** Page, resource pack, login service and game server, all on one port. */
export async function serve({ root = '.', game = createServer(), ...options }: ServeOptions): Promise<Host> {
  const host = new Host(game, staticFiles(root), options);
  await host.open();
  return host;
}

/** One game on one port. The port can be closed and opened again, as if the network were gone. The accounts stay. */
export class Host {
  private http: Server;
  private ticks?: NodeJS.Timeout;
  private saves?: NodeJS.Timeout;
  /** Settles when the next client may sign in. */
  private nextLogin: Promise<void> = Promise.resolve();
  // `allowSynchronousEvents` is off so that others have their turn between two messages of one player.
  private sockets = new WebSocketServer({ noServer: true, maxPayload: 1024 * 1024, allowSynchronousEvents: false });
  port: number;

  constructor(
    readonly game: GameServer,
    readonly files: ReturnType<typeof staticFiles>,
    readonly options: Pick<ServeOptions, 'port' | 'isShared' | 'guestsTest'>,
  ) {
    this.port = options.port;
    this.http = createHttpServer((request, response) => {
      this.answer(request, response).catch((error) => {
        // `errored` means that the sender has gone, which is no error of the server.
        if (!request.errored) game.world.log('http', error);
        response.destroy();
      });
    });
    this.http.on('upgrade', (request, socket, head) => {
      socket.on('error', () => socket.destroy());
      if (request.url?.split('?')[0] !== '/websocket') socket.end('HTTP/1.1 404 Not Found\r\n\r\n');
      else if (!isOwnPage(request.headers)) socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
      else {
        this.sockets.handleUpgrade(request, socket, head, (opened) => this.sockets.emit('connection', opened, request));
      }
    });
    this.sockets.on('connection', (socket, request: IncomingMessage) => {
      // Sends all messages of one moment together. Each message costs a slow phone time, and a login brings fifty.
      const said: Uint8Array[] = [];
      const tell = () => {
        if (socket.bufferedAmount >= MOST_UNREAD) socket.terminate();
        else if (said.length) socket.send(Buffer.concat(said.splice(0)));
      };
      const send = (bytes: Uint8Array) => {
        if (said.push(bytes) === 1) queueMicrotask(tell);
      };
      const close = () => {
        tell();
        socket.close();
      };
      const isGuest = !options.guestsTest && isFromElsewhere(request);
      const connection = game.connect({ send, close, isGuest });
      // Signing in takes long, and a hundred clients may come at once. So they sign in one by one, and others have their
      // turn in between.
      let entered: Promise<void> | undefined;
      socket.on('message', async (bytes: Buffer) => {
        entered ??= this.nextLogin = this.nextLogin.then(() => setImmediate());
        await entered;
        connection.receive(bytes);
      });
      socket.on('close', () => connection.closed());
      // A close follows every error.
      socket.on('error', () => {});
    });
  }

  get url(): string {
    return `http://localhost:${this.port}`;
  }

  async open(): Promise<void> {
    await new Promise<void>((resolve, reject) => {
      this.http.once('error', reject).listen(this.port, this.options.isShared ? '0.0.0.0' : '127.0.0.1', () => {
        this.http.off('error', reject);
        resolve();
      });
    });
    this.port = (this.http.address() as AddressInfo).port;
    this.ticks = setInterval(() => this.game.world.tick(), TICK_INTERVAL).unref();
    this.saves = setInterval(() => this.game.world.save(), SAVE_INTERVAL).unref();
  }

  async close(): Promise<void> {
    clearInterval(this.ticks);
    clearInterval(this.saves);
    this.game.world.save();
    const closed = new Promise((resolve) => this.http.close(resolve));
    for (const socket of this.sockets.clients) socket.terminate();
    this.http.closeAllConnections();
    await closed;
  }

  private async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    if (!/^\/(open)?api\//.test(request.url!)) return this.files(request, response);
    const form = await readForm(request);
    if (form === undefined) {
      response.writeHead(413, { connection: 'close' }).end();
      return;
    }
    const { status, text } = this.game.http(request.url!, form, request.headers.host);
    const cookie = guestCookie(request.headers, form);
    if (cookie) response.setHeader('set-cookie', cookie);
    response.writeHead(status, { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store' });
    response.end(text);
  }
}

/**
 * Whether a request comes from this game's own page. Pages of other sites may not play for the people who open them. A
 * browser tells the page's address, other programs tell none. A name on the internet could be made to lead here, so
 * only addresses in numbers and names of the local network are accepted.
 */
function isOwnPage({ origin, host }: IncomingHttpHeaders): boolean {
  if (origin === undefined) return true;
  if (!URL.canParse(origin)) return false;
  const page = new URL(origin);
  const name = page.hostname.replace(/^\[|\]$/g, '');
  return page.host === host && (isIP(name) > 0 || /^[^.]+(?:\.local)?$/.test(name));
}

/**
 * The cookie that keeps a guest's name, as browsers may forget what scripts have stored. Guests ask for the list of game
 * servers at each start, which renews it. An account that the page's address names isn't this device's own guest.
 */
function guestCookie(headers: IncomingHttpHeaders, form: string): string | undefined {
  const [, guest] = /^openid=(guest\w+)$/.exec(form) ?? [];
  if (!guest || !isOwnPage(headers) || /[?&]account=/.test(headers.referer ?? '')) return undefined;
  const secure = headers.origin?.startsWith('https:') ? '; Secure' : '';
  return `guest=${guest}; Max-Age=${(400 * DAY) / SECOND}; Path=/; SameSite=Lax${secure}`;
}

/**
 * Whether a request comes from another machine. A machine that talks to itself has the same address at both ends. So
 * has a proxy on this machine, but it adds a header.
 */
const isFromElsewhere = ({ socket, headers }: IncomingMessage): boolean =>
  socket.remoteAddress !== socket.localAddress || 'x-forwarded-for' in headers || 'forwarded' in headers;

/** The text of a form, or nothing when it is too long. */
async function readForm(request: IncomingMessage): Promise<string | undefined> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request) {
    parts.push(part);
    size += part.length;
    if (size > LARGEST_FORM) return undefined;
  }
  return Buffer.concat(parts).toString();
}
