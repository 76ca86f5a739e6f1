import type { LessonMode } from './lessons';
import type { LoginReply } from './mvc/command';
import type { FrontController } from './mvc/events';
import type { RequestModel } from './net/RmList';
import type { Building, BuildingId, ButtonId, IconId, MainButton, TopIcon } from './ui/places';
import type { Scene } from './ui/Scene';
import type { UIComponent, UIPanel } from './ui/UIComponent';
import type { War } from './war';

// All hooks by which a feature connects to the client. `Tables` and `Moments` are for every feature. Each of the
// `Services` has its code in one feature, whose file stands above it. The types of entries are at the end.

/** What features add to the game, each under its own key. */
export interface Tables {
  windows?: Record<string, WindowEntry>;
  /** Functions that show a single panel on the stage, by the id of a window. The window manager doesn't keep them. */
  actions?: Record<string, () => void>;
  scenes?: Record<string, SceneEntry>;
  /** Functions that return a popup. One that shows its popup by itself returns undefined. */
  popups?: Record<string, () => UIComponent | undefined>;
  /**
   * Tabs for the feature's own windows or those of others, such as '211.2'. A tab '247.3b' shows while '247.3' doesn't.
   */
  tabs?: Record<string, TabEntry>;
  /** Kinds of fights by their number. */
  wars?: Record<number, War>;

  // The main screen and the city
  topIcons?: { [id in IconId]?: TopIcon };
  buttons?: { [id in ButtonId]?: MainButton };
  buildings?: { [id in BuildingId]?: Building };
  /**
   * Questions to the server that the red dots of the main screen depend on. They are asked when the main screen shows
   * for the first time, when a new day begins, and when a won stage has opened a function that they need.
   */
  firstLook?: readonly Question[];
  /** Kinds of short news in the lower right corner, by their number. */
  news?: Record<number, NewsKind>;

  // Messages of the server and of the page
  /** The feature's commands, by channel: `[MailController, controller(CORE, GongGaoChangeCommand)]`. */
  controllers?: readonly { readonly instance: FrontController }[];
  /** Functions that the page or the app around it may call by name. */
  callbacks?: Record<string, (...args: any[]) => void>;
  /** Called when the server turns on a red dot, by the dot's id. */
  redDots?: Record<number, () => void>;
  /** Called when the server sends the state of an icon on the main screen, by the icon's id. */
  icons?: Record<number, () => void>;
  /** What features do with their attempts, by the id of the attempts. */
  attempts?: Record<number, AttemptDeeds>;
  /** What features do with logs, by the function that a log belongs to. */
  logs?: Record<number, LogDeeds>;
  /** The text for a value in a log line or letter, as markup, by the kind of the value. */
  logValues?: Record<number, (value: string) => string>;
  /** What events do, by their kind (`s_type`) or by the number of their hall. */
  kinds?: Record<number, HallDeeds>;
  halls?: Record<number, HallDeeds>;

  // What the player owns and has reached
  /**
   * Functions that take new totals of kinds that aren't fields of the player record. They return the old total, or
   * undefined if the player shouldn't see a gain.
   */
  resources?: Record<string, (change: ResourceChange) => number | undefined>;
  /** How much the player has of a plain resource that isn't a field of the player record, by its name. */
  held?: Record<string, () => number>;
  /** Functions that make a record for a reward from its row in a table, by the kind of the reward. */
  rewardKinds?: Record<string, (id: number) => IItemDisplay>;
  /** What a hero wears in a slot, by kind: 1 is equipment, 3 treasures, 4 life stars. */
  worn?: Record<string, (hero: number, slot: number) => object | undefined>;
  /** Functions that choose the goods on sale from all goods of a shop. */
  shopLists?: Record<number, <G extends { group: number }>(all: G[], group: number) => G[]>;
  /** What the player has reached in a kind of condition, such as the level, the VIP level or the stage. */
  reached?: Record<number, () => number>;
  /** Other ways to open a function whose usual conditions aren't met, by the function. */
  unlocks?: Record<number, () => boolean>;
}

