import { MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import { RedDots } from '../../config/redDots';
import { flyRewards } from '../../core/anim/flyRewards';
import type { IItemDisplay } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import type { UnitVo } from '../../player/hero/UnitVo';
import { GgzjBattleDefinition, type GgzjBattleVo } from './tables';

/** States of a chapter's chest. */
export const ChestState = { closed: 0, waits: 1, claimed: 2 } as const;

interface ChapterReply {
  chapterId: number;
  /** The next fight of that chapter; 0: all are won. */
  level: number;
  /** State of its chest. */
  state: number;
  /** Fights whose box was opened. */
  reward?: number[];
}

/**
 * The chapter gauntlet. `update` goes up when all of it may have changed, `cdChange` with the sweeps that are left,
 * `tiaozhuanUpdate` when the server shall tell of another chapter, `rewardUpdate` when a box was opened, `lingqUpdate` when
 * a chest was, and `saodangUpdate` when fights were swept.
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

  /** The chapter that the server was last asked for, its next fight, its chest, and whose boxes were opened there. */
  chapterId = 0;
  level = 0;
  state: number = ChestState.closed;
  list1: number[] = [];
  /** The player's own chapter. */
  chapterId1 = 0;
  /** The stage on show, counted through all chapters; 0: where the player is. */
  dangqianId = 0;
  /** The window has asked for the player's own chapter since it was entered. */
  dangqianBol = false;
  /** The last fight of the chapter whose chest was opened. */
  dangqiangLing = 0;
  /** Sweeps since they were begun: done, and shown. */
  saodangNum = 0;
  saodangNum1 = 0;

  /** The stage that a fight belongs to, counted through all chapters. */
  getChChi(fight: number): number {
    return Math.ceil(fight / GgzjBattleDefinition.instance.fights);
  }
  /** Names a fight by its stage and its number in it, such as 3-1. */
  labelOf(fight: number): string {
    const { fights } = GgzjBattleDefinition.instance;
    return `${this.getChChi(fight)}-${((fight - 1) % fights) + 1}`;
  }
  /** The chapter on show. */
  get shownChapter(): number {
    return Math.max(1, Math.ceil(this.dangqianId / GgzjBattleDefinition.instance.stages));
  }

  /** The box of a fight wasn't opened yet. */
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

  /** Whether something waits there. */
  setNote(): boolean {
    return HongDianData.instance.getState(RedDots.gauntletChest);
  }

  /** The server has told of a chapter. */
  tell({ chapterId, level, state, reward }: ChapterReply, isOwn: boolean): void {
    const table = GgzjBattleDefinition.instance;
    const isThere = table.getType(chapterId).length > 0 && (level === 0 || table.getVo(level)?.id === level);
    // The window draws what it knows before it asks again: a chapter that isn't there would keep it shut for good.
    if (!isThere || !Object.values<number>(ChestState).includes(state)) return;
    assign(this, { chapterId, level, state, list1: Array.isArray(reward) ? [...reward] : [] });
    if (isOwn) this.chapterId1 = chapterId;
    const { stages, fights } = table;
    this.dangqianId ||= this.getChChi(level || chapterId * stages * fights);
    if (state === ChestState.waits) HongDianData.instance.addHongdian(RedDots.gauntletChest);
  }

  /** The window begins with the chapter that the player is in. */
  enter(): void {
    this.dangqianBol = false;
    this.dangqianId = 0;
  }
  /** Called after a fight: shows its chapter, and there the next fight. */
  comeBack(fight: number): void {
    this.chapterId = GgzjBattleDefinition.instance.getVo(fight).chapter;
    this.dangqianId = 0;
  }

  /** What the fights and chests have brought. */
  getRewardFromBack(rewards: IItemDisplay[] | undefined): void {
    flyRewards(rewards);
  }
}
