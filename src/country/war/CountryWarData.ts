import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ServerClock } from '../../core/time/ServerClock';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { HOUR_SECONDS, SECOND } from '../../engine/units';
import { ServiceDefinition } from '../../login/tables';
import { CountryWarReportEvent } from './CountryWarEvents';
import { WarStages } from './rules';

export type Id = number | string;
export const isSame = (a: Id | undefined, b: Id | undefined): boolean => String(a) === String(b);

export interface CountryVo {
  id: Id;
  name: string;
  /** The country's place on the map, from 0. */
  idx?: number;
  rank?: number;
  score?: number;
  avgFighting?: number;
  winCnt?: number;
  totalCnt?: number;
}

/** A match of two countries. */
export interface CountryFightVo {
  teamId: Id;
  atkCountryId: Id;
  defCountryId: Id;
  winCountryId?: Id;
  mvpPid?: Id;
}

interface CountrySide {
  pid: Id;
  dmg: number;
  killNum: number;
}
/** A duel of a match. */
export interface CountryTeamVo {
  /** Number of the duel in its match, from 1. */
  idx: number;
  atk?: CountrySide;
  def?: CountrySide;
  /** Milliseconds. */
  runTime: number;
  reportId: Id;
  winPid: Id;
}

/** A player in the war. Each list fills only some of the fields. */
export interface CountryRankVo {
  pid: Id;
  name: string;
  picture?: number;
  level?: number;
  fighting?: number;
  countryId?: Id;
  vip?: number;
  /** The player's number. The smallest number fights first. */
  seqNum?: number;
  hallOfFameRnk?: number;
  /** How often the player was the best of a match. */
  mvpNum?: number;
  mvp?: number;
  /** Likes received. */
  like?: number;
  dmg?: number;
  kill?: number;
  rank?: number;
}

/** The state of the war, as the server sends it. */
interface WarInfo {
  season?: number;
  round?: number;
  /** When each round's day begins, in seconds since 1970. */
  roundTime?: number[];
  curCountryId?: Id;
  countryInfos?: CountryVo[];
  /** The matches, by round. */
  teams?: Record<number, CountryFightVo[]>;
}
/** A match, as the server sends it. */
export interface MatchInfo {
  members?: CountryRankVo[];
  teamGroups?: Omit<CountryTeamVo, 'idx'>[];
}

/** How many duels the strip below a replay shows. */
const DUELS_SHOWN = 5;
const ROUND_COUNT = 3;
const MATCHES_OF_ROUND = 2;
/** Milliseconds that the client adds to the running time of each duel. */
const DUEL_PAUSE = 4000;
/** Seconds from a round's midnight to its first duel; all duels are over within an hour. */
const FIRST_DUEL_AT = 20 * HOUR_SECONDS;

export const DuelState = { later: 1, now: 3, over: 4 } as const;

/** Gives a country the name of its game server. */
export const named = (country: Omit<CountryVo, 'name'>): CountryVo => ({
  ...country,
  name: ServiceDefinition.instance.getService(Number(country.id)),
});

/**
 * The war of the countries: its matches, and the duels of the match on show. `update` goes up with the map,
 * `stageChange` with what red dots depend on, `countryChange` with a country's players, `teamsGroupChange` with a
 * match, `rankUpdate` with the season's rankings, `hallUpdate` with the hall of fame, `peakUpdate` with the countries'
 * victories, `warStart` when a replay begins.
 */