/** Moments of which every feature is told, and questions that go from one feature to the next until one answers. */
export interface Moments {
  /** Called when the runtime configuration is loaded. */
  configured?: () => void;
  /** Called when a login begins. Features read what the login needs from the loaded files. */
  prepareLogin?: () => void;
  /**
   * Called when the server has let the player in and the player's record is set. Features take their own part of the
   * reply, and reset what belongs to one login.
   */
  signedIn?: (reply: LoginReply) => void;
  /** Called when the connection to the server is lost. Features end everything that depended on it. */
  linkLost?: () => void;
  /** Called when the connection is restored and the server knows the player again. */
  linkRestored?: (role: RestoredRole) => void;
  /** Called when the player signs out. Features end what still runs for this player. State objects reset themselves. */
  signOut?: () => void;

  /** Called after each answer of the server's clock. */
  clockSet?: (now: number) => void;
  /**
   * Called when this device sees a new server day for the first time. Features mark what the player should look at
   * today.
   */
  dayFirstSeen?: () => void;
  /** Called when a new server day begins while the client runs. */
  newDay?: () => void;
  /** Called when all features have handled `newDay`. */
  afterNewDay?: () => void;

  /** Called when the main screen is shown for the first time. */
  mainBuilt?: () => void;
  /**
   * Called each time that the main screen is shown. `isQuiet` is true if the campaign has nothing to tell the player.
   */
  mainShown?: (isQuiet: boolean) => void;

  /**
   * Shows a hero, a piece of equipment or another record in a popup. Returns whether the feature has a popup for it.
   */
  showDetail?: (record: object) => boolean;
  /** How many of a thing the player has. Undefined if the thing belongs to another feature. */
  countOf?: (record: object) => number | undefined;
}

/** What one feature does for all others, and for the layers below it, which can't import it. */
export interface Services {
  // src/config/loading/feature.ts
  /** Returns the rows of a table of the game data. Core finds its texts there. */
  rows?: (table: string) => readonly Record<string, string>[] | undefined;
  /** Whether a function of the game is open to the player. With `tells`, a message says why it isn't. */
  isOpen?: (fun: number, tells: boolean) => boolean;

  // src/widgets/feature.ts
  /**
   * Shows a dialog with one button, or with a second one, which calls `cancel` or only closes the dialog. The first
   * button works only after `seconds`.
   */
  alert?: (text: string, sure: () => void, cancel: boolean | (() => void), seconds?: number) => void;
  /** Shows what the player has just received. `rewards` is a reward text. */
  showRewards?: (rewards: string, news?: RewardNews) => void;
  /** Offers gold to a player who has too little. */
  offerGold?: () => void;

  // src/login/feature.ts
  /** Starts to sign the player in. With `again`, only the connection to the chosen server must be renewed. */
  signIn?: (again: boolean) => void;
  /** Tells players under age that they have played enough, or at the wrong hour. */
  showAntiAddiction?: () => void;

  // src/player/feature.ts
  /** Called when the player reaches a new level. */
  levelRises?: (level: number) => void;
  /** Called when the server has sent the power of the line-up, even if it hasn't changed. */
  powerTold?: (power: number, before: number) => void;
  /** Sorts the player's heroes into the line-up for a stage, and calculates its power. */
  lineUp?: (
    heroes: object[],
    stage: number,
  ) => { power: number } & Record<'onHeroList' | 'onRearHeroList' | 'bagHeroList' | 'onHeroIds', any[]>;
  /** Takes the new total of a kind that no feature names in `resources`. Returns the same as those functions. */
  otherResource?: (code: string, total: number) => number | undefined;
  /** Whether a screen shows gains in its own way, so that no toast tells of them. */
  hidesGains?: () => boolean;

