import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

// Mines have four grades on each of four levels. These sixteen kinds are numbered from 1. Nobody can rob a mine of the
// fourth grade. The first part of `level_lord` is the level that the player needs for the mine.

export class YewaiVo extends record({
  id: num,
  name: text,
  base_reward: text,
  price: text,
  level_lord: text,
  map: text,
  pic: text,
  /** The reward for robbing the mine, and how often this is possible. */
  plunder_reward: text,
  plunder: num,
  weight: num,
  /** Level of the mine, 1 to 4. */
  level_mine: num,
}) {}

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
  /** Id of the monster whose figure stands on the cell. */
  pic: text,
  /** One of `Cells`. */
  type: num,
  shopId: from('shop_id', num),
  /** What the chest gives, and the key that opens it. */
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
  /** Name of the beast's hunting ground. */
  name: text,
  /** Id of the monster whose figure the beast has. */
  pic: text,
  map_id: num,
  monster_group: num,
  weight: num,
  beast_name: text,
  /** 1 is common, 2 is rare, 3 is a king. */
  beast_type: num,
  /** Chance to catch the beast, in hundredths of a percent. */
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