export class CountryWarData extends Data.with({
  update: 0,
  stageChange: 0,
  countryChange: 0,
  teamsGroupChange: 0,
  rankUpdate: 0,
  hallUpdate: 0,
  peakUpdate: 0,
  warStart: 0,
  seqNum: 0,
  like: 0,
}) {
  static get instance(): CountryWarData {
    return single(CountryWarData);
  }

  season = 0;
  round = 0;
  roundTime: number[] = [];
  curCountryId: Id = 0;
  /** 1 players sign up, 2 they wait, 3 they fight, 4 it is over; 0 until the server has answered. */
  stage = 0;
  /** The round that the map shows. */
  showRound = 0;
  /**
   * Whether the hall of fame has anybody to like. `like` is how often the player still can today, and `seqNum` is the
   * player's own number.
   */
  canLike = false;
  likePid = 0;

  /** All countries in the order of their places on the map, and in the order of their ranks. */
  countryList: CountryVo[] = [];
  countryRankList: CountryVo[] = [];
  /** Two matches for each round. A match may be missing. */
  teamList: (CountryFightVo | undefined)[] = [];
  /** The players who have signed up for the country on show. */
  countryInfo: CountryRankVo[] = [];

  /** The match on show: its duels, all fighters by player, and those of each side in the order of their first duels. */
  teamId: Id = 0;
  fightTeamGroup: CountryTeamVo[] = [];
  roleList: Record<Id, CountryRankVo | undefined> = {};
  atkIds: Id[] = [];
  defIds: Id[] = [];
  /** All fighters of the match, with their damage and victories. */
  hurtList: CountryRankVo[] = [];
  maxHurt = 0;

  /** The duel that should play now by the clock. `isEnd` says that all duels are over. */
  nowReportIdx = 0;
  nowReportId: Id = 0;
  isEnd = false;

  /** The duel that the replay shows, its report, and the duels in the strip below it. */
  midIdx = 0;
  midReportId: Id = 0;
  warReport: unknown[] = [];
  report5: CountryTeamVo[] = [];

  roleRankList: CountryRankVo[] = [];
  hallList: CountryRankVo[] = [];
  myMvp = 0;
  myRank = 0;
  peakList: CountryVo[] = [];
  myCountryVo: Partial<CountryVo> = {};

  /** Whether the player could sign up, or like another player. */
  get note(): boolean {
    return this.likeNote || this.signNote;
  }
  get likeNote(): boolean {
    return this.canLike && this.like > 0;
  }
  get signNote(): boolean {
    return this.stage === WarStages.signUp && !this.seqNum;
  }
  get isFought(): boolean {
    return this.stage === WarStages.fights;
  }

  setInfo({ countryInfos = [], teams = {}, ...season }: WarInfo): void {
    assign(this, season);
    this.countryList = countryInfos
      .toSorted((a, b) => Number(a.id) - Number(b.id))
      .map((country, idx) => ({ ...country, idx }));
    this.countryRankList = countryInfos.toSorted((a, b) => a.rank! - b.rank!).map(named);
    this.teamList = [];
    for (let round = 1; round <= ROUND_COUNT; round++) {
      const matches = teams[round];
      if (matches)
        this.teamList.push(...Array.from({ length: Math.max(MATCHES_OF_ROUND, matches.length) }, (_, k) => matches[k]));
    }
  }

  setMatch({ members = [], teamGroups }: MatchInfo): void {
    this.fightTeamGroup = [];
    this.roleList = Object.fromEntries(members.map((member) => [member.pid, { ...member }]));
    this.hurtList = [];
    if (teamGroups) this.atkIds = this.defIds = [];
    for (const [k, duel] of (teamGroups ?? []).entries()) {
      const { atk, def } = duel;
      if (atk) this.atkIds = [...new Set([...this.atkIds, atk.pid])];
      if (def) this.defIds = [...new Set([...this.defIds, def.pid])];
      for (const side of [atk, def]) if (side) this.setHurtVo(side.pid, side.dmg, side.killNum);
      this.fightTeamGroup.push({ ...duel, runTime: duel.runTime + DUEL_PAUSE, idx: k + 1 });
    }
    // The present duel still belongs to the match that was on show before.
    assign(this, { nowReportIdx: 0, nowReportId: 0 });
    this.setWarState();
  }

  getRole(pid: Id): CountryRankVo | undefined {
    return this.roleList[pid];
  }
  getTeam(teamId: Id): CountryFightVo | undefined {
    return this.teamList.find((team) => isSame(team?.teamId, teamId));
  }
  getCountryById(id: Id): CountryVo | undefined {
    return this.countryList.find((country) => isSame(country.id, id));
  }
  getNowTeamInfo(): CountryTeamVo | undefined {
    return this.fightTeamGroup.find(({ idx }) => idx === this.midIdx);
  }

  /** The match that the player's country fights in this round; 0 for none. */
  getNowTeamId(): Id {
    const matches = this.teamList.slice(MATCHES_OF_ROUND * (this.round - 1), MATCHES_OF_ROUND * this.round);
    const ownMatch = matches.find(
      (team) => team && [team.atkCountryId, team.defCountryId].some((id) => isSame(id, this.curCountryId)),
    );
    return ownMatch?.teamId ?? 0;
  }

  /** Whether the round on the map is decided. */
  isPassRound(): boolean {
    return this.showRound < this.round || (this.showRound === this.round && this.stage === WarStages.over);
  }

  /** Adds a duel to a fighter's total damage. A fighter's `kill` is the longest row of victories. */
  setHurtVo(pid: Id, dmg: number, killNum: number): void {
    const known = this.hurtList.find((hurt) => isSame(hurt.pid, pid));
    const role = known ?? this.getRole(pid);
    if (!role) return;
    role.dmg = (known?.dmg ?? 0) + dmg;
    role.kill = Math.max(known?.kill ?? 0, killNum);
    if (!known) this.hurtList.push(role);
  }
  sortHurt(): void {
    this.hurtList.sort((a, b) => b.dmg! - a.dmg! || a.kill! - b.kill!);
    if (this.hurtList.length) this.maxHurt = this.hurtList[0].dmg!;
  }

  /** Finds the duel that should play now by the clock. */
  setWarState(): void {
    this.isEnd = false;
    if (!this.isFought) return;
    const began = (this.roundTime[this.round - 1] ?? 0) + FIRST_DUEL_AT;
    const passed = (Math.floor(ServerClock.instance.mvcTime / SECOND) - began) % HOUR_SECONDS;
    let end = 0;
    const over = this.fightTeamGroup.filter(({ runTime }) => (end += runTime / SECOND) <= passed).length;
    const now = this.fightTeamGroup[Math.max(1, over) - 1];
    if (!now) return;
    this.isEnd = over === this.fightTeamGroup.length;
    assign(this, { nowReportIdx: now.idx, nowReportId: now.reportId });
  }
  getWarState(idx: number): number {
    if (this.isPassRound() || this.isEnd) return DuelState.over;
    if (!this.isFought) return this.stage;
    return idx < this.nowReportIdx ? DuelState.over : idx === this.nowReportIdx ? DuelState.now : DuelState.later;
  }

  /** Moves the replay to a duel. The duel stands in the middle of the strip, unless it is one of the first or last. */
  set5Report(idx: number, reportId: Id): void {
    assign(this, { midIdx: idx, midReportId: reportId });
    const last = Math.max(0, this.fightTeamGroup.length - DUELS_SHOWN);
    const first = Math.min(Math.max(0, idx - 1 - Math.floor(DUELS_SHOWN / 2)), last);
    this.report5 = this.fightTeamGroup.slice(first, first + DUELS_SHOWN);
  }
  /** Shows the next duel, or else the window of the war. */
  nextWar(): void {
    this.midIdx++;
    const next = this.getNowTeamInfo();
    if (next) {
      this.set5Report(this.midIdx, next.reportId);
      MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarReportEvent());
      return;
    }
    SceneManager.instance.showLastScene();
    UIManager.instance.showUI(UI_ID_COUNTRY_WAR);
  }
}
