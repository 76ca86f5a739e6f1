import { firstOfEach, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A fight of the gauntlet. All chapters have the same number of stages, and all stages the same number of fights. */
export class GgzjBattleVo extends record({
  id: num,
  chapter: num,
  /** Number of the stage within its chapter. */
  stage: num,
  chapter_name: text,
  stage_name: text,
  monster_group: num,
  map: text,
  battle_reward: text,
  box_reward: text,
  /** The chapter's reward. Its first item is shown. */
  chapter_reward: text,
  log: num,
  lord_level: num,
}) {}

/** Stages are counted within their chapter here. `getChChi` in `GgzjBattleData` counts them through all chapters. */
export class GgzjBattleDefinition extends table('ggzj_battle', GgzjBattleVo, 'id') {
  static get instance(): GgzjBattleDefinition {
    return single(GgzjBattleDefinition);
  }

  /** All fights of a chapter, or only the first one of each stage. */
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

  /** Number of stages in each chapter. */
  get stages(): number {
    return this.getType(1, true).length;
  }
  get fights(): number {
    return this.getType1(1, 1).length;
  }
  get chapters(): number {
    return this.getType2().length / (this.stages * this.fights);
  }
}
