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
import { SECOND } from '../../engine/units';
import { VipData } from '../../shop/vip/VipData';
import { BEDS, grown, LAST_LEVEL } from './rules';
import { HdYaoyAddDefinition, YaoyuanDefinition, type YaoyuanVo } from './tables';

/** A garden as lists show it. */
export interface GardenCard {
  pid: number;
  roleName: string;
  lv: number;
  /** Number of herbs in each bed. 0 while they grow. */
  outputList: number[];
}

/** The server's answer about a garden. The fields about thefts and the feast always describe the player. */
interface GardenReply extends Omit<GardenCard, 'pid'> {
  id: number;
  exp: number;
  /** When each bed is ripe, in seconds since 1970. 0 if it is ripe already. */
  recoverySecList: number[];
  stealNum: number;
  /** When the player may take herbs from others once more. */
  stealUpdateSec: number;
  maxLevel?: number;
  gp?: number;
  level?: number;
}
export type YaoyuanGarden = GardenCard & Pick<GardenReply, 'exp' | 'recoverySecList'>;

export const gardenLevel = ({ lv }: GardenCard): YaoyuanVo => YaoyuanDefinition.instance.getVo(lv);
/** The beds from which other players can take herbs. */
export function openBeds(garden: GardenCard): number[] {
  const { restrict } = gardenLevel(garden);
  return BEDS.filter((k) => garden.outputList[k] > restrict);
}

/**
 * State of the player's garden and of other gardens. Counters: `update` rises when the player's garden must be drawn
 * again, `stealupdate` when another one must be, `changeupdate` with the list of gardens to visit, `countpdate` with
 * the number of harvests that are left, and `numupdate` when only numbers have changed. `hdupdate` rises with the
 * feast, `teXiaoupdate` when the player has bought a level, and `timeUpdate` when a bed gets ripe at another time.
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

  /** Owner of the garden that the window will open. -1 is the player. */
  pid: string | number = -1;
  yaoyuan?: YaoyuanGarden;
  /** When the player's garden counts as ripe, in seconds since 1970. A harvest begins this time anew. */
  endSec = 0;
  /** The garden that the player visits. Undefined at home. */
  yaoyuanGarden?: YaoyuanGarden;
  yaoyuanList: GardenCard[] = [];
  /** Whether the window hasn't drawn the last garden from the server yet. */
  yaoyuanIstrue = false;
  /** How often the player may take herbs from others now, and when this number rises. */
  stealNum = 0;
  stealUpdateSec = 0;
  /**
   * State of the feast: its level, the experience towards the next one, and the last level whose gift the player has
   * taken.
   */
  hdAddLv = 1;
  hdAddExp = 0;
  hdAddreward = 1;

  setGarden(reply: GardenReply, isOwn: boolean): void {
    const { id: pid, roleName, lv, exp, outputList, recoverySecList, stealNum, stealUpdateSec } = reply;
    const garden = { pid, roleName, lv, exp, outputList, recoverySecList };
    if (isOwn) assign(this, { yaoyuan: garden, endSec: Math.min(...recoverySecList) });
    else this.yaoyuanGarden = garden;
    assign(this, { stealNum, stealUpdateSec, yaoyuanIstrue: true });
    this.hdAddLv = reply.maxLevel || 1;
    this.hdAddExp = reply.gp ?? 0;
    this.hdAddreward = reply.level || 1;
  }

  isRipe(bed: number): boolean {
    return !!this.yaoyuan && timeLeft(this.yaoyuan.recoverySecList[bed]) <= 0;
  }

  /** Harvests beds, which then begin to grow again. */
  harvest(beds: number[]): void {
    const { yaoyuan } = this;
    if (!yaoyuan) return;
    this.endSec = ServerClock.instance.mvcTime / SECOND + gardenLevel(yaoyuan).time;
    for (const k of beds) yaoyuan.recoverySecList[k] = this.endSec;
    const [lv, exp] = this.getLvExp(yaoyuan.lv, yaoyuan.exp + beds.length);
    assign(yaoyuan, { lv, exp });
    this.getLongin(beds.length);
  }
  ripen(beds: number[]): void {
    const { yaoyuan } = this;
    if (!yaoyuan) return;
    this.endSec = 0;
    for (const k of beds) {
      yaoyuan.recoverySecList[k] = 0;
      yaoyuan.outputList[k] = gardenLevel(yaoyuan).number;
    }
  }

  /** Counts thefts from other players' beds. After the first one, the time until another one is allowed begins. */
  steal(count: number): void {
    this.stealNum -= count;
    if (timeLeft(this.stealUpdateSec) <= 0) {
      this.stealUpdateSec = ServerClock.instance.mvcTime / SECOND + tuned(Tuning.gardenTheftBack);
    }
    this.getLongin(count);
  }

  /** Returns level and experience of the garden after a gain. */
  getLvExp(level: number, exp: number): [level: number, exp: number] {
    return grown(level, exp, level < LAST_LEVEL ? YaoyuanDefinition.instance.getVo(level).nextexp : 0);
  }

  /** Adds experience to the feast for harvested herbs. */
  getLongin(count: number): void {
    this.hdAddExp += count;
    const { exp, level_max } = HdYaoyAddDefinition.instance.getVo(this.hdAddLv);
    if (level_max !== 1) [this.hdAddLv, this.hdAddExp] = grown(this.hdAddLv, this.hdAddExp, exp);
    this.hdupdate++;
  }
  /** The level of the feast whose gift the player can take. 0 if there is none. */
  getBol(): number {
    const next = HdYaoyAddDefinition.instance.getList().find(({ level }) => level > this.hdAddreward);
    return next && next.level <= this.hdAddLv ? next.level : 0;
  }

  setNote(): boolean {
    const dots = HongDianData.instance;
    if (dots.getState(RedDots.gardenVisited) || dots.getState(RedDots.gardenRipe)) return true;
    return VipData.instance.getLastTime(Attempts.garden) > 0 && timeLeft(this.endSec) <= 0;
  }
}
