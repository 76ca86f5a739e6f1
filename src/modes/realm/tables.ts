import { copyOf, firstOfEach, from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A stage of the secret realm. The fields with possible finds hold the ids of drops, joined by ";". */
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
  /** Number of the battlefield. */
  battle_map: num,
}) {}

export class MiJingDefinition extends keyedRows('secret_main', MiJingVo, 'id') {
  static get instance(): MiJingDefinition {
    return single(MiJingDefinition);
  }

  /** Returns a copy of a stage's row. If there are several rows, this is the last one. */
  getVo1(stage: number): MiJingVo {
    return copyOf(
      MiJingVo,
      this.rows.findLast((row) => row.stage === stage),
    );
  }
  /** The first row of each stage, in the order of the stages. */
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

/** A point of a stage. Each stage has sixty, and they are numbered through all stages. */
export class MiJingPosVo extends record({
  id: num,
  stage: num,
  point_id: num,
  point_type: num,
  type_id: from('point_coding', num),
  /** Place on the map, as "x;y". */
  point_coordinate: text,
  /** Ids of the points that are connected with this one. */
  point_link: text,
}) {}

export class MiJingPosDefinition extends table('secret_point', MiJingPosVo, 'id') {
  static get instance(): MiJingPosDefinition {
    return single(MiJingPosDefinition);
  }
}

/** Something that happens on the way. `talk` is the text about it, with a place for the goods that it brings. */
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
  /** Price for the event at this point. */
  cost_item: text,
  pic: text,
  /** What the figure at the point says. */
  intro: text,
  /** The story that the player reads there. */
  talk: text,
}) {}

export class MiJingWfDefinition extends table('secret_type', MiJingWfVo, 'id') {
  static get instance(): MiJingWfDefinition {
    return single(MiJingWfDefinition);
  }
}
