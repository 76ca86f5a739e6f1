import { ActivityData } from '../../activity/hub/ActivityData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { Main } from '../../core/startup/Main';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { ShopData, type ShopGoods } from '../ShopData';
import { ShopDefinition, type ShopVo } from '../tables';
import { VipData } from '../vip/VipData';
import { SHORT } from './rules';

/** Numbers of the tabs. Curiosities can have several, from 7 on. */
export const TABS = { cabinet: 5, curiosities: 7, treasures: 10, heroes: 11 };

/** From this many hero points on, there is a red dot, as these points buy something. */
export const ENOUGH_POINTS = 50;

/**
 * The mystery shop. These counters go up:
 * - `update` when the number of refreshes has changed,
 * - `refreshed` when the shop was refreshed,
 * - `roleupdate` when the draw of heroes has changed,
 * - `roleupdate1` when that draw begins or ends,
 * - `shoPupdate` when the treasures on sale have changed.
 */
export class ShenMiShopData extends Data.with({
  update: 0,
  refreshed: 0,
  roleupdate: 0,
  roleupdate1: 0,
  shoPupdate: 0,
}) {
  static get instance(): ShenMiShopData {
    return single(ShenMiShopData);
  }

  /** The group of the cabinet's goods that is on sale. */
  groupId = 5;
  /** The goods with the featured hero, the draws that count towards that hero, and when another hero is featured. */
  heroId = 0;
  roleNum = 0;
  updateTime = 0;
  /** The hero and the treasure that the panel shows. */
  anNiu = 0;
  anNiu1 = 0;

  /** Whether treasures are on sale. `getBol1` tells whether heroes can be drawn. */
  getBol(): boolean {
    return (
      this.isOn(Halls.treasures, Functions.mysterySale) &&
      ShopDefinition.instance.getShopBuyType(Halls.treasures).some(isOnSale)
    );
  }
  getBol1(): boolean {
    return (
      this.isOn(Halls.mysteryHeroes, Functions.mysteryHeroes) &&
      timeLeft(ActivityData.instance.actList[Halls.mysteryHeroes]?.endTime) > 0
    );
  }
  private isOn(shop: number, fun: number): boolean {
    const { actList } = ActivityData.instance;
    return !!actList[shop] && !!ServerClock.instance.mvcTime && !ActivityData.instance.getState1(shop) && isOpen(fun);
  }

  /** Leaves the treasures that are on sale now. */
  getList<G extends { group: number }>(all: G[]): G[] {
    return this.isOn(Halls.treasures, Functions.mysterySale)
      ? all.filter((goods) => isOnSale(goods as G & ShopVo))
      : all;
  }
  /** The curiosities of a tab. */
  getlist(tab: number): ShopGoods[] {
    return this.curiosities.filter((goods) => goods.tab === tab - TABS.curiosities + 1);
  }
  get curiosities(): ShopGoods[] {
    return ShopData.instance.shopLists[Halls.curiosities] ?? [];
  }

  /** The tabs that are on offer now, in their order. */
  get tabs(): number[] {
    const tabs = [...new Set(this.curiosities.map(({ tab }) => tab).filter(Boolean))];
    return [
      ...(this.getBol1() ? [TABS.heroes] : []),
      ...(this.getBol() ? [TABS.treasures] : []),
      ...tabs.map((tab) => tab + TABS.curiosities - 1),
      ...(isOpen(Functions.mysteryCabinet) ? [TABS.cabinet] : []),
    ];
  }

  /** Whether the shop can be refreshed at all. Some channels do without that. */
  get canRefresh(): boolean {
    return Main.showGold && !Main.is_nak;
  }

  /**
   * Red dots: for a free refresh, and for each tab. Treasures and heroes have one until the player has looked at them
   * today, and heroes also while points are left that buy something.
   */
  get hasRefresh(): boolean {
    return this.canRefresh && VipData.instance.getLastTime(Attempts.mysteryShop) > 0;
  }
  noteOf(tab: number): boolean {
    const {
      [MarksOfDay.treasureSale]: hasGoods,
      [MarksOfDay.mysteryHeroes]: hasHeroes,
      hero_point,
    } = RoleData.instance;
    if (tab === TABS.treasures) return hasGoods && this.getBol();
    if (tab === TABS.heroes) return this.getBol1() && (hasHeroes || hero_point >= ENOUGH_POINTS);
    return this.hasRefresh;
  }
}

function isOnSale({ id, sell_type }: ShopVo): boolean {
  const sale = ActivityData.instance.actList[Halls.treasures];
  return !!sale?.swid?.includes(id) && (sell_type !== SHORT || timeLeft(sale.swTime?.[id]) > 0);
}
