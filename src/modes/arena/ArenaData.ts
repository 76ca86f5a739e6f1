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
  /** Looks of an opponent whom the computer plays. */
  roleid?: number;
}
/** An opponent in the arena, with the place that can be won. */
export interface Gladiator extends ArenaRankVo {
  rank: number;
}
/** A player on the ladder: the rung, and stars on it. */
interface Climber extends ArenaRankVo {
  gradingId: number;
  star: number;
}
/** An opponent there; `status` is one of `Opponents`. */
export interface Challenge extends Climber {
  status: number;
}
/** One of the ladder's first. */
export interface LadderLeader extends Climber {
  rank: number;
}

/**
 * The arena and its ladder. Counters: `update` the arena has changed, `placeUpdate` only its places, `stepUpdate` the
 * ladder, `countUpdate` the attempts of either, `quickChange` all attempts were used at once, `risen` the player stands
 * on a higher rung. `bestRank` is the news of a place as good as never before.
 */
export class ArenaData extends Data.with({
  update: 0,
  placeUpdate: 0,
  stepUpdate: 0,
  countUpdate: 0,
  quickChange: 0,
  risen: 0,
  bestRank: undefined as BestRank | undefined,
}) {
  static get instance(): ArenaData {
    return single(ArenaData);
  }

  /** The name of the arena's first, and the player's place; 0 without one. */
  firstName = '';
  curRank = 0;
  /** The opponents to challenge, and the last place among them. */
  gladiators: Gladiator[] = [];
  anNiu = 0;
  /** The place whose holder was just beaten without a look. */
  challegeRank = 0;

  /** The ladder: which one, its first and last game server, the player's rung, stars and points on it. */
  zone = 0;
  zoneRange = '';
  gradingId = 0;
  star = 0;
  starScore = 0;
  /** Duels of the ladder won in a row. */
  winTimes = 0;
  /** The first three, and three opponents. */
  ranks: LadderLeader[] = [];
  challenges: Challenge[] = [];

  /** Attempts are left. */
  get canNote1(): boolean {
    return isOpen(Functions.arena) && VipData.instance.getLastTime(Attempts.arena) > 0;
  }
  get canNote2(): boolean {
    return isOpen(Functions.ladder) && VipData.instance.getLastTime(Attempts.ladder) > 0;
  }
}