  // src/player/equip/feature.ts
  /** Offers a new piece of equipment to a hero who wears nothing as good. */
  offerEquip?: (piece: object, hero: number) => void;

  // src/player/recruit/feature.ts
  /** Presents heroes that the player has just received. `draw` is the kind of recruitment that brought them. */
  showHeroes?: (heroIds: number[], draw?: number) => void;
  /** Shows what the player gets back after a guest has left the tavern. */
  showLost?: (reward: object) => void;

  // src/mainscene/idle/feature.ts
  /** Shows the rewards that the heroes have collected while the player was away. */
  showIdleRewards?: () => void;

  // src/mainscene/tutorial/feature.ts
  /**
   * Tells the tutorial that the player has done a step. This counts while the step's lesson runs. Without a mode, it
   * ends the step after the named one.
   */
  guideStep?: (...step: GuideStep) => void;

  // src/activity/hub/feature.ts
  /** Whether an activity runs, by the number of its shop. */
  isRunning?: (shop: number) => boolean;

  // src/activity/timed/feature.ts
  /** Shows an advert for an event, if one is due. */
  showAdvert?: () => void;

  // src/shop/recharge/feature.ts
  /** Asks whether the player wants to pay with star coins or with money. */
  choosePayment?: (shop: number, goods: number) => void;

  // src/modes/profiles/feature.ts
  /** Shows another player's profile. */
  showPlayer?: (pid: number) => void;
  /** Forgets other players' names and pictures, so that they are asked for again. */
  forgetPlayers?: () => void;
}

/** A change of something that the player has. The server sends it unasked. */
export interface ResourceChange {
  /** Id of this very thing. */
  pid: number;
  /** Kind of the thing, as the goods table names it: "item", "gold", "lord_exp" and others. */
  type: string;
  /** Number of the thing's row in its table, or a level. */
  itemId: number;
  /** The new total, not the difference. */
  number: number;
  /** With 1, the client doesn't show the gain. */
  show?: 0 | 1;
}

/** A new total from the server. Totals of plain resources have no ids. */
export type Total = Pick<ResourceChange, 'type' | 'number'> & Partial<ResourceChange>;

/** Fields of everything that can stand in a list of items or rewards. */
export interface IItemDisplay {
  name: string;
  /** The icon's resource key without its "_png". */
  pic: string;
  /** Grade of the thing, which decides its colour and frame. */
  quality: number;
  num: number;
  /** Name of a plain resource in reward texts, such as "gold". */
  coding?: string;
  /** Chance in percent, in previews of possible rewards. */
  PromptRenderPro?: number;
}

interface WindowEntry {
  view: () => UIComponent;
  /** Function that must be open. If it isn't, the player is told why. */
  gate?: number;
  /** Whether the player has everything else that the window needs. If not, it tells the player what is missing. */
  isReady?: () => boolean;
  /** Whether the client forgets other players' names and pictures when this window opens, so that it shows new ones. */
  forgetsPlayers?: boolean;
  /** False for windows that reach down to the screen's edge. Otherwise the bottom bar covers their foot. */
  bottomBar?: boolean;
  /** Whether something waits for the player in this window. Its button in the bottom bar then has a red dot. */
  calls?: () => boolean;
}

interface SceneEntry {
  view: () => Scene;
  /** Whether the scene is built anew each time that it is shown. */
  fresh?: boolean;
  topBar: boolean | (() => boolean);
  bottomBar: boolean;
}

