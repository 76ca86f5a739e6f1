import { MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import { Attempts } from '../../config/attempts';
import { RedDots } from '../../config/redDots';
import { flyRewards } from '../../core/anim/flyRewards';
import type { IItemDisplay } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import type { UnitVo } from '../../player/hero/UnitVo';
import { VipData } from '../../shop/vip/VipData';
import { ChestState } from './rules';
import { GgzjBattleDefinition, type GgzjBattleVo } from './tables';

interface ChapterReply {
  chapterId: number;
  /** The next fight of this chapter. 0 if the player has won all. */
  level: number;
  /** State of the chapter's chest, one of `ChestState`. */
  state: number;
  /** Fights whose box the player has opened. */
  reward?: number[];
}

/**
 * State of the gauntlet. Counters: `update` rises when everything may have changed, `cdChange` when the number of
 * sweeps has, `tiaozhuanUpdate` when the client needs another chapter from the server, `rewardUpdate` when a box was
 * opened, `lingqUpdate` when a chest was, and `saodangUpdate` when fights were swept.
 */
export class GgzjBattleData extends Data.with({
  update: 0,
  cdChange: 0,
  tiaozhuanUpdate: 0,
  rewardUpdate: 0,
  lingqUpdate: 0,
  saodangUpdate: 0,
}) {
  static get instance(): GgzjBattleData {
    return single(GgzjBattleData);
  }

  /**
   * The chapter that the client has asked for last, with its next fight, the state of its chest, and the fights whose
   * boxes are open.
   */
  chapterId = 0;
  level = 0;
  state: number = ChestState.closed;
  list1: number[] = [];
  /** The chapter that the player has reached. */
  chapterId1 = 0;
  /** The stage that the window shows, counted through all chapters. 0 shows the player's own stage. */
  dangqianId = 0;
  /** Whether the window has asked for the player's own chapter since it was opened. */
  dangqianBol = false;
  /** The last fight of the chapter whose chest was opened. */
  dangqiangLing = 0;
  /** Number of finished sweeps, and how many of them the popup has shown. */
  saodangNum = 0;
  saodangNum1 = 0;

  /** The stage of a fight, counted through all chapters. */
  getChChi(fight: number): number {
    return Math.ceil(fight / GgzjBattleDefinition.instance.fights);
  }
  /** Writes a fight's stage and its number in this stage, such as 3-1. */
  labelOf(fight: number): string {
    const { fights } = GgzjBattleDefinition.instance;
    return `${this.getChChi(fight)}-${((fight - 1) % fights) + 1}`;
  }
  /** The chapter that the window shows. */
  get shownChapter(): number {
    return Math.max(1, Math.ceil(this.dangqianId / GgzjBattleDefinition.instance.stages));
  }

  /** Whether the box of a fight is still closed. */
  getBool(fight: number): boolean {
    return !this.list1.includes(fight);
  }
  isWon(fight: number): boolean {
    return this.level === 0 || fight < this.level;
  }

  getmonsterGroup({ monster_group }: GgzjBattleVo): UnitVo[] {
    const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
    return unitsOf(group_config);
  }

  /** Whether a chest waits to be opened, or a sweep is left. */
  setNote(): boolean {
    return HongDianData.instance.getState(RedDots.gauntletChest) || VipData.instance.getLastTime(Attempts.gauntlet) > 0;
  }

  /** Takes the server's answer about a chapter. */
  setChapter({ chapterId, level, state, reward }: ChapterReply, isOwn: boolean): void {
    const table = GgzjBattleDefinition.instance;
    const isThere = table.getType(chapterId).length > 0 && (level === 0 || table.getVo(level)?.id === level);
    // A chapter that doesn't exist is ignored. The window draws the last answer whenever it opens, so it could never
    // open again.
    if (!isThere || !Object.values<number>(ChestState).includes(state)) return;
    assign(this, { chapterId, level, state, list1: Array.isArray(reward) ? [...reward] : [] });
    if (isOwn) this.chapterId1 = chapterId;
    const { stages, fights } = table;
    this.dangqianId ||= this.getChChi(level || chapterId * stages * fights);
    if (state === ChestState.waits) HongDianData.instance.addHongdian(RedDots.gauntletChest);
  }

  /** Call this when the window opens. It then begins with the player's own chapter. */
  enter(): void {
    this.dangqianBol = false;
    this.dangqianId = 0;
  }
  /** Call this after a fight. The window then shows the chapter of this fight. */
  comeBack(fight: number): void {
    this.chapterId = GgzjBattleDefinition.instance.getVo(fight).chapter;
    this.dangqianId = 0;
  }

  /** Shows the rewards of fights and chests. */
  getRewardFromBack(rewards: IItemDisplay[] | undefined): void {
    flyRewards(rewards);
  }
}
