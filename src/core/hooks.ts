import type { Component } from '../engine/component';
import type { LessonMode } from './lessons';
import type { LoginReply } from './mvc/command';
import type { CommandPair, EventClass, FrontController } from './mvc/events';
import type { PushName } from './net/pushes';
import type { RequestModel } from './net/RmList';
import type { Building, BuildingId, ButtonId, IconId, MainButton, TopIcon, Way } from './ui/places';
import type { Scene } from './ui/Scene';
import type { UIComponent, UIPanel } from './ui/UIComponent';
import type { War } from './war';

// What a feature can hook into, by topic; `feature.ts` puts it together.

/** A change of what the player holds, as the server pushes it. */
export interface ResourceChange {
  /** The thing's own id. */
  pid: number;
  /** Resource code: a coding of the goods table such as "item", "gold", "lord_exp". */
  type: string;
  /** Its row, or a level. */
  itemId: number;
  /** The new total, not the difference. */
  number: number;
  /** 1 keeps the client from showing the gain. */
  show?: 0 | 1;
}

/** A total as the server tells it: plain resources have no ids. */
export type Total = Pick<ResourceChange, 'type' | 'number'> & Partial<ResourceChange>;

/** What every record shows that can stand in a list of items or rewards. */
export interface IItemDisplay {
  name: string;
  /** The icon's resource key without its "_png". */
  pic: string;
  /** Grade, which gives colour and frame. */
  quality: number;
  num: number;
  /** The word of a plain resource in reward strings, as "gold". */
  coding?: string;
  /** Chance in percent, where a preview shows what a drop can give. */
  PromptRenderPro?: number;
}

interface WindowEntry {
  view: () => UIComponent;
  /** Function that has to be open; a refusal says why. */
  gate?: number;
  /** Checks what else the player needs for it, and says what is missing. */
  isReady?: () => boolean;
  /** Asking for it empties the cache of other players' names and pictures. */
  forgetsPlayers?: boolean;
  /** False for windows that reach down to the screen's edge. Otherwise the bottom bar comes up over their foot. */
  bottomBar?: boolean;
  /**
   * Whether something waits there: its button on the bar calls then, and the screen after a defeat shows the way. Where it is
   * how much, the button calls again when there is more.
   */
  calls?: () => boolean | number;
}

interface SceneEntry {
  view: () => Scene;
  /** True: the scene is built anew whenever it is shown. */
  fresh?: boolean;
  topBar: boolean | (() => boolean);
  bottomBar: boolean;
}

/** Takes what was claimed, to show it together with the rest. Without one, a claim shows its reward at once. */
export type Gained = (rewards: string) => void;
/** What waits in a list, by its number, and how it is claimed. */
export type Claims = [id: number | string, claim: (gained?: Gained) => void][];

/** A tab of a window that other features fill. Its name is the window's id and the tab's place: '211.2'. */
export interface TabEntry {
  /** Made when first shown. */
  panel: () => UIPanel;
  /** The tab is there while an event of this kind runs, or this hall, or by a rule of its own. */
  kind?: number;
  hall?: number;
  isOn?: () => boolean;
  /** Function that has to be open. */
  gate?: number;
  /** Whether it is there only where the channel sells something. */
  paid?: boolean;
  name?: () => string;
  icon?: string;
  background?: string;
  /** Its red dot. */
  note?: (hall: number) => boolean;
  /** Gifts on this tab that cost nothing and ask for no choice. One tap claims those of all the window's tabs. */
  free?: (hall: number) => Claims;
  /** For a red dot that goes out for the day once the player has looked: its key, one of `MarksOfDay`. */
  daily?: string;
  /**
   * For events that are played, as a wheel or a climb, and not bought or claimed. The newest of them is the first tab,
   * and is shown first once a day.
   */
  leads?: true;
  /** Picture of its own for the header, where the page doesn't name itself. */
  title?: string;
}

