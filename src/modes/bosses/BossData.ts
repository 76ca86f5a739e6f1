import { HdAddData } from '../../activity/periods/HdAddData';
import { MonsterGroupDefinition } from '../../battle/tables';
import { Attempts } from '../../config/attempts';
import { entriesOf } from '../../config/formats/entries';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import {
  BossRewardDefinition,
  type BossRewardVo,
  PeopleBossDefinition,
  type PeopleBossVo,
  SingleBossDefinition,
  type SingleBossVo,
  WorldBossDefinition,
  type WorldBossVo,
} from './tables';

/** Icon of the world boss on the main screen. */
export const WORLD_BOSS = 6;
/** How many bosses the list shows for which the player's level is still too low. */
const CLOSED_SHOWN = 2;
/** Number of ranks that fit into the window. */
const PLACES = 7;
const OWN_RANK = -1;
/** Place of the boss in its group of monsters. */
const BOSS_PLACE = '5';

/** A player's damage to a boss. Rank -1 is the player's own entry. */
export interface BossRank {
  rank: number;
  pid: number | string;
  name: string;
  dmg: number;
}

/** A boss in the open with its present state. All players fight it together. */
export type OpenBoss = PeopleBossVo & {
  bossId: number;
  curHp: number;
  maxHp: number;
  /** When the boss comes back. 0 while it lives. */
  rebornAt: number;
};
interface OpenReply {
  atkCnt: number;
  /** Milliseconds until the player gets another try. */
  recoverTime: number;
  bossInfos?: { bossId: number; curHp: number; maxHp: number; rebirthTime: number }[];
}

/** The world boss with its present state. */
export type WorldBoss = WorldBossVo & WorldReply & { endsAt: number };
interface WorldReply {
  bossLv: number;
  start: boolean;
  /** Milliseconds until the boss leaves. */
  subTime: number;
  curHp: number;
  maxHp: number;
  inspireCnt: number;
  rankInfos?: BossRank[];
}

const now = (): number => ServerClock.instance.mvcTime;

/**
 * State of the player's own bosses, of those in the open and of the world boss. Counters: `singleupdate`,
 * `peopleupdate` and `worldupdate` rise when the server has sent these bosses. `peoplechangeupdate` and
 * `worldChangeupdate` rise if only health and tries may have changed. `singleOneMopupdate` rises after each boss that
 * is swept in a series, and `harmrank` with each new ranking in a fight.
 */
