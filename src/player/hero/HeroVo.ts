import { getOneAttributes } from '../../config/formats/attributes';
import { entriesOf } from '../../config/formats/entries';
import { Functions } from '../../config/functions';
import { MAIN, nextTraining, stepsTo } from '../../config/growth';
import { Items } from '../../config/items';
import { tuned } from '../../config/loading/ConfigDefinition';
import { initObject } from '../../config/loading/table';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { Tuning } from '../../config/tuning';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { LEAST_AWAKENED_GRADE, STEPS_OF_LAYER } from '../../growth/awakening/rules';
import { HeroAwakenDefinition, HeroAwakenSoarDefinition } from '../../growth/awakening/tables';
import { BagData } from '../bag/BagData';
import { EquipData } from '../equip/EquipData';
import { RoleData } from '../RoleData';
import { isUntouched } from './rules';
import {
  heroRules,
  RefiningDefinition,
  RefiningMaxDefinition,
  StarConsumeDefinition,
  UnitDefinition,
  UpDefinition,
} from './tables';
import { UnitVo } from './UnitVo';

const LAST_AWAKENING = 50;

/** The red dots of a hero of the line-up: what can be done for the hero now. */
export interface HeroNotes {
  canNote: boolean;
  canUp: boolean;
  canLvUp: boolean;
  canLvUps: boolean;
  canAdvanced: boolean;
  canRefining: boolean;
  canStarUp: boolean;
  /** For each slot, from 0, whether the bag has something better. */
  canEquip: boolean[];
  canEquips: boolean;
}

/**
 * One of the player's heroes: the row of the hero table, with the growth that the server has sent. Empty places of the
 * line-up are records of this kind, too. Their `id` is 0 in front and -1 in reserve.
 */
export class HeroVo extends UnitVo {
  /** The hero's own id; one kind of hero can be held several times. */
  override id = 0;
  /** 0 outside the line-up, 1 to 7 in front, 8 to 11 in reserve. */
  teamPos = 0;
  /** The city that the hero guards; 0 or less: none. */
  defCity = 0;

  override level = 1;
  /** The number of advances. */
  stages = 0;
  star = 0;
  /** Points towards the next star. */
  starExp = 0;
  /** Stones that the hero has got for all stars so far. */
  useStar = 0;
  /** How often each value was trained. */
  atkLtCnt = 0;
  defLtCnt = 0;
  mdefLtCnt = 0;
  hpLtCnt = 0;
  /** Steps of awakening. Five of them make a layer. */
  awakenLv = 0;
  soarLv = 0;
  /** Stage that opens a place of the line-up; 0 once it is open. */
  openLv = 0;

  /** The hero's present values. They include everything that adds to them. */
  atk = 0;
  mdef = 0;
  override def = 0;
  override m_def = 0;
  override hp = 0;
  override skillAddRate = 0;
  override skillResRate = 0;

  getCanLvUp(): boolean {
    return this.canLearn(1);
  }
  /** Whether the hero can rise ten levels at once. */
  getCanLvUps(): boolean {
    return this.canLearn(10);
  }

  getCanAdvanced(): boolean {
    if (!isOpen(Functions.breakthrough)) return false;
    const { price, takesHero } = heroRules.advance(this, this.quality, RoleData.instance.level);
    if (!BagData.instance.covers(price)) return false;
    return !takesHero || RoleData.instance.getQualityHeros(this.eat_quality).length > 0;
  }

  getCanRefining(): boolean {
    if (!isOpen(Functions.training) || this.isTrained()) return false;
    const { consume = '' } = RefiningDefinition.instance.find(this.nextRefining() + 1) ?? {};
    return consume.split(';', 3).every((cost) => BagData.instance.covers(cost));
  }
  /** The value to train next: 0 attack, 1 defence, 2 magic defence, 3 health. The values take turns. */
  nextRefining(): number {
    return nextTraining(this);
  }
  /** Whether all four values have reached the limit for the player's level. */
  isTrained(): boolean {
    const most = RefiningMaxDefinition.instance.getVo(this.quality, RoleData.instance.level);
    if (!most) return false;
    const { atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt } = this;
    return (
      atkLtCnt >= most.act_max && defLtCnt >= most.def_max && mdefLtCnt >= most.m_def_max && hpLtCnt >= most.hp_max
    );
  }

  /** Whether the player has enough stones for a whole star. */
  getCanStarUp(): boolean {
    if (!isOpen(Functions.heroStars)) return false;
    const next = StarConsumeDefinition.instance.find(this.star + 1);
    const [[coding, item] = []] = entriesOf(next?.consume);
    if (!next || next.lord_level > RoleData.instance.level || coding !== 'item') return false;
    return BagData.instance.getCount(Number(item)) >= next.blessing;
  }

