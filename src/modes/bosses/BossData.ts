import { HdAddData } from '../../activity/hub/HdAddData';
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

/** Icon of the main screen that tells of the world's boss. */
export const WORLD_BOSS = 6;
/** How many bosses are shown for which the player's level is still too low. */
const CLOSED_SHOWN = 2;
/** Places that the window has room for. */
const PLACES = 7;
const OWN_RANK = -1;

/** What a player has done to a boss. Rank -1 is the player. */
export interface BossRank {
  rank: number;
  pid: number | string;
  name: string;
  dmg: number;
}

/** A boss in the open as it stands. */
export type OpenBoss = PeopleBossVo & {
  bossId: number;
  curHp: number;
  maxHp: number;
  /** When the boss is back; 0 while it lives. */
  rebornAt: number;
};
interface OpenReply {
  atkCnt: number;
  /** Milliseconds until the next try is back. */
  recoverTime: number;
  bossInfos?: { bossId: number; curHp: number; maxHp: number; rebirthTime: number }[];
}

/** The world's boss as it stands. */
export type WorldBoss = WorldBossVo & WorldReply & { endsAt: number };
interface WorldReply {
  bossLv: number;
  start: boolean;
  /** Milliseconds that the boss still stays. */
  subTime: number;
  curHp: number;
  maxHp: number;
  inspireCnt: number;
  rankInfos?: BossRank[];
}

const now = (): number => ServerClock.instance.mvcTime;

/**
 * Bosses of the player, in the open and of the world. `singleupdate`, `peopleupdate` and `worldupdate` go up when the server
 * has told of them, the `change` counters when only their health and tries may have changed, `singleOneMopupdate` after
 * each of several that are swept, and `harmrank` with the ranking of a fight.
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

  /** Whether the main screen may tell of the world's boss; undefined until the first login. */
  bossBol?: boolean;
  /** The player's own, once the server has told of the tries. */
  bosslist: SingleBossVo[] = [];
  /** The last of several that are swept one after the other. */
  swept = 0;
  /** Bosses in the open, those to fight first. */
  bossList1: OpenBoss[] = [];
  /** Tries at them, and when the next one is back. */
  count = 0;
  recoversAt = 0;
  /** The world's. */
  worldBoss?: WorldBoss;
  /**
   * The players who have hurt the boss most: of the world's boss those with a place in the window, in a fight all that
   * were told.
   */
  bossList: BossRank[] = [];
  /** What the player has done to the world's. */
  harnvo?: BossRank;
  /** The next fight was begun in the window: its ranking folds itself. */
  paihnangBol = false;

  /** Bosses that everybody meets alone, with the player's tries. */
  get bossList0(): SingleBossVo[] {
    return SingleBossDefinition.instance.inFileOrder;
  }
  /** What the bosses give to those who hurt them. */
  get bossList3(): BossRewardVo[] {
    return BossRewardDefinition.instance.inFileOrder;
  }

  /** The monster of one entry of a group. */
  getBossID(entry: string | undefined): number {
    const [, monster] = entriesOf(entry)[0] ?? [];
    return Number(monster ?? 0);
  }
  /**
   * Takes over the tries used today, by the bosses' places in the file from 1 on, and the bosses that were beaten
   * before.
   */
  takeSingles(used: number[] = [], beaten: number[] = []): void {
    this.bosslist = this.bossList0;
    for (const [k, boss] of this.bosslist.entries()) {
      boss.num = boss.time - (used[k + 1] || 0);
      boss.bosstype = Number(beaten.includes(boss.id));
    }
  }
  /** Sorts the bosses: those that the player has reached, the next two, and behind them those without a try. */
  updateBoss(): SingleBossVo[] {
    const { level } = RoleData.instance;
    const closed = this.bosslist.filter(({ open_level }) => open_level > level);
    const end = closed[CLOSED_SHOWN - 1];
    const shown = end ? this.bosslist.slice(0, this.bosslist.indexOf(end) + 1) : this.bosslist;
    return shown.toSorted((a, b) => Number(a.num === 0) - Number(b.num === 0) || a.id - b.id);
  }
  /** Marks all tries at a boss as used. */
  useUp(id: number): void {
    for (const boss of this.bosslist) if (boss.id === id) boss.num = 0;
  }

  takeOpen({ atkCnt, recoverTime, bossInfos }: OpenReply): void {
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
  /** How many tries there can be. */
  get mostTries(): number {
    return HdAddData.instance.getState1(Periods.bosses)?.effect1 ?? tuned(Tuning.bossTries);
  }
  /** Fallen bosses of the player's level that will be back. */
  get awaited(): OpenBoss[] {
    const { level } = RoleData.instance;
    return this.bossList1.filter(
      ({ curHp, rebornAt, open_level, close_level }) =>
        curHp <= 0 && rebornAt > 0 && level >= open_level && level <= close_level,
    );
  }

  takeWorld(reply: WorldReply): void {
    const { bossLv, subTime, rankInfos } = reply;
    this.worldBoss = Object.assign(WorldBossDefinition.instance.getVo(bossLv), reply, { endsAt: now() + subTime });
    const ranks = Array.isArray(rankInfos) ? rankInfos : [];
    this.harnvo = ranks.find(({ rank }) => rank === OWN_RANK) ?? this.harnvo;
    this.bossList = ranks
      .filter(({ rank }) => rank !== OWN_RANK)
      .slice(0, PLACES)
      .sort((a, b) => a.rank - b.rank);
  }
  /** Seconds that the world's boss still stays. */
  get bosstime(): number {
    return this.worldBoss?.start ? timeLeft(this.worldBoss.endsAt) / 1000 : 0;
  }

  /** The world's boss is there, and the player has a try. */
  setNote1(): boolean {
    const icon = HongDianData.instance.getIconInfo(WORLD_BOSS);
    return !!icon && icon.status !== -1 && VipData.instance.getLastTime(Attempts.worldBoss) > 0 && this.bosstime > 0;
  }
  /** Whether one of the player's own bosses has a try left. */
  getBossBol(): boolean {
    return this.bosslist.some(({ num = 0, open_level }) => num > 0 && open_level <= RoleData.instance.level);
  }
}
