import { single } from '../../engine/single';
import { getOneAttributes } from '../formats/attributes';
import { from, keyedRows, num, record, table, text } from '../loading/table';

// How equipment grows. Every cost is for one step: from level L to L + 1 it is paid L + 1 times.

const growth = { type: num, quality: num, effect: text, cost: text };

export class EquipUpVo extends record(growth) {}

/** Enhancing. */
export class EquipUpDefinition extends table('equip_level', EquipUpVo, 'type', 'quality') {
  static get instance(): EquipUpDefinition {
    return single(EquipUpDefinition);
  }
}

export class EquipReiningVo extends record(growth) {}

/** Refining. */
export class EquipReiningDefinition extends table('equip_refine', EquipReiningVo, 'type', 'quality') {
  static get instance(): EquipReiningDefinition {
    return single(EquipReiningDefinition);
  }
}

/** `type` is the gem's slot, 1 to 4. */
export class EquipjewelVo extends record({ type: from('gem', num), effect: text, cost: text }) {}

/** Gems. */
export class EquipjewelDefinition extends table('equip_gem', EquipjewelVo, 'type') {
  static get instance(): EquipjewelDefinition {
    return single(EquipjewelDefinition);
  }

  /** The gem's picture, another one every ten levels. */
  getPic(slot: number, level: number): string {
    const band = Math.min(Math.max(Math.floor((level - 1) / 10) + 1, 1), 10);
    return `baoshi_${getOneAttributes(this.find(slot)?.effect)[0]}${band}_png`;
  }
}

/** `effect` holds a flat gain and one in hundredths of a percent; `cost` and `cost2` are both paid. */
export class EquipStarVo extends record({ ...growth, stage: num, cost2: text }) {}

/** Stars. */
export class EquipStarDefinition extends table('equip_star', EquipStarVo, 'type', 'quality', 'stage') {
  static get instance(): EquipStarDefinition {
    return single(EquipStarDefinition);
  }
}

/** `type`: 1 enhancing, 2 refining, 3 gems. */
export class EquipResonateVo extends record({ type: num, effect: text }) {}

/** What a hero gains when all four pieces have reached a level. */
export class EquipResonateDefinition extends table('equip_resonate', EquipResonateVo, 'type') {
  static get instance(): EquipResonateDefinition {
    return single(EquipResonateDefinition);
  }
}

export class EquipSuitVo extends record({
  /** The equipment's `suit_id`. */
  type: num,
  suit_name: text,
  /** Pieces worn: 2, 3 or 4. */
  suit_num: num,
  effect: text,
  /** Its pieces, joined by ";". */
  suit_equip: text,
}) {}

export class EquipSuitDefinition extends keyedRows('equip_suit', EquipSuitVo, 'type', 'suit_num') {
  static get instance(): EquipSuitDefinition {
    return single(EquipSuitDefinition);
  }

  getVo(suit: number, pieces: number): EquipSuitVo | undefined {
    return this.find(suit, pieces);
  }
}
