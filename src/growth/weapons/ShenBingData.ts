import { entriesOf } from '../../config/formats/entries';
import { Functions } from '../../config/functions';
import { isOpen } from '../../core/feature';
import { BindUtil, type ChangeWatcher, Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BagData, isComplete } from '../../player/bag/BagData';
import type { Track } from './rules';
import { levelNames, ShenBingDefinition, type ShenBingVo } from './tables';

type Levels = Record<string, number | undefined>;

/** All weapons as the server sends them: the ids of the awake ones, and the levels by weapon id. */
interface WeaponsReply {
  activeSet?: number[];
  enhanceInfo?: Levels;
  refiningInfo?: Levels;
  starInfo?: Levels;
}

const byPlace = (a: ShenBingVo, b: ShenBingVo): number =>
  Number(b.activeSet ?? 0) - Number(a.activeSet ?? 0) || a.sort - b.sort;

/**
 * The divine weapons. These counters go up:
 * - `update` when the server has sent all weapons,
 * - `jiHuopdate` when one has woken,
 * - `qiangHupdate`, `jingLupdate` and `starupdate` when one was enhanced, refined or has another star,
 * - `texiaoUpdate` when the window should show a light,
 * - `Chaangeupdate` when red dots may have changed.
 */
export class ShenBingData extends Data.with({
  update: 0,
  jiHuopdate: 0,
  qiangHupdate: 0,
  jingLupdate: 0,
  starupdate: 0,
  texiaoUpdate: 0,
  Chaangeupdate: 0,
}) {
  static get instance(): ShenBingData {
    return single(ShenBingData);
  }

  /** The records of the table. Awake weapons come first. */
  shenbingList: ShenBingVo[] = [];
  /** The weapon that is marked in the strip. `shenQiId` is the one that the window shows. */
  shenQiDeId = 0;
  /**
   * The weapon that the player has chosen since the window was opened, or 0. Later answers of the server don't change
   * the choice.
   */
  chosenId = 0;
  shenQiId = 0;
  /** The tab of the window: 0 enhancing, 1 refining, 2 stars. Then the tab of the bag: 0 seals, 1 fragments. */
  anNiu = 0;
  shqanNiu = 0;

  // Red dots. `istrue` is on if one of the others is on, or if fragments can be combined.
  istrue = false;
  isenhanceInfo = false;
  isrefiningInfo = false;
  isstarInfo = false;
  private bagWatch?: ChangeWatcher<BagData, 'update'>;

  /** The weapon that an item wakes. */
  getItem(itemId: number): ShenBingVo | undefined {
    return ShenBingDefinition.instance.getShenBing().find(({ activation }) => {
      const [[, item] = []] = entriesOf(activation);
      return Number(item) === itemId;
    });
  }
  /** The weapon that the window shows when the server has sent all of them. */
  get firstId(): number {
    return this.chosenId || (this.shenbingList[0]?.id ?? 0);
  }
  getshenq(id: number): ShenBingVo | undefined {
    return this.shenbingList.find((weapon) => weapon.id === id);
  }
  /**
   * The weapon after the given one in the list, or before it if `isForward` is 0. At the end of the list, the given
   * one.
   */
  getSHengId(isForward: number, id: number): number | undefined {
    const at = this.shenbingList.findIndex((weapon) => weapon.id === id);
    return at < 0 ? undefined : (this.shenbingList[isForward ? at + 1 : at - 1]?.id ?? id);
  }

  /** Takes all weapons from the server. */
  setWeapons({ activeSet, enhanceInfo, refiningInfo, starInfo }: WeaponsReply): void {
    this.bagWatch ??= BindUtil.bindSetter(this.setNote, BagData.instance, 'update', this);
    this.shenbingList = ShenBingDefinition.instance.getShenBing();
    this.getBossnum(activeSet);
    this.getLeve(enhanceInfo, refiningInfo, starInfo);
    this.setNote();
    this.shenQiId = this.firstId;
    this.update++;
  }
  /** Sets which weapons are awake. Their levels begin at 1. */
  getBossnum(activeSet: number[] = []): void {
    for (const weapon of this.shenbingList) {
      const level = Number(activeSet.includes(weapon.id));
      assign(weapon, { activeSet: level, enhanceInfo: level, refiningInfo: level, starLv: 1 });
    }
  }
  getLeve(enhanceInfo: Levels = {}, refiningInfo: Levels = {}, starInfo: Levels = {}): void {
    for (const weapon of this.shenbingList) {
      weapon.enhanceInfo = enhanceInfo[weapon.id] || weapon.enhanceInfo;
      weapon.refiningInfo = refiningInfo[weapon.id] || weapon.refiningInfo;
      weapon.starLv = starInfo[weapon.id] || weapon.starLv;
    }
    this.shenbingList.sort(byPlace);
  }
  /** Wakes a weapon. It keeps its place in the list until the server sends all weapons again. */
  getjihuonum(id: number): void {
    const weapon = this.getshenq(id);
    if (weapon) assign(weapon, { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 });
  }
  /** Takes the new level of a weapon. */
  getUpdateLeve(id: number, track: Track, level: number): void {
    const weapon = this.getshenq(id);
    if (weapon) weapon[levelNames[track]] = Number(level);
  }

  /** The fragments that can be combined, as lists of one id. `getArr1` tells how often, by the stack's `id`. */
  getArr(): [itemId: number][] {
    return this.complete.map(({ itemId }) => [itemId]);
  }
  getArr1(): Record<number, number> {
    return Object.fromEntries(this.complete.map(({ id, num, requirement }) => [id, Math.floor(num / requirement)]));
  }
  private get complete() {
    return BagData.instance.getdebris(3).filter(isComplete);
  }
  setNote2(): boolean {
    return this.complete.length > 0;
  }

  /** Whether a weapon has a red dot. */
  hasNote(weapon: ShenBingVo): boolean {
    return this.canEnhance(weapon) || this.canAddStar(weapon) || this.canRefine(weapon);
  }
  /** Whether the player can wake or enhance the weapon. */
  canEnhance(weapon: ShenBingVo): boolean {
    if (weapon.enhanceInfo === undefined) return false;
    if (!weapon.activeSet) return BagData.instance.covers(weapon.activation);
    return BagData.instance.canPay(weapon.costOf('enhance'));
  }
  canAddStar(weapon: ShenBingVo): boolean {
    // While the tab of stars is closed, a red dot would lead nowhere.
    return isOpen(Functions.weaponStars) && !!weapon.activeSet && BagData.instance.canPay(weapon.costOf('star'));
  }
  canRefine(weapon: ShenBingVo): boolean {
    return !!weapon.activeSet && BagData.instance.canPay(weapon.costOf('refine'));
  }

  setNote(): void {
    if (!isOpen(Functions.weapons)) return;
    const { shenbingList } = this;
    this.isenhanceInfo = shenbingList.some((weapon) => this.canEnhance(weapon));
    this.isrefiningInfo = shenbingList.some((weapon) => this.canRefine(weapon));
    this.isstarInfo = shenbingList.some((weapon) => this.canAddStar(weapon));
    this.istrue = this.isenhanceInfo || this.isrefiningInfo || this.setNote2() || this.isstarInfo;
    this.Chaangeupdate++;
  }
}
