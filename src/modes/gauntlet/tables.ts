import { firstOfEach, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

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
  /** The chapter's reward, of which the first item is shown. */
  chapter_reward: text,
  log: num,
  lord_level: num,
}) {}

/** Stages are counted within their chapter here, and through all chapters by `getChChi` of the gauntlet's state. */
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

  /** Stages of a chapter, fights of a stage, and how many chapters there are. */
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
