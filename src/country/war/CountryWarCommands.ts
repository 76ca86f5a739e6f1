/*
 * Sends the requests of the countries' war and files the answers. Each command joins an event to a
 * request, builds the body and stores the reply in `CountryWarData`. Where a reply raises a
 * counter, it does so after the data is in place, so that whoever reacts to the counter reads the
 * new state. The controller at the end binds the commands to the war's window id, under which
 * their events are dispatched.
 */
import { WarData } from '../../battle/WarData';
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { SceneManager } from '../../core/ui/SceneManager';
import { assign } from '../../engine/assign';
import { type CountryRankVo, CountryWarData, type MatchInfo, named } from './CountryWarData';
import {
  CountryWarCountryInfoEvent,
  CountryWarEvent,
  CountryWarGameEvent,
  CountryWarHallEvent,
  CountryWarLikeEvent,
  CountryWarPeakEvent,
  CountryWarRankEvent,
  CountryWarReportEvent,
  CountryWarSeqEvent,
  CountryWarSignEvent,
} from './CountryWarEvents';

const SIGNED = 100198 /* 报名成功 */;
const LIKED = 100199 /* 点赞成功 */;
/** How many places the hall of fame shows, free ones included. */
const PLACES = 5;
/** This record of the report is repeated, so that the fighters stand still while the duel is introduced. */
const PAUSED_RECORD = 2;

/**
 * Spread into the commands whose request carries no data.
 */
const nothing = { body: () => undefined };
/**
 * The rank is the place in the list, from 1, and replaces any rank that the row brings. The rows
 * are copied, not changed.
 */
const ranked = (rows: CountryRankVo[]): CountryRankVo[] => rows.map((row, k) => ({ ...row, rank: k + 1 }));

const CountryWarCommand = command(CountryWarEvent, RmList.COUNTRY_WAR_INFO, {
  ...nothing,
  reply(info) {
    // An empty answer clears the countries and matches, but season, round and stage keep their
    // values, as `setInfo` assigns only the fields it is given.
    CountryWarData.instance.setInfo(info ?? {});
    CountryWarData.instance.update++;
  },
});

/**
 * The number may arrive as text. It is converted because `signNote` tests it for 0, and the text
 * '0' would count as a number already given.
 */
const setNumber = (reply: { seqNum: number | string } | undefined): void => {
  if (reply) CountryWarData.instance.seqNum = Number(reply.seqNum);
};
const CountryWarSignCommand = command(CountryWarSignEvent, RmList.COUNTRY_WAR_SIGN, {
  ...nothing,
  reply(reply) {
    setNumber(reply);
    if (reply) ErrorCode.addCode(SIGNED);
  },
});
const CountryWarSeqCommand = command(CountryWarSeqEvent, RmList.COUNTRY_WAR_SEQ_CHANGE, {
  ...nothing,
  reply: setNumber,
});

const CountryWarCountryInfoCommand = command(CountryWarCountryInfoEvent, RmList.COUNTRY_WAR_COUNTRY_INFO, {
  body: ({ id: countryId }) => ({ countryId }),
  reply(members) {
    // Anything but a list leaves the players shown so far as they are.
    if (!Array.isArray(members)) return;
    CountryWarData.instance.countryInfo = members;
    CountryWarData.instance.countryChange++;
  },
});

const CountryWarGameCommand = command(CountryWarGameEvent, RmList.COUNTRY_WAR_GAME_INFO, {
  body: ({ id: teamId }) => ({ teamId }),
  reply(match: MatchInfo | undefined) {
    if (!match) return;
    CountryWarData.instance.setMatch(match);
    CountryWarData.instance.teamsGroupChange++;
  },
});

/**
 * Leaves the replay, both when the request is refused and when the answer holds no report.
 */
const stopReplay = (): void => SceneManager.instance.showLastScene();
const CountryWarReportCommand = command(CountryWarReportEvent, RmList.COUNTRY_WAR_REPORT, {
  // The report is chosen by shared data, not by the event, so `set5Report` has to run before the
  // event is dispatched, as in `nextWar`.
  body: () => ({ reportId: CountryWarData.instance.midReportId }),
  reply(report: unknown[]) {
    if (!Array.isArray(report)) {
      stopReplay();
      return;
    }
    const war = CountryWarData.instance;
    // The third record is played four times: a, b, c, d becomes a, b, c, c, c, c, d. A report of
    // fewer than three records stays as it is.
    war.warReport = report.flatMap((record, k) => (k === PAUSED_RECORD ? [record, record, record, record] : [record]));
    WarData.instance.warStart++;
  },
  refused: stopReplay,
});

const CountryWarRankCommand = command(CountryWarRankEvent, RmList.COUNTRY_WAR_RANK, {
  ...nothing,
  reply(rows: CountryRankVo[]) {
    if (!Array.isArray(rows)) return;
    CountryWarData.instance.roleRankList = ranked(rows);
    CountryWarData.instance.rankUpdate++;
  },
});

const CountryWarHallCommand = command(CountryWarHallEvent, RmList.COUNTRY_WAR_HALL, {
  ...nothing,
  reply(hall: { mvp: number; rank: number; halls?: CountryRankVo[] } | undefined) {
    if (!hall) return;
    const war = CountryWarData.instance;
    const { mvp, rank, halls = [] } = hall;
    // Two players in the hall leave three free places, with `pid` 0. Five or more leave none, and
    // longer lists are not cut.
    const free = Array.from({ length: Math.max(0, PLACES - halls.length) }, () => ({ pid: 0, name: '' }));
    // `canLike` looks at the list before it is filled up, since free places cannot be liked.
    assign(war, { myMvp: mvp, myRank: rank, canLike: halls.length > 0, hallList: ranked([...halls, ...free]) });
    war.hallUpdate++;
    // `canLike` has a part in the war's note, so the note has to be worked out again too.
    war.stageChange++;
  },
});

const CountryWarLikeCommand = command(CountryWarLikeEvent, RmList.COUNTRY_WAR_LIKE, {
  body: () => ({ pid: CountryWarData.instance.likePid }),
  reply() {
    const war = CountryWarData.instance;
    // The reply's content is not used, so the new count is worked out here, on the entry in the
    // list itself. A missing count starts from 0.
    const liked = war.hallList.find(({ pid }) => pid === war.likePid);
    if (liked) liked.like = (liked.like ?? 0) + 1;
    war.like--;
    ErrorCode.addCode(LIKED);
  },
});

const CountryWarPeakCommand = command(CountryWarPeakEvent, RmList.COUNTRY_WAR_PEAK, {
  ...nothing,
  reply(countries) {
    if (!Array.isArray(countries)) return;
    const war = CountryWarData.instance;
    // The last entry is the player's own country and is kept apart: of four entries, three go into
    // the list. An empty answer empties the list and leaves the own country alone.
    war.peakList = countries.slice(0, -1).map(named);
    const ownCountry = countries.at(-1);
    if (ownCountry) assign(war.myCountryVo, named(ownCountry));
    war.peakUpdate++;
  },
});

/** The requests of the war's window. */
export const CountryWarController = controller(
  UI_ID_COUNTRY_WAR,
  CountryWarCommand,
  CountryWarSignCommand,
  CountryWarSeqCommand,
  CountryWarCountryInfoCommand,
  CountryWarGameCommand,
  CountryWarReportCommand,
  CountryWarRankCommand,
  CountryWarHallCommand,
  CountryWarLikeCommand,
  CountryWarPeakCommand,
);
