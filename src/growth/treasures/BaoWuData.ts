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

/** Kind of the fragments that treasures are made of. */
const CHIP = 4;

const bestFirst = (a: BaoWuVo, b: BaoWuVo): number => b.quality - a.quality || a.baowuId - b.baowuId;

/** The player's treasures. Counters go up when one has come, gone or changed. */
export class BaoWuData extends Data.with({
  /** Anything. */
  update: 0,
  /** Enhancing, refining. */
  lvUpdate: 0,
  zhuLlvUpdate: 0,
  /** What heroes wear. */
  chDUpdate: 0,
  /** The slot `curUpType` was filled. */
  curUpTypeChange: 0,
}) {
  static get instance(): BaoWuData {
    return single(BaoWuData);
  }

  /** All treasures, the best first; those that heroes wear; and those that nobody wears, in a list that others hold. */
  readonly baowuList: BaoWuVo[] = [];
  readonly onBaowuList: BaoWuVo[] = [];
  readonly bagBaowuList: BaoWuVo[] = [];
  /** The server has told of them since the login: what comes now is new. */
  hasInit = false;
  /** Set by the caller that opens the window: it begins with the first hero. */
  baoBol = false;

  /** The slot that was just filled, 1 to 4; 0 once it was shown. */
  curUpType = 0;
  // What the window shows: the slot whose treasure grows, and the grade and the place of the fragments to combine.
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
  /** The lists stay the same ones. */
  clear(): void {
    this.keep(() => false);
    this.hasInit = false;
  }
  private keep(stays: (treasure: BaoWuVo) => boolean): void {
    this.baowuList.splice(0, Number.POSITIVE_INFINITY, ...this.baowuList.filter(stays));
    this.getFenlBao();
  }

  /** Sorts them, and makes the two other lists anew. */
  getFenlBao(): void {
    this.baowuList.sort(bestFirst);
    const isWorn = ({ belongPid }: BaoWuVo) => belongPid > 0;
    this.onBaowuList.splice(0, Number.POSITIVE_INFINITY, ...this.baowuList.filter(isWorn));
    this.bagBaowuList.splice(0, Number.POSITIVE_INFINITY, ...this.baowuList.filter((baowu) => !isWorn(baowu)));
  }

  getBaoWu(id: number): BaoWuVo | undefined {
    return this.baowuList.find((treasure) => treasure.id === id);
  }
  /** What a hero wears in a slot, 1 to 4. */
  getHeroBaowu(hero: number, slot: number): BaoWuVo | undefined {
    return this.baowuList.find(({ belongPid, position }) => belongPid === hero && position === slot);
  }
  /** What a hero doesn't wear: others may. */
  getOnBaowus(hero: number): BaoWuVo[] {
    return this.baowuList.filter(({ belongPid }) => belongPid !== hero);
  }
  /** How many free treasures of a kind there are. */
  getbaowuNum(kind: number): number {
    return this.bagBaowuList.filter(({ baowuId }) => baowuId === kind).length;
  }

  /** Gives a treasure to a hero, or frees it (0). */
  changeBelong(id: number, hero: number): void {
    const treasure = this.getBaoWu(id);
    if (treasure) treasure.belongPid = hero;
    this.changedHands();
  }
  /** Puts it into a hero's slot. What lay there goes into the bag. */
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

  /** Takes a treasure's new level of enhancing (0) or refining (1). */
  upBaowu(id: number, level: number, kind: 0 | 1): void {
    const treasure = this.getBaoWu(id);
    if (treasure) treasure[kind ? 'castLv' : 'enhanceLv'] = level;
    this[kind ? 'zhuLlvUpdate' : 'lvUpdate']++;
    this.update++;
  }

  /**
   * Whether a hero wears a treasure of that kind. If not, the answer is `orAllWorn` where nothing is left in the bag:
   * then there is nothing to offer.
   */
  hasSameType(hero: number, type: number, orAllWorn = true): boolean {
    const wears = hero > 0 && this.baowuList.some((baowu) => baowu.belongPid === hero && baowu.type === type);
    return wears || (!this.bagBaowuList.length && orAllWorn);
  }

  addAtt(list: Attribute[], pair: Attribute): void {
    addAtt(list, pair);
  }

  /** Fragments of a grade, in the order of their numbers; and those at a place among them, from 1. */
  getChips(quality: number): DebrisVo[] {
    return DebrisDefinition.instance.getChip1(CHIP, quality);
  }
  getDebries(place: number, quality: number): DebrisVo | undefined {
    return this.getChips(quality)[place - 1];
  }

  // Red dots.

  /** Whether the next step of enhancing, or of refining, can be paid. */
  getLvBol(level: number, quality: number): boolean {
    return BagData.instance.canPay(treasureRules.enhancing(level, quality));
  }
  getZhuLvBol(level: number, quality: number): boolean {
    return BagData.instance.canPay(treasureRules.refining(level, quality));
  }

  // Whether something waits in a tab of the window: wearing, enhancing, refining, combining.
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

  /** Whether there is something for an empty slot. */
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
