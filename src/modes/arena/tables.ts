import { num, readRows, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** The rewards for a group of ranks in the arena. */
export class ArenaRewardVo extends record({
  id: num,
  grade_max: num,
  grade_min: num,
  reward: text,
  /** Reward of a single fight. */
  challenge_reward: text,
}) {}

export class ArenaRewardDefinition {
  static get instance(): ArenaRewardDefinition {
    return single(ArenaRewardDefinition);
  }

  readonly list = readRows('wf_jjc_tt', ArenaRewardVo);

  getReward(place: number): ArenaRewardVo | undefined {
    return this.list.find(({ grade_min, grade_max }) => grade_min <= place && place <= grade_max);
  }
}

/** A step of the ladder. */
export class ArenaStepVo extends record({
  id: num,
  /** Stars that a player needs for the next step. */
  star: num,
  point_max: num,
  name: text,
  pic: num,
  reward: text,
  challenge_reward: text,
}) {}

export class ArenaStepDefinition {
  static get instance(): ArenaStepDefinition {
    return single(ArenaStepDefinition);
  }

  /** The steps in reverse order of the file. */
  readonly list = readRows('wf_jjc_dw', ArenaStepVo).reverse();

  /** Returns the step, or the first one of the list if there is no such step. */
  getVo(id: number | string): ArenaStepVo | undefined {
    return this.list.find((step) => step.id === Number(id)) ?? this.list[0];
  }
}

/** A title for the best players on the highest step. */
export class ArenaKingVo extends record({ id: num, name: text, pic: text, reward: text }) {}

export class ArenaKingDefinition {
  static get instance(): ArenaKingDefinition {
    return single(ArenaKingDefinition);
  }

  readonly list = readRows('wf_jjc_dw_king', ArenaKingVo);
}
