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

/** How many jades of one hero make a jade that fits all heroes. */
export const conversionRate = (): number => tuned(Tuning.jadesForAny) || 5;

/**
 * The awakening of heroes. `update` goes up when a hero has awakened, `upUpdate` when one has soared, and
 * `zhuanhuanUpdate` when jades were converted.
 */
export class RoleAwakenData extends Data.with({
  update: 0,
  upUpdate: 0,
  /** A hero has awakened or soared. */
  cdChange: 0,
  zhuanhuanUpdate: 0,
  /** The player has chosen jades to convert. */
  tiaozhuanUpdate: 0,
}) {
  static get instance(): RoleAwakenData {
    return single(RoleAwakenData);
  }

  /** Set before the window opens: it then begins with the first hero who can awaken. */
  bol = false;
  /** The layer of the ring, 1 to 10, whose gain is shown. 0 stands for none. */
  skillId = 0;
  /** The hero who has awakened last, and the one who is about to soar or has soared. */
  heroPid = 0;
  heroPid1 = 0;
  /** The jades to convert. They are of one kind at most. */
  readonly chucunList: ItemVo[] = [];
  /** Whether the chosen jades stay chosen when the tab is shown the next time. */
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
   * The hero with whom the window begins: the given one, if his grade can awaken, or else the first in the line-up
   * whose grade can.
   */
  getFristHero(hero?: HeroVo): HeroVo | undefined {
    const { onHeroList } = RoleData.instance;
    const same =
      hero && hero.quality >= LEAST_AWAKENED_GRADE && onHeroList.find(({ heroId }) => heroId === hero.heroId);
    return same || (onHeroList.find(({ quality }) => quality >= LEAST_AWAKENED_GRADE) ?? onHeroList[0]);
  }

  /** How many jades the player can use for a hero. With `withOthers`, jades that fit all heroes count, too. */
  getJades({ awaken, quality }: HeroVo, use: 'awaken' | 'soar', withOthers: boolean): number {
    const others = withOthers ? Math.floor(BagData.instance.getCount(Items.anyJade) / this.getRate(quality, use)) : 0;
    return BagData.instance.getCount(awaken) + others;
  }
  /** How many jades that fit all heroes replace one of the hero's own. */
  getRate(quality: number, use: 'awaken' | 'soar'): number {
    return (
      tuned((use === 'awaken' ? Tuning.awakenJades : Tuning.soarJades)[quality === LEAST_AWAKENED_GRADE ? 0 : 1]) || 1
    );
  }
  /** How many jades that fit all heroes the next step needs, because the hero's own aren't enough. */
  getStones(hero: HeroVo): number {
    const { awakenLv, job, awaken, quality } = hero;
    if (!awakenLv || !BagData.instance.getCount(Items.anyJade)) return 0;
    const { layer_cost } = HeroAwakenDefinition.instance.getVo(job, awakenLv + 1);
    const missing = Math.max(0, layer_cost - BagData.instance.getCount(awaken));
    return missing * this.getRate(quality, 'awaken');
  }

  /** Jades that belong to one hero each, in the order of the bag. */
  getAnyList(): ItemVo[] {
    return BagData.instance.itemList
      .filter(({ itemId, num }) => itemId >= Items.firstJade && itemId <= Items.lastJade && num > 0)
      .map(({ itemId, num }) => Object.assign(ItemDefinition.instance.getVo(itemId), { num }));
  }
  /** What the chosen jades become, with the rest that stays. Without `all`, only one new jade is made. */
  getJuexingZhNum(all = true): ItemVo[] {
    const [stack] = this.chucunList;
    if (!stack) return [];
    const rate = conversionRate();
    const made = Math.min(Math.floor(stack.num / rate), all ? Number.POSITIVE_INFINITY : 1);
    const counted = (itemId: number, num: number) => Object.assign(ItemDefinition.instance.getVo(itemId), { num });
    return [counted(Items.anyJade, made), counted(stack.itemId, stack.num - made * rate)].filter(({ num }) => num > 0);
  }
  /** The chosen jades, if they are enough for a new one. */
  getJuexingZhPid(): ItemVo | undefined {
    return this.chucunList.find(({ num }) => num >= conversionRate());
  }
}
