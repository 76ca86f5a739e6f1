import { entriesOf } from '../../config/formats/entries';
import { Functions } from '../../config/functions';
import { isRaisedTogether } from '../../config/together';
import { isOpen } from '../../core/feature';
import { BindUtil, type ChangeWatcher, Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { BagData, isComplete } from '../../player/bag/BagData';
import { ShenBingDefinition, type ShenBingVo } from './tables';

type Levels = Record<string, number | undefined>;

/** State of all weapons, as the server tells it: which are awake, and levels by their ids. */
interface WeaponsReply {
  activeSet?: number[];
  enhanceInfo?: Levels;
  refiningInfo?: Levels;
  starInfo?: Levels;
}

/** What of a weapon grows, as the steps are numbered. */
export const Tracks = { enhancing: 1, refining: 2, stars: 3 } as const;
const levels = {
  [Tracks.enhancing]: 'enhanceInfo',
  [Tracks.refining]: 'refiningInfo',
  [Tracks.stars]: 'starLv',
} as const;
export type Track = keyof typeof levels;

const byPlace = (a: ShenBingVo, b: ShenBingVo): number =>
  Number(b.activeSet ?? 0) - Number(a.activeSet ?? 0) || a.sort - b.sort;

/**
 * The divine weapons. A counter goes up with each answer of the server: `update` all weapons, `jiHuopdate` one woke,
 * `qiangHupdate` enhanced, `jingLupdate` refined, `starupdate` has a star more; `texiaoUpdate` calls for a light, and
 * `Chaangeupdate` tells that red dots may have changed.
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

  /** The table's own records, those that are awake first. */
  shenbingList: ShenBingVo[] = [];
  /** The weapon that the window's strip marks, and the one that it shows. */
  shenQiDeId = 0;
  /** A way leads to this one: until the player chooses another, the window shows it. */
  soughtId = 0;
  /** The player's own choice, until the window is opened anew: a late answer doesn't change it. */
  chosenId = 0;
  shenQiId = 0;
  /** Tab of the window: 0 enhancing, 1 refining, 2 stars; and of the bag: 0 seals, 1 fragments. */
  anNiu = 0;
  shqanNiu = 0;

  // Red dots: any of the three that follow, or fragments to combine.
  istrue = false;
  isenhanceInfo = false;
  isrefiningInfo = false;
  isstarInfo = false;
  private bagWatch?: ChangeWatcher<BagData, 'update'>;

  /** The weapon that an item calls. */
  getItem(itemId: number): ShenBingVo | undefined {
    return ShenBingDefinition.instance.getShenBing().find(({ activation }) => {
      const [[, item] = []] = entriesOf(activation);
      return Number(item) === itemId;
    });
  }
  /** The weapon that the window shows when all are told. */
  get firstId(): number {
    return this.chosenId || this.soughtId || (this.shenbingList[0]?.id ?? 0);
  }
  getshenq(id: number): ShenBingVo | undefined {
    return this.shenbingList.find((weapon) => weapon.id === id);
  }
  /** Whether the player knows what weapons are: one is awake. */
  get hasWoken(): boolean {
    return this.shenbingList.some(({ activeSet }) => activeSet);
  }
  /** Whether weapons would wake with the whole team. */
  get canWake(): boolean {
    return this.hasWoken && this.shenbingList.some((one) => !one.activeSet && BagData.instance.covers(one.activation));
  }
  /** The weapon before (0) or behind (1) another one; at the end that one itself. */
  getSHengId(isForward: number, id: number): number | undefined {
    const at = this.shenbingList.findIndex((weapon) => weapon.id === id);
    return at < 0 ? undefined : (this.shenbingList[isForward ? at + 1 : at - 1]?.id ?? id);
  }

  /** Takes everything that the server knows. */
  fill({ activeSet, enhanceInfo, refiningInfo, starInfo }: WeaponsReply): void {
    this.bagWatch ??= BindUtil.bindSetter(this.setNote, BagData.instance, 'update', this);
    this.shenbingList = ShenBingDefinition.instance.getShenBing();
    this.getBossnum(activeSet);
    this.getLeve(enhanceInfo, refiningInfo, starInfo);
    this.setNote();
    this.shenQiId = this.firstId;
    this.update++;
  }
  /** Wakes weapons; their levels begin at 1. */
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
  /** A weapon has woken. It keeps its place until all are asked for again. */
  getjihuonum(id: number): void {
    const weapon = this.getshenq(id);
    if (weapon) assign(weapon, { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 });
  }
  /** Takes a weapon's new level. */
  getUpdateLeve(id: number, kind: Track, level: number): void {
    const weapon = this.getshenq(id);
    if (weapon) weapon[levels[kind]] = Number(level);
  }

  /** Fragments that can be combined: a list of one id for each, and how often, by the fragments' own ids. */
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

  /** Fragments make one that sleeps still. */
  get hasNew(): boolean {
    return this.complete.some(({ reward }) => this.getItem(Number(entriesOf(reward)[0]?.[1]))?.activeSet === 0);
  }

  /** Red dot of a weapon: any of the three that follow. */
  hasNote(weapon: ShenBingVo): boolean {
    return this.canEnhance(weapon) || this.canAddStar(weapon) || this.canRefine(weapon);
  }
  /** Whether the weapon can be called, or enhanced. */
  canEnhance(weapon: ShenBingVo): boolean {
    if (weapon.enhanceInfo === undefined) return false;
    if (!weapon.activeSet) return !(isRaisedTogether() && this.hasWoken) && BagData.instance.covers(weapon.activation);
    return !isRaisedTogether() && BagData.instance.canPay(weapon.costOf('enhance'));
  }
  canAddStar(weapon: ShenBingVo): boolean {
    // The red dot would lead nowhere while the tab is closed.
    return isOpen(Functions.weaponStars) && !!weapon.activeSet && BagData.instance.canPay(weapon.costOf('star'));
  }
  canRefine(weapon: ShenBingVo): boolean {
    return !!weapon.activeSet && !isRaisedTogether() && BagData.instance.canPay(weapon.costOf('refine'));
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
