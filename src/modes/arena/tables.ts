import { num, readRows, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** What places of the arena bring. */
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

/** A rung of the ladder. */
export class ArenaStepVo extends record({
  id: num,
  /** Stars that lead to the next one. */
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

  /** The last of the file first. */
  readonly list = readRows('wf_jjc_dw', ArenaStepVo).reverse();

  /** The rung, or the first of the list; nothing only when there are none. */
  getVo(id: number | string): ArenaStepVo | undefined {
    return this.list.find((step) => step.id === Number(id)) ?? this.list[0];
  }
}

/** A title of those who stand on the ladder's top. */
export class ArenaKingVo extends record({ id: num, name: text, pic: text, reward: text }) {}

export class ArenaKingDefinition {
  static get instance(): ArenaKingDefinition {
    return single(ArenaKingDefinition);
  }

  readonly list = readRows('wf_jjc_dw_king', ArenaKingVo);
}
