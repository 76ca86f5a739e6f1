import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

// Growth of the best heroes, after their levels.

export class HeroAwakenVo extends record({
  id: num,
  hero_job: num,
  /** The step that this row leads to. Every fifth step completes a layer. */
  level: num,
  /** Advances that the hero needs. */
  evolve: num,
  /** Price of a step within a layer. */
  level_cost: text,
  /** How many of the hero's own jades a new layer costs. */
  layer_cost: num,
  /** Gain of the step. */
  level_effect: text,
  /** What a layer adds to a skill, in hundredths of a percent. */
  layer_effect: text,
  pic: text,
}) {}

/** Steps of awakening, by the hero's job. */
export class HeroAwakenDefinition extends table('hero_awaken', HeroAwakenVo, 'hero_job', 'level') {
  static get instance(): HeroAwakenDefinition {
    return single(HeroAwakenDefinition);
  }
}

export class HeroAwakenSoarVo extends record({
  id: num,
  quality: num,
  level: num,
  /** 1 if this is the last level. */
  level_max: num,
  need_awaken: num,
  /** The price of the step: spare heroes of the same kind, and jades of the hero. */
  cost_hero: num,
  cost_hero_awaken: num,
  log: num,
  /** The sum of all gains up to this level. */
  effect: text,
}) {}

/** Steps of soaring. Heroes have to awaken first. */
export class HeroAwakenSoarDefinition extends table('hero_soar', HeroAwakenSoarVo, 'quality', 'level') {
  static get instance(): HeroAwakenSoarDefinition {
    return single(HeroAwakenSoarDefinition);
  }
}
