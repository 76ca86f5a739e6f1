import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

// Boats have four grades on each of four levels. These sixteen kinds are numbered from 1. Nobody can rob a boat of the
// fourth grade. The first part of `level_lord` is the level that the player needs for the boat.

export class BoatVo extends record({
  type: from('id', num),
  name: text,
  base_reward: text,
  price: text,
  level_lord: text,
  map: text,
  /** How often others can rob the boat. */
  fire_times: num,
  /** Level of the boat's waters, 1 to 4. */
  level_escort: num,
  /** Seconds that the way takes. */
  navigate: num,
}) {
  // The following fields describe a boat on the river. The server sends them.
  pid: number | string = 0;
  /** One of `Boats`. */
  state = 0;
  /** When the boat arrives, and when its fire ends by itself, in seconds since 1970. */
  arrivedSec = 0;
  fireSec = 0;
  /** The owner's name, country, portrait, power, level and VIP level. */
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
