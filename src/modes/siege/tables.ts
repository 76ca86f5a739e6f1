import { ConfigManager } from '../../config/loading/ConfigManager';
import { from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';
import { isMain } from './rules';

/** A land with towns to take. */
export class SeigeAreaVo extends record({
  id: num,
  /** The campaign stage that opens the land. */
  level: num,
  area_name: text,
  center_city: num,
  map: text,
  battle_city: num,
  /** The land's place on the map, 1 to 14. */
  open: num,
}) {}

export class SeigeAreaDefinition extends table('city_area', SeigeAreaVo, 'id') {
  static get instance(): SeigeAreaDefinition {
    return single(SeigeAreaDefinition);
  }

  /** All lands, in the order in which they open. */
  readonly byLevel = this.rows.sort((a, b) => a.level - b.level);

  getOpenVo(place: number): SeigeAreaVo | undefined {
    return this.rows.find(({ open }) => open === place);
  }
}

/** A right that its owner opens for the whole server. 1 is for boats, 2 for mines, 3 for idle time. */
export class SeigeAuthVo extends record({
  authId: from('id', num),
  /** Duration in seconds. */
  allTime: from('time', num),
  /** Bonus in percent. */
  effect: text,
}) {}

export class SeigeAuthDefinition extends table('city_auth', SeigeAuthVo, 'authId') {
  static get instance(): SeigeAuthDefinition {
    return single(SeigeAuthDefinition);
  }
}

export class SeigeCityVo extends record({
  cityId: from('id', num),
  area_id: num,
  city_name: text,
  city_level: num,
  /** Kind of town. Lower numbers are more important (see `isMain`). 5 is the town that every player has. */
  city_type: num,
  reward: text,
  reward_add: num,
  auth: text,
  /** By how many percent this town lowers its owner's power. */
  effect_intro: num,
  map_pic: text,
  /** Place on the land's picture, as "x,y". */
  position: text,
  /** Monsters that guard the town while nobody owns it. */
  monster_group: num,
  free_city: num,
}) {
  /** Size of the town's picture. 1 is the largest. */
  getCitySize(): number {
    return isMain(this) ? 1 : this.city_type === 3 ? 2 : 3;
  }

  getColor(): number {
    return ConfigManager.instance.getColor(this.grade);
  }
  getColor1(): string {
    return ConfigManager.instance.getColor1(this.grade);
  }

  private get grade(): number {
    return Math.max(3, 7 - this.city_type);
  }
}

export class SeigeCityDefinition extends table('city_main', SeigeCityVo, 'cityId') {
  static get instance(): SeigeCityDefinition {
    return single(SeigeCityDefinition);
  }
}

/** The attributes that a guard of this grade adds. */
export class SeigePowerVo extends record({ id: num, quality: num, effect: text }) {}

export class SeigePowerDefinition extends keyedRows('city_power', SeigePowerVo, 'quality') {
  static get instance(): SeigePowerDefinition {
    return single(SeigePowerDefinition);
  }

  getVo(quality: number): SeigePowerVo | undefined {
    return this.find(quality);
  }
}
