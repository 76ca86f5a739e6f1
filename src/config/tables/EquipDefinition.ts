import { single } from '../../engine/single';
import { type Attribute, addAtt, getAttributesArray, getOneAttributes, withValues } from '../formats/attributes';
import { type IItemDisplay, shown } from '../formats/display';
import { ConfigDefinition } from '../loading/ConfigDefinition';
import { from, num, record, table, text } from '../loading/table';
import { powerOf } from './AttributeDefinition';
import { EquipjewelDefinition, EquipReiningDefinition, EquipStarDefinition, EquipUpDefinition } from './equipGrowth';

/** A piece of equipment: its row, with the server's growth laid over it where somebody holds it. */
export class EquipVo
  extends withValues(
    record({
      itemId: from('id', num),
      ...shown,
      /** Stands in brackets before the name. */
      title: text,
      /** Slot. */
      type: num,
      att: num,
      hp: num,
      def: num,
      m_def: num,
      /** 0: none. */
      suit_id: num,
      /** What forging makes of it, 0 for nothing; chance in percent and cost. */
      cast_id: num,
      cast_max: num,
      cast_pro: num,
      cast_cost: text,
      effect: text,
      client_group: num,
      client_name: text,
      stage: num,
      /** 1 to 4: how much of enhancing and refining counts. */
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
  /** Gem levels of slots 1 to 4; the first number is nothing. */
  jewels = '0;0;0;0;0';
  private zdl = 0;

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

  /** Works the power out; it stays until the next time. */
  setZdl(): void {
    this.zdl = Math.floor(powerOf(this.getAttributes()));
  }
  getZdl(): number {
    return this.zdl;
  }

  /** How much of enhancing and refining counts. */
  moldFactor(): number {
    if (this.mold === 4) return 1;
    const percents = ConfigDefinition.instance.getValueById(this.type === 1 ? 257 : 258) ?? '';
    return Number(percents.split(';')[this.mold - 1]) / 100;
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
