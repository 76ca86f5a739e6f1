import type { Container, PointData } from 'pixi.js';
import { vi } from 'vitest';
import type { Player } from '../server/core/player';
import { seeded } from '../server/core/seeded';
import { homeOf } from '../server/people/veteran';
import { createServer, type GameServer } from '../server/server';
import { hasRead } from '../server/social/notice';
import { loadViews } from '../src/core/later';
import { type RequestName, RmList } from '../src/core/net/RmList';
import { PopUpManager } from '../src/core/ui/PopUpManager';
import { Component } from '../src/engine/component';
import type { Platform } from '../src/engine/platform';
import { centreOf, findPart, isShown, reaches, shownTexts, walk } from '../src/engine/sight';
import { Stage } from '../src/engine/stage';
import { isNew } from '../src/engine/taps';
import { DAY, MINUTE } from '../src/engine/units';
import { startClient } from '../src/main';
import { GuideData } from '../src/mainscene/tutorial/GuideData';
import { createTool } from '../src/tool';
import { BareClient } from './bareClient';
import { timeAt } from './days';
import { Device } from './device';
import { skipLessons } from './lessons';
import { idOf, type PushName } from './pushes';
import { FRAME_TIME, Touches } from './touch';
import { forgetClient, keepErrors } from './traces';

type Opener = Record<'ready', () => Promise<unknown>> & Record<'open', (id: string) => Promise<unknown>>;

interface PlayOptions {
  /** Starts another client than the game. Returns what it offers to tools. */
  start?(platform: Platform): Opener | Promise<Opener>;
  /** The account's name. A name that the server doesn't know yet gets a new role. */
  account?: string;
  /** The server, if other players of the test are on it. By default it is a new one. */
  server?: GameServer;
  /** Changes the player before the first start. */
  prepare?(player: Player): unknown;
  /** The height of the screen. Its width is 640. */
  height?: number;
  /** If false, the test begins at the login scene. */
  signsIn?: boolean;
  /** Whether the player gets the tutorial. By default the player knows everything already. */
  learns?: boolean;
}

/** A place to tap: a part's name, the text on a button, the part itself, or a point on the stage. */
type Place = string | Component | PointData;

const START = timeAt('2026-01-15 10:00');
/**
 * Milliseconds that a quick player waits after a tap. By then the reply is there, and the same request may be sent
 * again.
 */
const TAP_PAUSE = 200;
const MOST_PASSED_TIME = MINUTE;
/** Most milliseconds that a tap waits for a part that still changes. */
const MOST_WAIT = 1000;
/** Milliseconds until the first screen after the loading is there. */
const LOADING_TIME = 2000;
/** Milliseconds until the main screen has asked for everything that it shows. */
const FIRST_LOOK_TIME = 1000;

export { takeErrors } from './traces';

/** Starts the client and signs in. After that, time only passes when the test lets it. */
export async function play(options: PlayOptions = {}): Promise<Game> {
  vi.useFakeTimers({ toFake: ['Date'], now: START });
  // This isn't a mock, as a mock would remember millions of calls.
  Math.random = seeded(1);
  keepErrors();
  const game = new Game(options);
  if (options.prepare) options.prepare(game.enrol());
  await game.restart();
  // The main screen would offer the idle rewards of the night. Tests begin without such news.
  if (!options.learns) PopUpManager.instance.forgetNews();
  return game;
}

/** The client in the hands of a player. */
export class Game {
  readonly server: GameServer;
  readonly device: Device;
  private tool!: Opener;
  private touches!: Touches;
  private said = new Set<Container>();
  private toastTexts: string[] = [];

  constructor(private options: PlayOptions) {
    this.server = options.server ?? createServer({ random: seeded(1), log: (...told) => console.error(...told) });
    this.device = new Device(this.server, options.height ?? 1136);
  }

  /** Makes the account without starting the client, on the game server that the client would choose. */
  enrol(): Player {
    const { world } = this.server;
    const [home = world.zones.findLast(({ open }) => open)!] = homeOf(world, this.account);
    const client = new BareClient(this.server);
    client.signIn(this.account, home.id);
    client.connection.closed();
    return this.player;
  }

  /** Loads the page again. Only the device and the server keep what they know. */
  async restart(): Promise<void> {
    this.device.unload();
    forgetClient();
    globalThis.page = this.device.page(this.account);
    this.touches = new Touches(Stage.instance);
    const { start = startGame, signsIn = true, learns } = this.options;
    this.tool = await this.until('the client starts', Promise.resolve(start(this.device)));
    if (signsIn) await this.until('the player is signed in', this.tool.ready());
    else await this.pass(LOADING_TIME);
    if (!signsIn || learns || start !== startGame) return;
    skipLessons();
    hasRead(this.player);
    await this.pass(FIRST_LOOK_TIME);
  }

  /** Lets time pass frame by frame. Timers, tweens, replies and files come at their time. */
  async pass(ms: number): Promise<void> {
    const frames = Math.ceil(ms / FRAME_TIME);
    // Whole milliseconds, so that what is due exactly at the end still happens.
    for (let k = 0; k < frames; k++) {
      await this.frame(Math.round((ms * (k + 1)) / frames) - Math.round((ms * k) / frames));
    }
  }

  /** Puts the app into the background for a while, and brings it back. */
  async away(ms: number): Promise<void> {
    Stage.instance.active = false;
    await this.pass(FRAME_TIME);
    vi.setSystemTime(Date.now() + ms);
    Stage.instance.active = true;
    await this.pass(TAP_PAUSE);
  }

