import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { ContestStages, SeatPhases } from './rules';

/** A player of the contest. Each answer fills only some of the fields. */
export interface CrossRankVo {
  pid: string | number;
  name: string;
  playerName: string;
  /** The player's game server. */
  sid: number;
  rank: number;
  score: number;
  pictureId: number;
  titleId: number;
  fighting: number;
  /** Number of the figure's picture. */
  roleId: number;
  /** Seat in the final, from 1, and fights won there. */
  pos: number;
  winTime: number;
}

/** A player in the final. */
export type Finalist = Pick<
  CrossRankVo,
  'pid' | 'sid' | 'name' | 'pictureId' | 'titleId' | 'fighting' | 'pos' | 'winTime'
>;

/** A player on the mountain. `picture` is the figure: 0 the man, 1 the woman, or a hero. */
interface Climber {
  rank: number;
  pid?: string | number;
  sid?: number;
  name?: string;
  picture?: number;
}
/** A seat under its card. `lo` is the number of the card. Before the battle all fields are empty. */
export interface CrossAllRoleVo extends Partial<Climber> {
  lo?: number;
  /** End of the protection from attacks, in milliseconds since 1970. */
  proTime?: number;
  /** Whether players are fighting for the seat. */
  battle?: boolean;
}
/**
 * A place in the evening's ranking. `num` is how many players like its holder. `like` is true if the client's own
 * player does.
 */
export interface CrossAllVo extends Climber {
  like?: boolean;
  num?: number;
}

/** Line of "wf_log", its values joined by "#", and when it happened, in milliseconds since 1970. */
type SeatNews = [line: number | string, values: string, time: number | string];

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

export interface BracketReply {
  zone: number;
  zoneRange?: string;
  enterSec: number;
  /** Players by their seat. */
  playerPosMap: Record<string, Omit<Finalist, 'pos' | 'winTime'>>;
  /** Fights won, by player. */
  result?: Record<string, number>;
  state: number;
  round: number;
  /** Above 2 while the final is on. */
  msArenaState: number;
}
const IS_ON = 3;
const LAST_ROUND = 5;

const FIRST_ROUND = 1;
const RANKED_SEATS = 24;
/** Shown in place of a rank that is too low to be counted. */
export const UNRANKED = `${RANKED_SEATS}+`;
/** How many places stand on the podium, and how many seats a page shows. */
const ON_PODIUM = 4;
const SEATS_OF_PAGE = 12;

/**
 * The contest of all game servers. Its counters tell views what has changed:
 *
 * - The preliminary: `update`, `buyupdate` (challenges), `matchChange` (an opponent was drawn), `drawUpdate` (boxes) and
 *   `rankUpdate`.
 * - The final: `finalUpdate`, and `guessUpdate` (the fight that the player looks at).
 * - The seats: `allUpdate`, `paihAll` (likes), `placeChange` (the player has another place) and `newsUpdate` (the log).
 */
