import { single } from '../../engine/single';
import { num, readRows, record, table, text } from '../loading/table';

/** What places of the arena bring. */
export class ArenaRewardVo extends record({
  id: num,
  grade_max: num,
  grade_min: num,
  reward: text,
  /** Of a single fight. */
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

/** An office that merit leads to. The one behind the highest has no name. */
export class OfficeVo extends record({
  id: num,
  effect: text,
  level: num,
  pic: text,
  name: text,
  pic_name: text,
  /** Merit for the next one. */
  consume: text,
  /** Of each day. */
  reward: text,
}) {}

export class OfficeDefinition extends table('position', OfficeVo, 'id') {
  static get instance(): OfficeDefinition {
    return single(OfficeDefinition);
  }
}

/** Thanks for praising the first of a ranking, by how many levels the player is below. */
export class PaiHangVo extends record({ id: num, level: num, reward: text }) {}

export class PaiHangDefinition extends table('ranking', PaiHangVo, 'level') {
  static get instance(): PaiHangDefinition {
    return single(PaiHangDefinition);
  }
}

/** A range of scores in the peak battle. */
export class fristZhdVo extends record({
  id: num,
  segment_name: text,
  score_min: num,
  score_max: num,
  sign: num,
  picture: text,
  /** 1: the highest. */
  max_segment: num,
}) {}

export class fristZhdDefinition extends table('hd_peakedness', fristZhdVo, 'id') {
  static get instance(): fristZhdDefinition {
    return single(fristZhdDefinition);
  }

  getVo1(score: number): fristZhdVo | undefined {
    return this.rows.find(({ score_min, score_max }) => score_min <= score && score <= score_max);
  }
}
