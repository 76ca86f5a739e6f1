import type { Component } from '../engine/component';
import { guard } from '../engine/report';
import { single } from '../engine/single';
import type { CommandPair, EventClass, FrontController } from './mvc/events';
import type { PushName } from './net/pushes';
import type { Scene } from './ui/Scene';
import type { UIComponent } from './ui/UIComponent';

/** One change of what the player holds, as the server pushes it. */
export interface ResourceChange {
  pid: string | number;
  /** Resource code: a coding of the goods table such as "item", "gold", "lord_exp". */
  type: string;
  itemId: number;
  /** The new total, not the difference. */
  number: number;
  show?: number;
}

export interface WindowEntry {
  view: () => UIComponent;
  /** Function that has to be open; a refusal says why. */
  gate?: number;
  /** Asking for it empties the cache of other players' names and pictures. */
  forgetsPlayers?: boolean;
  /** False where the bottom bar stays below the window. */
  bottomBar?: boolean;
}

export interface SceneEntry {
  view: () => Scene;
  /** Built anew at every visit. */
  fresh?: boolean;
  topBar: boolean | (() => boolean);
  bottomBar: boolean;
}

/** Something that is told once a day, when nothing else has been told since the login. */
export interface Advert {
  /** When it ends, in seconds or milliseconds since 1970; undefined while there is nothing to tell. */
  endTime: () => number | undefined;
  setLeft: (seconds: number) => void;
  show: () => void;
}

/** How the player is told of rewards. */
export interface RewardNews {
  title?: string;
  /** A line above them. */
  note?: string;
  /** Every amount is multiplied by it. */
  rate?: number;
  silent?: boolean;
}

/** What the server tells of the player whose lost link is back. */
export interface RestoredRole {
  pid: string | number;
  roleid: number;
  dungeonId: number;
  level: number;
  exp: number;
  msid: string | number;
}

/** What the player can open. */
interface Screens {
  windows?: Record<string, WindowEntry>;
  /** Ids that show a single panel on the stage; the window manager keeps nothing of them. */
  actions?: Record<string, () => void>;
  scenes?: Record<string, SceneEntry>;
  /** A view may also show itself in its own way and give nothing. */
  popups?: Record<string, () => UIComponent | undefined>;
  /** Single panels that the back key closes, by class name; the window manager knows the order. */
  backPanels?: Record<string, () => Component>;
}

/** What travels between the feature, the server and the page. */
interface Messages {
  /** Commands on the channel "core". */
  core?: readonly CommandPair[];
  /** Controllers of the feature's own channels, to be there from the login on: `() => [MailController.instance]`. */
  controllers?: () => readonly FrontController[];
  /** Events for what the server says unasked, by their names in the table of pushes: `{ GongGaoChangeEvent }`. */
  pushes?: Partial<Record<PushName, EventClass>>;
  /** Functions that the page and the app around it may call by name. */
  callbacks?: Record<string, (...args: any[]) => void>;
}

/** From the first loaded file to the game, and back into it. In the order in which they happen. */
interface Road {
  /** The runtime configuration has arrived. */
  configured?: () => void;
  /** A login begins: what it needs of the loaded files is read. */
  prepareLogin?: () => void;
  /** Takes the first step of signing in; `again` is set when only the link to the chosen server has to be renewed. */
  signIn?: (again: boolean) => void;
  /** The main screen shows itself for the first time, or a new day has begun: asks for what its buttons tell. */
  firstLook?: () => void;
  /** The link to the server is lost, and what went on with it is over. */
  linkLost?: () => void;
  /** The link is back, and the server knows the player again. */
  linkRestored?: (role: RestoredRole) => void;
  /** Empties what a new login fills again. */
  signOut?: () => void;
}

/** The server's clock and its days. */
interface Days {
  /** After every answer of the server clock. */
  clockSet?: (now: number) => void;
  /** The first sight of a day of the server on this device: marks what waits to be looked at today. */
  dayFirstSeen?: () => void;
  /** The server's day changed while the client runs. */
  newDay?: () => void;
  /** All features have taken in the new day. */
  afterNewDay?: () => void;
  /** By the key under which the device remembers the day; core knows the order. */
  adverts?: Record<string, Advert>;
  /** Whether adverts have to wait: for the tutorial, or because one was shown since the login. */
  holdsAdverts?: () => boolean;
}

