import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { ServerClock } from '../../core/time/ServerClock';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { type CrossAllRoleVo, type CrossAllVo, CrossServiceData, Phase } from './CrossServiceData';
import type { CrossAllEvent, CrossAllPHEvent, CrossAllZhDEvent } from './SeatEvents';

/** How many cards are shown before the evening begins, when nobody may turn them yet. */
const CLOSED_CARDS = 12;

export interface SeatsReply {
  type: number;
  loc?: number;
  log_rank?: number;
  curRank?: number;
  award?: number;
  likeNum?: number;
  /** Milliseconds until the battle ends, until the player's protection ends, and until the player can fight again. */
  endTime: number;
  pro?: number;
  cd?: number;
  /** Cards that the player has turned. */
  llo?: number[];
  rank?: CrossAllVo[];
  use?: CrossAllRoleVo[];
  /** Whether the player's place has changed, and the place before that. */
  i?: boolean;
  irank?: number;
}

const state = () => CrossServiceData.instance;

export function tellSeats(reply: SeatsReply): void {
  const seats = state();
  const { mvcTime } = ServerClock.instance;
  const { type, loc = 0, log_rank = 0, curRank = 0, award = 0, likeNum = 0, endTime, pro = 0, cd = 0 } = reply;
  const { llo, use } = reply;
  assign(seats, { loc, log_rank, curRank, award, dzNum: likeNum });
  assign(seats, { endsAt: mvcTime + endTime, safeUntil: mvcTime + pro, restsUntil: mvcTime + cd });
  if (Array.isArray(llo)) for (const lo of llo) seats.turn(lo);
  const isOpen = type === Phase.open && Array.isArray(use);
  const closed = Array.from({ length: type === Phase.announced ? CLOSED_CARDS : 0 }, () => ({}));
  seats.roleList = isOpen ? use.toSorted((a, b) => a.lo! - b.lo!) : closed;
  seats.allType = type;
  seats.allUpdate++;
  if (!reply.i) return;
  seats.lastRank = reply.irank ?? 0;
  seats.placeChange++;
}

export const CrossAllChaCommand = command(RmList.CROSS_ALL_CHAXUN, {
  body: () => undefined,
  reply(reply: SeatsReply | undefined) {
    if (!reply) return;
    state().rankSeats(listOf(reply.rank));
    tellSeats(reply);
  },
});

export const CrossAllZhDCommand = command(RmList.CROSS_ALL_ZHANDONG, {
  body: ({ lo }: CrossAllZhDEvent) => ({ lo }),
  reply: (reply: SeatsReply | undefined) => reply && tellSeats(reply),
});

export const CrossAllPHCommand = command(RmList.CROSS_ALL_DIANZAN, {
  body: ({ num: rank }: CrossAllPHEvent) => ({ rank }),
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

export const CrossAllPHRwCommand = command(RmList.CROSS_ALL_DIANZANREWARD, {
  reply() {
    state().award = 1;
    tellFeatures('showRewards', tunedText(Tuning.seatLikePay));
    state().paihAll++;
  },
});

export const CrossAllRzhCommand = command(RmList.CROSS_ALL_RIZHI, {
  reply(news) {
    if (!Array.isArray(news)) return;
    // The newest first.
    state().news = news.toSorted((a, b) => Number(b[2]) - Number(a[2]));
    state().newsUpdate++;
  },
});

export class CrossAllCommand {
  execute({ data: { type, status, startTime } }: CrossAllEvent): void {
    const seats = state();
    assign(seats, { status, anNiu: 1 });
    if (startTime > 0 && type === Phase.announced && status === 1) {
      seats.startsAt = ServerClock.instance.mvcTime + startTime;
    }
    seats.allType = type;
  }
}