  getCanEquip(): boolean {
    return EquipData.instance.getBetterEquips(this.id).length > 0;
  }
  getCanUp(): boolean {
    return this.getCanEquip() || this.getCanLvUp();
  }
  getCanNote(): boolean {
    return this.getCanUp() || this.getCanAdvanced() || this.getCanRefining() || this.getCanStarUp();
  }

  getNotes(): HeroNotes {
    const canEquip = [1, 2, 3, 4].map((slot) => EquipData.instance.getTypeBetterEquip(this.id, slot));
    return {
      canNote: this.getCanNote(),
      canUp: this.getCanUp(),
      canLvUp: this.getCanLvUp(),
      canLvUps: this.getCanLvUps(),
      canAdvanced: this.getCanAdvanced(),
      canRefining: this.getCanRefining(),
      canStarUp: this.getCanStarUp(),
      canEquip,
      canEquips: canEquip.includes(true),
    };
  }

  /** Whether the hero can take the next step of awakening. */
  getAwaken(): boolean {
    const { awakenLv, quality, job, stages, awaken } = this;
    if (awakenLv >= LAST_AWAKENING || quality < LEAST_AWAKENED_GRADE) return false;
    const next = HeroAwakenDefinition.instance.find(job, awakenLv + 1);
    if (!next || stages < next.evolve) return false;
    const bag = BagData.instance;
    if (next.level % STEPS_OF_LAYER === 0) return bag.getCount(Items.anyJade) + bag.getCount(awaken) >= next.layer_cost;
    return bag.covers(next.level_cost);
  }
  getSoar(): boolean {
    const { soarLv, quality, heroId, awakenLv, awaken } = this;
    const table = HeroAwakenSoarDefinition.instance;
    const next = table.find(quality, soarLv + 1);
    if (quality < LEAST_AWAKENED_GRADE || !next || table.find(quality, soarLv || 1)?.level_max === 1) return false;
    const jades = [Items.anyJade, awaken].map((item) => BagData.instance.getCount(item));
    return (
      awakenLv >= next.need_awaken &&
      Math.max(...jades) >= next.cost_hero_awaken &&
      RoleData.instance.getBagListNum(quality, heroId) >= next.cost_hero
    );
  }
  /** Whether the hero has become a god. */
  getShenHua(): boolean {
    const [awakenLv, soarLv] = Tuning.deifying.map(tuned);
    return this.raise !== 0 && this.awakenLv >= awakenLv && this.soarLv >= soarLv;
  }

  isNew(): boolean {
    return isUntouched(this);
  }

  getAwakeStr(): string {
    return getLanguage(1004903 /* {0}… */, Math.floor(this.awakenLv / STEPS_OF_LAYER), this.awakenLv % STEPS_OF_LAYER);
  }
  /** What awakening adds to each kind of skill, as a share. */
  getAwakeEft(): Record<'skill_comm_add' | 'skill_comb_add' | 'skill_hero_add', number> & Record<string, number> {
    const sums = { skill_comm_add: 0, skill_comb_add: 0, skill_hero_add: 0 } as Record<string, number>;
    for (let level = 0; level <= stepsTo(this.awakenLv); level++) {
      const [key, value] = getOneAttributes(HeroAwakenDefinition.instance.find(this.job, level)?.layer_effect);
      if (key !== undefined) sums[key] = (sums[key] ?? 0) + value! / 1000;
    }
    return sums as ReturnType<HeroVo['getAwakeEft']>;
  }

  /** Power that the hero has from training. */
  getRefiningZdl(): number {
    const counts = [this.atkLtCnt, this.defLtCnt, this.mdefLtCnt, this.hpLtCnt];
    const power = MAIN.map((key, k) => {
      const [, value = 0] = getOneAttributes(RefiningDefinition.instance.find(k + 1)?.effect);
      return value * AttributeDefinition.instance.getPower(key) * counts[k];
    });
    return Math.floor(power.reduce((sum, each) => sum + each, 0));
  }

  /** Whether the hero can rise so many levels at once. Only the first of them has to be below the player's level. */
  private canLearn(levels: number): boolean {
    if (this.level >= RoleData.instance.level) return false;
    let cost = 0;
    for (let k = 0; k < levels; k++) {
      const row = UpDefinition.instance.find(this.level + k, this.quality);
      if (!row?.exp || this.stages < row.evolve_level) return false;
      cost += row.exp;
    }
    return cost <= RoleData.instance.hero_exp;
  }
}

/** A new hero of a kind, as the player gets it. */
export function newHero(kind: number): HeroVo {
  const hero = new HeroVo();
  initObject(hero, UnitDefinition.instance.find(kind));
  return hero;
}