/** The buttons of the main screen and of the bar behind which heroes grow. */
export type GrowthButton = ButtonId | 'heroes' | 'equipment';

/** A step that the player can take and pay now, and that makes the line-up stronger. */
export interface GrowthStep {
  /** Names the step and its hero, for the player to read. */
  says: string;
  /** What stands for it, and its grade. */
  pic: string;
  quality?: number;
  /** Power that the step adds to the line-up; undefined where it only brings goods for other steps. */
  gain?: number;
  /** The step only brings goods for other steps. `gain` is what the line-up grows by once those are taken. */
  isMeans?: true;
  /** The button that leads to the step. Its red dot is lit while the step can be taken. */
  at?: GrowthButton;
  /** The step brings a new hero into the line-up. It is advised before steps that add only a little more power. */
  addsHero?: true;
  /** The step fills an empty place of the line-up. It is advised before all others. */
  isFirst?: true;
  /** Key of the goods that the step takes, where other steps could take the same: the player may choose among these. */
  spends?: string;
  /** What the step is good for besides its gain, as a text for that choice. */
  advantage?: string;
  /**
   * What to write below the step in place of the power that it adds: the id of a text with a place for the gain, or the
   * text itself.
   */
  use?: number;
  effect?: string;
  /** Id of the word on the button, where that does the whole step instead of leading to a place for it. */
  does?: number;
  way: Way;
}

/** What one plays for over days, as the plate below the map tells it. */
export interface Aim {
  name: string;
  /** How far it is. */
  distance: string;
  quality: number;
  pic?: string;
  follow: () => void;
}

/** What an event does when the server tells of it or has paid. */
export interface HallDeeds {
  /** The server has told its state. */
  told?: (hall: number) => void;
  /** Goods of it were claimed. */
  claimed?: (goods: number) => void;
  /** Claims name rows of "hd_luckbox". */
  milestones?: true;
  /** How claimed goods are shown, if not in the popup: they fly to the purse, or the window says enough. */
  gain?: 'flies' | 'unsaid';
}

/** What signs of the main screen tell, and only the server knows. */
export interface Question {
  ask: () => void;
  /** Functions that have to be open, and the event that has to run. */
  gates?: readonly number[];
  hall?: number;
  /** The server answers such questions only one after the other: each waits for its turn. */
  inTurn?: true;
}

/** What happens with the attempts of a kind beyond their counts. */
export interface AttemptDeeds {
  /** The main screen's signs tell how many are left: it asks for them, too, while this function is open. */
  gate?: number;
  /** The server has told how many are used and bought. Once a reply, however many kinds share it. */
  told?: () => void;
  /** Called when attempts were bought; `answer` is the server's reply. */
  bought?: (count: number, answer: unknown) => void;
  /** What sells them, if that isn't the common request. */
  request?: RequestModel;
}

/** An event as the server's logs tell it. */
export interface LogEntry {
  /** Function and, within it, kind of event. */
  type: number;
  state: number;
  timeSec: number;
  /** Values joined by "#". */
  params: string;
}

/** What a function does with its log. */
interface LogDeeds {
  /** The server has told what all players have done there lately: the newest first. */
  told?: (events: readonly LogEntry[]) => void;
  /** A link in one of the player's own lines was tapped. */
  follow?: (target: string) => void;
}

/** What some news is about: the meaning of the id is the kind's own. */
export interface News {
  id: number;
  pid: string | number;
  name: string;
}

/** How news of a kind are told in the lower right corner. */
export interface NewsKind {
  pic: string | ((news: News) => string);
  /** Ids of what it says, and of the word on its button. */
  text: number;
  button?: number;
  /** Takes the place in the text. */
  value?: (news: News) => string;
  /** Where its button leads, one link after another; or what else the button does. */
  leads: string[] | ((news: News) => void);
  /** Milliseconds that it stays, where it calls to what is soon over. */
  stays?: number;
  /** Called when news have come in, though others may be shown before them. */
  came?: () => void;
}

