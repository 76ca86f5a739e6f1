import { clock } from '../../engine/clock';
import { platform } from '../../engine/platform';
import { guard } from '../../engine/report';
import { single } from '../../engine/single';
import type { Socket } from '../../engine/socket';
import { COMMON } from '../constants';
import { event, MvcEventDispatcher } from '../mvc/events';
import { encodeRequest, FrameReader, type ServerFrame } from './frames';
import { type RequestModel, RmList } from './RmList';

/** Hears whether the server has done what it was asked, and what it says to that. */
type ResultHandler = (ok: boolean, data: any) => void;

type Request = [request: RequestModel, body?: unknown, callback?: ResultHandler];

/** A request on its way. */
interface PendingRequest {
  token: number;
  kind: RequestModel['kind'];
  /** Taps are ignored until the answer is there. */
  isAwaited: boolean;
  sentAt: number;
  body: unknown;
  callback?: ResultHandler;
}

/** A decoded frame from the server. */
export class SocketDataProcessEvent extends event<{ frame: ServerFrame }>('common.SocketDataProcessEvent') {}

/** Least milliseconds between two requests with one id. */
const THROTTLE = 145;
/** Milliseconds after which a link that hasn't opened counts as failed, as the network may never report it. */
const OPENING_TIMEOUT = 10_000;

/** Hears what becomes of the link. */
export interface LinkWatcher {
  connected(): void;
  closed(unasked: boolean): void;
  /** Called after an error; there may never have been a link. */
  failed(wasOpen: boolean): void;
}

/** The one link to the game server. */
export class SocketService {
  static get instance(): SocketService {
    return single(SocketService);
  }

  /** Stays set after a close: frames are then lost, and their records wait for the next connect. */
  connected = false;
  /** While this is set, only the request that restores the login goes out. */
  reconnectOnly = false;
  /** Lets the player back in after the link was lost. The login's answer has brought it. */
  reconntionToken = '';
  /** Runs once, at the next connect. */
  connectFun?: () => void;
  /** Runs instead of `connectFun` if the link can't be opened. */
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
  /** The latest requests of the open scene or window that only read, by id: `readAgain` repeats them. */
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

  /** A new link to where the last one led. */
  reconnect(): void {
    this.connectByURL(this.url);
  }

  /** Ends the link on purpose: nothing tries to restore it. */
  close(): void {
    if (!this.connected) return;
    this.isAutoClose = false;
    this.socket?.close();
  }

  /** Sends a request, or drops it and says so: an answer will never come then. */
  send(...request: Request): boolean {
    return this.transmit(request, this.awaits(request));
  }

  private awaits([{ kind }]: Request): boolean {
    return kind === 'deed' || this.awaitsAll;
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

  /** Like `send`, for batches: a request that would be dropped for coming too soon goes out as soon as it may. */
  sendInTurn(...request: Request): void {
    const [{ command, kind }] = request;
    const queue = this.queues.get(command);
    // Batches are sorted by how much their answers are needed. Nobody waits for those that only read.
    if (queue) queue.push({ request, isAwaited: kind === 'deed' });
    else {
      this.queues.set(command, [{ request, isAwaited: this.awaits(request) }]);
      this.advance(command);
    }
  }

  /** Ignores taps until all requests that `ask` sends are answered, as the screen may be outdated until then. */
  awaiting(ask: () => void): void {
    const before = this.awaitsAll;
    this.awaitsAll = true;
    ask();
    this.awaitsAll = before;
  }

  /** Drops requests that only read, as another scene or window opens and reads what it needs. */
  forgetReadings(): void {
    this.readings.clear();
  }

  /** Reads again what the open scene or window shows. */
  readAgain(): void {
    this.awaiting(() => {
      for (const reading of [...this.readings.values()]) this.sendInTurn(...reading);
    });
  }

  /** Stops waiting for an answer that will come later, or never. */
  putOff(command: number, token: number): void {
    const record = this.pending.get(command)?.find((one) => one.token === token);
    if (record) record.isAwaited = false;
  }

  /** Hands an answer to the command that has asked, and tells what request that was. */
  callback(ok: boolean, data: any, command: number, token: number): PendingRequest | undefined {
    const waiting = this.pending.get(command) ?? [];
    const at = waiting.findIndex((record) => record.token === token);
    if (at < 0) return undefined;
    const [record] = waiting.splice(at, 1);
    guard(`answer ${command}`, () => record.callback?.(ok, data));
    return record;
  }

  /** How long the server has owed the answer to a deed, in milliseconds; undefined while it owes none. */
  get owed(): number | undefined {
    const sent = [...this.pending.values()].flat().filter(({ isAwaited }) => isAwaited);
    const queued = [...this.queues.values()].some((queue) => queue.some(({ isAwaited }) => isAwaited));
    if (sent.length) return clock.now - Math.min(...sent.map(({ sentAt }) => sentAt));
    return queued ? 0 : undefined;
  }

  /** Whether that is a deed for whose answer taps rest now. */
  owes({ command, kind }: RequestModel): boolean {
    return kind === 'deed' && !!this.pending.get(command)?.some(({ isAwaited }) => isAwaited);
  }

  /** Ids of the requests that still wait for their answer. */
  get unanswered(): number[] {
    return [...this.pending].flatMap(([command, records]) => records.map(() => command));
  }

  /** Whether the very same request is on its way, or waits in its queue. */
  isAsking({ command }: RequestModel, body: unknown): boolean {
    const bodies = [
      ...(this.pending.get(command) ?? []).map((record) => record.body),
      ...(this.queues.get(command) ?? []).map(({ request: [, queued] }) => queued),
    ];
    const text = JSON.stringify(body);
    return bodies.some((body) => JSON.stringify(body) === text);
  }

  private advance(command: number): void {
    // A new link has forgotten the queue.
    const queue = this.queues.get(command) ?? [];
    if (queue.length > 0 && this.waitFor(command) <= 0) {
      const { request, isAwaited } = queue.shift()!;
      this.transmit(request, isAwaited);
    }
    if (queue.length > 0) clock.after(this.waitFor(command) || THROTTLE, () => this.advance(command));
    else this.queues.delete(command);
  }

  /** How long the throttle still holds a request back. */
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

  /** Drops a link that brings nothing, or nothing that can be read, and opens another one. */
  giveUp(): void {
    const { socket } = this;
    this.drop();
    socket?.close();
    this.connected = false;
    this.closed();
  }

  private closed(): void {
    // Requests of the lost link won't be answered any more.
    this.pending.clear();
    this.queues.clear();
    const unasked = this.isAutoClose;
    this.isAutoClose = true;
    this.watcher?.closed(unasked);
  }

  /** Called after an error: the service is as unconnected as a new one. */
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

  /** Stops listening to the present link. */
  private drop(): void {
    clock.cancel(this.opening);
    this.socket?.removeAllListeners();
    this.socket = undefined;
  }
}
