import { Functions } from '../../config/functions';
import { Items } from '../../config/items';
import { tuned } from '../../config/loading/ConfigDefinition';
import { ItemDefinition, type ItemVo } from '../../config/tables/ItemDefinition';
import { Tuning } from '../../config/tuning';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { BagData } from '../../player/bag/BagData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { LEAST_AWAKENED_GRADE } from './rules';
import { HeroAwakenDefinition } from './tables';

export const LAYERS = 10;

/** How many of a hero's own jades make one that fits all heroes. */
export const conversionRate = (): number => tuned(Tuning.jadesForAny) || 5;

/** The awakening of heroes. Counters go up when one has awakened, soared, or when jades have become others. */
export class RoleAwakenData extends Data.with({
  update: 0,
  upUpdate: 0,
  /** Somebody has awakened or soared. */
  cdChange: 0,
  zhuanhuanUpdate: 0,
  /** Jades were chosen to become others. */
  tiaozhuanUpdate: 0,
}) {
  static get instance(): RoleAwakenData {
    return single(RoleAwakenData);
  }

  /** Set by the caller that opens the window: it begins with the first hero who can awaken. */
  bol = false;
  /** The layer of the ring that tells of itself, 1 to 10; 0 for none. */
  skillId = 0;
  /** The hero who awakened last, and the one who soars or has soared. */
  heroPid = 0;
  heroPid1 = 0;
  /** The jades that shall become others: one kind at most. */
  readonly chucunList: ItemVo[] = [];
  /** Whether the chosen jades stay chosen when the tab is shown: off, it begins without any. */
  pandauBool = false;

  // Red dots: a hero can awaken, soar, or become a god.
  get awaken(): boolean {
    return isOpen(Functions.awakening) && RoleData.instance.onRearHeroList.some((hero) => hero.getAwaken());
  }
  get soarBol(): boolean {
    return isOpen(Functions.soaring) && RoleData.instance.onRearHeroList.some((hero) => hero.getSoar());
  }
  get shhBol(): boolean {
    return isOpen(Functions.deifying) && RoleData.instance.onRearHeroList.some((hero) => hero.getShenHua());
  }

  /**
   * The hero with whom the window begins: this one if it can awaken, else the first of the line-up who can, else the
   * first.
   */
  getFristHero(hero?: HeroVo): HeroVo | undefined {
    const { onHeroList } = RoleData.instance;
    const same =
      hero && hero.quality >= LEAST_AWAKENED_GRADE && onHeroList.find(({ heroId }) => heroId === hero.heroId);
    return same || (onHeroList.find(({ quality }) => quality >= LEAST_AWAKENED_GRADE) ?? onHeroList[0]);
  }

  /** Jades that the player has for one hero: what has come of them for a layer, or to soar. */
  getJades({ awaken, quality }: HeroVo, use: 'awaken' | 'soar', withOthers: boolean): number {
    const others = withOthers ? Math.floor(BagData.instance.getCount(Items.anyJade) / this.getRate(quality, use)) : 0;
    return BagData.instance.getCount(awaken) + others;
  }
  /** How many jades that fit all stand in for one of the hero's own. */
  getRate(quality: number, use: 'awaken' | 'soar'): number {
    return (
      tuned((use === 'awaken' ? Tuning.awakenJades : Tuning.soarJades)[quality === LEAST_AWAKENED_GRADE ? 0 : 1]) || 1
    );
  }
  /** How many jades that fit all the next step would take. */
  getStones(hero: HeroVo): number {
    const { awakenLv, job, awaken, quality } = hero;
    if (!awakenLv || !BagData.instance.getCount(Items.anyJade)) return 0;
    const { layer_cost } = HeroAwakenDefinition.instance.getVo(job, awakenLv + 1);
    const missing = Math.max(0, layer_cost - BagData.instance.getCount(awaken));
    return missing * this.getRate(quality, 'awaken');
  }

  /** Own jades of heroes, in the order of the bag. */
  getAnyList(): ItemVo[] {
    return BagData.instance.itemList
      .filter(({ itemId, num }) => itemId >= Items.firstJade && itemId <= Items.lastJade && num > 0)
      .map(({ itemId, num }) => Object.assign(ItemDefinition.instance.getVo(itemId), { num }));
  }
  /** What becomes of the chosen ones: of all of them, or of as many as one takes. */
  getJuexingZhNum(all = true): ItemVo[] {
    const [stack] = this.chucunList;
    if (!stack) return [];
    const rate = conversionRate();
    const made = Math.min(Math.floor(stack.num / rate), all ? Number.POSITIVE_INFINITY : 1);
    const counted = (itemId: number, num: number) => Object.assign(ItemDefinition.instance.getVo(itemId), { num });
    return [counted(Items.anyJade, made), counted(stack.itemId, stack.num - made * rate)].filter(({ num }) => num > 0);
  }
  /** The chosen ones, if they make at least one. */
  getJuexingZhPid(): ItemVo | undefined {
    return this.chucunList.find(({ num }) => num >= conversionRate());
  }
}
