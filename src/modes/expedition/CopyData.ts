import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { VipData } from '../../shop/vip/VipData';
import { LENGTH } from './rules';
import { CopyDefinition, CopyGloryDefinition, type CopyVo } from './tables';

/** The daily dungeons in their order on the screen. */
export const SHOWN: readonly number[] = [2, 3, 4, 1];

/** A stage of a dungeon, with the player's state. */
export interface Dungeon extends CopyVo {
  /** Whether the player has won this stage. */
  pass: boolean;
}

/** One of the best players of a chapter. */
export interface CopyGloryRankVo {
  pid: number;
  rank: number;
  name: string;
  stageId: number;
  /** Duration of the fight in milliseconds. */
  runTime: number;
  /** 0 and 1 are the lord's own figures, and any other number is a hero. */
  picId: number;
  /** 0 if the player has no title. */
  titleId: number;
}

/**
 * State of the daily dungeons and of the expedition. Counters: `update` rises with the dungeons and `update1` with the
 * expedition. `sweepChange` rises when a dungeon was swept, and `gloryRankChange` with the best players of another
 * chapter.
 */
export class CopyData extends Data.with({ update: 0, update1: 0, sweepChange: 0, gloryRankChange: 0 }) {
  static get instance(): CopyData {
    return single(CopyData);
  }

  list: Dungeon[] = [];
  /** The dungeon that was swept last, and how many attempts this took. */
  sweepId = 0;
  swapeCount = 0;
  /** The stage that the player fights now, if a victory opens the next one. Otherwise 0. */
  newCopyStage = 0;

  /** The last stage of the expedition that the player has won, counted through all chapters. */
  stageId = 0;
  /** The chapter of the next stage, and its best players. */
  chapter = 1;
  ownRanks: CopyGloryRankVo[] = [];
  /** The chapter that the player has picked since the last refresh. */
  picked = 0;
  /** The best players of the chapter on the screen. */
  gloryRanks: CopyGloryRankVo[] = [];

  /** Attempts that are left for a dungeon. */
  triesOf({ type }: Pick<CopyVo, 'type'>): number {
    return VipData.instance.getLastTime(type);
  }
  /**
   * The stage that a sweep repeats. This is the last one that the player has won. The server sends the next stage if
   * that is open.
   */
  getSwept({ id, pass, stage }: Dungeon): CopyVo | undefined {
    if (!pass && stage === 1) return undefined;
    return CopyDefinition.instance.getVo(pass ? id : id - 1);
  }
  /** Whether the player has attempts for a dungeon. */
  noteOf(dungeon: Pick<CopyVo, 'type'>): boolean {
    return isOpen(Functions.dungeons) && this.triesOf(dungeon) > 0;
  }
  /** Whether the player has attempts for any dungeon. */
  get canNote(): boolean {
    return SHOWN.some((type) => this.noteOf({ type }));
  }
  /** Whether the player has attempts for the expedition. */
  get canNoteGlory(): boolean {
    return isOpen(Functions.expedition) && VipData.instance.getLastTime(Attempts.expedition) > 0;
  }

  setExpedition(stageId: number, ranks: CopyGloryRankVo[] = []): void {
    this.stageId = stageId;
    this.ownRanks = ranks;
    this.gloryRanks = ranks;
    const { chapterList } = CopyGloryDefinition.instance;
    this.chapter = Math.min(Math.ceil((stageId + 1) / LENGTH), chapterList.length);
  }
}
