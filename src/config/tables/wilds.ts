import { single } from '../../engine/single';
import { from, num, record, table, text } from '../loading/table';

// What players send out, plant and look for. Boats and mines come in four grades on each of four levels, numbered through;
// the fourth grade is safe from others. The first part of `level_lord` is the player's level that their level needs.

const grades = { name: text, base_reward: text, price: text, level_lord: text, map: text };

export class BoatVo extends record({
  type: from('id', num),
  ...grades,
  /** How often it can be robbed. */
  fire_times: num,
  /** 1 to 4. */
  level_escort: num,
  /** Seconds on the way. */
  navigate: num,
}) {}

export class BoatDefinition extends table('wf_caochuan', BoatVo, 'type') {
  static get instance(): BoatDefinition {
    return single(BoatDefinition);
  }

  getShopBuyType(level: number): string | undefined {
    return this.rows.find(({ level_escort }) => level_escort === level)?.level_lord;
  }
}

export class YewaiVo extends record({
  id: num,
  ...grades,
  pic: text,
  /** What a plunderer gets, and how often that can happen. */
  plunder_reward: text,
  plunder: num,
  weight: num,
  /** 1 to 4. */
  level_mine: num,
}) {}

/** Mines. */
export class YewaiDefinition extends table('wf_yewai', YewaiVo, 'id') {
  static get instance(): YewaiDefinition {
    return single(YewaiDefinition);
  }

  getShopBuyType(level: number): string | undefined {
    return this.rows.find(({ level_mine }) => level_mine === level)?.level_lord;
  }
}

/** A level of the adventure; what its board is made of, only the server asks. */
export class MaoXianVo extends record({
  id: num,
  obstacle: text,
  trap: text,
  probe: text,
  box: text,
  box_reward: text,
  goldbox: text,
  goldbox_reward: text,
  pet: text,
  pet_pro: text,
  monster1: text,
  monster1_group: num,
  /** Of monsters that are beaten without a battle. */
  monster1_reward: text,
  monster2: text,
  monster2_group: num,
  monster2_reward: text,
}) {}

export class MaoXianDefinition extends table('forest_main', MaoXianVo, 'id') {
  static get instance(): MaoXianDefinition {
    return single(MaoXianDefinition);
  }
}

/** A level of the garden. */
export class YaoyuanVo extends record({
  yaoyuanid: from('id', num),
  /** To the next level. */
  nextexp: from('exp', num),
  /** Herbs of a full bed. */
  number: num,
  /** Seconds that it takes to grow. */
  time: num,
  /** What a thief takes, and what is always left. */
  stealing: num,
  restrict: num,
}) {}

export class YaoyuanDefinition extends table('wf_yaoyuan', YaoyuanVo, 'yaoyuanid') {
  static get instance(): YaoyuanDefinition {
    return single(YaoyuanDefinition);
  }
}

/** A level of the garden's festival. */
export class HdYaoyAddVo extends record({
  id: num,
  level: num,
  /** To the next level. */
  exp: num,
  reward: text,
  /** 1 at the last level. */
  level_max: num,
}) {}

export class HdYaoyAddDefinition extends table('hd_play_food', HdYaoyAddVo, 'level') {
  static get instance(): HdYaoyAddDefinition {
    return single(HdYaoyAddDefinition);
  }

  getList(): HdYaoyAddVo[] {
    return this.rows;
  }
}

/** A cell of the destiny board. */
export class YewaiDestinyVo extends record({
  id: num,
  /** Of who stands there: a monster model. */
  pic: text,
  /** 1 something to find, 2 a fight, 3 a shop, 4 a box. */
  type: num,
  shopId: from('shop_id', num),
  /** What the box holds, and the key that opens it. */
  drop_id: num,
  consume: text,
  item: text,
}) {}

export class YewaiDestinyDefinition extends table('wf_destiny', YewaiDestinyVo, 'id') {
  static get instance(): YewaiDestinyDefinition {
    return single(YewaiDestinyDefinition);
  }
}

/** A beast to hunt. */
export class YewaiShLVo extends record({
  id: num,
  /** Of its hunting ground. */
  name: text,
  /** Its monster model. */
  pic: text,
  map_id: num,
  monster_group: num,
  weight: num,
  beast_name: text,
  /** 1 common, 2 rare, 3 a king. */
  beast_type: num,
  /** Chance to catch it, in hundredths of a percent. */
  probability: num,
  weight_blue: num,
  weight_purple: num,
  weight_orange: num,
  weight_red: num,
  reward_blue: text,
  reward_purple: text,
  reward_orange: text,
  reward_red: text,
  map_pic: text,
  reward: text,
}) {}

export class YewaiShLDefinition extends table('wf_shoulie', YewaiShLVo, 'id') {
  static get instance(): YewaiShLDefinition {
    return single(YewaiShLDefinition);
  }

  getType(ground: number): YewaiShLVo[] {
    return this.rows.filter(({ map_id }) => map_id === ground);
  }
  getType2(): YewaiShLVo[] {
    return this.rows;
  }
}
