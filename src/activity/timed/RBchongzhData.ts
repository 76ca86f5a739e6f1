import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { single } from '../../engine/single';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ActivityData } from '../hub/ActivityData';

type Counts = Record<number, number>;

/** A player's progress in a recharge event: how often each step can be claimed, and how often it was claimed. */
interface Recharges {
  open: Counts;
  taken: Counts;
  rmb?: number;
  group?: number;
  endTime?: number;
}

const nothing: Recharges = { open: {}, taken: {} };
const each = (ids: unknown): Counts => Object.fromEntries((Array.isArray(ids) ? ids : []).map((id) => [id, 1]));

/** The recharge events whose steps the server counts itself, by their hall. */
export class RBchongzhData extends Data.with({ update: 0 }) {
  static get instance(): RBchongzhData {
    return single(RBchongzhData);
  }

  private halls: Record<number, Recharges> = {};

  /** Takes the progress from the server. Steps that players reach only once come as lists, the others as counts. */
  setRecharges(
    hall: number,
    open: unknown,
    taken: unknown,
    { rmb, group, endTime }: Pick<Recharges, 'rmb' | 'group' | 'endTime'> = {},
  ): void {
    const isOnce = Array.isArray(open) || Array.isArray(taken);
    this.halls[hall] = {
      open: isOnce ? each(open) : { ...(open as Counts) },
      taken: isOnce ? each(taken) : { ...(taken as Counts) },
      rmb,
      group,
      endTime,
    };
    this.update++;
  }

  of(hall: number): Recharges {
    return this.halls[hall] ?? nothing;
  }

  /** What the player has paid in an event. Some events tell it with their steps, and the others in their record. */
  paid(hall: number): number {
    return this.of(hall).rmb ?? ActivityData.instance.actList[hall]?.rmb ?? 0;
  }

  claimed({ shop_id, id }: ShopVo): void {
    const { open, taken } = (this.halls[shop_id] ??= { open: {}, taken: {} });
    open[id] = Math.max(0, (open[id] ?? 0) - 1);
    taken[id] = (taken[id] ?? 0) + 1;
    this.update++;
  }

  /** Steps of an event. If the server announces the event itself, only one group of steps runs at a time. */
  steps(hall: number): ShopVo[] {
    const { group, endTime } = this.of(hall);
    const all = ShopDefinition.instance.getShopBuyType(hall);
    return endTime === undefined ? all : all.filter((step) => (step.group || 1) === (group || 1));
  }

  /** Whether an event runs that the server announces itself. */
  kaiqiBol(hall: number): boolean {
    return timeLeft(this.of(hall).endTime) > 0;
  }

  /** How often a step can be claimed now. */
  waiting({ shop_id, id, condition, buy_type, buy_number }: ShopVo): number {
    const { open, taken } = this.of(shop_id);
    if (buy_type > 0 && taken[id] >= buy_number) return 0;
    if (shop_id !== Halls.onceForSteps) return open[id] ?? 0;
    return !taken[id] && this.paid(shop_id) >= condition ? 1 : 0;
  }
  isDue(hall: number): boolean {
    return this.steps(hall).some((step) => this.waiting(step) > 0);
  }
}
