import { firstOfEach, from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A stage of a daily dungeon. */
export class CopyVo extends record({
  id: num,
  /** Number of the dungeon. Its attempts have the same number. */
  type: num,
  stage: num,
  open_level: num,
  map_pic: text,
  times: num,
  reward: text,
}) {}

export class CopyDefinition extends table('stage_daily', CopyVo, 'id') {
  static get instance(): CopyDefinition {
    return single(CopyDefinition);
  }

  getNextVo(type: number, stage: number): CopyVo | undefined {
    return this.rows.find((row) => row.type === type && row.stage === stage + 1);
  }
}

/** A stage of the expedition. Each chapter has ten, and they are numbered through all chapters. */
export class CopyGloryVo extends record({
  id: num,
  /** Number of the chapter. */
  stage: num,
  stageName: from('stage_name', text),
  /** The player's level that opens the stage. */
  open_level: num,
  map: text,
  reward: text,
}) {}

export class CopyGloryDefinition extends table('stage_expedition', CopyGloryVo, 'id') {
  static get instance(): CopyGloryDefinition {
    return single(CopyGloryDefinition);
  }

  readonly chapterList = firstOfEach(this.inFileOrder, 'stage').map(({ stage, stageName }) => ({
    idx: stage,
    txt: stageName,
  }));

  /** The rewards of a chapter's stages, numbered from 1. */
  getChapterRewards(chapter: number): { idx: number; reward: string }[] {
    return this.getChapter(chapter).map(({ reward }, k) => ({ idx: k + 1, reward }));
  }
  getLimit(chapter: number): number {
    return this.getChapter(chapter)[0]?.open_level ?? 0;
  }

  private getChapter(chapter: number): CopyGloryVo[] {
    return this.rows.filter(({ stage }) => stage === chapter);
  }
}
