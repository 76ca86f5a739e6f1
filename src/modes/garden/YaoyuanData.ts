import { Attempts } from '../../config/attempts';
import { tuned } from '../../config/loading/ConfigDefinition';
import { RedDots } from '../../config/redDots';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { VipData } from '../../shop/vip/VipData';
import { HdYaoyAddDefinition, YaoyuanDefinition, type YaoyuanVo } from './tables';

export const BEDS = [0, 1, 2, 3];
export const LAST_LEVEL = 10;

/** A garden as lists show it. */
export interface GardenCard {
  pid: number;
  roleName: string;
  lv: number;
  /** Herbs of each bed; none while it grows. */
  outputList: number[];
}

/** What the server tells of a garden; of thefts and feast always the player's own. */
interface GardenReply extends Omit<GardenCard, 'pid'> {
  id: number;
  exp: number;
  /** When each bed is ripe, in seconds since 1970; 0 if it is. */
  recoverySecList: number[];
  stealNum: number;
  /** When one more theft is in store. */
  stealUpdateSec: number;
  maxLevel?: number;
  gp?: number;
  level?: number;
}
export type YaoyuanGarden = GardenCard & Pick<GardenReply, 'exp' | 'recoverySecList'>;

/** What a garden's level gives. */
export const gardenLevel = ({ lv }: GardenCard): YaoyuanVo => YaoyuanDefinition.instance.getVo(lv);
/** The beds that thieves can take something from. */
export function openBeds(garden: GardenCard): number[] {
  const { restrict } = gardenLevel(garden);
  return BEDS.filter((k) => garden.outputList[k] > restrict);
}

/**
 * The garden, and the gardens of others. `update` goes up when the player's has to be drawn anew, `stealupdate` when
 * another's has, `changeupdate` with the list of those to visit, `countpdate` with the harvests that are left,
 * `numupdate` with what was told without being asked for, `hdupdate` with the feast, `teXiaoupdate` when a level was
 * bought, `timeUpdate` when the time has changed at which something is ripe.
 */
export class YaoyuanData extends Data.with({
  update: 0,
  hdupdate: 0,
  changeupdate: 0,
  numupdate: 0,
  countpdate: 0,
  stealupdate: 0,
  teXiaoupdate: 0,
  timeUpdate: 0,
}) {
  static get instance(): YaoyuanData {
    return single(YaoyuanData);
  }

  /** Owner of the garden that the window opens next; -1: the player. */
  pid: string | number = -1;
  yaoyuan?: YaoyuanGarden;
  /** The one that the player is visiting, or was last. */
  yaoyuanGarden?: YaoyuanGarden;
  yaoyuanList: GardenCard[] = [];
  /** A garden has come that the window hasn't drawn yet. */
  yaoyuanIstrue = false;
  /** Thefts in store, and when one more is. */
  stealNum = 0;
  stealUpdateSec = 0;
  /** The feast: its level, how far it is to the next, and the last level whose gift was taken. */
  hdAddLv = 1;
  hdAddExp = 0;
  hdAddreward = 1;

  take(reply: GardenReply, isOwn: boolean): void {
    const { id: pid, roleName, lv, exp, outputList, recoverySecList, stealNum, stealUpdateSec } = reply;
    const garden = { pid, roleName, lv, exp, outputList, recoverySecList };
    if (isOwn) this.yaoyuan = garden;
    else this.yaoyuanGarden = garden;
    assign(this, { stealNum, stealUpdateSec, yaoyuanIstrue: true });
    this.hdAddLv = reply.maxLevel || 1;
    this.hdAddExp = reply.gp ?? 0;
    this.hdAddreward = reply.level || 1;
  }

  isRipe(bed: number): boolean {
    return !!this.yaoyuan && timeLeft(this.yaoyuan.recoverySecList[bed]) <= 0;
  }
  /** When the next bed is ripe, in seconds since 1970; 0 as soon as one is. */
  get ripeAt(): number {
    return BEDS.some((k) => this.isRipe(k)) ? 0 : Math.min(...(this.yaoyuan?.recoverySecList ?? [0]));
  }

  /** Beds were harvested, and grow again. */
  harvest(beds: number[]): void {
    const { yaoyuan } = this;
    if (!yaoyuan) return;
    const ripeAt = ServerClock.instance.mvcTime / 1000 + gardenLevel(yaoyuan).time;
    for (const k of beds) yaoyuan.recoverySecList[k] = ripeAt;
    this.reach(...this.getLvExp(yaoyuan.lv, yaoyuan.exp + beds.length));
    this.getLongin(beds.length);
  }
  /** On a higher level beds bear more at once, also those that are ripe already. */
  reach(lv: number, exp: number): void {
    const { yaoyuan } = this;
    if (!yaoyuan) return;
    const before = gardenLevel(yaoyuan).number;
    assign(yaoyuan, { lv, exp });
    const more = gardenLevel(yaoyuan).number - before;
    for (const k of BEDS) if (this.isRipe(k)) yaoyuan.outputList[k] += more;
  }
  ripen(beds: number[]): void {
    const { yaoyuan } = this;
    if (!yaoyuan) return;
    for (const k of beds) {
      yaoyuan.recoverySecList[k] = 0;
      yaoyuan.outputList[k] = gardenLevel(yaoyuan).number;
    }
  }

  /** Herbs were taken from so many beds of others. From the first of them on, one more theft is on its way. */
  steal(count: number): void {
    this.stealNum -= count;
    if (timeLeft(this.stealUpdateSec) <= 0) {
      this.stealUpdateSec = ServerClock.instance.mvcTime / 1000 + tuned(Tuning.gardenTheftBack);
    }
    this.getLongin(count);
  }

  /** Level and experience after a gain: one level at most at a time; at the last no experience piles up. */
  getLvExp(level: number, exp: number): [level: number, exp: number] {
    if (level >= LAST_LEVEL) return [LAST_LEVEL, 0];
    const { nextexp } = YaoyuanDefinition.instance.getVo(level);
    return exp < nextexp ? [level, exp] : [level + 1, exp - nextexp];
  }

  /** Adds herbs to the feast. */
  getLongin(count: number): void {
    this.hdAddExp += count;
    const { exp, level_max } = HdYaoyAddDefinition.instance.getVo(this.hdAddLv);
    if (level_max !== 1 && this.hdAddExp >= exp) {
      this.hdAddExp -= exp;
      this.hdAddLv++;
    }
    this.hdupdate++;
  }
  /** The level of the feast whose gift waits; 0 for none. */
  getBol(): number {
    const next = HdYaoyAddDefinition.instance.getList().find(({ level }) => level > this.hdAddreward);
    return next && next.level <= this.hdAddLv ? next.level : 0;
  }

  setNote(): boolean {
    const dots = HongDianData.instance;
    if (dots.getState(RedDots.gardenVisited) || dots.getState(RedDots.gardenRipe)) return true;
    return VipData.instance.getLastTime(Attempts.garden) > 0 && BEDS.some((k) => this.isRipe(k));
  }
}
