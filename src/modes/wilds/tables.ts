import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

// Mines come in four grades on each of four levels, numbered through; the fourth grade is safe from others.
// The first part of `level_lord` is the player's level that their level needs.

export class YewaiVo extends record({
  id: num,
  name: text,
  base_reward: text,
  price: text,
  level_lord: text,
  map: text,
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

/** A cell of the destiny board. */
export class YewaiDestinyVo extends record({
  id: num,
  /** Monster model of whoever stands there. */
  pic: text,
  /** One of `Cells`. */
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
  /** Name of its hunting ground. */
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