/** A step of the tutorial that the player has done. */
export type GuideStep = readonly [group: number, step: number, mode?: LessonMode];

/**
 * What a lesson asks the player to do, by the number of its step. Players don't wait for lessons: they may have recruited or
 * equipped by then. Steps without an entry can be done at any time.
 */
type LessonDeeds = Record<number, LessonDeed | undefined>;
interface LessonDeed {
  canDo: () => boolean;
  /** Last of the steps that belong to it: the lesson passes over them all if it can't be done. */
  last: number;
}

/** An advert that comes once a day, when no other has come since the login. */
export interface Advert {
  /** When it ends, in seconds or milliseconds since 1970; undefined while there is nothing to tell. */
  endTime: () => number | undefined;
  show: () => void;
}

/** How the player is told of rewards. */
export interface RewardNews {
  title?: string;
  /** A line above them. */
  note?: string;
  /** Multiplies every amount. */
  rate?: number;
  silent?: boolean;
  /** A button beside the usual one, for whoever wants more of it at once. */
  more?: { deed: string; press: () => void };
}

/** What the server tells of the player whose lost link is back. */
interface RestoredRole {
  pid: string | number;
  roleid: number;
  dungeonId: number;
  level: number;
  exp: number;
  msid: string | number;
}

/** What the player can open. */
export interface Screens {
  windows?: Record<string, WindowEntry>;
  /** Ids that show a single panel on the stage; the window manager keeps nothing of them. */
  actions?: Record<string, () => void>;
  scenes?: Record<string, SceneEntry>;
  /** A view may also show itself in its own way and give nothing. */
  popups?: Record<string, () => UIComponent | undefined>;
  /** Tabs of windows, also of other features' windows: '211.2'. '247.3b' stands in while '247.3' is off. */
  tabs?: Record<string, TabEntry>;
  /** Kinds of fights, by their number. */
  wars?: Record<number, War>;
}

/** What travels between the feature, the server and the page. */
export interface Messages {
  /** Commands on the channel "core". */
  core?: readonly CommandPair[];
  /** Controllers of the feature's own channels. They are there before the login: `() => [MailController.instance]`. */
  controllers?: () => readonly FrontController[];
  /** Events for what the server says unasked, by their names in the table of pushes: `{ GongGaoChangeEvent }`. */
  pushes?: Partial<Record<PushName, EventClass>>;
  /** Functions that the page and the app around it may call by name. */
  callbacks?: Record<string, (...args: any[]) => void>;
}

/** Called on the way from the first loaded file into the game, and back into it, in this order. */
export interface Road {
  /** The player rises a level. */
  levelRises?: (level: number) => void;
  /** Called when the server tells the line-up's power, also if it is the same as before. */
  powerTold?: (power: number, before: number) => void;
  /** The runtime configuration has arrived. */
  configured?: () => void;
  /** A login begins: what it needs of the loaded files is read. */
  prepareLogin?: () => void;
  /** Takes the first step of signing in; `again` is set when only the link to the chosen server has to be renewed. */
  signIn?: (again: boolean) => void;
  /**
   * The server has let the player in, whose record stands: takes what else the reply tells, and begins anew what lasts from
   * one login to the next.
   */
  signedIn?: (reply: LoginReply) => void;
  /** The link to the server is lost, and what went on with it is over. */
  linkLost?: () => void;
  /** The link is back, and the server knows the player again. */
  linkRestored?: (role: RestoredRole) => void;
  /** The player leaves: ends what goes on for them. State objects forget everything by themselves. */
  signOut?: () => void;
}

