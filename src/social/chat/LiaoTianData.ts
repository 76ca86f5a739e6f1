import { inColor, logLine, logValue } from '../../config/formats/logValues';
import { LogKinds } from '../../config/logKinds';
import { Data } from '../../core/mvc/data';
import { RunningTime } from '../../core/time/RunningTime';
import { TimerUtil } from '../../core/time/TimerUtil';
import { assign } from '../../engine/assign';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { FriendData } from '../friends/FriendData';

/** The person who says something. */
interface Speaker {
  sendPid: number;
  nickName: string;
  /** 0 and 1: the two lead figures. Otherwise a hero. */
  pictureId: number;
  officialId: number;
  vip: number;
  titleId: number;
  /** Lines that are still unread. */
  wNum?: number;
}

/** A line for everybody. */
export interface WorldChartInfo extends Speaker {
  /** One of `Lines`. */
  type: number;
  /** Number of the phrase, from 1, or of the emoji, from 0. */
  id: number;
  message: string;
}

/** A line for one player. */
export interface BaseChartInfo extends Speaker {
  /** One of `PrivateLines`. */
  type: number;
  /** The text, the number of the emoji, or where the caller is. */
  message: string;
}

/** News of a player: the row of "wf_log" that tells it, with its values joined by "#". */
export interface BroadcastInfo {
  id: number;
  /** One of `NewsPlaces`. */
  type: number;
  params: string;
}

/** Lines of the world's channel: what a player said, what has happened, a text of the system. */
export const Entries = { player: 1, news: 2, text: 3 } as const;
export type WorldEntry =
  [typeof Entries.player, WorldChartInfo] | [typeof Entries.news, BroadcastInfo] | [typeof Entries.text, string];
/** Lines of the system's channel, and rumours. */
export const SystemEntries = { news: 0, text: 1 } as const;
export type SystemEntry = [typeof SystemEntries.news, BroadcastInfo] | [typeof SystemEntries.text, string];

/** How many lines of a channel are kept. */
const MOST_LINES = 100;
export function keep<T>(lines: T[], ...more: T[]): void {
  lines.push(...more);
  if (lines.length > MOST_LINES) lines.splice(0, lines.length - MOST_LINES);
}

/** Channels with unread messages, by the places of their counts. */
const channels = [1, 2, 3];
/** Seconds for which a call for help is shown. */
const CALL_SECONDS = 15;
/** The tab of the conversations. */
const PRIVATE_TAB = 2;

/** The chat. Its lists are complete before their counters go up. */
export class LiaoTianData extends Data.with({
  /** The world's channel: a player has said something; the system has. */
  wordUpdate: 0,
  wordUpdate1: 0,
  /** The system's channel; and the world's shows other kinds of lines. */
  xitongUpdate: 0,
  xitongUpdate1: 0,
  /** A rumour has come. */
  chuanwenUpdate: 0,
  /** The open conversation, and the list of all. */
  singleUpdate: 0,
  singleUpdate1: 0,
  /** The player has said something. */
  cdChange: 0,
  /** A line that the server has refused, and to whom it was said: 0 for everybody. The field shows it again. */
  unsaid: { to: 0, text: '' },
  liaotianWduChange: 0,
  /** The system's next tip is due. */
  timeChange: 0,
  /** The player follows a call for help: the chat closes. */
  delUpdate: 0,
  /** The last line that has come while the chat was closed. */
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
  /** The last line of each conversation, and the open conversation. */
  singleList2: BaseChartInfo[] = [];
  singleList: BaseChartInfo[] = [];
  /** Lines that wait for their turn to run over the screen, as markup. */
  readonly lableList: string[] = [];
  /** Unread messages: 1 of the world, 3 of single players. */
  liaotianWduMap: Record<number, number | undefined> = {};

  /** Tab: 0 world, 1 system, 2 private. */
  anNiu = 0;
  /** The window is open. */
  bol = false;
  /** Whether a private line is unread. */
  singleBol = false;
  /** Whether a conversation is open, and its partner. */
  singlexxBol = false;
  pid: string | number = 0;
  /** The world's channel also shows what the system says. */
  boolAny = true;
  /** The player looks at the list of conversations. */
  get showsTalks(): boolean {
    return this.bol && this.anNiu === PRIVATE_TAB && !this.singlexxBol;
  }
  /** The player's last private line. */
  chuLable = '';

  private calls = new RunningTime('down');
  private untilTip = new RunningTime('down');
  /** Number of the system's next tip. */
  tiaonum = 0;

  /** Seconds for which a call for help is still shown. */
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

  /** How many messages of a channel are unread, or of all. */
  getLiaotianWduNum(channel = 0): number {
    const counted = channel ? [channel] : channels;
    return counted.reduce((sum, one) => sum + (this.liaotianWduMap[one] ?? 0), 0);
  }

  /** What players said in the world's channel. */
  delanyList(): WorldEntry[] {
    return this.anyList.filter(([kind]) => kind === Entries.player);
  }

  /** Whether a friend is here; and 1 for a friend. */
  getFriends(pid: string | number): boolean {
    return !!FriendData.instance.find(pid)?.isOnline;
  }
  getFriends1(pid: string | number): 0 | 1 {
    return FriendData.instance.find(pid) ? 1 : 0;
  }

  /** What has happened, as markup. What players wrote in it stays text. */
  getTxt(row: { txt: string; client: string } | undefined, { params }: Pick<BroadcastInfo, 'params'>): string {
    if (!row) return '';
    return logLine(row.txt, row.client, params ?? '', (kind, value) =>
      inColor('#72df37', (Number(kind) === LogKinds.link ? escapeMarkup(value) : logValue(kind, value)) || ''),
    );
  }

  /** Shows a call for help for a while. */
  call(): void {
    this.time = CALL_SECONDS;
  }

  /** Counts down to the next tip; `timeChange` goes up when it is due. */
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

  /** Forgets all lines, as the server tells them again. */
  forget(): void {
    assign(this, { wordList: [], xitongList: [], anyList: [], anyXitongList: [], chuanwenList: [] });
    assign(this, { singleList: [], singleList2: [], liaotianWduMap: {}, singleBol: false });
    this.liaotianWduChange++;
  }
}
