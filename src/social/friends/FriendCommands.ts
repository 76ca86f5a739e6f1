/*
 * Carries the requests about friends, applicants and gifts to the server and stores the answers.
 * Counters such as `update` and `stillAsk` are raised after the data they announce, so watchers
 * read the finished state. Suggestions, search results and applicants share one reply and all go
 * to setApplicants(). A gift for or from one friend changes the local arrays directly, whereas a
 * request about all friends is followed by a query for the whole state.
 */
import { Functions } from '../../config/functions';
import { RedDots } from '../../config/redDots';
import { UI_ID_FRIEND, UI_ID_MAOXIAN } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { escapeMarkup } from '../../engine/markup';
import { MaoXianData } from '../../modes/adventure/MaoXianData';
import { MaoXianChaXEvent } from '../../modes/adventure/MaoXianEvents';
import { SingleRoleData } from '../../modes/profiles/SingleRoleData';
import { RoleData } from '../../player/RoleData';
import { FriendData, type FriendRecord } from './FriendData';
import {
  Friend80Event,
  FriendApplyEvent,
  FriendApplyInfoEvent,
  FriendChaXEvent,
  FriendDelEvent,
  FriendEvent,
  FriendFindEvent,
  FriendIntroEvent,
  FriendLingQEvent,
  FriendLingQEvent1,
  FriendOperateEvent,
  FriendSongLEvent,
  FriendSongLEvent1,
} from './FriendEvents';
import { ACCEPT } from './rules';

const [APPLIED, DELETED, ACCEPTED] = [1003828 /* 申请已发出 */, 1003830 /* 已删除好友 */, 1003832 /* {0}成为了你的… */];

/** Takes a list of players, and asks for their portraits. */
const people = (take: (records: FriendRecord[]) => void) => ({
  body: () => undefined,
  reply(records: FriendRecord[] | undefined) {
    // An answer that isn't a list is dropped: the old list stays and `update` doesn't rise.
    if (!Array.isArray(records)) return;
    take(records);
    // The player stays in the list but is left out of the request for portraits. Both ids go
    // through Number(), so "7" and 7 count as the same player.
    const others = records.map(({ pid }) => pid).filter((pid) => Number(pid) !== Number(RoleData.instance.pid));
    SingleRoleData.instance.getsinglexx(others);
    FriendData.instance.update++;
  },
});
const applicants = people((records) => FriendData.instance.setApplicants(records));

const FriendCommand = command(
  FriendEvent,
  RmList.FRIEND_INFO,
  people((records) => FriendData.instance.setFriends(records)),
);
const FriendIntroCommand = command(FriendIntroEvent, RmList.FRIEND_INTRO, applicants);
const FriendApplyInfoCommand = command(FriendApplyInfoEvent, RmList.FRIEND_APPLY_LIST, applicants);
/**
 * `body` has to come after the spread, as it replaces the shared one, which sends nothing.
 */
const FriendFindCommand = command(FriendFindEvent, RmList.FRIEND_FIND, {
  ...applicants,
  body: ({ roleName }) => ({ roleName }),
});

/**
 * The request itself. FriendApplyCommand runs it, either at once or after the channel's check.
 */
const ApplyCommand = command(FriendApplyEvent, RmList.FRIEND_APPLY, {
  body: ({ pidArr }) => ({ pidArr }),
  reply: () => ErrorCode.addCode(0, getLanguage(APPLIED)),
  inTurn: true,
});

interface BlockCheck {
  ignore?: boolean;
  pid: number;
}

/**
 * Sends requests for friendship, for all players together or, on channel G, one by one after a
 * check.
 */
const FriendApplyCommand = command(FriendApplyEvent, (event) => {
  if (!event.pidArr.length) return;
  if (globalThis.NAKpf !== 'G') {
    new ApplyCommand().execute(event);
    return;
  }
  // This channel keeps its own list of blocked players, which is asked first.
  event.pidArr.forEach((pid, k) => {
    // Each player is checked separately, with the openid at the same position. Two players mean
    // two checks and up to two requests of one id each.
    Main.startFun('ig_blockcheck', { target: event.openPidArr[k], pid }, (answer?: BlockCheck) => {
      // Only an explicit `false` lets the request through. No answer, or one without `ignore`,
      // counts as blocked.
      if (answer?.ignore !== false) {
        ErrorCode.addCode(0, 'ブラックリストに登録されているため、友達追加できません。');
        return;
      }
      // Tells FriendAddPanel to mark the row of this player. The new event needs no openids, since
      // ApplyCommand sends only `pidArr`.
      FriendData.instance.addPid = answer.pid;
      new ApplyCommand().execute(new FriendApplyEvent({ pidArr: [answer.pid], openPidArr: [] }));
    });
  });
});

/**
 * Raises the counter that makes FriendApplyPanel request the list of applicants again.
 */
const askAgain = () => FriendData.instance.stillAsk++;

