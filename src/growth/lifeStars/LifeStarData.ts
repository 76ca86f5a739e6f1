import { Functions } from '../../config/functions';
import { Items } from '../../config/items';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BagData } from '../../player/bag/BagData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { SLOTS } from './rules';
import { LifeStarLvDefinition, type LifeStarVo } from './tables';

/** How many stars can be broken at once. */
export const MOST_BROKEN = 12;
/** Stars up to this grade are offered for breaking, if they have no growth. */
const LAST_COMMON_GRADE = 4;

/** The player's life stars. `update` goes up when any of them has changed. The lists are sorted before that. */
export class LifeStarData extends Data.with({
  update: 0,
  /** A worn star or a level has changed. */
  upChange: 0,
  /** The player has chosen other stars to break. */
  selectChange: 0,
  /** The kinds of the stars that the last draw has brought. */
  astrologystars: [] as number[],
}) {
  static get instance(): LifeStarData {
    return single(LifeStarData);
  }

  /** All stars, in the order in which they came. */
  readonly list: LifeStarVo[] = [];
  /** Stars that no hero wears, the best first, and stars that heroes wear. */
  readonly bagList: LifeStarVo[] = [];
  readonly onList: LifeStarVo[] = [];
  /** Whether the server has sent the stars since the login. Stars that come later are new. */
  hasInit = false;
  /** The hero whom the window shows. If it is undefined, the window begins with the first. */
  curVo?: HeroVo;
  /** The stars to break, by their places in the panel. A star that was taken out leaves an empty place. */
  breakList: (LifeStarVo | undefined)[] = [];

  override get update(): number {
    return super.update;
  }
  override set update(count: number) {
    const isWorn = ({ belongPid }: LifeStarVo) => belongPid > 0;
    const free = this.list.filter((star) => !isWorn(star)).sort((a, b) => b.quality - a.quality);
    this.bagList.splice(0, Number.POSITIVE_INFINITY, ...free);
    this.onList.splice(0, Number.POSITIVE_INFINITY, ...this.list.filter(isWorn));
    super.update = count;
  }
  override get upChange(): number {
    return super.upChange;
  }
  override set upChange(count: number) {
    this.update++;
    super.upChange = count;
  }

  addVo(star: LifeStarVo): void {
    const at = this.list.findIndex(({ id }) => id === star.id);
    this.list.splice(at < 0 ? this.list.length : at, 1, star);
  }
  delVo(id: number): void {
    this.keep((star) => star.id !== id);
  }
  /** The lists are emptied, not replaced, as other code holds them. */
  clear(): void {
    this.keep(() => false);
    this.hasInit = false;
  }
  private keep(stays: (star: LifeStarVo) => boolean): void {
    this.list.splice(0, Number.POSITIVE_INFINITY, ...this.list.filter(stays));
    this.update++;
  }

  getVo(id: number): LifeStarVo | undefined {
    return this.list.find((star) => star.id === id);
  }
  /** How many stars of a kind the player has. */
  getCount(kind: number): number {
    return this.list.filter(({ itemId }) => itemId === kind).length;
  }
  /** The star in a hero's slot, 1 to 6. */
  getHeroLifeStar(hero: number, slot: number): LifeStarVo | undefined {
    return this.list.find(({ belongPid, position }) => belongPid === hero && position === slot);
  }
  getLifeByHeroId(hero: number): number[] {
    return this.list.filter(({ belongPid }) => belongPid === hero).map(({ id }) => id);
  }
  /** The stars that heroes can wear, the best first. Worn ones are among them. */
  getBagLifeStars(): LifeStarVo[] {
    return this.list.filter(({ effect }) => effect).sort((a, b) => b.quality - a.quality);
  }

  /**
   * Puts a star into a hero's slot, or with `hero` and `slot` 0 into the bag. The star that was there goes into the
   * bag.
   */
  changePos(id: number, hero: number, slot: number): void {
    const star = this.getVo(id);
    if (!star) return;
    const before = hero && this.getHeroLifeStar(hero, slot);
    if (before) assign(before, { belongPid: 0, position: 0 });
    assign(star, { belongPid: hero, position: slot });
  }
  changeLv(id: number, lv: number): void {
    const star = this.getVo(id);
    if (star) star.lv = lv;
    this.upChange++;
  }

  /** Whether a hero wears a star of that kind. */
  hasSameType(hero: number, type: number): boolean {
    return hero > 0 && this.list.some((star) => star.belongPid === hero && star.type === type);
  }
  /** Whether the bag has a star of a kind that the hero doesn't wear yet. */
  hasNotOn(hero: number): boolean {
    const worn = new Set(this.onList.filter(({ belongPid }) => belongPid === hero).map(({ type }) => type));
    return this.bagList.some(({ effect, type }) => effect && !worn.has(type));
  }
  /** Whether the bag has a better star of the same kind. */
  hasBebetter({ type, quality, lv }: LifeStarVo): boolean {
    return this.bagList.some(
      (star) => star.type === type && (star.quality > quality || (star.quality === quality && star.lv > lv)),
    );
  }

  // Stars to break.

  /**
   * Stars that can be broken, the worst first. With `auto`, only those that the player doesn't need, and only as many
   * as can be broken at once.
   */
  getBreakStars(auto = true): LifeStarVo[] {
    const all = this.bagList.toReversed();
    if (!auto) return all;
    return all
      .filter(({ lv, quality, effect }) => lv <= 1 && (quality <= LAST_COMMON_GRADE || !effect))
      .slice(0, MOST_BROKEN);
  }
  getBreakIds(): number[] {
    return this.breakList.flatMap((star) => star?.id ?? []);
  }
  /** Takes the player's choice. New stars fill the empty places first. */
  chooseToBreak(chosen: readonly LifeStarVo[]): void {
    const added = chosen.filter((star) => !this.breakList.includes(star));
    const places = this.breakList.map((star) => (star && chosen.includes(star) ? star : added.shift()));
    this.breakList = [...places, ...added];
    this.selectChange++;
  }
  delBreakList(id: number): void {
    this.breakList = this.breakList.map((star) => (star?.id === id ? undefined : star));
  }
  /** The stardust that the chosen stars become. */
  getDustCount(): number {
    return this.breakList.reduce((sum, star) => sum + (star?.getDustCount() ?? 0), 0);
  }

  // Red dots.

  /** Whether the bag has a better star for the slot, or any if the slot is empty. */
  canWear(hero: number, slot: number): boolean {
    const worn = this.getHeroLifeStar(hero, slot);
    return worn ? this.hasBebetter(worn) : this.hasNotOn(hero);
  }
  /** Whether the player can pay the next level of the star in that slot. */
  canRaise(hero: number, slot: number): boolean {
    const { quality = 0, lv = 0 } = this.getHeroLifeStar(hero, slot) ?? {};
    const dust = LifeStarLvDefinition.instance.gerExp(quality, lv) ?? 0;
    return dust > 0 && dust <= RoleData.instance.stardust;
  }
  get canOn(): boolean {
    return someSlot((hero, slot) => this.canWear(hero, slot));
  }
  get canUp(): boolean {
    return someSlot((hero, slot) => this.canRaise(hero, slot));
  }
  get canAstrology(): boolean {
    return BagData.instance.getCount(Items.starTicket) > 0;
  }
  get canNote(): boolean {
    return isOpen(Functions.lifeStars) && (this.canAstrology || this.canUp || this.canOn);
  }
}

const someSlot = (can: (hero: number, slot: number) => boolean): boolean =>
  RoleData.instance.onRearHeroList.some(({ id }) => SLOTS.some((slot) => can(id, slot)));
