import { Data } from '../../core/mvc/data';
import { timeUntil } from '../../core/time/countdown';
import { RunningTime } from '../../core/time/RunningTime';
import { listOf } from '../../core/util/listOf';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';

/** The rival in a match. Only the kinds of the rival's heroes are known. */
export class FristZhdRole {
  name = '';
  pictureId = 0;
  heros: number[] = [];
  battleHeros: number[] = [];
  foriHeros: number[] = [];
  stageHeros: number[] = [];
}

/** A player in the ranking. */
export interface FristZhdRole1 {
  pid: string | number;
  rank?: number;
  /** The player's game server. */
  sid?: number;
  name?: string;
  level?: number;
  picture?: number;
  code?: number;
}

interface LogEntry {
  /** The line of "wf_log" that tells how the match went. */
  id: number;
  name: string;
  /** In milliseconds. */
  time: number;
}

/** How many players stand above the list of the ranking. */
const ON_PODIUM = 3;

export const secondsUntil = (time: number): number => Math.floor(timeUntil(Number(time)) / SECOND);

/** Sorts free heroes first, then picked ones, then banned ones. */
const byState = (picked: number[], banned: number[]) => (a: number, b: number) => {
  const weight = (hero: number) => (picked.includes(hero) ? 1 : banned.includes(hero) ? 2 : 0);
  return weight(a) - weight(b);
};

/**
 * The peak battles. `update` goes up with the player's state, `roleupdate` and `roleupdate1` with the heroes whom the
 * player brings, as asked for and as saved, `pipeipdate` when a search begins or ends, `pipeipdate1` with the draft,
 * `pipeipdate2` with the line-up, `drawUpdate` when a chest was taken, `phUpdate` with the ranking, `taskInfoChange`
 * with the track, `rwupdate` when one of its rewards was taken, `shopupdate` when its second row is paid, `logChange`
 * with the log.
 */
export class FristZhdData extends Data.with({
  update: 0,
  roleupdate: 0,
  roleupdate1: 0,
  pipeipdate: 0,
  pipeipdate1: 0,
  pipeipdate2: 0,
  drawUpdate: 0,
  phUpdate: 0,
  taskInfoChange: 0,
  rwupdate: 0,
  shopupdate: 0,
  logChange: 0,
}) {
  static get instance(): FristZhdData {
    return single(FristZhdData);
  }

  /** Whether the peak battles are open. */
  open = false;
  /** The player's score before the last fight, and after it. */
  code = 0;
  code2 = 0;
  /** Fights won in a row. */
  lianshNum = 0;
  /** Matches of today, and the chests that were taken for them. */
  useChallengeNum = 0;
  reward: number[] = [];

  /** The heroes whom the player brings: as the server has them, and as they are being changed. */
  xuanzRoles: HeroVo[] = [];
  xuanzRoles1: HeroVo[] = [];

  /**
   * The match: heroes whom the player has brought; ids of picked and of banned heroes; kinds of the heroes who were
   * picked or banned in the last step.
   */
  heros: HeroVo[] = [];
  battleHeros: number[] = [];
  foriHeros: number[] = [];
  stageHeros: number[] = [];
  difRole = new FristZhdRole();
  /** The stage of the match, and the player's own stage. The player's is ahead while the rival still chooses. */
  dijilen = 0;
  dijilen1 = 0;
  /** Places of the picked heroes, by their ids. */
  rolePos: Record<string, number> = {};
  /** What is chosen in this step: kinds of heroes to ban, or ids of the player's own heroes to pick. */
  jinyongRole: number[] = [];
  /** Whether the draft has just come to the screen. */
  fristBol = false;
  /** Whether the next end of a search comes without a message. */
  bol1 = false;

  private toChoose = new RunningTime('down');
  private toSearch = new RunningTime('down');
  private toOpening = new RunningTime('down');

  /**
   * The track: the best score of the season, 1 once the second row is paid, and the steps whose rewards were taken in
   * each row.
   */
  jifen = 0;
  type = 0;
  taskLvs: number[] = [];
  taskLvs1: number[] = [];

  /** The player's last matches. */
  log: LogEntry[] = [];

  /** The ranking: the first three places, the others, and the player's own. */
  gloryRanks: FristZhdRole1[] = [];
  gloryRanks1: FristZhdRole1[] = [];
  myRole?: FristZhdRole1;

  /** Whether the player can still act in this stage. */
  get isOwnTurn(): boolean {
    return this.dijilen === this.dijilen1;
  }

  /** Seconds that are left to choose. */
  get pptime1(): number {
    return this.toChoose.seconds;
  }
  set pptime1(seconds: number) {
    this.toChoose.seconds = seconds;
  }
  /** Seconds that are left for the search. */
  get pptime(): number {
    return this.toSearch.seconds;
  }
  set pptime(seconds: number) {
    this.toSearch.seconds = seconds;
  }
  /** Seconds until the peak battles open. */
  get startime(): number {
    return this.toOpening.seconds;
  }
  set startime(seconds: number) {
    this.toOpening.seconds = seconds;
  }

  sort = (a: HeroVo, b: HeroVo): number => byState(this.battleHeros, this.foriHeros)(a.id, b.id);
  sort1 = (a: { heroId: number }, b: { heroId: number }): number =>
    byState(this.difRole.battleHeros, this.difRole.foriHeros)(a.heroId, b.heroId);

  setHeroes(ids: number[] | undefined): void {
    this.xuanzRoles = heroesOf(ids);
    this.xuanzRoles1 = heroesOf(ids);
  }
  setRanking(rows: FristZhdRole1[]): void {
    const { pid } = RoleData.instance;
    const isFirst = ({ rank = 0 }: FristZhdRole1) => rank <= ON_PODIUM;
    this.gloryRanks = rows.filter(isFirst);
    this.gloryRanks1 = rows.filter((row) => !isFirst(row));
    this.myRole = rows.find((row) => String(row.pid) === String(pid)) ?? { pid };
  }

  /** 1 brings a hero along, 2 leaves one at home. */
  addRoles(kind: 1 | 2, hero: HeroVo): void {
    const at = this.xuanzRoles1.findIndex(({ id }) => id === hero.id);
    if (kind === 1 && at < 0) this.xuanzRoles1.push(hero);
    if (kind === 2 && at >= 0) this.xuanzRoles1.splice(at, 1);
  }
  getRoleIds(): number[] {
    return this.xuanzRoles1.map(({ id }) => id);
  }
  /** Whether the player brings this hero. `xuanzhRoles1` tells whether the player brings any hero of this kind. */
  xuanzhRoles(hero: HeroVo): boolean {
    return this.xuanzRoles1.some(({ id }) => id === hero.id);
  }
  xuanzhRoles1(hero: HeroVo): boolean {
    return this.xuanzRoles1.some(({ heroId }) => heroId === hero.heroId);
  }

  /** Exchanges the heroes of two places. */
  changePos(from: number, to: number): void {
    const other = { [from]: to, [to]: from };
    for (const id of this.battleHeros)
      if (id in this.rolePos) this.rolePos[id] = other[this.rolePos[id]] ?? this.rolePos[id];
    this.pipeipdate2++;
  }
}

/** The player's heroes with these ids. Heroes who are gone are left out. */
export const heroesOf = (ids: number[] | undefined): HeroVo[] =>
  listOf(ids).flatMap((id) => (id === undefined ? [] : (RoleData.instance.getHero(id) ?? [])));
