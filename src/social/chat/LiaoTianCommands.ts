/*
 * Sends the player's chat messages and requests to the server, and files what comes back or is
 * pushed into the lists of LiaoTianData. Commands with a reply belong to the chat's controller,
 * while those for pushed data are exported one by one. They share a pattern: allOf turns the data
 * into a list, keep adds the lines, and then a counter goes up to tell the views. Unread numbers
 * are stored per channel in `liaotianWduMap`.
 */
import { HuoDongData } from '../../activity/chance/HuoDongData';
import { Functions } from '../../config/functions';
import { UI_ID_CHAT } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { RoleData } from '../../player/RoleData';
import { FriendData } from '../friends/FriendData';
import { type BroadcastInfo, Entries, keep, LiaoTianData, SystemEntries } from './LiaoTianData';
import {
  LiaoTianAnyEvent,
  LiaoTianEvent,
  LiaoTianEvent1,
  LiaoTianEvent2,
  LiaoTianFriendEvent,
  LiaoTianSingleEvent,
  LiaoTianWordEvent,
  LiaoTianWordXXEvent,
  LiaoTianXTEvent,
} from './LiaoTianEvents';
import { NewsPlaces, PrivateLines } from './rules';

/** The id of the text before the first phrase. */
export const PHRASES = 1003610 /* 请友善交流，别透… */;
const EGGS = 170;
/**
 * Keys of `liaotianWduMap`. They differ from the numbers of the chat's tabs, where private
 * conversations are 2.
 */
const [WORLD, PRIVATE] = [1, 3];

/** The server sends a single message, or a list of them. */
const allOf = <T>(data: T | T[] | undefined): T[] => (Array.isArray(data) ? data : [data as T]).filter(Boolean);

/** Reports the player's message to the channel's page. */
function report(answer: { sign?: string; ip?: string } | undefined, said: object): void {
  // Only the page of this channel wants such reports.
  if (!Main.VERSION(Main.PF_ORN)) return;
  const { sid: serverid, openid: uid } = Main.loginVars;
  const { nickName: nick } = RoleData.instance;
  const { sign, ip } = answer ?? {};
  Main.startFun('chatMonitor', { serverid, uid, nick, fromch: 'Ornis', ...said, sign, ip });
}

const LiaoTianCommand = command(LiaoTianEvent, RmList.WAR_CHAT, {
  body: ({ kind: type, recvPid, message }) => ({ type, recvPid, message }),
  reply(answer: { msg?: string; sign?: string; ip?: string } | undefined, { kind: type, recvPid, message, name }) {
    const chat = LiaoTianData.instance;
    // The server may answer with its own wording, which then replaces what the player typed. The
    // report below still gets the original message, and emoji 3 as "pic3".
    chat.chuLable = answer?.msg ?? message;
    const msg = type === PrivateLines.emoji ? `pic${message}` : message;
    report(answer, { type: 1, toch: 'Ornis', touid: recvPid, tonick: name, msg });
    // The line is added only if the receiver's conversation is still the open one. Both ids may be
    // strings or numbers, hence the conversion. The answer names no sender, so the line is put
    // together from RoleData.
    if (Number(recvPid) === Number(chat.pid)) {
      const { pictureId, nickName, officialId, pid, vip, titleId } = RoleData.instance;
      const sender = { sendPid: Number(pid), pictureId, nickName, officialId, vip, titleId };
      keep(chat.singleList, { ...sender, type, message: chat.chuLable });
      chat.singleUpdate++;
    }
    chat.cdChange++;
  },
});

const LiaoTianWordCommand = command(LiaoTianWordEvent, RmList.WAR_WORDCHAT, {
  body: ({ kind: type, id, message }) => ({ type, id, message }),
  reply(answer, { kind: type, id, message }) {
    // The kind picks the entry: 0 the typed text, 1 a phrase, 2 an emoji. Phrases count from 1, so
    // phrase 2 has the text 1003612.
    const msg = [message, getLanguage(PHRASES + id), `pic${id}`][type];
    report(answer, { type: 3, toch: null, touid: null, tonick: null, msg });
    LiaoTianData.instance.cdChange++;
  },
});

const LiaoTianFriendCommand = command(LiaoTianFriendEvent, RmList.FRIEND_INFO, {
  body: () => undefined,
  reply(friends) {
    // Any other answer leaves the known friends as they are.
    if (!Array.isArray(friends)) return;
    FriendData.instance.setFriends(friends);
    FriendData.instance.update++;
  },
});

const LiaoTianCommand1 = command(LiaoTianEvent1, RmList.WAR_CHATCHAXUN, {
  reply(answer) {
    const chat = LiaoTianData.instance;
    chat.singleList2 = allOf(answer?.message);
    // The number can fall: if a former friend has left, the messages of that friend are gone, too.
    chat.liaotianWduMap[PRIVATE] = answer?.wNum ?? 0;
    chat.liaotianWduChange++;
    chat.singleUpdate1++;
  },
});

