import { getRewards } from '../config/formats/rewards';
import { from, num, record, table, text } from '../config/loading/table';
import { single } from '../engine/single';

/** A level of the country. */
export class CountryMainVo extends record({
  id: num,
  /** Experience that leads to the next level; 0: there is none. */
  contry_exp: num,
  contry_reward: text,
  sign_reward: text,
}) {}

export class CountryDefinition extends table('contry', CountryMainVo, 'id') {
  static get instance(): CountryDefinition {
    return single(CountryDefinition);
  }
}

/** Something that happens in the country. Any player can deal with it. */
export class CountryEventVo extends record({
  eventId: from('id', num),
  name: text,
  contry_level: num,
  monster_group: num,
  win_reward: text,
  lose_reward: text,
  cost: text,
  /** The answers of a question. */
  question1: text,
  question2: text,
  question3: text,
  question4: text,
  /** Number of the right answer. */
  answer: num,
  pic: text,
  /** 1 fight, 2 question, 3 something found, 4 something offered for `cost`. */
  type: num,
  question_intro: text,
}) {}

export class CountryEventDefinition extends table('contry_event', CountryEventVo, 'eventId') {
  static get instance(): CountryEventDefinition {
    return single(CountryEventDefinition);
  }
}

/** A stage of the trial. The fifth of a chapter is its boss. */
export class CountryTrialVo extends record({
  id: num,
  /** The chapter. */
  stage: num,
  monster_modle: num,
  monster_level: num,
  monster_group: num,
  reward: text,
  reward_box: text,
  /** The whole chapter's reward, which stands on one of its rows. */
  reward_stage: text,
}) {}

export class CountryTrialDefinition extends table('country_trial', CountryTrialVo, 'id') {
  static get instance(): CountryTrialDefinition {
    return single(CountryTrialDefinition);
  }

  readonly stageList = [...new Set(this.inFileOrder.map(({ stage }) => stage))];

  getStageVos(chapter: number): CountryTrialVo[] {
    return this.rows.filter(({ stage }) => stage === chapter);
  }

  getStageReward(chapter: number): string | undefined {
    return this.inFileOrder.findLast(({ stage, reward_stage }) => stage === chapter && reward_stage)?.reward_stage;
  }
}

/** A job at a trade: 1 medicine, 2 fish, 3 wood. */
export class CountryWorkVo extends record({
  workId: from('id', num),
  type: num,
  /** Seconds. */
  time: num,
  work: text,
  /** Price of this job while another one runs. */
  special_cost: text,
  timereward: from('reward', text),
  pic: text,
  client_reward: text,
}) {
  get points(): number {
    return getRewards(this.work)[0]?.num ?? 0;
  }
  /** The price in gold. */
  get price(): number {
    return getRewards(this.special_cost)[0]?.num ?? 0;
  }
  get hours(): number {
    return this.time / 3600;
  }
}

export class CountryWorkDefinition extends table('contry_work', CountryWorkVo, 'workId') {
  static get instance(): CountryWorkDefinition {
    return single(CountryWorkDefinition);
  }

  getList(trade: number): CountryWorkVo[] {
    return this.rows.filter(({ type }) => type === trade);
  }
}
