import { copyOf, from, keyedRows, num, record } from '../../config/loading/table';
import { single } from '../../engine/single';
import { TAVERN } from './rules';

/** A guest of the tavern: the row for the hero's grade, and the fields that the server sends. */
export class RecruitVo extends record({ type: num, quality: num, totalIntimacy: from('intimacy', num) }) {
  heroId = 0;
  /** How much the guest likes the player, or -1 once the guest has joined. */
  intimacy = 0;
  pic = '';
  /** What the last drink has added to `intimacy`. */
  addIntimacy = 0;
}

/** The `intimacy` that each grade needs before a guest joins for certain. */
export class RecruitDefinition extends keyedRows('hero_recruit', RecruitVo, 'type', 'quality') {
  static get instance(): RecruitDefinition {
    return single(RecruitDefinition);
  }

  getVo(quality: number): RecruitVo {
    return copyOf(RecruitVo, this.find(TAVERN, quality));
  }
}
