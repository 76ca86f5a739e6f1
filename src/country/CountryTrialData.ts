import { Attempts } from '../config/attempts';
import { assign } from '../engine/assign';
import { VipData } from '../shop/vip/VipData';
import { CountryTrialDefinition } from './tables';

export interface CountryRank {
  rank: number;
  pid: string | number;
  name: string;
  value: number;
}

/** The trial as the server sends it. */
interface TrialReply {
  /** The last chapter that is open. */
  chapter: number;
  /** Percent of health that each foe has left. */
  bossInfos?: Record<number, number>;
  /** Above 0 if the player has taken the foe's box, or the chapter's reward. */
  bossAward?: Record<number, number>;
  chapterAward?: Record<number, number>;
  ranks?: CountryRank[];
  /** 0 for players without a place. */
  myRank?: number;
}

/** How far the player has come in the country's trial. */
export class CountryTrialData {
  /** 0 until the server has answered. */
  chapterId = 0;
  bossInfos: Record<number, number> = {};
  bossAward: Record<number, number> = {};
  chapterAward: Record<number, number> = {};
  ranks: CountryRank[] = [];
  myRank = 0;

  setTrial({ chapter, bossInfos = {}, bossAward = {}, chapterAward = {}, ranks = [], myRank = 0 }: TrialReply): void {
    assign(this, { chapterId: chapter, bossInfos, bossAward, chapterAward, ranks, myRank });
  }

  /** Percent of health that a foe has left. */
  leftOf(foe: number): number {
    return Math.max(0, this.bossInfos[foe] ?? 100);
  }
  isBoxTaken(foe: number): boolean {
    return this.bossAward[foe] > 0;
  }
  isBoxDue(foe: number): boolean {
    return this.leftOf(foe) === 0 && !this.isBoxTaken(foe);
  }

  isChapterCom(chapter: number): boolean {
    return CountryTrialDefinition.instance.getStageVos(chapter).every(({ id }) => this.leftOf(id) === 0);
  }
  isRewardTaken(chapter: number): boolean {
    return this.chapterAward[chapter] > 0;
  }
  isRewardDue(chapter: number): boolean {
    return this.isChapterCom(chapter) && !this.isRewardTaken(chapter);
  }
  hasNote(chapter: number): boolean {
    const foes = CountryTrialDefinition.instance.getStageVos(chapter);
    return chapter <= this.chapterId && (this.isRewardDue(chapter) || foes.some(({ id }) => this.isBoxDue(id)));
  }

  /** Whether there is a boss to fight, or something to claim. */
  get note(): boolean {
    if (!this.chapterId) return false;
    const { stageList } = CountryTrialDefinition.instance;
    return VipData.instance.getLastTime(Attempts.countryTrial) > 0 || stageList.some((one) => this.hasNote(one));
  }
}