export class CrossServiceData extends Data.with({
  update: 0,
  buyupdate: 0,
  matchChange: 0,
  drawUpdate: 0,
  rankUpdate: 0,
  finalUpdate: 0,
  guessUpdate: 0,
  allUpdate: 0,
  paihAll: 0,
  placeChange: 0,
  newsUpdate: 0,
  /** Above 0 while the final is on. */
  openState: 0,
  /** Phase of the seats, and when the battle for them begins, in milliseconds since 1970. */
  allType: 0,
  startsAt: 0,
}) {
  static get instance(): CrossServiceData {
    return single(CrossServiceData);
  }

  /** The group of game servers that meet: its number, and its first and last server joined by ";". */
  zone = 0;
  zoneRange = '';

  score = 0;
  rank = 0;
  /** Challenges that the player has left, and those of today that are used. */
  challengeNum = 0;
  useChallengeNum = 0;
  /** Boxes that were opened today. */
  reward: number[] = [];
  /** Whether the preliminary is on: 0 if not. */
  isPrimary = 0;
  /** Whether the preliminary has a red dot, because the player can fight. */
  canNote = false;
  rankList: Partial<CrossRankVo>[] = [];
  readonly myRank: Partial<CrossRankVo> = {};
  /** The player's next opponent. What a later answer leaves out stays as it was. */
  readonly energyInfo: Partial<CrossRankVo> = {};

  /** The players in the final, by their seats. */
  playerInfo: Finalist[] = [];
  /** Round of the final: 0 before it begins, then 1 to 5. `state` is one of `ContestStages`. */
  round = 0;
  state = 0;
  /** When the state ends, in seconds since 1970. */
  stageEnd = 0;

  /**
   * The fight on show: both players, its round, and the tickets on each of them. Then the player's own tickets, the
   * side that they are on, and the winner.
   */
  atkPid = 0;
  defPid = 0;
  guessRound = 0;
  result: Record<number, number> = {};
  guessNum = 0;
  guessPid = 0;
  winPid = 0;
  /** Whether the fight on show belongs to the present round, and whether players can still bet on it. */
  get isCurrent(): boolean {
    return this.guessRound === this.round && this.state > 0;
  }
  get takesBets(): boolean {
    return this.isCurrent && this.state === ContestStages.bets;
  }

  /** 0 if the player can't take part in the open battle. */
  status = 0;
  /** Page of the seats: 1 or 2. */
  anNiu = 1;
  /**
   * When the battle for seats, the player's protection, and the pause after a fight end: in milliseconds since 1970.
   */
  endsAt = 0;
  safeUntil = 0;
  restsUntil = 0;
  /**
   * `loc` and `curRank` are the player's place now. Then come the best place ever, and the one before the last change.
   * 0: none.
   */
  loc = 0;
  curRank = 0;
  log_rank = 0;
  lastRank = 0;
  /** 1 once the player has taken the reward for today's likes. */
  award = 0;
  dzNum = 0;
  /** Cards that the player has turned. They stay open. */
  readonly numList: number[] = [];
  roleList: CrossAllRoleVo[] = [];
  /** Places on the podium, and all others. */
  rolePhList1: CrossAllVo[] = [];
  rolePhList: CrossAllVo[] = [];

  news: SeatNews[] = [];

  /** Seconds until the battle for seats begins. */
  get endTime(): number {
    return Math.ceil(timeLeft(this.startsAt) / SECOND);
  }

  setFinal(reply: BracketReply): void {
    const { zone, zoneRange = '', enterSec, playerPosMap, result = {}, msArenaState } = reply;
    const playerInfo = Object.entries(playerPosMap)
      .map(([pos, player]) => ({ pos: Number(pos), ...player, winTime: result[player.pid] ?? 0 }))
      .sort((a, b) => a.pos - b.pos);
    const isOver = !reply.state && playerInfo.some(({ winTime }) => winTime > 0);
    const round = msArenaState >= IS_ON ? reply.round : isOver ? LAST_ROUND : 0;
    assign(this, { zone, zoneRange, stageEnd: enterSec, playerInfo, round, state: reply.state });
  }

  getVo(pid: string | number): Finalist | undefined {
    return this.playerInfo.find((one) => String(one.pid) === String(pid));
  }
  getVoByPos(pos: number): Finalist | undefined {
    return this.playerInfo.find((one) => one.pos === pos);
  }

  /**
   * The fight of a part of the bracket, as "pid-pid-round"; undefined until both fighters are known. Stage 1 has pairs
   * of seats, 2 groups of four, 3 halves, 4 the whole.
   */
  getPids(index: number, stage: number): string | undefined {
    const size = 2 ** stage;
    const sides = this.playerInfo
      .filter(({ pos, winTime }) => Math.ceil(pos / size) === index + 1 && winTime >= stage - 1)
      .sort((a, b) => a.pos - b.pos);
    if (sides.length < 2) return undefined;
    // The two halves of the first stage fight one after the other.
    const round = stage > 1 || sides.some(({ pos }) => pos > 8) ? stage + 1 : FIRST_ROUND;
    return [...sides.map(({ pid }) => pid), round].join('-');
  }

  getList(page: number): CrossAllRoleVo[] {
    return this.roleList.slice((page - 1) * SEATS_OF_PAGE, page === 1 ? SEATS_OF_PAGE : undefined);
  }
  isTurned({ lo }: CrossAllRoleVo): boolean {
    return lo !== undefined && this.numList.includes(lo);
  }
  turn(lo: number): void {
    if (!this.numList.includes(lo)) this.numList.push(lo);
  }

  setSeats(reply: SeatsReply): void {
    const { mvcTime } = ServerClock.instance;
    const { type, loc = 0, log_rank = 0, curRank = 0, award = 0, likeNum = 0, endTime, pro = 0, cd = 0 } = reply;
    const { llo, use } = reply;
    assign(this, { loc, log_rank, curRank, award, dzNum: likeNum });
    assign(this, { endsAt: mvcTime + endTime, safeUntil: mvcTime + pro, restsUntil: mvcTime + cd });
    if (Array.isArray(llo)) for (const lo of llo) this.turn(lo);
    const isOpen = type === SeatPhases.open && Array.isArray(use);
    const closed = Array.from({ length: type === SeatPhases.announced ? CLOSED_CARDS : 0 }, () => ({}));
    this.roleList = isOpen ? use.toSorted((a, b) => a.lo! - b.lo!) : closed;
    this.allType = type;
    this.allUpdate++;
    if (!reply.i) return;
    this.lastRank = reply.irank ?? 0;
    this.placeChange++;
  }

  /** Sorts the evening's places, and adds the free ones. */
  rankSeats(taken: CrossAllVo[]): void {
    const all = Array.from(
      { length: RANKED_SEATS },
      (_, k) => taken.find(({ rank }) => rank === k + 1) ?? { rank: k + 1 },
    );
    this.rolePhList1 = all.slice(0, ON_PODIUM);
    this.rolePhList = all.slice(ON_PODIUM);
  }
}
