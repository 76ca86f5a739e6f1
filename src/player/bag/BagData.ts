import { entriesOf } from '../../config/formats/entries';
import type { Cost } from '../../config/growth';
import { Items } from '../../config/items';
import { DebrisDefinition, type DebrisVo } from '../../config/tables/DebrisDefinition';
import { ItemDefinition, type ItemVo } from '../../config/tables/ItemDefinition';
import type { ResourceChange } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { RoleData } from '../RoleData';
import { BLUEPRINT, CHOICE, PLAIN, REALM, USABLE } from './rules';

/** A stack as the server sends it. `id` is the stack's own, and `bagType` is 1 for items and 2 for fragments. */
export interface Stack {
  id: number;
  itemId: number;
  num: number;
  bagType: number;
}
export type HeldItem = ItemVo & Stack;
export type HeldDebris = DebrisVo & Stack;

/** How many things fit on each page of the bag. It is shown, not enforced. */
export const CAPACITY = 400;

/**
 * Whether an item belongs to divine weapons, which have a bag of their own. No bag shows the last four of these items.
 */
const ofWeapon = ({ itemId }: ItemVo): boolean => itemId >= Items.firstSeal && itemId <= Items.weaponSoul;
const views: ((item: ItemVo) => boolean)[] = [
  (item) => !ofWeapon(item) && item.lbtype !== REALM,
  ({ itemId }) => itemId >= Items.firstSeal && itemId <= Items.lastSeal,
  (item) => !ofWeapon(item) && item.lbtype === BLUEPRINT,
  (item) => !ofWeapon(item) && item.lbtype === REALM,
];
/** Kinds of fragment by view. */
const debrisViews = [[1, 2, 3], [4], [5], [6]];

/** Items and fragments that the player holds. `Chaangeupdate` goes up when red dots may have changed. */
export class BagData extends Data.with({ update: 0, Chaangeupdate: 0 }) {
  static get instance(): BagData {
    return single(BagData);
  }

  itemList: HeldItem[] = [];
  debrisList: HeldDebris[] = [];

  // Red dots: whether there are items to use, whether there are fragments to combine, and whether there is either.
  itemTure = false;
  chipTure = false;
  isTure = false;

  /**
   * For a box whose contents players choose: how many rewards they choose in all, and how many they have chosen of
   * each, by the reward's place in the box.
   */
  xuanzhongMax = 0;
  xuanzhongNums: Record<number, number> = {};

  override get update(): number {
    return super.update;
  }
  override set update(count: number) {
    this.itemList.sort(byUse);
    this.debrisList.sort(byNeed);
    super.update = count;
  }

  getCount(itemId: number): number {
    return countIn(this.itemList, itemId);
  }
  getDebrisCount(itemId: number): number {
    return countIn(this.debrisList, itemId);
  }
  getdebris1(itemId: number): HeldDebris | undefined {
    return this.debrisList.find((chip) => chip.itemId === itemId);
  }

  /** Whether the player can pay the first entry of a price `times` times. */
  covers(price: string | undefined, times = 1): boolean {
    const [coding, id, count] = entriesOf(price)[0] ?? [];
    if (!coding) return false;
    const held = coding === 'item' ? this.getCount(Number(id)) : (RoleData.instance as Record<string, any>)[coding];
    return held >= Number(count) * times;
  }

  canPay({ price, times }: Cost): boolean {
    return this.covers(price, times);
  }

  /** Items by view: 0 the bag's window, 1 divine weapons, 2 materials of the forge, 3 the secret realm. */
  getitem(view: number): HeldItem[] {
    return this.itemList.filter(views[view]).sort(byUse);
  }
  /** Fragments by view: 0 the bag's window, 1 treasures, 2 pets, 3 divine weapons. */
  getdebris(view: number): HeldDebris[] {
    return this.debrisList.filter(({ chiptype }) => debrisViews[view]?.includes(chiptype)).sort(byNeed);
  }
  /** The fragments that can be combined, as lists of one id. */
  getArr(): [itemId: number][] {
    return this.getdebris(0)
      .filter(isComplete)
      .map(({ itemId }) => [itemId]);
  }

