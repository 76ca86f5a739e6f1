import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

// Boats come in four grades on each of four levels, numbered through; the fourth grade is safe from others.
// The first part of `level_lord` is the player's level that their level needs.

export class BoatVo extends record({
  type: from('id', num),
  name: text,
  base_reward: text,
  price: text,
  level_lord: text,
  map: text,
  /** How often it can be robbed. */
  fire_times: num,
  /** 1 to 4. */
  level_escort: num,
  /** How many seconds the way takes. */
  navigate: num,
}) {
  // A boat on the river, as the server tells of it.
  pid: number | string = 0;
  /** 0 gone, 1 sailing, 2 on fire, 3 home: what it has brought waits for its owner. */
  state = 0;
  /** When the boat arrives, and when the fire has burned out, in seconds since 1970. */
  arrivedSec = 0;
  fireSec = 0;
  /** Its owner: name, country, portrait, power, level, VIP level. */
  rolename = '';
  unionName = '';
  roleid = 0;
  fightingScore = 0;
  level = 0;
  vip = 0;
}

export class BoatDefinition extends table('wf_caochuan', BoatVo, 'type') {
  static get instance(): BoatDefinition {
    return single(BoatDefinition);
  }

  getShopBuyType(level: number): string | undefined {
    return this.rows.find(({ level_escort }) => level_escort === level)?.level_lord;
  }
}
