import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { LENGTH, SWEEPS } from './rules';
import { CopyDefinition, CopyGloryDefinition, type CopyVo } from './tables';

export const canSweep = (): boolean => RoleData.instance.vip >= SWEEPS.vip || RoleData.instance.level >= SWEEPS.level;

/** Daily dungeons, in the order in which they are shown. */
export const SHOWN: readonly number[] = [2, 3, 4, 1];

/** What the server tells of a dungeon's stage, on its row. */
export interface Dungeon extends CopyVo {
  /** Whether it is cleared. */
  pass: boolean;
}

/** A player on the podium of a chapter. */
export interface CopyGloryRankVo {
  pid: number;
  rank: number;
  name: string;
  stageId: number;
  /** Milliseconds. */
  runTime: number;
  /** 0 and 1 the leads, else a hero. */
  picId: number;
  /** 0: none. */
  titleId: number;
}

/**
 * The daily dungeons and the expedition. `update` and `update1` go up when the server has told of the one or the other,
 * `triesChange` when attempts of the expedition were bought, `sweepChange` when a dungeon was swept, `gloryRankChange` with
 * the podium of another chapter.
 */
export class CopyData extends Data.with({ update: 0, update1: 0, triesChange: 0, sweepChange: 0, gloryRankChange: 0 }) {
  static get instance(): CopyData {
    return single(CopyData);
  }

  list: Dungeon[] = [];
  /** The dungeon that was swept last, and with how many attempts. */
  sweepId = 0;
  swapeCount = 0;
  /** The stage that is being fought, if a victory opens the next one; 0: none. */
  newCopyStage = 0;

  /** The best stage of the expedition, counted through all chapters. */
  stageId = 0;
  /** The chapter where the next one lies. */
  chapter = 1;
  gloryRanks: CopyGloryRankVo[] = [];

  /** Attempts that are left in a dungeon. */
  triesOf({ type }: CopyVo): number {
    return VipData.instance.getLastTime(type);
  }
  /** The stage that sweeping a dungeon pays for: the last cleared. The server tells of the one behind it, if that is open. */
  getSwept({ id, pass, stage }: Dungeon): CopyVo | undefined {
    if (!pass && stage === 1) return undefined;
    return CopyDefinition.instance.getVo(pass ? id : id - 1);
  }
  /** Dungeons with attempts that can be swept. */
  get unswept(): Dungeon[] {
    return this.list.filter((dungeon) => this.triesOf(dungeon) > 0 && this.getSwept(dungeon));
  }
  /** Whether one tap sweeps several dungeons. */
  get sweepsAll(): boolean {
    return canSweep() && this.unswept.length > 1;
  }
  /** Whether a victory opens the next stage at once. */
  opensNext({ pass, type, stage }: Dungeon): boolean {
    const next = CopyDefinition.instance.getNextVo(type, stage);
    return !pass && !!next && next.open_level < RoleData.instance.dungeonId;
  }
  /** What calls in a dungeon: the fight if it opens the next stage, or is the only way to the goods; else the sweep. */
  callOf(dungeon: Dungeon): 'fight' | 'sweep' | undefined {
    if (!isOpen(Functions.dungeons) || this.triesOf(dungeon) <= 0) return undefined;
    return canSweep() && this.getSwept(dungeon) && !this.opensNext(dungeon) ? 'sweep' : 'fight';
  }
  /** The next dungeon of the day that is to be fought. */
  get nextFight(): Dungeon | undefined {
    return this.list.find((dungeon) => this.callOf(dungeon) === 'fight');
  }
  /** A stage was beaten: notes what the server tells of its dungeon from now on. */
  noteCleared(id: number): void {
    this.list = this.list.map((dungeon) => {
      if (dungeon.id !== id) return dungeon;
      const next = this.opensNext(dungeon) ? CopyDefinition.instance.getNextVo(dungeon.type, dungeon.stage) : undefined;
      return Object.assign(next ?? dungeon, { pass: !next });
    });
  }
  /** Whether an expedition can begin. */
  get canNoteGlory(): boolean {
    return isOpen(Functions.expedition) && VipData.instance.getLastTime(Attempts.expedition) > 0;
  }

  tellExpedition(stageId: number, ranks: CopyGloryRankVo[] = []): void {
    this.stageId = stageId;
    this.gloryRanks = ranks;
    const { chapterList } = CopyGloryDefinition.instance;
    this.chapter = Math.min(Math.ceil((stageId + 1) / LENGTH), chapterList.length);
  }
}
