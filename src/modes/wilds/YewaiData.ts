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

/** The player's mine, or what was found for one. */
interface MineReply {
  currentLayer?: number;
  /** 1: a deeper level has just opened. */
  popOut?: number;
  /** 0 while none is dug. */
  type?: number;
  findDiggings?: number;
  /** In seconds since 1970, as `nextUpdateSec`. */
  endSec?: number;
  /** What it has brought, once it is done. */
  reward?: string;
  plunderNum?: number;
  nextUpdateSec?: number;
}

/** Another player's mine. */
export interface YewaiDiggingsInfo {
  roleBaseInfoDto: {
    pid: number;
    nickname: string;
    /** The portrait. */
    roleid: number;
    fightingScore: number;
    level?: number;
    vip?: number;
  };
  type: number;
  endSec: number;
  /** How often the mine was attacked. */
  recPlunderNum: number;
}

/** The beasts of a ground. */
export interface HuntReply {
  captureNum?: number;
  baitNum?: number;
  /** When other beasts come, in milliseconds. */
  time?: number;
  monster?: number[];
  /** For each place 1 if its beast was beaten. */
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
 * The wilds.
 *
 * Mines: `update` goes up when the mine has to be drawn anew, `countpdate` with the attempts, `pickupdate` when one is
 * begun, `kantanupdate` when one was found, `updateChange` when it was sped up, `lingqUpdate` when it was claimed,
 * `mvcUpdate` with the mines around, `cdChange` when the player wanted others, `luedUpdate` when one was plundered,
 * `timeUpdate` when the time of the end has changed, `layerUpdate` when a deeper level has opened.
 *
 * Hunting: `shlUpdate` when the ground has to be drawn anew, `cdUpdate` when others have come, `numUpdate` with the
 * attempts, `rewerdUpdate` when a prize was taken.
 *
 * Destiny: `destinyUpdate` when the board has to be drawn anew, `destinyTimesChange` with rolls and chests, `stepChange`
 * when a move begins.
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

  /** How deep the player may dig, 1 to 4. */
  level = 1;
  /** The mine that is dug, until its reward is taken; and the type that was found and waits. */
  myKuang?: YewaiVo;
  findNum = 0;
  /** When the mine is done, in seconds since 1970, and what it has brought then. */
  endSec = 0;
  reward = '';
  /** Plunders in store, and when one more is. */
  plunderNum = 0;
  nextUpdateSec = 0;
  kuamgList: YewaiDiggingsInfo[] = [];

  /** The chosen ground; its beasts, those that are gone, the baits there, and when others come, in milliseconds. */
  anNiu = 1;
  allList: YewaiShLVo[] = [];
  mosterList: number[] = [];
  baitNum = 0;
  shouTime = 0;
  /** Catches towards a prize. */
  rewardNum = 0;
  /** Ground and place of the beast that is fought. */
  mapId = 0;
  index = 0;

  /** The cell of the board, 1 to 100; moves of the week, and the chests that were opened for them. */
  nowIdx = 0;
  destinyTimes = 0;
  takedBox: number[] = [];
  /** 1: what is on the cell was dealt with. */
  posStatus = 1;
  /** Pedlars whom the player has met today. */
  shopType: number[] = [];
  /** Cells that are still to walk; whether a die was cast for that. */
  addStep = 0;
  isRandom = false;
  /** A move is on its way: the figure gets by itself to where the server has it. */
  isWalking = false;

  takeMine({ type = 0, ...reply }: MineReply): void {
    this.level = reply.currentLayer || 1;
    this.myKuang = type ? YewaiDefinition.instance.getVo(type) : undefined;
    this.findNum = reply.findDiggings ?? 0;
    this.endSec = reply.endSec ?? 0;
    this.reward = reply.reward ?? '';
    this.plunderNum = reply.plunderNum ?? 0;
    this.nextUpdateSec = reply.nextUpdateSec ?? 0;
  }
  /** A mine can be begun, or something has happened there. */
  setNote(): boolean {
    return this.hasNews || (VipData.instance.getLastTime(Attempts.mines) > 0 && timeLeft(this.endSec) <= 0);
  }
  /** Whether something has happened in the mine, which calls from afar, too. */
  get hasNews(): boolean {
    const dots = HongDianData.instance;
    return dots.getState(RedDots.mineDone) || dots.getState(RedDots.mineRobbed);
  }
  /** For each tab of the window whether something can be done there. */
  get notes(): boolean[] {
    const canWalk = ShenChongData.instance.setNote2() || MaoXianData.instance.tilinum >= WALK;
    return [
      isOpen(Functions.mines) && this.setNote(),
      isOpen(Functions.hunting) && VipData.instance.getLastTime(Attempts.hunting) > 0,
      isOpen(Functions.adventure) && canWalk,
      isOpen(Functions.destiny) && HongDianData.instance.getState(RedDots.destiny),
    ];
  }

  /** Which tabs call by a red dot: where something has happened or can be claimed, and the first of the others. */
  get calls(): boolean[] {
    const { notes } = this;
    const first = notes.indexOf(true);
    const due = [this.hasNews, false, false, this.hasDesnityBox()];
    return notes.map((isNoted, k) => isNoted && (due[k] || k === first));
  }

  takeHunt({ captureNum = 0, baitNum = 0, time = 0, monster = [], serziMonste = [] }: HuntReply): void {
    this.rewardNum = captureNum;
    this.baitNum = baitNum;
    this.shouTime = time;
    this.allList = monster.map((id) => YewaiShLDefinition.instance.getVo(id));
    this.mosterList = serziMonste;
  }
  /** The hunting grounds: the first beast of each. */
  getAll(): YewaiShLVo[] {
    return firstOfEach(YewaiShLDefinition.instance.getType2(), 'map_id');
  }

  takeBoard({ pos, goNum, posStatus, takedBox = [], shopType = [] }: DestinyReply): void {
    assign(this, { takedBox, shopType });
    if (!this.isWalking) assign(this, { nowIdx: pos, destinyTimes: goNum, posStatus });
  }
  /** Moves by a cell; behind the last comes the first. */
  walk(): void {
    this.addStep--;
    this.nowIdx = (this.nowIdx % CELLS) + 1;
  }
  /** Rolls or chests have changed: also the red dot. */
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
