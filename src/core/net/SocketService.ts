import { clock } from '../../engine/clock';
import { platform } from '../../engine/platform';
import { guard } from '../../engine/report';
import { single } from '../../engine/single';
import type { Socket } from '../../engine/socket';
import { COMMON } from '../constants';
import { event, MvcEventDispatcher } from '../mvc/events';
import { encodeRequest, FrameReader, type ServerFrame } from './frames';
import { type RequestModel, RmList } from './RmList';

/** Called with the server's answer. `ok` says whether the request has succeeded. */
type ResultHandler = (ok: boolean, data: any) => void;

type Request = [request: RequestModel, body?: unknown, callback?: ResultHandler];

/** A request that has no answer yet. */
interface PendingRequest {
  token: number;
  kind: RequestModel['kind'];
  /** Whether taps are ignored until the answer arrives. */
  isAwaited: boolean;
  sentAt: number;
  body: unknown;
  callback?: ResultHandler;
}

/** A message from the server, decoded. */
export class SocketDataProcessEvent extends event<{ frame: ServerFrame }>('common.SocketDataProcessEvent') {}

/** Least milliseconds between two requests with the same id. */
const THROTTLE = 145;
/**
 * Milliseconds after which a connection that hasn't opened counts as failed. The network may never report the failure.
 */
const OPENING_TIMEOUT = 10_000;

/** Is told when the connection opens, closes or fails. */
export interface LinkWatcher {
  connected(): void;
  closed(unasked: boolean): void;
  /** Called after an error. `wasOpen` is false if there was no connection yet. */
  failed(wasOpen: boolean): void;
}

/** The only connection to the game server. */
export class SocketService {
  static get instance(): SocketService {
    return single(SocketService);
  }

  /** Whether the connection was opened. This stays true after the server closes it. Requests are then lost. */
  connected = false;
  /** While this is true, only the request that restores the login is sent. */
  reconnectOnly = false;
  /** The login's answer brings this token. It lets the player back in after the connection was lost. */
  reconntionToken = '';
  /** Runs once, when the connection opens. */
  connectFun?: () => void;
  /** Runs in place of `connectFun` if the connection can't be opened. */
  failFun?: () => void;
  watcher?: LinkWatcher;
  private isAutoClose = true;
  private url = '';
  private socket?: Socket;
  private opening = 0;
  private token = 0;
  private sentAt = new Map<number, number>();
  private pending = new Map<number, PendingRequest[]>();
  private queues = new Map<number, { request: Request; isAwaited: boolean }[]>();
  /** The latest requests for data of the open scene or window, by id. `readAgain` repeats them. */
  private readings = new Map<number, Request>();
  private awaitsAll = false;

  connectByURL(url: string): void {
    this.close();
    this.drop();
    const socket = platform.socket();
    this.socket = socket;
    this.url = url;
    this.isAutoClose = true;
    const frames = new FrameReader(
      (frame) => this.heard(frame),
      () => this.giveUp(),
    );
    socket.on('open', () => this.opened());
    socket.on('data', (bytes) => frames.read(bytes));
    socket.on('close', () => this.closed());
    socket.on('error', () => this.failed());
    socket.open(url);
    this.opening = clock.after(OPENING_TIMEOUT, () => this.failed());
  }

  /** Connects again to the last address. */
  reconnect(): void {
    this.connectByURL(this.url);
  }

  /** Closes the connection on purpose, so that nothing restores it. */
  close(): void {
    if (!this.connected) return;
    this.isAutoClose = false;
    this.socket?.close();
  }

  /** Sends a request. Returns false if the request was dropped, as there will be no answer then. */
  send(...request: Request): boolean {
    return this.transmit(request, this.awaits(request));
  }

  private awaits([{ kind }]: Request): boolean {
    return kind === 'action' || this.awaitsAll;
  }

  private transmit([request, body, callback]: Request, isAwaited: boolean): boolean {
    const { command, kind } = request;
    if (this.reconnectOnly && request !== RmList.CHONGXING_LOGIN) return false;
    const wait = this.waitFor(command);
    if (wait > 0) {
      console.log('频繁:', command, ' 间隔时间：', THROTTLE - wait);
      return false;
    }
    this.sentAt.set(command, clock.now);
    if (!this.connected) {
      console.log('SocketService.send:还未连接');
      return false;
    }
    request.token = ++this.token;
    if (!this.pending.has(command)) this.pending.set(command, []);
    const record = { token: request.token, kind, isAwaited, sentAt: clock.now, body, callback };
    this.pending.get(command)!.push(record);
    if (kind === 'reading') this.readings.set(command, [request, body, callback]);
    this.socket!.send(encodeRequest(request.token, command, body));
    return true;
  }

  /**
   * Sends a request as soon as the pause after the last one with the same id is over. `send` would drop it. This is for
   * requests in series.
   */
  sendInTurn(...request: Request): void {
    const [{ command, kind }] = request;
    const queue = this.queues.get(command);
    // The important requests of a series come first. Taps don't wait for later ones that only read.
    if (queue) queue.push({ request, isAwaited: kind === 'action' });
    else {
      this.queues.set(command, [{ request, isAwaited: this.awaits(request) }]);
      this.advance(command);
    }
  }