const FriendOperateCommand = command(
  FriendOperateEvent,
  ({ pidArr }) => (pidArr.length ? RmList.FRIEND_OPERATE : undefined),
  {
    // Names and openids stay on the client; the reply takes the names from the event.
    body: ({ typee: type, pidArr }) => ({ type, pidArr }),
    reply(made, { typee, names = [], pidArr }) {
      // An older list may have come since, so the answered players are removed again.
      const friends = FriendData.instance;
      // After accepting, `made` holds the ids that really became friends, and only these are
      // removed. After refusing, all ids of the request are removed.
      for (const pid of typee === ACCEPT ? made : pidArr) friends.delApply(pid);
      friends.update++;
      if (typee !== ACCEPT) return;
      // With `pidArr` [5, 8, 9] and `made` [5, 9], the first and third names are announced. As 2
      // is less than 3, the list is requested again, because the panel has already taken 8 off it.
      for (const [k, name] of names.entries()) {
        if (made.includes(pidArr[k])) ErrorCode.addCode(0, getLanguage(ACCEPTED, escapeMarkup(name)));
      }
      if (made.length < pidArr.length) askAgain();
    },
    refused: askAgain,
  },
);

const FriendDelCommand = command(FriendDelEvent, RmList.FRIEND_DEL, {
  body: ({ pidArr }) => ({ pidArr }),
  // The answer isn't used: the ids to remove come from the request.
  reply(_, { pidArr }) {
    const friends = FriendData.instance;
    for (const pid of pidArr) friends.delFriend(pid);
    friends.update++;
    ErrorCode.addCode(0, getLanguage(DELETED));
  },
});

interface Gifts {
  /**
   * The ids of friends: whose gifts wait, to whom the player has sent one, and whose gifts were received. `pp` is the
   * number of friendship points.
   */
  pp?: number;
  /**
   * These three fill `arrNum`, `arrNum1` and `arrNum2` of FriendData, in this order.
   */
  log?: number[];
  sendPids?: number[];
  aw?: number[];
}

const FriendChaXCommand = command(FriendChaXEvent, RmList.FRIEND_CHAXUN, {
  // Absent lists become empty and so clear the old ones, but without `pp` the points keep their
  // value.
  reply({ pp, log = [], sendPids = [], aw = [] }: Gifts = {}) {
    HongDianData.instance.delHongdian(RedDots.friendGifts);
    if (pp !== undefined) RoleData.instance.friendly = pp;
    // Copies, because the commands below push ids into these arrays.
    assign(FriendData.instance, { arrNum: [...log], arrNum1: [...sendPids], arrNum2: [...aw] });
    // With the adventure open, its own query follows. Otherwise the counter is raised here
    // directly.
    if (isOpen(Functions.adventure)) MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, new MaoXianChaXEvent());
    else MaoXianData.instance.liwupdate++;
  },
  // Several friends may get a gift at the same time.
  inTurn: true,
});

/**
 * Takes the gift of one friend; `arr` is a single id. The id moves from `arrNum` to `arrNum2`, and
 * the check keeps it from standing there twice.
 */
const FriendLingQCommand = command(FriendLingQEvent, RmList.FRIEND_LINGQU, {
  body: ({ arr: id }) => ({ id }),
  reply(_, { arr: pid }) {
    const friends = FriendData.instance;
    friends.arrNum = friends.arrNum.filter((one) => one !== pid);
    if (!friends.arrNum2.includes(pid)) friends.arrNum2.push(pid);
    ErrorCode.addCode(Codes.giftReceived);
    MaoXianData.instance.songliwupdate++;
  },
  inTurn: true,
});

/**
 * Sends a gift to one friend, whose id is noted once in `arrNum1`. push() assigns no field of
 * FriendData, so the counter at the end announces the change.
 */
const FriendSongLCommand = command(FriendSongLEvent, RmList.FRIEND_ZENGSONG, {
  body: ({ arr: id }) => ({ id }),
  reply(_, { arr: pid }) {
    const { arrNum1 } = FriendData.instance;
    if (!arrNum1.includes(pid)) arrNum1.push(pid);
    ErrorCode.addCode(Codes.giftSent);
    MaoXianData.instance.songliwupdate++;
  },
  inTurn: true,
});

/** For requests about all friends at once: shows a message, and asks for the new state of the gifts. */
const withAll = (code: number) => ({
  // The answer itself isn't read. FriendChaXEvent fetches all three lists and the points instead.
  reply() {
    ErrorCode.addCode(code);
    MvcEventDispatcher.dispatch(UI_ID_FRIEND, new FriendChaXEvent());
  },
});
const FriendLingQCommand1 = command(FriendLingQEvent1, RmList.FRIEND_ONELINGQ, withAll(Codes.giftReceived));
const FriendSongLCommand1 = command(FriendSongLEvent1, RmList.FRIEND_ONEZENGS, withAll(Codes.giftSent));

/**
 * Sends no request to the server; on one platform it passes an event to the app.
 */
const Friend80Command = command(Friend80Event, () => {
  if (Main.VERSION(Main.PF_TOM)) Main.sendToApp('customevent_friend');
});

/**
 * ApplyCommand isn't listed, as it belongs to the same event as FriendApplyCommand and would send
 * the request without the channel's check.
 */
export const FriendController = controller(
  UI_ID_FRIEND,
  FriendCommand,
  FriendIntroCommand,
  FriendFindCommand,
  FriendApplyCommand,
  FriendApplyInfoCommand,
  FriendOperateCommand,
  FriendDelCommand,
  FriendChaXCommand,
  FriendLingQCommand,
  FriendLingQCommand1,
  FriendSongLCommand,
  FriendSongLCommand1,
  Friend80Command,
);
