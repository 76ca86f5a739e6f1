import { single } from '../../engine/single';
import { firstOfEach, from, num, record, table, text } from '../loading/table';

/** A stage of a daily dungeon. */
export class CopyVo extends record({
  id: num,
  /** Which dungeon; its tries have the same number. */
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

/** A stage of the expedition. A chapter has ten, and their numbers run on. */
export class CopyGloryVo extends record({
  id: num,
  /** The chapter. */
  stage: num,
  stageName: from('stage_name', text),
  /** Level of the player that opens it. */
  open_level: num,
  map: text,
  reward: text,
}) {}

export class CopyGloryDefinition extends table('stage_expedition', CopyGloryVo, 'id') {
  static get instance(): CopyGloryDefinition {
    return single(CopyGloryDefinition);
  }

  /** Chapters by number and name. */
  readonly chapterList = firstOfEach(this.inFileOrder, 'stage').map(({ stage, stageName }) => ({
    idx: stage,
    txt: stageName,
  }));

  /** What the stages of a chapter give, numbered from 1. */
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

/** A fight of the gauntlet. Chapters have equally many stages, and those equally many fights. */
export class GgzjBattleVo extends record({
  id: num,
  chapter: num,
  /** Within the chapter. */
  stage: num,
  chapter_name: text,
  stage_name: text,
  monster_group: num,
  map: text,
  battle_reward: text,
  box_reward: text,
  /** Of the whole chapter; its first thing is shown. */
  chapter_reward: text,
  log: num,
  lord_level: num,
}) {}

export class GgzjBattleDefinition extends table('ggzj_battle', GgzjBattleVo, 'id') {
  static get instance(): GgzjBattleDefinition {
    return single(GgzjBattleDefinition);
  }

  /** A chapter's fights, or only the first one of each stage. */
  getType(chapter: number, firstOnly = false): GgzjBattleVo[] {
    const fights = this.rows.filter((row) => row.chapter === chapter);
    return firstOnly ? firstOfEach(fights, 'stage') : fights;
  }
  getType1(chapter: number, stage: number): GgzjBattleVo[] {
    return this.getType(chapter).filter((row) => row.stage === stage);
  }
  getType2(): GgzjBattleVo[] {
    return this.rows;
  }
}
