import { leaderOf, MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import { RedDots } from '../../config/redDots';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { BLOCK } from './rules';
import { TowerDefinition, type TowerLordVo, type TowerVo } from './tables';

const isLast = (floor: number): boolean => TowerDefinition.instance.getVo(floor).level_max === 1;

/** Red dots for the tower that the server turns on. */
const DOTS = [RedDots.towerDaily, RedDots.towerChest, RedDots.towerSeatLost];
/** The power of a group of monsters is this many times the sum of their rows' values. */
const GROUP_FACTOR = 5;

interface TowerReply {
  /** Number of floors that the player has won. */
  level: number;
  /** 1 if the chest of the last floor isn't open yet. */
  bossReward: number;
  /** The floor that decides today's reward. `rewardState` is 1 while the player can take it. */
  rewardLevel: number;
  rewardState: number;
  /** Name of the player who was first on the highest visible floor. Empty if nobody was there. */
  occupyName: string;
  pictureId: number;
}

/** The lord of a floor. */
export interface TowerOccupyInfo {
  level: number;
  fightingScore: number;
  roleName: string;
  pid: number | string;
}

/**
 * State of the tower, with its floors and the seats of its lords. Counters: `update` rises with the floors,
 * `bazhUpdate` with the seats, `zhDouUpdate` when the player has taken a free seat, `zhDouZhUpdate` when the player has
 * won one, `cdChange` when the player has paid to end the pause between two such fights, and `chestRefused` when a
 * chest stays closed.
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

  /** The player's state, together with the row of the last floor. Undefined until the tower's first answer. */
  myTower?: TowerVo & TowerReply;
  /** The floor of the last fight. */
  startNum = 0;

  /** All seats with their lords. The highest comes first. */
  towerLordList: TowerLordVo[] = [];
  /** Ids of the other players who hold seats. */
  list: (number | string)[] = [];
  /**
   * Floors of three seats: the player's own (0 if there is none), the one before it, and the one that the player is
   * taking. `rolePid` is the lord of the last one.
   */
  level = 0;
  myNum = 0;
  bazhuNum = 0;
  rolePid: number | string = 0;
  /** The player's power when they took the seat. */
  fightingScore = 0;
  /** When the player may fight for another seat, in seconds since 1970. */
  restsUntil = 0;
  /** Whether the list of seats still has to scroll to the player's own. */
  towerBol = false;

  /** Seconds until the player may fight for another seat. */
  get fightCd(): number {
    return timeLeft(this.restsUntil) / SECOND;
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
  /** Whether the player has to open the last floor's chest before the next fight. */
  get isChestWaiting(): boolean {
    return !!this.myTower && this.myTower.level % BLOCK === 0 && this.myTower.bossReward === 1;
  }
  /** The next floor. Undefined if the player can't fight for it now. */
  get nextFloor(): number | undefined {
    return !this.myTower || this.isAtTop || this.isChestWaiting ? undefined : this.myTower.level + 1;
  }

  /** Whether the line-up has more power than the foes on the next floor. */
  getfighting1(): boolean {
    if (!this.myTower || this.isAtTop) return false;
    const { monster_group } = TowerDefinition.instance.getVo(this.myTower.level + 1);
    const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
    const own = RoleData.instance.onRearHeroList.reduce((sum, { fighting }) => sum + (fighting || 0), 0);
    return own > this.getFighting(group_config);
  }
  setNote(): boolean {
    const dots = HongDianData.instance;
    return DOTS.some((dot) => dots.getState(dot)) || this.getfighting1();
  }

  /** Updates the state after a victory. */
  climb(result: object): void {
    const { myTower, startNum } = this;
    if (!myTower) return;
    if (startNum % BLOCK === 0) myTower.bossReward = 1;
    myTower.level++;
    if (startNum !== 1) return;
    // The table has no row for floor 0.
    const { bossReward, rewardLevel, rewardState, occupyName, pictureId } = myTower;
    const kept = { bossReward, rewardLevel, rewardState, occupyName, pictureId };
    this.myTower = Object.assign(TowerDefinition.instance.getVo(1), result, kept);
  }

  /** Removes the lords from all seats. */
  xiuGaibazhu(): void {
    for (const seat of this.towerLordList) assign(seat, { occupyLevel: 0, fightingScore: 0, pid: 0 });
  }
  getBazhu({ level, fightingScore, roleName, pid }: TowerOccupyInfo): void {
    const seat = this.towerLordList.find(({ need_level }) => need_level === level);
    if (seat) assign(seat, { occupyLevel: level, fightingScore, roleName, pid });
    if (String(pid) !== String(RoleData.instance.pid)) this.list.push(pid);
  }
  /** Moves the player from the seat `myNum` to `bazhuNum`. */
  move(): void {
    const left = [this.myNum, this.bazhuNum];
    for (const seat of this.towerLordList) {
      if (left.includes(seat.need_level)) assign(seat, { occupyLevel: 0, fightingScore: 0, pid: 0 });
    }
    this.level = this.myNum = this.bazhuNum;
    this.fightingScore = RoleData.instance.power;
  }
  /** The highest seat with a lord, or else the first one of the list. */
  getOneBazhu(): TowerLordVo | undefined {
    const [first, ...others] = this.towerLordList;
    return others.reduce((best, seat) => (seat.occupyLevel > best.occupyLevel ? seat : best), first);
  }
  /** Number of seats below the view when the list has scrolled to the player's floor. */
  getNum(): number {
    const floor = this.level > 0 ? this.level : (this.myTower?.level ?? 0);
    const shown = floor <= 2 * BLOCK ? 0 : isLast(floor) ? 3 : 2;
    return Math.ceil(floor / BLOCK) - 1 - shown;
  }
}