export class BossData extends Data.with({
  singleupdate: 0,
  singleOneMopupdate: 0,
  peopleupdate: 0,
  peoplechangeupdate: 0,
  worldupdate: 0,
  worldChangeupdate: 0,
  harmrank: 0,
}) {
  static get instance(): BossData {
    return single(BossData);
  }

  /** Whether the main screen may show the news of the world boss. Undefined until the first login. */
  bossBol?: boolean;
  /** The player's own bosses. Empty until the server has sent the tries. */
  bosslist: SingleBossVo[] = [];
  /** The last boss that was swept in a series. */
  swept = 0;
  /** Bosses in the open. Those that the player should fight come first. */
  bossList1: OpenBoss[] = [];
  /** Tries for bosses in the open, and when the next one comes. */
  count = 0;
  recoversAt = 0;
  worldBoss?: WorldBoss;
  /** Whether the window should tell that the boss isn't there, the next time that it finds the boss away. */
  isAwaited = false;
  /**
   * The players who have done the most damage. For the world boss, these are the ones that fit into the window. In a
   * fight, these are all that the server has sent.
   */
  bossList: BossRank[] = [];
  /** The player's own damage to the world boss. */
  harnvo?: BossRank;
  /** Whether the next fight was started in the window. Its ranking then folds by itself. */
  paihnangBol = false;

  /** Bosses that each player fights alone, with the player's tries. */
  get bossList0(): SingleBossVo[] {
    return SingleBossDefinition.instance.inFileOrder;
  }
  /** Rewards for those who fight a boss. */
  get bossList3(): BossRewardVo[] {
    return BossRewardDefinition.instance.inFileOrder;
  }

  /** Id of the monster in the first entry of a group. */
  getBossID(entry: string | undefined): number {
    const [, monster] = entriesOf(entry)[0] ?? [];
    return Number(monster ?? 0);
  }
  /** Id of the boss in a group of monsters. 0 if there is none. */
  getBossID1(group: string | undefined): number {
    const [, monster] = entriesOf(group).find(([place]) => place === BOSS_PLACE) ?? [];
    return Number(monster ?? 0);
  }
  /**
   * Takes the number of tries that the player has used today, by the boss's place in the file (from 1), and the ids of
   * the bosses that the player has beaten before.
   */
  setSingles(used: number[] = [], beaten: number[] = []): void {
    this.bosslist = this.bossList0;
    for (const [k, boss] of this.bosslist.entries()) {
      boss.num = boss.time - (used[k + 1] || 0);
      boss.bosstype = Number(beaten.includes(boss.id));
    }
  }
  /**
   * Returns the bosses to show. These are the ones that the player has reached, and the next two. Bosses without tries
   * come last.
   */
  updateBoss(): SingleBossVo[] {
    const { level } = RoleData.instance;
    const closed = this.bosslist.filter(({ open_level }) => open_level > level);
    const end = closed[CLOSED_SHOWN - 1];
    const shown = end ? this.bosslist.slice(0, this.bosslist.indexOf(end) + 1) : this.bosslist;
    return shown.toSorted((a, b) => Number(a.num === 0) - Number(b.num === 0) || a.id - b.id);
  }
  /** Sets the tries for a boss to 0. */
  useUp(id: number): void {
    for (const boss of this.bosslist) if (boss.id === id) boss.num = 0;
  }

  setOpen({ atkCnt, recoverTime, bossInfos }: OpenReply): void {
    const { level } = RoleData.instance;
    this.count = atkCnt;
    this.recoversAt = recoverTime > 0 ? now() + recoverTime : 0;
    const orderOf = ({ curHp, open_level, id }: OpenBoss) => [curHp > 0 ? 0 : 1, open_level <= level ? 0 : 1, id];
    this.bossList1 = (Array.isArray(bossInfos) ? bossInfos : [])
      .map(({ rebirthTime, ...info }) => {
        const row = PeopleBossDefinition.instance.getVo(info.bossId);
        return Object.assign(row, info, { rebornAt: rebirthTime > 0 ? now() + rebirthTime : 0 });
      })
      .sort((a, b) => {
        const [first, second] = [orderOf(a), orderOf(b)];
        const at = first.findIndex((value, k) => value !== second[k]);
        return at < 0 ? 0 : first[at] - second[at];
      });
  }
  get mostTries(): number {
    return HdAddData.instance.getState1(Periods.bosses)?.effect1 ?? tuned(Tuning.bossTries);
  }
  /** Dead bosses for the player's level that will come back. */
  get awaited(): OpenBoss[] {
    const { level } = RoleData.instance;
    return this.bossList1.filter(
      ({ curHp, rebornAt, open_level, close_level }) =>
        curHp <= 0 && rebornAt > 0 && level >= open_level && level <= close_level,
    );
  }

  setWorld(reply: WorldReply): void {
    const { bossLv, subTime, rankInfos } = reply;
    this.worldBoss = Object.assign(WorldBossDefinition.instance.getVo(bossLv), reply, { endsAt: now() + subTime });
    const ranks = Array.isArray(rankInfos) ? rankInfos : [];
    this.harnvo = ranks.find(({ rank }) => rank === OWN_RANK) ?? this.harnvo;
    this.bossList = ranks
      .filter(({ rank }) => rank !== OWN_RANK)
      .slice(0, PLACES)
      .sort((a, b) => a.rank - b.rank);
  }
  /** Seconds until the world boss leaves. */
  get bosstime(): number {
    return this.worldBoss?.start ? timeLeft(this.worldBoss.endsAt) / SECOND : 0;
  }

  /** Whether the world boss is there and the player has a try. */
  setNote1(): boolean {
    const icon = HongDianData.instance.getIconInfo(WORLD_BOSS);
    return !!icon && icon.status !== -1 && VipData.instance.getLastTime(Attempts.worldBoss) > 0 && this.bosstime > 0;
  }
  /** Whether the player has a try left for any boss. */
  setNote(): boolean {
    return this.count > 0 || this.getBossBol() || this.setNote1();
  }
  /** Whether one of the player's own bosses has a try left. */
  getBossBol(): boolean {
    return this.bosslist.some(({ num = 0, open_level }) => num > 0 && open_level <= RoleData.instance.level);
  }
}

/** The boss of a group of monsters. */
export const bossUnit = (group: number): UnitVo =>
  UnitDefinition.instance.getMonster(
    BossData.instance.getBossID1(MonsterGroupDefinition.instance.getVo(group).group_config),
  );
/** The monster of a boss in the open. */
export const peopleBoss = (id: number | string): UnitVo =>
  bossUnit(PeopleBossDefinition.instance.getVo(id).monster_group);