const LiaoTianCommand2 = command(LiaoTianEvent2, RmList.WAR_CHATCHAXUNFIVE, {
  body: ({ pid: chatUid }) => ({ chatUid }),
  reply(lines, { pid }) {
    const chat = LiaoTianData.instance;
    // The player may have opened another conversation since.
    if (Number(pid) !== Number(chat.pid)) return;
    // The unread number comes from the newest line that has one: with 2, 5 and none it is 5, and
    // if no line has one it is 0.
    chat.singleList = allOf(lines);
    // An empty conversation had no unread messages, so the number stays.
    if (chat.singleList.length) chat.liaotianWduMap[PRIVATE] = chat.singleList.findLast(({ wNum }) => wNum)?.wNum ?? 0;
    chat.singleUpdate++;
    chat.liaotianWduChange++;
  },
});

export const LiaoTianSingleCommand = command(LiaoTianSingleEvent, ({ data }) => {
  const chat = LiaoTianData.instance;
  const lines = allOf(data);
  // An empty push must not mark private messages as unread.
  if (!lines.length) return;
  const isOpenHere = isOpen(Functions.chat);
  for (const line of lines) {
    // Lines from other players don't go into the open conversation, but their unread number and a
    // call for help still count.
    if (chat.singlexxBol && Number(line.sendPid) === Number(chat.pid)) keep(chat.singleList, line);
    if (line.wNum) chat.liaotianWduMap[PRIVATE] = line.wNum;
    if (line.type === PrivateLines.help && isOpenHere) chat.call();
  }
  const { isFighting } = SceneManager.instance;
  // Only a single new message becomes the letter. A list holds earlier messages, and during a
  // fight or with the chat open the letter stays unchanged.
  if (!Array.isArray(data) && isOpenHere && !isFighting && !chat.bol) chat.letter = data;
  chat.singleBol = true;
  chat.singleUpdate++;
  chat.liaotianWduChange++;
});

export const LiaoTianWordXXCommand = command(LiaoTianWordXXEvent, ({ data }) => {
  const chat = LiaoTianData.instance;
  // Starts from 0, so a push without unread numbers clears the count. Otherwise the last number
  // above 0 in the push wins.
  chat.liaotianWduMap[WORLD] = 0;
  // A list replaces the players' messages. The mixed `anyList` isn't emptied, as news and system
  // texts would vanish from it, too.
  if (Array.isArray(data)) chat.wordList = [];
  for (const line of allOf(data)) {
    keep(chat.wordList, line);
    keep(chat.anyList, [Entries.player, line]);
    if (line.wNum) chat.liaotianWduMap[WORLD] = line.wNum;
  }
  chat.wordUpdate++;
  chat.liaotianWduChange++;
});

export const LiaoTianXTCommand = command(LiaoTianXTEvent, ({ data }) => {
  const chat = LiaoTianData.instance;
  // A list refills the system channel without touching the rumours, and an empty one clears
  // `xitongList`.
  if (Array.isArray(data)) {
    chat.xitongList = [];
    tellInChat(allOf(data));
    return;
  }
  if (!data) return;
  // News for the screen skips the chat, news for the chat ends at the next line, and other types
  // go on to both the chat and the rumours.
  if (data.type !== NewsPlaces.screen) tellInChat([data]);
  if (data.type === NewsPlaces.chat) return;
  if (data.type === NewsPlaces.screen && data.id === EGGS) keep(HuoDongData.instance.lableList, data);
  keep(chat.chuanwenList, [SystemEntries.news, data]);
  chat.chuanwenUpdate++;
});

function tellInChat(news: BroadcastInfo[]): void {
  const chat = LiaoTianData.instance;
  for (const line of news) {
    // The same news gets a different tag per list, 0 for the system's and 2 for the world's.
    // Players' messages also fill `anyList`, so news can drop out of it sooner.
    keep(chat.xitongList, line);
    keep(chat.anyXitongList, [SystemEntries.news, line]);
    keep(chat.anyList, [Entries.news, line]);
  }
  chat.xitongUpdate++;
}

export const LiaoTianAnyCommand = command(LiaoTianAnyEvent, ({ data }) => {
  const chat = LiaoTianData.instance;
  // Empty texts are dropped by allOf. Texts have no row in "wf_log", so they go into the tagged
  // lists and not into `xitongList`.
  for (const text of allOf(data)) {
    keep(chat.anyXitongList, [SystemEntries.text, text]);
    keep(chat.anyList, [Entries.text, text]);
  }
  chat.xitongUpdate++;
});

export const LiaoTianController = controller(
  UI_ID_CHAT,
  LiaoTianCommand,
  LiaoTianWordCommand,
  LiaoTianFriendCommand,
  LiaoTianCommand1,
  LiaoTianCommand2,
);
