import { copyOf, firstOfEach, from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A stage of the secret realm. What can be found at each kind of point are drops, their numbers joined by ";". */
export class MiJingVo extends record({
  id: num,
  stage: num,
  stage_name: text,
  lord_level: num,
  map: text,
  pic: num,
  box_reward: text,
  cardbox_reward: text,
  wj_reward: text,
  city_reward: text,
  hole_reward: text,
  village_reward: text,
  monster_reward: text,
  boss_reward: text,
  summon_reward1: text,
  summon_reward2: text,
  wj_monster: text,
  city_monster: text,
  monster_monster: text,
  boss_monster: num,
  summon_monster: num,
  /** Battlefield. */
  battle_map: num,
}) {}

export class MiJingDefinition extends keyedRows('secret_main', MiJingVo, 'id') {
  static get instance(): MiJingDefinition {
    return single(MiJingDefinition);
  }

  /** A copy; of several rows for a stage the last one. */
  getVo1(stage: number): MiJingVo {
    return copyOf(
      MiJingVo,
      this.rows.findLast((row) => row.stage === stage),
    );
  }
  /** The stages in their order, each with its first row. */
  getListVo(): MiJingVo[] {
    return firstOfEach(this.rows, 'stage').sort((a, b) => a.stage - b.stage);
  }
}

/** A blessing. */
export class MiJingEffVo extends record({
  id: num,
  type: num,
  /** 1 to 4. */
  quality: num,
  pro: num,
  effect: text,
  name: text,
  intro: text,
  pic: text,
  quality_name: text,
}) {}

export class MiJingEffDefinition extends table('secret_effect', MiJingEffVo, 'id') {
  static get instance(): MiJingEffDefinition {
    return single(MiJingEffDefinition);
  }
}

/** A point of a stage, which has sixty. Their numbers run on from stage to stage. */
export class MiJingPosVo extends record({
  id: num,
  stage: num,
  point_id: num,
  point_type: num,
  type_id: from('point_coding', num),
  /** "x;y" on the map. */
  point_coordinate: text,
  /** Points that ways lead to. */
  point_link: text,
}) {}

export class MiJingPosDefinition extends table('secret_point', MiJingPosVo, 'id') {
  static get instance(): MiJingPosDefinition {
    return single(MiJingPosDefinition);
  }
}

/** `talk`: what happened, with a place for what it brought. */
export class MiJingShJVo extends record({ id: num, type: num, pro: num, talk: text }) {}

export class MiJingShJDefinition extends table('secret_random', MiJingShJVo, 'id') {
  static get instance(): MiJingShJDefinition {
    return single(MiJingShJDefinition);
  }
}

/** A kind of point. */
export class MiJingWfVo extends record({
  id: num,
  obstacle: num,
  /** What it asks for. */
  cost_item: text,
  pic: text,
  /** A line above the point. */
  intro: text,
  /** Told to the player who gets there. */
  talk: text,
}) {}

export class MiJingWfDefinition extends table('secret_type', MiJingWfVo, 'id') {
  static get instance(): MiJingWfDefinition {
    return single(MiJingWfDefinition);
  }
}
