import type { Attribute } from '../../config/formats/attributes';
import { MAIN } from '../../config/growth';
import { Data } from '../../core/mvc/data';
import { SoundManager } from '../../core/sound/SoundManager';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BagData, isComplete } from '../../player/bag/BagData';
import {
  petRules,
  ShenChongDefinition,
  ShenChongGuWuDefinition,
  ShenChongLvDefinition,
  ShenChongPeiYuDefinition,
  type ShenChongVo,
} from './tables';

const isPlain = ([key]: Attribute): boolean => MAIN.some((main) => key === main || key === `${main}_percent`);

const byGrade = (a: ShenChongVo, b: ShenChongVo): number => b.quality - a.quality || a.itemId - b.itemId;

/** The two ways in which pets grow. */
export const PetSteps = { level: 1, cultivation: 2 } as const;
type PetStep = (typeof PetSteps)[keyof typeof PetSteps];

/**
 * The player's pets. These counters go up:
 * - `update` when the pets have changed,
 * - `lvUpdate` when one has reached another level,
 * - `peiyUpdate` when one was cultivated,
 * - `jinupdate` when one has learnt skills or kept them,
 * - `jinupdate1` when skills were locked,
 * - `bagchange` when a link has led to another window.
 */
export class ShenChongData extends Data.with({
  update: 0,
  lvUpdate: 0,
  peiyUpdate: 0,
  jinupdate: 0,
  jinupdate1: 0,
  bagchange: 0,
}) {
  static get instance(): ShenChongData {
    return single(ShenChongData);
  }

  /** The player's pets. */
  shenChList: ShenChongVo[] = [];
  /** Pets in the bag. One can join the player, or raise the level of the same kind of pet. */
  shenChBagList: ShenChongVo[] = [];

  /** Tab of the bag of pets: 0 pets, 1 fragments. */
  anNiu = 0;
  /**
   * What the pets' window shows: the tab (0 levels, 1 cultivation, 2 skills), the group, and the place of the pet in
   * that group.
   */
  anNiu1 = 0;
  anNiu2 = 1;
  anNiu3 = 1;
  /**
   * The pet that the window shows. Then the pet whose skills have just changed, and what has happened to them: 0
   * locked, 1 learnt, 2 kept.
   */
  shenVo?: ShenChongVo;
  shenchId = 0;
  jinType = 0;
  /** Whether the fragments of all kinds are being combined, one kind after another. */
  chipBol = false;

  getShenchong(itemId: number): ShenChongVo | undefined {
    return this.shenChList.find((pet) => pet.itemId === itemId);
  }
  getCount(itemId: number): number {
    return this.shenChBagList.find((pet) => pet.itemId === itemId)?.num ?? 0;
  }
  /** Takes the new number of pets of a kind in the bag. */
  addList(pet: ShenChongVo): void {
    const bag = this.shenChBagList;
    const at = bag.findIndex(({ itemId }) => itemId === pet.itemId);
    if (at < 0) {
      if (pet.num > 0) bag.push(pet);
      bag.sort(byGrade);
    } else if (pet.num > 0) bag[at].num = pet.num;
    else bag.splice(at, 1);
  }

  /**
   * What a pet gives: plain values first, and then all others. `company` is the list of all pets of the same player.
   */
  getZdl(pet: ShenChongVo, company = this.shenChList): [flat: Attribute[], other: Attribute[]] {
    const inspired = this.getGuWulv(pet.group, company);
    const gains = Object.entries(petRules.gains(pet.quality, pet, pet.skillInfo.split(';'), inspired));
    return [gains.filter(isPlain), gains.filter((gain) => !isPlain(gain))];
  }

  /** The level of inspiration of a group: the step that all its pets have reached, or 0 while one is missing. */
  getGuWulv(group: number, company = this.shenChList): number {
    const members = ShenChongDefinition.instance
      .getType(group)
      .map(({ itemId }) => company.find((pet) => pet.itemId === itemId));
    return members.every((pet) => pet !== undefined) ? this.getGulv(members) : 0;
  }
  getGulv(pets: ShenChongVo[]): number {
    return ShenChongGuWuDefinition.instance.rows.filter((step) => pets.every(({ level }) => level >= step.level))
      .length;
  }
  /** The number of complete groups. */
  getNum(company = this.shenChList): number {
    const table = ShenChongDefinition.instance;
    const isThere = ({ itemId }: ShenChongVo) => company.some((pet) => pet.itemId === itemId);
    return table.getGroup().filter(([group]) => table.getType(group).every(isThere)).length;
  }

  /** The highest level, or the last step of cultivation, for pets of a grade. */
  getLv(kind: PetStep, quality: number): number {
    const last =
      kind === PetSteps.level
        ? ShenChongLvDefinition.instance.rows.find((row) => row.quality === quality && row.max_level === 1)?.level
        : ShenChongPeiYuDefinition.instance.rows.find((row) => row.quality === quality && row.max_cultivate === 1)
            ?.cultivate;
    return last ?? 1;
  }

  // Red dots.

  /** Whether the player has enough pets of the same kind for the next level. */
  getLvBol({ level, quality, itemId }: ShenChongVo): boolean {
    const { times = Number.POSITIVE_INFINITY } = petRules.level(itemId, quality, level);
    return this.getCount(itemId) >= times;
  }
  getPeiyuBol(pet: ShenChongVo): boolean {
    return BagData.instance.canPay(petRules.cultivation(pet.quality, pet));
  }

  /** Whether fragments can be combined, or a pet can join or grow. */
  setNote(): boolean {
    const isOpenTo = ([group]: [number, ...unknown[]]) =>
      this.setNote1(PetSteps.level, group) || this.setNote1(PetSteps.cultivation, group) || this.setNote3(group);
    return this.setNote2() || ShenChongDefinition.instance.getGroup().some(isOpenTo);
  }
  /** Whether a pet of the group can take the next step. */
  setNote1(kind: PetStep, group: number): boolean {
    return this.shenChList.some(
      (pet) => pet.group === group && (kind === PetSteps.level ? this.getLvBol(pet) : this.getPeiyuBol(pet)),
    );
  }
  /** Whether fragments can be combined. */
  setNote2(): boolean {
    return this.getArr().length > 0;
  }
  /** Whether a new pet of the group can join the player. */
  setNote3(group: number): boolean {
    return ShenChongDefinition.instance
      .getType(group)
      .some(({ itemId }) => !this.getShenchong(itemId) && this.getCount(itemId) > 0);
  }
  /** The fragments that can be combined, as lists of one id. */
  getArr(): [itemId: number][] {
    return this.complete.map(({ itemId }) => [itemId]);
  }
  private get complete() {
    return BagData.instance.getdebris(2).filter(isComplete);
  }

  // Answers of the server.

  /** The pet is active from now on. */
  getjihuonum(itemId: number): void {
    const pet = this.getShenchong(itemId) ?? ShenChongDefinition.instance.getVo(itemId);
    if (!this.shenChList.includes(pet)) this.shenChList.push(pet);
    assign(pet, { level: 1, enhance: 0 });
  }
  /** The pet has learnt skills. They replace the old ones only if the player keeps them. */
  getjihuonum1(itemId: number, skills = ''): void {
    const pet = this.getShenchong(itemId);
    if (pet) pet.newSkillInfo = skills;
  }
  /** The player keeps the new skills. */
  getjihuonum2(itemId: number): void {
    const pet = this.getShenchong(itemId);
    if (pet) assign(pet, { skillInfo: pet.newSkillInfo, newSkillInfo: '' });
  }
  /** Sets the places whose skills are locked. */
  getjihuonum3(itemId: number, locks: number[]): void {
    const pet = this.getShenchong(itemId);
    if (pet) pet.lockInfo = locks.filter((place) => place >= 0).join(';');
  }
  /** Raises a pet by a level or a step of cultivation. */
  getBaoWu(itemId: number, kind: PetStep): void {
    const pet = this.getShenchong(itemId);
    if (pet) pet[kind === PetSteps.level ? 'level' : 'enhance']++;
    SoundManager.instance.play('lv_mp3');
    if (kind === PetSteps.level) this.lvUpdate++;
    else this.peiyUpdate++;
    this.update++;
  }
}
