import { type Attribute, addAtt } from '../../config/formats/attributes';
import { DebrisDefinition, type DebrisVo } from '../../config/tables/DebrisDefinition';
import { Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BagData } from '../../player/bag/BagData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { SLOTS } from './rules';
import { BaoWuDefinition, type BaoWuVo, treasureRules } from './tables';

/** The kind of fragments that make treasures. */
const CHIP = 4;

const bestFirst = (a: BaoWuVo, b: BaoWuVo): number => b.quality - a.quality || a.baowuId - b.baowuId;

/** The player's treasures. The counters go up when something has changed: */
export class BaoWuData extends Data.with({
  /** Any treasure. */
  update: 0,
  /** Levels of enhancing, and levels of refining. */
  lvUpdate: 0,
  zhuLlvUpdate: 0,
  /** The treasures that heroes wear. */
  chDUpdate: 0,
  /** The treasure in the slot `curUpType`. */
  curUpTypeChange: 0,
}) {
  static get instance(): BaoWuData {
    return single(BaoWuData);
  }

  /**
   * Three lists: all treasures with the best first, those that heroes wear, and the unworn ones. Other code holds these
   * lists, so they are never replaced.
   */
  readonly baowuList: BaoWuVo[] = [];
  readonly onBaowuList: BaoWuVo[] = [];
  readonly bagBaowuList: BaoWuVo[] = [];
  /** Whether the server has sent the treasures since the login. Treasures that come later are new. */
  hasInit = false;
  /** Set before the window opens: it then begins with the first hero. */
  baoBol = false;

  /** The slot that was just filled, 1 to 4. It is 0 again once the window has shown that. */
  curUpType = 0;
  // What the window shows: the slot of the chosen treasure, and the grade and place of the chosen fragments.
  anNiu = 1;
  anNiu1 = 3;
  anNiu2 = 1;

  addVo(treasure: BaoWuVo): void {
    const at = this.baowuList.findIndex(({ id }) => id === treasure.id);
    this.baowuList.splice(at < 0 ? this.baowuList.length : at, 1, treasure);
  }
  delBag(id: number): void {
    this.keep((treasure) => treasure.id !== id);
  }
  /** The lists are emptied, not replaced, as other code holds them. */
  clear(): void {
    this.keep(() => false);
    this.hasInit = false;
  }
  private keep(stays: (treasure: BaoWuVo) => boolean): void {
    this.baowuList.splice(0, Number.POSITIVE_INFINITY, ...this.baowuList.filter(stays));
    this.getFenlBao();
  }

  /** Sorts all treasures, and fills the two other lists again. */
  getFenlBao(): void {
    this.baowuList.sort(bestFirst);
    const isWorn = ({ belongPid }: BaoWuVo) => belongPid > 0;
    this.onBaowuList.splice(0, Number.POSITIVE_INFINITY, ...this.baowuList.filter(isWorn));
    this.bagBaowuList.splice(0, Number.POSITIVE_INFINITY, ...this.baowuList.filter((baowu) => !isWorn(baowu)));
  }

  getBaoWu(id: number): BaoWuVo | undefined {
    return this.baowuList.find((treasure) => treasure.id === id);
  }
  /** The treasure in a hero's slot, 1 to 4. */
  getHeroBaowu(hero: number, slot: number): BaoWuVo | undefined {
    return this.baowuList.find(({ belongPid, position }) => belongPid === hero && position === slot);
  }
  /** The treasures that a hero could put on. Other heroes may wear them. */
  getOnBaowus(hero: number): BaoWuVo[] {
    return this.baowuList.filter(({ belongPid }) => belongPid !== hero);
  }
  /** The number of unworn treasures of a kind. */
  getbaowuNum(kind: number): number {
    return this.bagBaowuList.filter(({ baowuId }) => baowuId === kind).length;
  }

  /** Gives a treasure to a hero, or to nobody if `hero` is 0. */
  changeBelong(id: number, hero: number): void {
    const treasure = this.getBaoWu(id);
    if (treasure) treasure.belongPid = hero;
    this.changedHands();
  }
  /** Puts a treasure into a hero's slot. The treasure that was there goes into the bag. */
  changeBelong1(id: number, hero: number, slot: number): void {
    const treasure = this.getBaoWu(id);
    if (treasure && hero) {
      const before = this.getHeroBaowu(hero, slot);
      if (before) assign(before, { belongPid: 0, position: 0 });
      assign(treasure, { belongPid: hero, position: slot });
    }
    this.changedHands();
  }
  private changedHands(): void {
    this.getFenlBao();
    this.update++;
    this.chDUpdate++;
  }

  /** Takes the new level of a treasure. `kind` is 0 for enhancing, 1 for refining. */
  upBaowu(id: number, level: number, kind: 0 | 1): void {
    const treasure = this.getBaoWu(id);
    if (treasure) treasure[kind ? 'castLv' : 'enhanceLv'] = level;
    this[kind ? 'zhuLlvUpdate' : 'lvUpdate']++;
    this.update++;
  }

  /**
   * Whether a hero wears a treasure of that kind. With `orAllWorn`, the answer is also true if the bag has no
   * treasures, as there is nothing to offer then.
   */
  hasSameType(hero: number, type: number, orAllWorn = true): boolean {
    const wears = hero > 0 && this.baowuList.some((baowu) => baowu.belongPid === hero && baowu.type === type);
    return wears || (!this.bagBaowuList.length && orAllWorn);
  }

  addAtt(list: Attribute[], pair: Attribute): void {
    addAtt(list, pair);
  }

  /** Fragments of a grade, in the order of their numbers. `getDebries` picks the fragment at a place, from 1. */
  getChips(quality: number): DebrisVo[] {
    return DebrisDefinition.instance.getChip1(CHIP, quality);
  }
  getDebries(place: number, quality: number): DebrisVo | undefined {
    return this.getChips(quality)[place - 1];
  }

  // Red dots.

  /** Whether the player can pay the next step of enhancing. `getZhuLvBol` tells the same about refining. */
  getLvBol(level: number, quality: number): boolean {
    return BagData.instance.canPay(treasureRules.enhancing(level, quality));
  }
  getZhuLvBol(level: number, quality: number): boolean {
    return BagData.instance.canPay(treasureRules.refining(level, quality));
  }

  // The red dots of the window's tabs: wearing, enhancing, refining, combining.
  /** Whether the treasures' button has a red dot: the window has one on any of its tabs. */
  setNote(): boolean {
    return this.setNote1() || this.setNote2() || this.setNote3() || this.setNote4();
  }
  setNote1(): boolean {
    return lineUp().some((hero) => SLOTS.some((slot) => this.canWear(hero.id, slot)));
  }
  setNote2(): boolean {
    return this.someWorn(({ enhanceLv, quality }) => this.getLvBol(enhanceLv, quality));
  }
  setNote3(): boolean {
    return this.someWorn(({ castLv, quality }) => this.getZhuLvBol(castLv, quality));
  }
  setNote4(): boolean {
    return BaoWuDefinition.instance.getList1().some((quality) => this.setNote5(quality));
  }
  setNote5(quality: number): boolean {
    return this.getChips(quality).some(
      ({ itemId, requirement }) => requirement <= BagData.instance.getDebrisCount(itemId),
    );
  }

  /** Whether the slot is empty and the player has a treasure for it. */
  canWear(hero: number, slot: number): boolean {
    const types = new Set(this.baowuList.map(({ type }) => type));
    return !this.getHeroBaowu(hero, slot) && [...types].some((type) => !this.hasSameType(hero, type));
  }
  private someWorn(can: (treasure: BaoWuVo) => boolean): boolean {
    const heroes = new Set(lineUp().map(({ id }) => id));
    return this.onBaowuList.some((treasure) => heroes.has(treasure.belongPid) && can(treasure));
  }
}

const lineUp = (): HeroVo[] => RoleData.instance.onRearHeroList;
