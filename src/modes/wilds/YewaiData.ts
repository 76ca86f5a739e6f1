import { TaskBoxDefinition } from '../../activity/targets/tables';
import { Attempts } from '../../config/attempts';
import { Chests } from '../../config/chests';
import { Functions } from '../../config/functions';
import { firstOfEach } from '../../config/loading/table';
import { RedDots } from '../../config/redDots';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { VipData } from '../../shop/vip/VipData';
import { MaoXianData, WALK } from '../adventure/MaoXianData';
import { CELLS } from './destiny/rules';
import { YewaiDefinition, YewaiShLDefinition, type YewaiShLVo, type YewaiVo } from './tables';

/** The server's answer about the player's mine. */
interface MineReply {
  currentLayer?: number;
  /** 1 if a deeper level has just opened. */
  popOut?: number;
  /** Type of the mine. 0 if the player has none. */
  type?: number;
  findDiggings?: number;
  /** When the mine is done, in seconds since 1970. `nextUpdateSec` uses the same unit. */
  endSec?: number;
  /** The rewards, as soon as the mine is done. */
  reward?: string;
  plunderNum?: number;
  nextUpdateSec?: number;
}

/** Another player's mine. */
export interface YewaiDiggingsInfo {
  roleBaseInfoDto: {
    pid: number;
    nickname: string;
    /** The player's portrait. */
    roleid: number;
    fightingScore: number;
    level?: number;
    vip?: number;
  };
  type: number;
  endSec: number;
  /** How often others have robbed the mine. */
  recPlunderNum: number;
}

/** The server's answer about the beasts of a hunting ground. */
export interface HuntReply {
  captureNum?: number;
  baitNum?: number;
  /** When new beasts come, in milliseconds since 1970. */
  time?: number;
  monster?: number[];
  /** For each place, 1 if the player has beaten its beast. */
  serziMonste?: number[];
}

export interface DestinyReply {
  pos: number;
  goNum: number;
  posStatus: number;
  takedBox?: number[];
  shopType?: number[];
}

/**
 * State of the wilds. These counters rise:
 *
 * Mines: `update` when the mine must be drawn again, `countpdate` with the attempts, `pickupdate` when the player has
 * begun a mine, `kantanupdate` when one was found, `updateChange` when one was made faster, and `lingqUpdate` when its
 * reward was taken. `mvcUpdate` rises with the other players' mines, `cdChange` when the player asks for others,
 * `luedUpdate` when the player has robbed one, `timeUpdate` when the mine will be done at another time, and
 * `layerUpdate` when a deeper level has opened.
 *
 * Hunting: `shlUpdate` when the ground must be drawn again, `cdUpdate` when new beasts have come, `numUpdate` with the
 * attempts, and `rewerdUpdate` when the player has taken a prize.
 *
 * Destiny: `destinyUpdate` when the board must be drawn again, `destinyTimesChange` with moves and chests, and
 * `stepChange` when a move begins.
 */
