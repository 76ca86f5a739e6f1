import { inColor, logLine, logValue } from '../../config/formats/logValues';
import { LogKinds } from '../../config/logKinds';
import { Data } from '../../core/mvc/data';
import { RunningTime } from '../../core/time/RunningTime';
import { TimerUtil } from '../../core/time/TimerUtil';
import { assign } from '../../engine/assign';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { FriendData } from '../friends/FriendData';

/** The player who has written a message. */
interface Speaker {
  sendPid: number;
  nickName: string;
  /** The portrait: 0 and 1 are the two lead figures, any other number a hero. */
  pictureId: number;
  officialId: number;
  vip: number;
  titleId: number;
  /** The number of unread messages. */
  wNum?: number;
}

/** A message to everybody. */
export interface WorldChartInfo extends Speaker {
  /** One of `Lines`. */
  type: number;
  /** The number of the phrase, from 1, or of the emoji, from 0. */
  id: number;
  message: string;
}

/** A message to one player. */
export interface BaseChartInfo extends Speaker {
  /** One of `PrivateLines`. */
  type: number;
  /** The text, the number of the emoji, or the place where the writer needs help. */
  message: string;
}

/** News about a player. `id` is the row of "wf_log" with the text, and `params` has its values, joined by "#". */
export interface BroadcastInfo {
  id: number;
  /** One of `NewsPlaces`. */
  type: number;
  params: string;
}

/** Kinds of entries in the world channel: a player's message, news, or a text of the system. */
export const Entries = { player: 1, news: 2, text: 3 } as const;
export type WorldEntry =
  [typeof Entries.player, WorldChartInfo] | [typeof Entries.news, BroadcastInfo] | [typeof Entries.text, string];
/** Kinds of entries in the system channel and among rumours. */
export const SystemEntries = { news: 0, text: 1 } as const;
export type SystemEntry = [typeof SystemEntries.news, BroadcastInfo] | [typeof SystemEntries.text, string];

/** Each channel keeps at most this many entries. */
const MOST_LINES = 100;
export function keep<T>(lines: T[], ...more: T[]): void {
  lines.push(...more);
  if (lines.length > MOST_LINES) lines.splice(0, lines.length - MOST_LINES);
}

/** The channels that count unread messages. */
const channels = [1, 2, 3];
/** Seconds for which a friend's call for help is shown. */
const CALL_SECONDS = 15;

/** The chat. The lists are changed before their counters go up. */
export class LiaoTianData extends Data.with({
  /** New entries in the world channel: by a player, and by the system. */
  wordUpdate: 0,
  wordUpdate1: 0,
  /**
   * New entries in the system channel. The second counter goes up when the player shows or hides the system's entries
   * in the world channel.
   */
  xitongUpdate: 0,
  xitongUpdate1: 0,
  /** A new rumour. */
  chuanwenUpdate: 0,
  /** New messages in the open conversation, and in the list of conversations. */
  singleUpdate: 0,
  singleUpdate1: 0,
  /** The player has sent a message. */
  cdChange: 0,
  liaotianWduChange: 0,
  /** It is time for the system's next tip. */
  timeChange: 0,
  /** The player has followed a call for help, so the chat closes. */
  delUpdate: 0,
  /** The last private message that has come while the chat was closed. */
  letter: undefined as BaseChartInfo | undefined,
}) {
  static get instance(): LiaoTianData {
    return single(LiaoTianData);
  }

  wordList: WorldChartInfo[] = [];
  xitongList: BroadcastInfo[] = [];
  anyList: WorldEntry[] = [];
  anyXitongList: SystemEntry[] = [];
  chuanwenList: SystemEntry[] = [];
  /** The last message of each conversation, and then all messages of the open one. */
  singleList2: BaseChartInfo[] = [];
  singleList: BaseChartInfo[] = [];
  /** Texts that wait to run across the screen, as markup. */
  readonly lableList: string[] = [];
  /** Numbers of unread messages: 1 in the world channel, 3 in private conversations. */
  liaotianWduMap: Record<number, number | undefined> = {};

  /** The open tab: 0 world, 1 system, 2 private. */
  anNiu = 0;
  /** Whether the chat is open. */
  bol = false;
  /** Whether there are unread private messages. */
  singleBol = false;
  /** Whether a conversation is open, and with which player. */
  singlexxBol = false;
  pid: string | number = 0;
  /** Whether the world channel also shows the system's entries. */
  boolAny = true;
  /** The player's last private message. */
  chuLable = '';

  private calls = new RunningTime('down');
  private untilTip = new RunningTime('down');
  /** The number of the system's next tip. */
  tiaonum = 0;

  /** Seconds for which the call for help is still shown. */
  get time(): number {
    return this.calls.seconds;
  }
  set time(seconds: number) {
    this.calls.seconds = seconds;
  }

  /** Seconds until the next tip. */
  get endSec(): number {
    return this.untilTip.seconds;
  }
  set endSec(seconds: number) {
    this.untilTip.seconds = seconds;
  }

  /** The number of unread messages in a channel, or in all channels. */
  getLiaotianWduNum(channel = 0): number {
    const counted = channel ? [channel] : channels;
    return counted.reduce((sum, one) => sum + (this.liaotianWduMap[one] ?? 0), 0);
  }

  /** The entries of the world channel that players have written. */
  delanyList(): WorldEntry[] {
    return this.anyList.filter(([kind]) => kind === Entries.player);
  }

  /** Whether the friend is online. */
  getFriends(pid: string | number): boolean {
    return !!FriendData.instance.find(pid)?.isOnline;
  }
  getFriends1(pid: string | number): 0 | 1 {
    return FriendData.instance.find(pid) ? 1 : 0;
  }

  /** The text of some news, as markup. Parts that players have written are escaped. */
  getTxt(row: { txt: string; client: string } | undefined, { params }: Pick<BroadcastInfo, 'params'>): string {
    if (!row) return '';
    return logLine(row.txt, row.client, params ?? '', (kind, value) =>
      inColor('#72df37', (Number(kind) === LogKinds.link ? escapeMarkup(value) : logValue(kind, value)) || ''),
    );
  }

  /** Shows a call for help for some seconds. */
  call(): void {
    this.time = CALL_SECONDS;
  }

  /** Counts down to the next tip. Then `timeChange` goes up. */
  hdzaiXianupdate(): void {
    if (this.endSec > 0) TimerUtil.addFun(this.countDown);
    else {
      TimerUtil.delFun(this.countDown);
      this.timeChange++;
    }
  }
  private countDown = (): void => {
    if (this.endSec <= 0) this.hdzaiXianupdate();
  };

  /** Clears all channels, as the server sends their entries again. */
  forget(): void {
    assign(this, { wordList: [], xitongList: [], anyList: [], anyXitongList: [], chuanwenList: [] });
    assign(this, { singleList: [], singleList2: [], liaotianWduMap: {}, singleBol: false });
    this.liaotianWduChange++;
  }
}