/** What the player owns, and what is told of it. */
interface Goods {
  /**
   * Takes new totals of resource codes that are not fields of the player record. The answer is what it was before, if the
   * player may be told of a gain.
   */
  resources?: Record<string, (change: ResourceChange) => number | undefined>;
  /** Takes the new total of a resource code that no feature has named in `resources`. The answer is as there. */
  otherResource?: (code: string, total: number) => number | undefined;
  /** What is going on shows gains in its own way: the player isn't told of what comes into the bag. */
  hidesGains?: () => boolean;
  /** What a hero wears in a slot, by kind: 1 equipment, 3 treasures, 4 life stars. */
  worn?: Record<string, (hero: number, slot: number) => object | undefined>;
  /** Tells of a record in a popup of its own: a hero, equipment. The answer is whether it has one for it. */
  showDetail?: (record: object) => boolean;
  /** Shows what the player has just received, as a reward string. */
  showRewards?: (rewards: string, news?: RewardNews) => void;
  /** Presents heroes whom the player has just gained, by their kinds. `draw` is the kind of draw that brought them. */
  showHeroes?: (heroIds: number[], draw?: number) => void;
  /** A guest of the tavern has left: shows what the player gets back. */
  showLost?: (reward: object) => void;
  /** Offers a new piece of equipment to a hero who has nothing as good. */
  offerEquip?: (piece: object, hero: number) => void;
}

/** What one feature knows or does for all others. */
interface Services {
  /** Rows of a table of the game data. Core reads its texts there. */
  rows?: (table: string) => readonly Record<string, string>[] | undefined;
  /** Whether a function of the game is open to the player; tells the player why not, if asked to. */
  isOpen?: (fun: number, tells: boolean) => boolean;
  /** Whether an activity runs, by the number of its shop. */
  isRunning?: (shop: number) => boolean;
  /** What else has to happen when the server sets a red dot, by its id. */
  redDots?: Record<number, () => void>;
  /** What else has to happen when the server tells the state of an icon of the main screen, by its id. */
  icons?: Record<number, () => void>;
  /** Shows a dialog with one button, or with a second one that only closes it. */
  alert?: (text: string, sure: () => void, canCancel: boolean) => void;
  /** The player has too little gold: offers to get some. */
  offerGold?: () => void;
  /** The player is under age and has played enough, or at the wrong hour. */
  showAntiAddiction?: () => void;
  /** Opens the private chat with a player. */
  chatWith?: (pid: string | number, name: string) => void;
  /** Empties the cache of other players' names and pictures. */
  forgetPlayers?: () => void;
}

/** What the tutorial waits for. */
interface Lessons {
  /** The player chose a tab of a window, or leaves the window by its header. */
  guided?: (window: UIComponent, deed: 'tab' | 'leave') => void;
  /** The player did what a step waits for, if that group of steps is running. */
  guideStep?: (group: number, step: number) => void;
  /** Begins a group of steps anew, as if the function had just opened; tells whether there is one. */
  replayGuide?: (group: number, fun: number) => boolean;
}

/**
 * What a feature hooks into. Each feature folder exports one in its `feature.ts`, and `src/features.ts` lists them:
 * the floors below ask the list and know no feature by name.
 */
export interface Feature extends Screens, Messages, Road, Days, Goods, Services, Lessons {}

/** Only checks the record; a feature is data. */
export const feature = (its: Feature): Feature => its;

class FeatureList {
  all: readonly Feature[] = [];
}

export const features = (): readonly Feature[] => single(FeatureList).all;
export function setFeatures(all: readonly Feature[]): void {
  single(FeatureList).all = all;
}

type Hooks = {
  [K in keyof Feature]-?: NonNullable<Feature[K]> extends (...args: any[]) => void ? K : never;
}[keyof Feature];
type Arguments<K extends Hooks> = Parameters<NonNullable<Feature[K]>>;
type Answer<K extends Hooks> = ReturnType<NonNullable<Feature[K]>> | undefined;

const call = <K extends Hooks>(one: Feature, hook: K, args: Arguments<K>): Answer<K> =>
  (one[hook] as ((...args: unknown[]) => Answer<K>) | undefined)?.(...args);

/** Calls a hook of every feature that has it: `tellFeatures('newDay')`. */
export function tellFeatures<K extends Hooks>(hook: K, ...args: Arguments<K>): void {
  for (const one of features()) guard(hook, () => call(one, hook, args));
}

/** The first answer that isn't "no": `askFeatures('showDetail', record)`. */
export function askFeatures<K extends Hooks>(hook: K, ...args: Arguments<K>): Answer<K> {
  for (const one of features()) {
    const answer = call(one, hook, args);
    if (answer !== undefined && answer !== false) return answer;
  }
  return undefined;
}

type Tables = 'windows' | 'actions' | 'scenes' | 'popups' | 'backPanels' | 'resources' | 'worn' | 'adverts';

/** The first feature's entry under a key of one of its tables. */
export function fromFeatures<K extends Tables>(table: K, key: string): NonNullable<Feature[K]>[string] | undefined {
  for (const one of features()) if (one[table]?.[key]) return one[table][key] as NonNullable<Feature[K]>[string];
  return undefined;
}

/** Whether the gate of a function lets the player in. */
export const isOpen = (fun: number | undefined, tells = false): boolean =>
  !fun || features().every((one) => one.isOpen?.(fun, tells) ?? true);
