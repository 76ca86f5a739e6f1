/*
 * Sends the requests about seats and writes the answers into CrossServiceData, the only state
 * shared here. Views aren't called directly: fields are filled first and counters such as paihAll
 * and newsUpdate raised last, so that a watcher finds the new values in place. The last command
 * handles a message that the server sends by itself.
 */
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { ServerClock } from '../../core/time/ServerClock';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { CrossServiceData, type SeatsReply } from './CrossServiceData';
import { SeatPhases } from './rules';
import {
  CrossAllChaEvent,
  CrossAllEvent,
  CrossAllPHEvent,
  CrossAllPHRwEvent,
  CrossAllRzhEvent,
  CrossAllZhDEvent,
} from './SeatEvents';

const state = () => CrossServiceData.instance;

/**
 * One answer carries both the places and the seats. An empty answer leaves both as they were.
 */
export const CrossAllChaCommand = command(CrossAllChaEvent, RmList.CROSS_ALL_CHAXUN, {
  body: () => undefined,
  reply(reply: SeatsReply | undefined) {
    if (!reply) return;
    state().rankSeats(listOf(reply.rank));
    state().setSeats(reply);
  },
});

export const CrossAllZhDCommand = command(CrossAllZhDEvent, RmList.CROSS_ALL_ZHANDONG, {
  body: ({ lo }) => ({ lo }),
  reply: (reply: SeatsReply | undefined) => reply && state().setSeats(reply),
});

/**
 * The event's num is a rank, while num on an entry counts its likes: 4 becomes 5, and an absent
 * count becomes 1. If neither list has the rank, dzNum stays, but paihAll still rises.
 */
export const CrossAllPHCommand = command(CrossAllPHEvent, RmList.CROSS_ALL_DIANZAN, {
  body: ({ num: rank }) => ({ rank }),
  reply(_, { num }) {
    const seats = state();
    const liked = [...seats.rolePhList, ...seats.rolePhList1].find(({ rank }) => rank === num);
    if (liked) {
      assign(liked, { like: true, num: (liked.num ?? 0) + 1 });
      seats.dzNum++;
    }
    seats.paihAll++;
  },
});

/**
 * The reward shown is read from the configuration, not from the answer.
 */
export const CrossAllPHRwCommand = command(CrossAllPHRwEvent, RmList.CROSS_ALL_DIANZANREWARD, {
  reply() {
    state().award = 1;
    tellFeatures('showRewards', tunedText(Tuning.seatLikePay));
    state().paihAll++;
  },
});

/**
 * An answer that isn't an array keeps the old log. Field 2 is compared as a number, so "12" comes
 * before "5", which text order would reverse.
 */
export const CrossAllRzhCommand = command(CrossAllRzhEvent, RmList.CROSS_ALL_RIZHI, {
  reply(news) {
    if (!Array.isArray(news)) return;
    // The newest first.
    state().news = news.toSorted((a, b) => Number(b[2]) - Number(a[2]));
    state().newsUpdate++;
  },
});

/**
 * The start is the server's time plus startTime, so 1000 and 60 give 1060. It is set before
 * allType, so that whoever reacts to the new phase finds it ready; in other cases the earlier
 * startsAt stays.
 */
export const CrossAllCommand = command(CrossAllEvent, ({ data: { type, status, startTime } }) => {
  const seats = state();
  assign(seats, { status, anNiu: 1 });
  if (startTime > 0 && type === SeatPhases.announced && status === 1) {
    seats.startsAt = ServerClock.instance.mvcTime + startTime;
  }
  seats.allType = type;
});