  /**
   * Puts the app into the background until a time such as '23:59:55'. If today's has passed, the app stays there until
   * tomorrow's.
   */
  awayUntil(time: string): Promise<void> {
    const now = Date.now();
    const today = timeAt(time);
    return this.away((today > now ? today : timeAt(time, now + DAY)) - now);
  }

  /** Lets midnight pass while the player watches: the next one, or one that is `days` later. */
  async midnight(days = 0): Promise<void> {
    vi.setSystemTime(timeAt('23:59:40', Date.now() + days * DAY));
    await this.pass(MINUTE);
  }

  /**
   * Taps a part as a player does, who looks first. So the tap waits a moment if the part has just appeared. It doesn't
   * wait for a point.
   */
  async tap(place: Place): Promise<void> {
    await this.look(place);
    this.touches.tap(this.reach(place));
    await this.pass(TAP_PAUSE);
  }

  private async look(place: Place): Promise<void> {
    const isEarly = () => {
      const at = this.reach(place);
      const part = this.touches.hit(at);
      return part && isNew(part, at);
    };
    if (typeof place !== 'string' && !(place instanceof Component)) return;
    for (let waited = 0; waited < MOST_WAIT && isEarly(); waited += FRAME_TIME) await this.pass(FRAME_TIME);
  }

  async hold(place: Place, ms: number): Promise<void> {
    await this.look(place);
    const at = this.reach(place);
    this.touches.down(at);
    await this.pass(ms);
    this.touches.up(at);
    await this.pass(TAP_PAUSE);
  }

  async drag(from: Place, to: Place, ms = 300): Promise<void> {
    await this.touches.drag(this.reach(from), this.reach(to), ms, (part) => this.pass(part));
    await this.pass(TAP_PAUSE);
  }

  /** Opens a window, popup or scene, as in `game.open(UI_ID_RANK)`. A window can be opened on a tab. */
  async open(id: string, tab?: number): Promise<void> {
    const place = tab === undefined ? id : `${id}.${tab}`;
    await this.until(`${place} opens`, this.tool.open(place));
  }

  /** All texts on the screen, from the lowest layer to the highest. */
  texts(): string[] {
    return shownTexts(Stage.instance);
  }

  /** All toasts since the last call, also those that have disappeared. */
  toasts(): string[] {
    return this.toastTexts.splice(0);
  }

  /** The topmost visible object of a class. */
  find<T extends Container>(Class: abstract new (...args: any[]) => T): T {
    const found = this.findAll(Class).at(-1);
    if (!found) throw new Error(`no ${Class.name} is shown; shown are ${this.texts().join(', ') || 'no texts'}`);
    return found;
  }

  findAll<T extends Container>(Class: abstract new (...args: any[]) => T): T[] {
    return [...walk(Stage.instance)].filter((each): each is T => each instanceof Class && isShown(each));
  }

  /** The place where a finger reaches a part. Undefined if something covers it. */
  placeOf(part: Component): PointData | undefined {
    return reaches(part, (at) => this.touches.hit(at)) ? centreOf(part) : undefined;
  }

  /** Lets the server send the player a push: `game.hear('HongDianEvent', [3])`. */
  hear(event: PushName, data?: unknown): void {
    this.player.push(idOf(event), data);
  }

  /** Sends a request for the player without the client. Returns the answer, or throws the refusal. */
  ask(request: RequestName, body: Record<string, unknown> = {}): any {
    return this.server.world.handler(RmList[request].command)(this.player, body);
  }

  /** The player on the server. */
  get player(): Player {
    const known = this.server.world.zones.map(({ players }) => players.get(this.account));
    return known.find((player) => player?.link) ?? known.find((player) => player)!;
  }

  /** Ends the connection, and lets nothing through until `restore`. */
  cut(): void {
    this.device.cut();
  }
  restore(): void {
    this.device.online = true;
  }

  private get account(): string {
    return this.options.account ?? 'player';
  }

  private reach(place: Place): PointData {
    return typeof place === 'string' || place instanceof Component
      ? findPart(place, (at) => this.touches.hit(at))
      : place;
  }

  private async until<T>(what: string, promise: Promise<T>): Promise<T> {
    let settled = false;
    const done = () => {
      settled = true;
    };
    promise.then(done, done);
    for (let waited = 0; waited < MOST_PASSED_TIME; waited += FRAME_TIME) {
      await this.frame(FRAME_TIME);
      if (settled) return promise;
    }
    throw new Error(
      `not within ${MOST_PASSED_TIME / 1000} seconds: ${what}; shown are ${this.texts().join(', ') || 'no texts'}`,
    );
  }

  private async frame(ms: number): Promise<void> {
    vi.setSystemTime(Date.now() + ms);
    this.server.world.tick();
    await this.device.frame(ms);
    // The tutorial's hand looks for its target in the same way as a finger.
    if (GuideData.instance.step) this.touches?.settle();
    for (const toast of Stage.instance.children) {
      if (toast.label !== 'toast' || this.said.has(toast)) continue;
      this.said.add(toast);
      this.toastTexts.push(shownTexts(toast).join(''));
    }
    if (this.device.reloads && this.device.online) await this.restart();
  }
}

// Loads the code of windows before any test begins. So tests needn't wait for it.
await loadViews();

async function startGame(platform: Platform): Promise<Opener> {
  await startClient(platform);
  return createTool();
}