  /** Ignores taps until all requests that `ask` sends are answered, because the screen may show old data until then. */
  awaiting(ask: () => void): void {
    const before = this.awaitsAll;
    this.awaitsAll = true;
    ask();
    this.awaitsAll = before;
  }

  /** Forgets the requests for data, because another scene or window opens and sends its own. */
  forgetReadings(): void {
    this.readings.clear();
  }

  /** Repeats the requests for data of the open scene or window. */
  readAgain(): void {
    this.awaiting(() => {
      for (const reading of [...this.readings.values()]) this.sendInTurn(...reading);
    });
  }

  /** Lets taps work again although the request has no answer yet. The answer may come later or never. */
  putOff(command: number, token: number): void {
    const record = this.pending.get(command)?.find((one) => one.token === token);
    if (record) record.isAwaited = false;
  }

  /** Gives an answer to the command that has sent the request. Returns the request. */
  callback(ok: boolean, data: any, command: number, token: number): PendingRequest | undefined {
    const waiting = this.pending.get(command) ?? [];
    const at = waiting.findIndex((record) => record.token === token);
    if (at < 0) return undefined;
    const [record] = waiting.splice(at, 1);
    guard(`answer ${command}`, () => record.callback?.(ok, data));
    return record;
  }

  /** Milliseconds for which taps have waited for an answer. Undefined if they don't wait. */
  get pendingTime(): number | undefined {
    const sent = [...this.pending.values()].flat().filter(({ isAwaited }) => isAwaited);
    const queued = [...this.queues.values()].some((queue) => queue.some(({ isAwaited }) => isAwaited));
    if (sent.length) return clock.now - Math.min(...sent.map(({ sentAt }) => sentAt));
    return queued ? 0 : undefined;
  }

  /** Whether taps wait for the answer to this request. */
  isPending({ command, kind }: RequestModel): boolean {
    return kind === 'action' && !!this.pending.get(command)?.some(({ isAwaited }) => isAwaited);
  }

  /** Ids of all requests that have no answer yet. */
  get unanswered(): number[] {
    return [...this.pending].flatMap(([command, records]) => records.map(() => command));
  }

  /** Whether an equal request is already sent or queued. */
  isAsking({ command }: RequestModel, body: unknown): boolean {
    const bodies = [
      ...(this.pending.get(command) ?? []).map((record) => record.body),
      ...(this.queues.get(command) ?? []).map(({ request: [, queued] }) => queued),
    ];
    const text = JSON.stringify(body);
    return bodies.some((body) => JSON.stringify(body) === text);
  }

  private advance(command: number): void {
    // The queue is gone if the connection was opened anew.
    const queue = this.queues.get(command) ?? [];
    if (queue.length > 0 && this.waitFor(command) <= 0) {
      const { request, isAwaited } = queue.shift()!;
      this.transmit(request, isAwaited);
    }
    if (queue.length > 0) clock.after(this.waitFor(command) || THROTTLE, () => this.advance(command));
    else this.queues.delete(command);
  }

  /** Milliseconds until another request with this id may be sent. */
  private waitFor(command: number): number {
    return Math.max(0, (this.sentAt.get(command) ?? Number.NEGATIVE_INFINITY) + THROTTLE - clock.now);
  }

  private heard(frame: ServerFrame): void {
    MvcEventDispatcher.dispatch(COMMON, new SocketDataProcessEvent({ frame }));
  }

  private opened(): void {
    clock.cancel(this.opening);
    this.connected = true;
    console.log('服务器连接成功！');
    this.readings.clear();
    this.pending.clear();
    this.queues.clear();
    const hook = this.connectFun;
    this.connectFun = this.failFun = undefined;
    hook?.();
    this.watcher?.connected();
  }

  /** Closes a connection that sends nothing, or nothing readable, and lets the watcher open another one. */
  giveUp(): void {
    const { socket } = this;
    this.drop();
    socket?.close();
    this.connected = false;
    this.closed();
  }

  private closed(): void {
    // The server won't answer the requests of the lost connection any more.
    this.pending.clear();
    this.queues.clear();
    const unasked = this.isAutoClose;
    this.isAutoClose = true;
    this.watcher?.closed(unasked);
  }

  /** Called after an error. Resets everything about the connection. */
  private failed(): void {
    const wasOpen = this.connected;
    const { socket } = this;
    this.drop();
    socket?.close();
    this.connected = false;
    this.pending.clear();
    this.queues.clear();
    console.log('socket io error');
    const hook = this.failFun;
    this.failFun = undefined;
    if (hook) hook();
    else this.watcher?.failed(wasOpen);
  }

  /** Stops listening to the present connection. */
  private drop(): void {
    clock.cancel(this.opening);
    this.socket?.removeAllListeners();
    this.socket = undefined;
  }
}
