import {
  type Attribute,
  addAtt,
  getAttributesArray,
  getOneAttributes,
  withValues,
} from '../../config/formats/attributes';
import { shown } from '../../config/formats/display';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { Tuning } from '../../config/tuning';
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { pieceRulesBy, shareOfMold } from './rules';

/** A piece of equipment. If the player owns it, its levels come from the server, and everything else from its row. */
export class EquipVo
  extends withValues(
    record({
      itemId: from('id', num),
      ...shown,
      /** Title, shown in brackets before the name. */
      title: text,
      /** The slot where heroes wear the piece. */
      type: num,
      att: num,
      hp: num,
      def: num,
      m_def: num,
      /** The set that the piece belongs to, or 0. */
      suit_id: num,
      /** The piece that forging makes of this one, or 0, with the chance in percent and the cost. */
      cast_id: num,
      cast_max: num,
      cast_pro: num,
      cast_cost: text,
      effect: text,
      client_group: num,
      client_name: text,
      stage: num,
      /** 1 to 4: which heroes the piece fits, and how much of enhancing and refining counts. */
      mold: num,
      level_max: num,
      refine_max: num,
      gem_max: num,
      star_max: num,
    }),
  )
  implements IItemDisplay
{
  num = 0;
  enhanceLv = 0;
  refiningLv = 0;
  startLv = 0;
  /** Levels of the gems in sockets 1 to 4. The first number has no meaning. */
  jewels = '0;0;0;0;0';
  private power = 0;

  getAttributes(): Attribute[] {
    const { type, quality, stage } = this;
    const list: Attribute[] = [
      ['att', this.att],
      ['def', this.def],
      ['m_def', this.m_def],
      ['hp', this.hp],
    ];
    const grow = (pairs: Attribute[], steps: number) => {
      for (const [key, value] of pairs) addAtt(list, [key, value * steps]);
    };
    const mold = this.moldFactor();
    grow(getAttributesArray(EquipUpDefinition.instance.find(type, quality)?.effect), this.enhanceLv * mold);
    grow(getAttributesArray(EquipReiningDefinition.instance.find(type, quality)?.effect), this.refiningLv * mold);
    const jewels = this.jewels.split(';');
    for (let slot = 1; slot <= 4; slot++) {
      const [key, value] = getOneAttributes(EquipjewelDefinition.instance.find(slot)?.effect);
      if (key !== undefined) grow([[key, value!]], Number(jewels[slot] ?? 0));
    }
    grow(getAttributesArray(EquipStarDefinition.instance.find(type, quality, stage)?.effect), this.startLv);
    return list.filter(([, value]) => value > 0);
  }

  /** Works out the power. The power doesn't follow later changes by itself. */
  setZdl(): void {
    this.power = Math.floor(powerOf(this.getAttributes()));
  }
  getZdl(): number {
    return this.power;
  }

  /** The share of the gains of enhancing and refining that counts. */
  moldFactor(): number {
    return shareOfMold(this.mold, tunedText(this.type === 1 ? Tuning.weaponShares : Tuning.armourShares));
  }
}

export class EquipDefinition extends table('equip', EquipVo, 'itemId') {
  static get instance(): EquipDefinition {
    return single(EquipDefinition);
  }

  getEquipList(): EquipVo[] {
    return this.rows.sort((a, b) => a.client_group - b.client_group || a.quality - b.quality || a.itemId - b.itemId);
  }
}

// Tables for the growth of equipment.

const growth = { type: num, quality: num, effect: text, cost: text };

export class EquipUpVo extends record(growth) {}

/** What levels of enhancing add and cost, by slot and grade. */
export class EquipUpDefinition extends table('equip_level', EquipUpVo, 'type', 'quality') {
  static get instance(): EquipUpDefinition {
    return single(EquipUpDefinition);
  }
}

export class EquipReiningVo extends record(growth) {}

/** What levels of refining add and cost, by slot and grade. */
export class EquipReiningDefinition extends table('equip_refine', EquipReiningVo, 'type', 'quality') {
  static get instance(): EquipReiningDefinition {
    return single(EquipReiningDefinition);
  }
}

/** `type` is the socket of the gem, 1 to 4. */
export class EquipjewelVo extends record({ type: from('gem', num), effect: text, cost: text }) {}

export class EquipjewelDefinition extends table('equip_gem', EquipjewelVo, 'type') {
  static get instance(): EquipjewelDefinition {
    return single(EquipjewelDefinition);
  }

  /** The picture of the gem. It changes every ten levels. */
  getPic(slot: number, level: number): string {
    const band = Math.min(Math.max(Math.floor((level - 1) / 10) + 1, 1), 10);
    return `baoshi_${getOneAttributes(this.find(slot)?.effect)[0]}${band}_png`;
  }
}

/** `effect` holds a flat gain and one in hundredths of a percent. A star costs both `cost` and `cost2`. */
export class EquipStarVo extends record({ ...growth, stage: num, cost2: text }) {}

export class EquipStarDefinition extends table('equip_star', EquipStarVo, 'type', 'quality', 'stage') {
  static get instance(): EquipStarDefinition {
    return single(EquipStarDefinition);
  }
}

/** `type`: 1 enhancing, 2 refining, 3 gems. */
export class EquipResonateVo extends record({ type: num, effect: text }) {}

/** What a hero gains when all four pieces have reached a level of resonance. */
export class EquipResonateDefinition extends table('equip_resonate', EquipResonateVo, 'type') {
  static get instance(): EquipResonateDefinition {
    return single(EquipResonateDefinition);
  }
}

export class EquipSuitVo extends record({
  /** The equipment's `suit_id`. */
  type: num,
  suit_name: text,
  /** The number of worn pieces that brings `effect`: 2, 3 or 4. */
  suit_num: num,
  effect: text,
  /** The set's pieces, joined by ";". */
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

export const pieceRules = pieceRulesBy({
  enhancing: (type, quality) => EquipUpDefinition.instance.find(type, quality),
  refining: (type, quality) => EquipReiningDefinition.instance.find(type, quality),
  gems: (socket) => EquipjewelDefinition.instance.find(socket),
});
