import type { Container, PointData } from 'pixi.js';
import { vi } from 'vitest';
import type { Player } from '../server/core/player';
import { seeded } from '../server/core/seeded';
import { createServer, type GameServer } from '../server/server';
import { hasRead } from '../server/social/notice';
import { loadViews } from '../src/core/later';
import { type PushName, pushes } from '../src/core/net/pushes';
import { type RequestName, RmList } from '../src/core/net/RmList';
import { PopUpManager } from '../src/core/ui/PopUpManager';
import { Component } from '../src/engine/component';
import type { Platform } from '../src/engine/platform';
import { centreOf, findPart, isShown, reaches, shownTexts, walk } from '../src/engine/sight';
import { Stage } from '../src/engine/stage';
import { DAY, MINUTE } from '../src/engine/units';
import { startClient } from '../src/main';
import { GuideData } from '../src/mainscene/tutorial/GuideData';
import { createTool } from '../src/tool';
import { timeAt } from './days';
import { Device } from './device';
import { skipLessons } from './lessons';
import { FRAME_TIME, Touches } from './touch';
import { forgetClient, keepErrors } from './traces';

type Opener = Record<'ready', () => Promise<unknown>> & Record<'open', (id: string) => Promise<unknown>>;

interface PlayOptions {
  /** Starts another client than the game, and gives what it offers to tools. */
  start?(platform: Platform): Opener | Promise<Opener>;
  /** A name that the server doesn't know yet gets a new role. */
  account?: string;
  /** Where other players of the test are; a new one if left out. */
  server?: GameServer;
  /** Height of the screen, which is 640 wide. */
  height?: number;
  /** Off to begin at the login scene. */
  signsIn?: boolean;
  /** The tutorial leads. If not, the player knows everything already. */
  learns?: boolean;
}

/** A place for a finger: a part's name, a text on a button, the part itself, or a point on the stage. */
export type Place = string | Component | PointData;

const START = timeAt('2026-01-15 10:00');
/** A quick player's pause after a touch. Replies are there by then, and the same request may go out again. */
const TAP_PAUSE = 200;
const MOST_PASSED = MINUTE;
/** Most milliseconds that a tap waits for a part that goes on changing. */
const MOST_WAIT = 1000;
/** By then the first screen after the loading stands. */
const LOADING_TIME = 2000;
/** By then the main screen has asked for everything that it shows. */
const FIRST_LOOK_TIME = 1000;

export { takeErrors } from './traces';