/** The server's clock and its days. */
export interface Days {
  /** Called after every answer of the server clock. */
  clockSet?: (now: number) => void;
  /** The first sight of a day of the server on this device: marks what waits to be looked at today. */
  dayFirstSeen?: () => void;
  /** The server's day changed while the client runs. */
  newDay?: () => void;
  /** Called when all features have taken in the new day. */
  afterNewDay?: () => void;
  /** Adverts by the key under which the device remembers their day; core knows the order. */
  adverts?: Record<string, Advert>;
  /** Whether adverts have to wait: for the tutorial, or because one was shown since the login. */
  holdsAdverts?: () => boolean;
}

/** How a feature places itself on the main screen and in the city. Neither knows a feature. */
export interface MainScreen {
  topIcons?: { [id in IconId]?: TopIcon };
  buttons?: { [id in ButtonId]?: MainButton };
  buildings?: { [id in BuildingId]?: Building };
  /**
   * Asked when the main screen shows itself for the first time, when a new day has begun, and when a won stage has opened
   * a gate that it waited behind.
   */
  firstLook?: readonly Question[];
  /** The main screen stands for the first time. */
  mainBuilt?: () => void;
  /** Called when the main screen is shown; `isQuiet`: nothing of the campaign waits for the player. */
  mainShown?: (isQuiet: boolean) => void;
  /** The small map of the campaign, which stands there; it is shown with each showing of the screen. */
  smallMap?: () => UIPanel;
  /** What idle time has brought. */
  showIdleRewards?: () => void;
  /** The next stage asks for a higher level. */
  showLowLevel?: (level: number) => void;
  /** A new city is reached: tells of it, and clears `areaChange` at the end. The answer is whether it does. */
  showNewCity?: () => boolean;
  /** Width from the left edge that toasts may use; undefined for the whole screen. */
  roomForToasts?: () => number | undefined;
  /** Shows on `screen` that bosses are fought automatically, with a way to end that. Without `screen` the sign goes. */
  showAutoFight?: (screen?: Component) => void;
}

/** What the player owns, and what is told of it. */
export interface Goods {
  /**
   * Takes new totals of resource codes that are not fields of the player record. The answer is what it was before, if the
   * player may be told of a gain.
   */
  resources?: Record<string, (change: ResourceChange) => number | undefined>;
  /** Takes the new total of a resource code that no feature has named in `resources`. The answer is as there. */
  otherResource?: (code: string, total: number) => number | undefined;
  /** Makes a new record for a reward that names a row of a table, by its coding. */
  rewardKinds?: Record<string, (id: number) => IItemDisplay>;
  /** True while a screen shows gains in its own way: no toast tells of what comes into the bag then. */
  hidesGains?: () => boolean;
  /** What a hero wears in a slot, by kind: 1 equipment, 3 treasures, 4 life stars. */
  worn?: Record<string, (hero: number, slot: number) => object | undefined>;
  /** Tells of a record in a popup of its own: a hero, equipment. The answer is whether it has one for it. */
  showDetail?: (record: object) => boolean;
  /** Sorts the player's heroes into the line-up of a stage, and tells its strength. */
  lineUp?: (heroes: object[], stage: number) => { power: number } & Record<string, unknown>;
  /** Shows what the player has just received, as a reward string. */
  showRewards?: (rewards: string, news?: RewardNews) => void;
  /** Presents heroes whom the player has just gained, by their kinds. `draw` is the kind of draw that brought them. */
  showHeroes?: (heroIds: number[], draw?: number) => void;
  /** A guest of the tavern has left: shows what the player gets back. */
  showLost?: (reward: object) => void;
  /** Offers a new piece of equipment to a hero who has nothing as good. */
  offerEquip?: (piece: object, hero: number) => void;
  /** Power that a hero gains by putting on these pieces of equipment, all that the others give with them included. */
  gainByWearing?: (pieces: object[], hero: number) => number;
  /** How much the player has of a plain resource that isn't a field of the player record, by its coding. */
  held?: Record<string, () => number>;
  /** How many the player has of such a thing; undefined for what isn't the feature's own. */
  countOf?: (record: object) => number | undefined;
  /** Picks the goods that are on sale from all goods of a shop. */
  shopLists?: Record<number, <G extends { group: number }>(all: G[], group: number) => G[]>;
}

