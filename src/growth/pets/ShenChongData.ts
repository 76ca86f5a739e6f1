import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { entriesOf } from '../../config/formats/entries';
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
  ShenChongSkillDefinition,
  type ShenChongVo,
} from './tables';

const isMain = (key: string): boolean => MAIN.some((main) => main === key);
const isPercent = (key: string): boolean => MAIN.some((main) => key === `${main}_percent`);

const byGrade = (a: ShenChongVo, b: ShenChongVo): number => b.quality - a.quality || a.itemId - b.itemId;

/** What a pet grows in. */
export const PetSteps = { level: 1, cultivation: 2 } as const;
type PetStep = (typeof PetSteps)[keyof typeof PetSteps];

/**
 * The player's pets. Counters: `update` they have changed; `lvUpdate`, `peiyUpdate` one has a level or a step of cultivation
 * more; `jinupdate` it has learnt or kept skills, `jinupdate1` locked some; `bagchange` a link to another screen was followed.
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
  /** Pets in the bag of pets: they join the player, or raise one of their kind. */
  shenChBagList: ShenChongVo[] = [];

  /** Tab of the bag of pets: 0 pets, 1 fragments. */
  anNiu = 0;
  /**
   * State of the pets' window: its tab (0 level, 1 cultivation, 2 skills), the group shown, and the pet's place in it.
   */
  anNiu1 = 0;
  anNiu2 = 1;
  anNiu3 = 1;
  /** The pet that the window shows; the one whose skills have just changed, and how: 0 locks, 1 learnt, 2 kept. */
  shenVo?: ShenChongVo;
  shenchId = 0;
  jinType = 0;
  /** Whether all fragments are being combined, one kind after another. */
  chipBol = false;

  getShenchong(itemId: number): ShenChongVo | undefined {
    return this.shenChList.find((pet) => pet.itemId === itemId);
  }
  getCount(itemId: number): number {
    return this.shenChBagList.find((pet) => pet.itemId === itemId)?.num ?? 0;
  }
  /** How many of a kind there are now in the bag. */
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
   * What a pet gains: first what counts in a fight by itself, then the rest. Of another player's pet it takes that player's
   * company.
   */
  getZdl(pet: ShenChongVo, company = this.shenChList): [flat: Attribute[], other: Attribute[]] {
    const { level, quality, enhance, skillInfo, group } = pet;
    const evolved = Math.floor(enhance / 10) * 10;
    const gains = [
      ShenChongLvDefinition.instance.find(level, quality)?.effect,
      ShenChongPeiYuDefinition.instance.find(quality, enhance)?.effect,
      evolved ? ShenChongPeiYuDefinition.instance.find(quality, evolved)?.evolve_effect : '',
      ...skillInfo.split(';').map((skill) => ShenChongSkillDefinition.instance.find(skill)?.effect),
      ShenChongGuWuDefinition.instance.find(this.getGuWulv(group, company))?.inspire,
    ];
    const all = gains.flatMap(getAttributesArray).reduce<Attribute[]>(addAtt, []);
    const flat = all.filter(([key]) => isMain(key));
    for (const [key, value] of all.filter(([key]) => isPercent(key))) {
      const raised = flat.find(([whole]) => `${whole}_percent` === key);
      if (raised) raised[1] = Math.ceil((raised[1] * (10_000 + value)) / 10_000);
      else flat.push([key, value]);
    }
    return [flat, all.filter(([key]) => !isMain(key) && !isPercent(key))];
  }

  /** How far a group is inspired: the steps that all of its pets have reached, 0 while one is missing. */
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
  /** How many groups are complete. */
  getNum(company = this.shenChList): number {
    const table = ShenChongDefinition.instance;
    const isThere = ({ itemId }: ShenChongVo) => company.some((pet) => pet.itemId === itemId);
    return table.getGroup().filter(([group]) => table.getType(group).every(isThere)).length;
  }

  /** How far pets of a grade can come: in level or in cultivation. */
  getLv(kind: PetStep, quality: number): number {
    const last =
      kind === PetSteps.level
        ? ShenChongLvDefinition.instance.rows.find((row) => row.quality === quality && row.max_level === 1)?.level
        : ShenChongPeiYuDefinition.instance.rows.find((row) => row.quality === quality && row.max_cultivate === 1)
            ?.cultivate;
    return last ?? 1;
  }

  // Red dots.

  /** Whether there are enough of its kind for the pet's next level. */
  getLvBol({ level, quality, itemId }: ShenChongVo): boolean {
    const { times = Number.POSITIVE_INFINITY } = petRules.level(itemId, quality, level);
    return this.getCount(itemId) >= times;
  }
  getPeiyuBol(pet: ShenChongVo): boolean {
    return BagData.instance.canPay(petRules.cultivation(pet.quality, pet));
  }

  /** Fragments combine, a pet can join, or one can grow. */
  setNote(): boolean {
    const isOpenTo = ([group]: [number, ...unknown[]]) =>
      this.setNote1(PetSteps.level, group) || this.setNote1(PetSteps.cultivation, group) || this.setNote3(group);
    return this.setNote2() || ShenChongDefinition.instance.getGroup().some(isOpenTo);
  }
  /** A pet of the group can have a level or a step of cultivation more. */
  setNote1(kind: PetStep, group: number): boolean {
    return this.shenChList.some(
      (pet) => pet.group === group && (kind === PetSteps.level ? this.getLvBol(pet) : this.getPeiyuBol(pet)),
    );
  }
  /** Fragments can be combined. */
  setNote2(): boolean {
    return this.getArr().length > 0;
  }
  /** A pet of the group can join the player. */
  setNote3(group: number): boolean {
    return ShenChongDefinition.instance
      .getType(group)
      .some(({ itemId }) => !this.getShenchong(itemId) && this.getCount(itemId) > 0);
  }
  /** Fragments make one that the player hasn't met. */
  get hasNew(): boolean {
    return this.complete.some(({ reward }) => !this.getShenchong(Number(entriesOf(reward)[0]?.[1])));
  }
  /** Fragments that can be combined: a list of one id for each. */
  getArr(): [itemId: number][] {
    return this.complete.map(({ itemId }) => [itemId]);
  }
  private get complete() {
    return BagData.instance.getdebris(2).filter(isComplete);
  }

  // What the server has done.

  getjihuonum(itemId: number): void {
    const pet = this.getShenchong(itemId) ?? ShenChongDefinition.instance.getVo(itemId);
    if (!this.shenChList.includes(pet)) this.shenChList.push(pet);
    assign(pet, { level: 1, enhance: 0 });
  }
  /** The pet has learnt skills, which wait to be kept. */
  getjihuonum1(itemId: number, skills = ''): void {
    const pet = this.getShenchong(itemId);
    if (pet) pet.newSkillInfo = skills;
  }
  /** Takes over the skills that the player has kept. */
  getjihuonum2(itemId: number): void {
    const pet = this.getShenchong(itemId);
    if (pet) assign(pet, { skillInfo: pet.newSkillInfo, newSkillInfo: '' });
  }
  /** Places whose skill stays. */
  getjihuonum3(itemId: number, locks: number[]): void {
    const pet = this.getShenchong(itemId);
    if (pet) pet.lockInfo = locks.filter((place) => place >= 0).join(';');
  }
  /** A pet has a level or a step of cultivation more. */
  getBaoWu(itemId: number, kind: PetStep, steps: number): void {
    const pet = this.getShenchong(itemId);
    if (pet) pet[kind === PetSteps.level ? 'level' : 'enhance'] += steps;
    SoundManager.instance.play('lv_mp3');
    if (kind === PetSteps.level) this.lvUpdate++;
    else this.peiyUpdate++;
    this.update++;
  }
}