export class YewaiData extends Data.with({
  update: 0,
  countpdate: 0,
  pickupdate: 0,
  kantanupdate: 0,
  updateChange: 0,
  lingqUpdate: 0,
  mvcUpdate: 0,
  cdChange: 0,
  luedUpdate: 0,
  timeUpdate: 0,
  layerUpdate: 0,
  shlUpdate: 0,
  cdUpdate: 0,
  numUpdate: 0,
  rewerdUpdate: 0,
  destinyUpdate: 0,
  destinyTimesChange: 0,
  stepChange: 0,
}) {
  static get instance(): YewaiData {
    return single(YewaiData);
  }

  /** The deepest level where the player may dig, 1 to 4. */
  level = 1;
  /** The player's mine until its reward is taken, and the type of a mine that was found but not begun. */
  myKuang?: YewaiVo;
  findNum = 0;
  /** When the mine is done, in seconds since 1970, and its rewards as soon as it is done. */
  endSec = 0;
  reward = '';
  /** How many mines the player may rob now, and when one more is allowed. */
  plunderNum = 0;
  nextUpdateSec = 0;
  kuamgList: YewaiDiggingsInfo[] = [];

  /**
   * The chosen hunting ground, its beasts, those that are beaten, the baits there, and when new beasts come, in
   * milliseconds since 1970.
   */
  anNiu = 1;
  allList: YewaiShLVo[] = [];
  mosterList: number[] = [];
  baitNum = 0;
  shouTime = 0;
  /** Number of caught beasts that count for the next prize. */
  rewardNum = 0;
  /** Hunting ground and place of the beast that the player fights. */
  mapId = 0;
  index = 0;

  /**
   * The player's cell on the destiny board (1 to 100), the number of moves this week, and the chests that were opened
   * for them.
   */
  nowIdx = 0;
  destinyTimes = 0;
  takedBox: number[] = [];
  /** 1 if the event on the cell is over. */
  posStatus = 1;
  /** Shops that the player has found on the way today. */
  shopType: number[] = [];
  /** Cells that the figure still has to walk, and whether the die was thrown for this. */
  addStep = 0;
  isRandom = false;
  /** Whether the figure is walking. It then reaches by itself the cell that the server has sent. */
  isWalking = false;

  setMine({ type = 0, ...reply }: MineReply): void {
    this.level = reply.currentLayer || 1;
    this.myKuang = type ? YewaiDefinition.instance.getVo(type) : undefined;
    this.findNum = reply.findDiggings ?? 0;
    this.endSec = reply.endSec ?? 0;
    this.reward = reply.reward ?? '';
    this.plunderNum = reply.plunderNum ?? 0;
    this.nextUpdateSec = reply.nextUpdateSec ?? 0;
  }
  /** Whether the mine is done or was robbed, or the player can begin one. */
  setNote(): boolean {
    const dots = HongDianData.instance;
    if (dots.getState(RedDots.mineDone) || dots.getState(RedDots.mineRobbed)) return true;
    return VipData.instance.getLastTime(Attempts.mines) > 0 && timeLeft(this.endSec) <= 0;
  }
  /** For each tab of the window, whether the player can do something there. */
  get notes(): boolean[] {
    const canWalk = ShenChongData.instance.setNote2() || MaoXianData.instance.tilinum >= WALK;
    return [
      isOpen(Functions.mines) && this.setNote(),
      isOpen(Functions.hunting) && VipData.instance.getLastTime(Attempts.hunting) > 0,
      isOpen(Functions.adventure) && canWalk,
      isOpen(Functions.destiny) && HongDianData.instance.getState(RedDots.destiny),
    ];
  }

  setHunt({ captureNum = 0, baitNum = 0, time = 0, monster = [], serziMonste = [] }: HuntReply): void {
    this.rewardNum = captureNum;
    this.baitNum = baitNum;
    this.shouTime = time;
    this.allList = monster.map((id) => YewaiShLDefinition.instance.getVo(id));
    this.mosterList = serziMonste;
  }
  /** The first beast of each hunting ground. */
  getAll(): YewaiShLVo[] {
    return firstOfEach(YewaiShLDefinition.instance.getType2(), 'map_id');
  }

  setBoard({ pos, goNum, posStatus, takedBox = [], shopType = [] }: DestinyReply): void {
    assign(this, { takedBox, shopType });
    if (!this.isWalking) assign(this, { nowIdx: pos, destinyTimes: goNum, posStatus });
  }
  /** Moves the figure by one cell. After the last cell comes the first. */
  walk(): void {
    this.addStep--;
    this.nowIdx = (this.nowIdx % CELLS) + 1;
  }
  /** Updates the red dot and the views after a change of moves or chests. */
  countMoves(): void {
    const waits = VipData.instance.getLastTime(Attempts.destiny) > 0 || this.hasDesnityBox();
    if (waits) HongDianData.instance.addHongdian(RedDots.destiny);
    else HongDianData.instance.delHongdian(RedDots.destiny);
    this.destinyTimesChange++;
  }
  isBoxDue(level: number): boolean {
    const { value } = TaskBoxDefinition.instance.getVo(level, Chests.destiny);
    return value > 0 && value <= this.destinyTimes && !this.takedBox.includes(level);
  }
  hasDesnityBox(): boolean {
    return TaskBoxDefinition.instance.getVosByType(Chests.destiny).some(({ level }) => this.isBoxDue(level));
  }
}