  /** How many rewards the player may still choose. With `index`, how many of the reward at that place. */
  getSelMax(index = -1): number {
    const chosen = Object.entries(this.xuanzhongNums).filter(([place]) => Number(place) !== index);
    return this.xuanzhongMax - chosen.reduce((sum, [, count]) => sum + count, 0);
  }

  /** Replaces the content of the bag. */
  setStacks(stacks: Stack[]): void {
    this.itemList.length = this.debrisList.length = 0;
    for (const stack of stacks) this.put(stack);
    this.setNote();
    this.update++;
  }

  /** Takes the new total of an item or fragment. The caller raises `update` once, after the last change. */
  changeBag({ type, pid, itemId, number: num }: ResourceChange): void {
    const id = Number(pid);
    if (type === 'item') this.put({ id, itemId, num, bagType: 1 });
    else if (type === 'chip') this.put({ id, itemId, num, bagType: 2 });
    this.setNote();
  }

  private put(stack: Stack): void {
    if (stack.bagType === 1) putInto(this.itemList, stack, ItemDefinition.instance);
    else if (stack.bagType === 2) putInto(this.debrisList, stack, DebrisDefinition.instance);
  }

  setNote(): void {
    this.itemTure = this.itemList.some(({ lbtype }) => lbtype === USABLE);
    this.chipTure = this.getdebris(0).some(isComplete);
    this.isTure = this.itemTure || this.chipTure;
    RoleData.instance.noteChange++;
    this.Chaangeupdate++;
  }
}

/**
 * The requests that use things from the bag. `update` goes up with each that the server accepts, `refusals` with each
 * that it refuses.
 */
export class BagUseData extends Data.with({ update: 0, refusals: 0 }) {
  static get instance(): BagUseData {
    return single(BagUseData);
  }

  /** The `itemId` of the item or fragment that is being used, or 0. The caller sets it before the request. */
  heChenId = 0;

  /** How often each kind of fragment can be combined, by the stack's `id`. */
  getArr(): Record<number, number> {
    const chips = BagData.instance.getdebris(0).filter(isComplete);
    return Object.fromEntries(chips.map(({ id, num, requirement }) => [id, Math.floor(num / requirement)]));
  }
}

const countIn = (list: (HeldItem | HeldDebris)[], itemId: number): number =>
  list.find((held) => held.itemId === itemId)?.num ?? 0;

/** Whether there is enough to combine. */
export const isComplete = ({ num, requirement }: DebrisVo): boolean => requirement > 0 && num >= requirement;

/** Puts the stack into the list, or replaces the one that is there. A stack that is used up leaves the list. */
function putInto<R extends ItemVo | DebrisVo>(
  list: (R & Stack)[],
  stack: Stack,
  table: { getVo(id: number): R },
): void {
  const at = list.findIndex(({ id }) => id === stack.id);
  if (at < 0) {
    if (stack.num > 0) list.push(Object.assign(table.getVo(stack.itemId), stack));
  } else if (stack.num === 0) list.splice(at, 1);
  else list[at].num = stack.num;
}

/** The order of items by type: things to use come first, materials of the forge last. */
const order = [USABLE, CHOICE, 6, 7, 8, 9, 2, REALM, PLAIN, BLUEPRINT];
const placeOf = ({ lbtype }: ItemVo): number => (lbtype === CHOICE ? 0 : order.indexOf(lbtype));

function byUse(a: ItemVo, b: ItemVo): number {
  const areBoth = (kind: number) => a.lbtype === kind && b.lbtype === kind;
  return (
    placeOf(a) - placeOf(b) ||
    (areBoth(BLUEPRINT) ? b.e_stage - a.e_stage || a.e_type - b.e_type : 0) ||
    b.quality - a.quality ||
    (areBoth(CHOICE) ? a.e_stage - b.e_stage : 0) ||
    a.itemId - b.itemId
  );
}

const byNeed = (a: DebrisVo, b: DebrisVo): number =>
  Number(isComplete(b)) - Number(isComplete(a)) || b.quality - a.quality || a.chiptype - b.chiptype;
