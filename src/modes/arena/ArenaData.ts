import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { VipData } from '../../shop/vip/VipData';
import type { BestRank } from './ArenaEvents';

/** A player in the arena or on the ladder. */
export interface ArenaRankVo {
  pid: number;
  name: string;
  fighting: number;
  /** Portrait of an opponent that the computer plays. */
  roleid?: number;
}
/** An opponent in the arena. A player who wins gets this opponent's rank. */
export interface Gladiator extends ArenaRankVo {
  rank: number;
}
/** A player on the ladder, with the step (`gradingId`) and the stars on it. */
interface Climber extends ArenaRankVo {
  gradingId: number;
  star: number;
}
/** An opponent on the ladder. `status` is one of `Opponents`. */
export interface Challenge extends Climber {
  status: number;
}
/** One of the best players on the ladder. */
export interface LadderLeader extends Climber {
  rank: number;
}

/**
 * State of the arena and the ladder. Counters: `update` rises when the arena has changed, `stepUpdate` when the ladder
 * has, `countUpdate` when attempts have, `quickChange` when the player has used all attempts at once, and `risen` when
 * the player has reached a higher step. `bestRank` holds the news of a new best rank.
 */
export class ArenaData extends Data.with({
  update: 0,
  stepUpdate: 0,
  countUpdate: 0,
  quickChange: 0,
  risen: 0,
  bestRank: undefined as BestRank | undefined,
}) {
  static get instance(): ArenaData {
    return single(ArenaData);
  }

  /** Name of the first player in the arena, and the player's own rank. 0 means no rank. */
  firstName = '';
  curRank = 0;
  /** The opponents, and the last rank among them. */
  gladiators: Gladiator[] = [];
  anNiu = 0;
  /** Rank of the opponent against whom all attempts were used at once. */
  challegeRank = 0;

  /** The ladder's zone, with its first and last game server, and the player's step, stars and points. */
  zone = 0;
  zoneRange = '';
  gradingId = 0;
  star = 0;
  starScore = 0;
  /** Victories in a row on the ladder. */
  winTimes = 0;
  /** The best three players, and the player's three opponents. */
  ranks: LadderLeader[] = [];
  challenges: Challenge[] = [];

  /** Whether the player has attempts left. */
  get canNote1(): boolean {
    return isOpen(Functions.arena) && VipData.instance.getLastTime(Attempts.arena) > 0;
  }
  get canNote2(): boolean {
    return isOpen(Functions.ladder) && VipData.instance.getLastTime(Attempts.ladder) > 0;
  }
  get canNote(): boolean {
    return this.canNote1 || this.canNote2;
  }
}
