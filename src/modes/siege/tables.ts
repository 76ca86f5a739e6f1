import { ConfigManager } from '../../config/loading/ConfigManager';
import { from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';
import { isMain } from './rules';

/** A part of the map with cities to take. */
export class SeigeAreaVo extends record({
  id: num,
  /** Campaign stage from which it is open. */
  level: num,
  area_name: text,
  center_city: num,
  map: text,
  battle_city: num,
  /** Its place on the map, 1 to 14. */
  open: num,
}) {}

export class SeigeAreaDefinition extends table('city_area', SeigeAreaVo, 'id') {
  static get instance(): SeigeAreaDefinition {
    return single(SeigeAreaDefinition);
  }

  /** The one that opens first stands first. */
  readonly byLevel = this.rows.sort((a, b) => a.level - b.level);

  getOpenVo(place: number): SeigeAreaVo | undefined {
    return this.rows.find(({ open }) => open === place);
  }
}

/** A right that its holder opens for the whole server: 1 boats, 2 wilds, 3 the main screen. */
export class SeigeAuthVo extends record({
  authId: from('id', num),
  /** Seconds. */
  allTime: from('time', num),
  /** Percent more. */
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
  /** The lower, the greater; see `isMain`. 5: nobody can hold it for long. */
  city_type: num,
  reward: text,
  reward_add: num,
  auth: text,
  /** Percent that the enemy is weakened by. */
  effect_intro: num,
  map_pic: text,
  /** "x,y" on the area's picture. */
  position: text,
  /** The garrison before a player takes the town. */
  monster_group: num,
  free_city: num,
}) {
  /** 1 is the largest. */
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

/** What a hero of a grade adds to a garrison. */
export class SeigePowerVo extends record({ id: num, quality: num, effect: text }) {}

export class SeigePowerDefinition extends keyedRows('city_power', SeigePowerVo, 'quality') {
  static get instance(): SeigePowerDefinition {
    return single(SeigePowerDefinition);
  }

  getVo(quality: number): SeigePowerVo | undefined {
    return this.find(quality);
  }
}
