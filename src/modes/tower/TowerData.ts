import { leaderOf, MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import { RedDots } from '../../config/redDots';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { BLOCK } from './rules';
import { TowerDefinition, type TowerLordVo, type TowerVo } from './tables';

const isLast = (floor: number): boolean => TowerDefinition.instance.getVo(floor).level_max === 1;

/** What the server lights for the tower. */
const DOTS = [RedDots.towerDaily, RedDots.towerChest, RedDots.towerSeatLost];
/** The power of a group of monsters, in parts of the sum of their rows. */
const GROUP_FACTOR = 5;

interface TowerReply {
  /** Floors that are cleared. */
  level: number;
  /** 1: the chest of the last of them waits. */
  bossReward: number;
  /** The floor whose reward the day offers, and 1 while it does. */
  rewardLevel: number;
  rewardState: number;
  /** Name of the first player at the top of the block; empty while nobody was there. */
  occupyName: string;
  pictureId: number;
}

/** The player on a floor's seat. */
export interface TowerOccupyInfo {
  level: number;
  fightingScore: number;
  roleName: string;
  pid: number | string;
}

/**
 * The tower: floors to climb, and the seats of their lords. `update` goes up with the floors, `bazhUpdate` with the seats,
 * `zhDouUpdate` when the player has taken a free one, `zhDouZhUpdate` when one was won, `cdChange` when the rest between
 * two such fights was bought off, `chestRefused` when a chest stays closed.
 */
export class TowerData extends Data.with({
  update: 0,
  bazhUpdate: 0,
  cdChange: 0,
  zhDouUpdate: 0,
  zhDouZhUpdate: 0,
  chestRefused: 0,
}) {
  static get instance(): TowerData {
    return single(TowerData);
  }

  /** Absent until the tower's first answer. Beside the answer's fields those of the floor's row. */
  myTower?: TowerVo & TowerReply;
  /** The floor that was fought for last. */
  startNum = 0;

  /** The seats with their holders, the highest first. */
  towerLordList: TowerLordVo[] = [];
  /** Players on the other seats. */
  list: (number | string)[] = [];
  /** The floor of the player's own seat, 0 for none; the one before; the one that is being taken; and its holder. */
  level = 0;
  myNum = 0;
  bazhuNum = 0;
  rolePid: number | string = 0;
  /** The player's power on that seat, when it was taken. */
  fightingScore = 0;
  /** When the player may fight for the next one, in seconds since 1970. */
  restsUntil = 0;
  /** The list of seats has yet to scroll to the player's. */
  towerBol = false;

  /** Seconds until then. */
  get fightCd(): number {
    return timeLeft(this.restsUntil) / 1000;
  }

  /** The leader of a group of monsters. */
  getBossID(group: string | undefined): UnitVo | undefined {
    return leaderOf(unitsOf(group));
  }
  getFighting(group: string | undefined): number {
    return GROUP_FACTOR * unitsOf(group).reduce((sum, { fighting }) => sum + Math.max(0, fighting || 0), 0);
  }

  get isAtTop(): boolean {
    return !!this.myTower && isLast(this.myTower.level);
  }
  /** The chest of the last floor has to be opened before the next fight. */
  get isChestWaiting(): boolean {
    return !!this.myTower && this.myTower.level % BLOCK === 0 && this.myTower.bossReward === 1;
  }
  /** The floor that comes next, if the player may fight for it now. */
  get nextFloor(): number | undefined {
    return !this.myTower || this.isAtTop || this.isChestWaiting ? undefined : this.myTower.level + 1;
  }

  /** Whether the next floor looks as if the line-up could win it. */
  getfighting1(): boolean {
    if (!this.myTower || this.isAtTop) return false;
    const { monster_group } = TowerDefinition.instance.getVo(this.myTower.level + 1);
    const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
    const ownPower = RoleData.instance.onRearHeroList.reduce((sum, { fighting }) => sum + (fighting || 0), 0);
    return ownPower > this.getFighting(group_config);
  }
  setNote(): boolean {
    const dots = HongDianData.instance;
    return DOTS.some((dot) => dots.getState(dot));
  }

  /** A floor was won. */
  climb(result: object): void {
    const { myTower, startNum } = this;
    if (!myTower) return;
    if (startNum % BLOCK === 0) myTower.bossReward = 1;
    myTower.level++;
    if (startNum !== 1) return;
    // Before the first floor the table has no row.
    const { bossReward, rewardLevel, rewardState, occupyName, pictureId } = myTower;
    const kept = { bossReward, rewardLevel, rewardState, occupyName, pictureId };
    this.myTower = Object.assign(TowerDefinition.instance.getVo(1), result, kept);
  }

  /** Frees all seats. */
  xiuGaibazhu(): void {
    for (const seat of this.towerLordList) assign(seat, { occupyLevel: 0, fightingScore: 0, pid: 0 });
  }
  getBazhu({ level, fightingScore, roleName, pid }: TowerOccupyInfo): void {
    const seat = this.towerLordList.find(({ need_level }) => need_level === level);
    if (seat) assign(seat, { occupyLevel: level, fightingScore, roleName, pid });
    if (String(pid) !== String(RoleData.instance.pid)) this.list.push(pid);
  }
  /** Moves the player to `bazhuNum`; the last seat is free. */
  move(): void {
    const left = [this.myNum, this.bazhuNum];
    for (const seat of this.towerLordList) {
      if (left.includes(seat.need_level)) assign(seat, { occupyLevel: 0, fightingScore: 0, pid: 0 });
    }
    this.level = this.myNum = this.bazhuNum;
    this.fightingScore = RoleData.instance.power;
  }
  /** The highest taken seat, or else the highest of all. */
  getOneBazhu(): TowerLordVo | undefined {
    const [first, ...others] = this.towerLordList;
    return others.reduce((best, seat) => (seat.occupyLevel > best.occupyLevel ? seat : best), first);
  }
  /** How many seats lie below the part of the list where the player belongs. */
  getNum(): number {
    const floor = this.level > 0 ? this.level : (this.myTower?.level ?? 0);
    const shown = floor <= BLOCK ? 0 : isLast(floor) ? 3 : 2;
    return Math.ceil(floor / BLOCK) - 1 - shown;
  }
}