/** A tab in a window that other features fill. Its key is the window's id and the tab's place, such as '211.2'. */
export interface TabEntry {
  /** Makes the tab's panel when the tab is first shown. */
  panel: () => UIPanel;
  /** The tab appears only while an event of this kind runs, while this hall runs, or while `isOn` returns true. */
  kind?: number;
  hall?: number;
  isOn?: () => boolean;
  /** Whether the tab stays after the end of its hall, until the server closes the event. */
  stays?: (hall: number) => boolean;
  /** Function that must be open. */
  gate?: number;
  /** Whether the tab appears only where players can pay with money. */
  paid?: boolean;
  /** The channel that never has the tab. */
  notOn?: number;
  name?: () => string;
  /** The picture for the tab and its advert, if the event has none of its own. */
  icon?: string;
  background?: string;
  /** Whether the tab has a red dot. */
  note?: (hall: number) => boolean;
  /**
   * For a red dot that disappears for the day when the player has looked at the tab. The device remembers the look
   * under this key, one of `MarksOfDay`.
   */
  daily?: string;
  /** Title picture in the header, for a page that doesn't show its own name. */
  title?: string;
}

/** What an event does after a message of the server or a payment. */
export interface HallDeeds {
  /** Called when the server has sent the event's state. */
  told?: (hall: number) => void;
  /** Called when the player has claimed goods of the event. */
  claimed?: (goods: number) => void;
  /** Whether claims name rows of the table "hd_luckbox". */
  milestones?: true;
  /**
   * Claimed goods are shown in a popup, and fly to the player's purse. With 'shown' there is only the popup, with
   * 'flies' only the flight, and with 'unsaid' neither, as the window says enough.
   */
  gain?: 'shown' | 'flies' | 'unsaid';
}

/** A question to the server, for a red dot that depends on the answer. */
export interface Question {
  ask: () => void;
  /** Functions that must be open, and the event that must run. Otherwise the question isn't asked. */
  gates?: readonly number[];
  hall?: number;
  /**
   * Whether the question is sent with a pause after others of this kind. The server refuses questions that follow too
   * quickly.
   */
  inTurn?: true;
}

/** What a feature does with its attempts, besides counting them. */
export interface AttemptDeeds {
  /** Function that must be open. The main screen then asks for these attempts, as its red dots depend on them. */
  gate?: number;
  /**
   * Called when the server has sent how many attempts are used and bought. Kinds of attempts that share this function
   * are told together, once for each answer.
   */
  told?: () => void;
  /** Called when the player has bought attempts. `answer` is the server's answer. */
  bought?: (count: number, answer: unknown) => void;
  /** The request that buys attempts, if it isn't the usual one. */
  request?: RequestModel;
}

export interface LogEntry {
  /** The function that the entry belongs to, and the kind of event within this function. */
  type: number;
  state: number;
  timeSec: number;
  /** Values joined by "#". */
  params: string;
}

/** What a feature does with its log. */
interface LogDeeds {
  /** Called when the server has sent what all players did lately. The newest entry comes first. */
  told?: (events: readonly LogEntry[]) => void;
  /** Called when the player taps a link in their own log. */
  follow?: (target: string) => void;
}

/** The subject of a short piece of news. Each kind of news has its own ids. */
export interface News {
  id: number;
  pid: string | number;
  name: string;
}

/** How the lower right corner shows news of a kind. */
export interface NewsKind {
  pic: string | ((news: News) => string);
  /** Ids of the news text and of the button's text. */
  text: number;
  button?: number;
  /** Returns the value for the placeholder in the text. */
  value?: (news: News) => string;
  /** The ways that the button leads along, one after another, or a function that it calls. */
  leads: string[] | ((news: News) => void);
  /** Called when news has arrived. Other news may still show before it. */
  came?: () => void;
}

/** A step of the tutorial that the player has done. */
export type GuideStep = readonly [group: number, step: number, mode?: LessonMode];

/** How rewards are shown. */
export interface RewardNews {
  title?: string;
  /** A line of text above the rewards. */
  note?: string;
  /** A factor for all amounts. */
  rate?: number;
  silent?: boolean;
  /** Whether the player only looks at the rewards, and doesn't get them now. */
  isPreview?: boolean;
}

/** What the server sends about the player when a lost connection is restored. */
interface RestoredRole {
  pid: string | number;
  roleid: number;
  dungeonId: number;
  level: number;
  exp: number;
  msid: string | number;
}