/** What events do, by their kind (`s_type`) or by the number of their hall. */
export interface Events {
  kinds?: Record<number, HallDeeds>;
  halls?: Record<number, HallDeeds>;
}

/** Answers and deeds that one feature provides for all others. */
export interface Services {
  /** Rows of a table of the game data. Core reads its texts there. */
  rows?: (table: string) => readonly Record<string, string>[] | undefined;
  /** Whether a function of the game is open to the player; tells the player why not, if asked to. */
  isOpen?: (fun: number, tells: boolean) => boolean;
  /** What the player has of a kind of condition: level, VIP, stage, days, tower floor, country level. */
  reached?: Record<number, () => number>;
  /** What else opens a function when its conditions don't, by the function. */
  unlocks?: Record<number, () => boolean>;
  /** What a log line or a letter says for a value, by the value's kind, as markup. */
  logValues?: Record<number, (value: string) => string>;
  /** Whether an activity runs, by the number of its shop. */
  isRunning?: (shop: number) => boolean;
  /** What makes the line-up stronger now. */
  steps?: () => readonly GrowthStep[];
  /** A fight elsewhere that the line-up would win now, for players who can't pass the next stage today. */
  tries?: () => GrowthStep | undefined;
  /** What the line-up can do at once with goods that have just come in. */
  useOfGoods?: () => RewardNews['more'];
  /** A contest in which the player has a place and which is decided on one of the next evenings. */
  contests?: () => Aim | undefined;
  /** A step that newcomers tend to overlook, though it helps them more than any other. */
  overlooked?: () => GrowthStep | undefined;
  /** What else has to happen when the server sets a red dot, by its id. */
  redDots?: Record<number, () => void>;
  /** What else has to happen when the server tells the state of an icon of the main screen, by its id. */
  icons?: Record<number, () => void>;
  /** By the id of the attempts. */
  attempts?: Record<number, AttemptDeeds>;
  /** Logs by the function that they belong to. */
  logs?: Record<number, LogDeeds>;
  /** Short news of what has begun somewhere, by kind. */
  news?: Record<number, NewsKind>;
  /**
   * Shows a dialog with one button, or with a second one that only closes it; it can't be agreed to before `seconds`
   * are over.
   */
  alert?: (text: string, sure: () => void, canCancel: boolean, seconds?: number) => void;
  /** The player has too little gold: offers to get some. */
  offerGold?: () => void;
  /** Asks whether to pay goods with star coins or with money. */
  choosePayment?: (shop: number, goods: number) => void;
  /** The player is under age and has played enough, or at the wrong hour. */
  showAntiAddiction?: () => void;
  /** Shows another player's profile. */
  showPlayer?: (pid: number) => void;
  /** Opens the private chat with a player. */
  chatWith?: (pid: string | number, name: string) => void;
  /** Empties the cache of other players' names and pictures. */
  forgetPlayers?: () => void;
}

/** What the tutorial teaches, and what it waits for. */
export interface Lessons {
  /** Lessons about the feature, by their group, as `Guides` names them. */
  lessons?: Record<number, LessonDeeds>;
  /** The player did what a step waits for, if that group of steps is running. Without a mode the next step ends. */
  guideStep?: (...step: GuideStep) => void;
  /** Begins a group of steps if it is due now; tells whether it is. */
  beginGuide?: (group: number) => boolean;
  /** Tells the story of a stage while its fight waits, and then lets it go on; tells whether there is one. */
  tellStory?: (stage: { story_id: number }) => boolean;
  /** Begins a group of steps anew, as if the function had just opened; tells whether there is one. */
  replayGuide?: (group: number, fun: number) => boolean;
}
