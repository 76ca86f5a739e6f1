import type { Component } from '../engine/component';
import { guard } from '../engine/report';
import { single } from '../engine/single';
import type { CommandPair, EventClass, FrontController } from './mvc/events';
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
  /** When it ends, in seconds since 1970; undefined while there is nothing to tell. */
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

/**
 * What a feature hooks into. Each feature folder exports one in its `feature.ts`, and `src/features.ts` lists them:
 * the floors below ask the list and know no feature by name.
 */
export interface Feature {
  windows?: Record<string, WindowEntry>;
  /** Ids that show a single panel on the stage; the window manager keeps nothing of them. */
  actions?: Record<string, () => void>;
  scenes?: Record<string, SceneEntry>;
  /** A view may also show itself in its own way and give nothing. */
  popups?: Record<string, () => UIComponent | undefined>;
  /** Commands on the channel "core". */
  core?: readonly CommandPair[];
  /** Controllers of the feature's own channels, to be there from the login on: `() => [MailController.instance]`. */
  controllers?: () => readonly FrontController[];
  /** Pushes by id: the channel and the event that carries them there. */
  pushes?: Record<number, readonly [channel: string, event: EventClass]>;
  /** Single panels that the back key closes, by class name; the window manager knows the order. */
  backPanels?: Record<string, () => Component>;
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
  /** What else has to happen when the server sets a red dot, by its id. */
  redDots?: Record<number, () => void>;
  /** What else has to happen when the server tells the state of an icon of the main screen, by its id. */
  icons?: Record<number, () => void>;
  /** Whether a function of the game is open to the player; tells the player why not, if asked to. */
  isOpen?: (fun: number, tells: boolean) => boolean;
  /** Empties the cache of other players' names and pictures. */
  forgetPlayers?: () => void;
  /** The player chose a tab of a window, or leaves the window by its header: the tutorial may have waited for that. */
  guided?: (window: UIComponent, deed: 'tab' | 'leave') => void;
  /** The player did what a step of the tutorial waits for, if that group of steps is running. */
  guideStep?: (group: number, step: number) => void;
  /** Begins a group of steps of the tutorial anew, as if the function had just opened; tells whether there is one. */
  replayGuide?: (group: number, fun: number) => boolean;
  /** Opens the private chat with a player. */
  chatWith?: (pid: string | number, name: string) => void;
  /** The runtime configuration has arrived. */
  configured?: () => void;
  /** Rows of a table of the game data. Core reads its texts there. */
  rows?: (table: string) => readonly Record<string, string>[] | undefined;
  /** Shows a dialog with one button, or with a second one that only closes it. */
  alert?: (text: string, sure: () => void, canCancel: boolean) => void;
  /** The player is under age and has played enough, or at the wrong hour. */
  showAntiAddiction?: () => void;
  /** The player has too little gold: offers to get some. */
  offerGold?: () => void;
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
  /** A line for those who wait for the first load; nothing while the texts aren't there. */
  loadingTip?: () => string | undefined;
  /** A login begins: what it needs of the loaded files is read. */
  prepareLogin?: () => void;
  /** Takes the first step of signing in; `again` is set when only the link to the chosen server has to be renewed. */
  signIn?: (again: boolean) => void;
  /** Functions that the page and the app around it may call by name. */
  callbacks?: Record<string, (...args: any[]) => void>;
  /** Empties what a new login fills again. */
  signOut?: () => void;
  /** The link to the server is lost, and what went on with it is over. */
  linkLost?: () => void;
  /** The link is back, and the server knows the player again. */
  linkRestored?: (role: RestoredRole) => void;
  /** The first sight of a day of the server on this device: marks what waits to be looked at today. */
  dayFirstSeen?: () => void;
  /** The main screen shows itself for the first time, or a new day has begun: asks for what its buttons tell. */
  firstLook?: () => void;
  /** The server's day changed while the client runs. */
  newDay?: () => void;
  /** All features have taken in the new day. */
  afterNewDay?: () => void;
  /** By the key under which the device remembers the day; core knows the order. */
  adverts?: Record<string, Advert>;
  /** Whether adverts have to wait: for the tutorial, or because one was shown since the login. */
  holdsAdverts?: () => boolean;
  /** After every answer of the server clock. */
  clockSet?: (now: number) => void;
}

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

/** Calls a hook of every feature that has it: `tellFeatures('newDay')`. */
export function tellFeatures<K extends Hooks>(hook: K, ...args: Parameters<NonNullable<Feature[K]>>): void {
  for (const one of features()) guard(hook, () => (one[hook] as ((...args: unknown[]) => void) | undefined)?.(...args));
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
