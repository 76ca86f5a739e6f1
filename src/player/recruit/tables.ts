import { copyOf, from, keyedRows, num, record } from '../../config/loading/table';
import { single } from '../../engine/single';
import { TAVERN } from './rules';

/** A guest of the tavern: the row of the hero's grade, and what the server tells of the hero. */
export class RecruitVo extends record({ type: num, quality: num, totalIntimacy: from('intimacy', num) }) {
  heroId = 0;
  /** How well the guest knows the player; -1 once the hero was recruited. */
  intimacy = 0;
  pic = '';
  /** What the last drink has added. */
  addIntimacy = 0;
}

/** How well a guest of the tavern has to know the player before joining. */
export class RecruitDefinition extends keyedRows('hero_recruit', RecruitVo, 'type', 'quality') {
  static get instance(): RecruitDefinition {
    return single(RecruitDefinition);
  }

  getVo(quality: number): RecruitVo {
    return copyOf(RecruitVo, this.find(TAVERN, quality));
  }
}