/** Starts the client and signs in. From then on time stands still unless the test lets it pass. */
export async function play(options: PlayOptions = {}): Promise<Game> {
  vi.useFakeTimers({ toFake: ['Date'], now: START });
  // A mock would remember each of millions of calls.
  Math.random = seeded(1);
  keepErrors();
  const game = new Game(options);
  await game.restart();
  // Who has been away finds the night's chest open: a test begins beside it.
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

  /** Loads the page again: everything is new but what the device and the server remember. */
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

  /** Lets time go by in frames: timers, tweens, replies and files come as they would. */
  async pass(ms: number): Promise<void> {
    const frames = Math.ceil(ms / FRAME_TIME);
    // Whole milliseconds, so that what is due after the time is due at its end.
    for (let k = 0; k < frames; k++) {
      await this.frame(Math.round((ms * (k + 1)) / frames) - Math.round((ms * k) / frames));
    }
  }

  /** The app is in the background for a while, and comes back. */
  async away(ms: number): Promise<void> {
    Stage.instance.active = false;
    await this.pass(FRAME_TIME);
    vi.setSystemTime(Date.now() + ms);
    Stage.instance.active = true;
    await this.pass(TAP_PAUSE);
  }

  /** The app is in the background until the clock shows '23:59:55' or the like: today, or tomorrow if it is over. */
  awayUntil(time: string): Promise<void> {
    const now = Date.now();
    const today = timeAt(time);
    return this.away((today > now ? today : timeAt(time, now + DAY)) - now);
  }

  /** The day ends before the player's eyes, or one some `days` later. */
  async midnight(days = 0): Promise<void> {
    vi.setSystemTime(timeAt('23:59:40', Date.now() + days * DAY));
    await this.pass(MINUTE);
  }

  /** Taps what the player has seen: a part that has just come gets a moment. At a bare place the finger doesn't look. */
  async tap(place: Place): Promise<void> {
    await this.look(place);
    this.touches.tap(this.reach(place));
    await this.pass(TAP_PAUSE);
  }

  private async look(place: Place): Promise<void> {
    const isNew = () => {
      const at = this.reach(place);
      const part = this.touches.hit(at);
      return part && Stage.instance.isNew(part, at);
    };
    if (typeof place !== 'string' && !(place instanceof Component)) return;
    for (let waited = 0; waited < MOST_WAIT && isNew(); waited += FRAME_TIME) await this.pass(FRAME_TIME);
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

  /** Shows a window, also on one of its tabs, or a popup or scene: `game.open(UI_ID_RANK)`. */
  async open(id: string, tab?: number): Promise<void> {
    const place = tab === undefined ? id : `${id}.${tab}`;
    await this.until(`${place} opens`, this.tool.open(place));
  }

  /** Everything that can be read on the screen, from the lowest layer to the highest. */
  texts(): string[] {
    return shownTexts(Stage.instance);
  }

  /** Toasts since the last call, those included that have gone again. */
  toasts(): string[] {
    return this.toastTexts.splice(0);
  }

  /** The highest shown object of a class. */
  find<T extends Container>(Class: abstract new (...args: any[]) => T): T {
    const found = this.findAll(Class).at(-1);
    if (!found) throw new Error(`no ${Class.name} is shown; shown are ${this.texts().join(', ') || 'no texts'}`);
    return found;
  }

  findAll<T extends Container>(Class: abstract new (...args: any[]) => T): T[] {
    return [...walk(Stage.instance)].filter((each): each is T => each instanceof Class && isShown(each));
  }

  /** Place where a finger reaches a part; undefined where something is in the way. */
  placeOf(part: Component): PointData | undefined {
    return reaches(part, (at) => this.touches.hit(at)) ? centreOf(part) : undefined;
  }

  /** The server tells the player something unasked: `game.hear('HongDianEvent', [3])`. */
  hear(event: PushName, data?: unknown): void {
    const [id] = Object.entries(pushes).find(([, [, name]]) => name === event)!;
    this.player.push(Number(id), data);
  }

  /** A request of the player's that the client knows nothing of; gives the answer, or throws the refusal. */
  ask(request: RequestName, body: Record<string, unknown> = {}): any {
    return this.server.world.handler(RmList[request].command)(this.player, body);
  }

  /** The player, as the server knows them. */
  get player(): Player {
    const known = this.server.world.zones.map(({ players }) => players.get(this.account));
    return known.find((player) => player?.link) ?? known.find((player) => player)!;
  }

  /** Ends the connection, and lets nothing through until it is restored. */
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
    for (let waited = 0; waited < MOST_PASSED; waited += FRAME_TIME) {
      await this.frame(FRAME_TIME);
      if (settled) return promise;
    }
    throw new Error(
      `not within ${MOST_PASSED / 1000} seconds: ${what}; shown are ${this.texts().join(', ') || 'no texts'}`,
    );
  }

  private async frame(ms: number): Promise<void> {
    vi.setSystemTime(Date.now() + ms);
    this.server.world.tick();
    await this.device.frame(ms);
    // Hands look for what they point at as fingers do.
    if (GuideData.instance.step) this.touches?.settle();
    for (const toast of Stage.instance.children) {
      if (toast.label !== 'toast' || this.said.has(toast)) continue;
      this.said.add(toast);
      this.toastTexts.push(shownTexts(toast).join(''));
    }
    if (this.device.reloads && this.device.online) await this.restart();
  }
}

// The code of windows comes before any test begins: what the page waits for there takes no time here.
await loadViews();

async function startGame(platform: Platform): Promise<Opener> {
  await startClient(platform);
  return createTool();
}
