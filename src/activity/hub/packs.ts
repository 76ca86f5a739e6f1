import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { ServerClock } from '../../core/time/ServerClock';
import { DAY, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { goodsOf, ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { isStepDue, PackRow, packIndex, packState } from '../../widgets/events/PackRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { AwardRender } from '../../widgets/goods/itemCells';
import { moneyText, percentOff } from '../../widgets/goods/price';
import { ActivityData } from './ActivityData';

// Packs for money, and rewards for recharging. Each event is a list of rows below its banner.

export const recordOf = (hall: number) => ActivityData.instance.actList[hall];
export const isClaimed = ({ shop_id, id }: ShopVo): boolean => ActivityData.instance.getState(shop_id, id) === 1;
/** Steps that were claimed stand at the end. */
export const doneLast = (goods: ShopVo[]): ShopVo[] => [...goods].sort((a, b) => +isClaimed(a) - +isClaimed(b));

/** Whether the player has paid for a pack and not claimed it yet. */
export const isPackDue = (hall: number): boolean => goodsOf(hall).some((goods) => packState(goods) === 'due');

/** All packs of the event, in the shop's order. */
export class PackList extends EventPanel<ShopVo> {
  protected picture = 'dailyPacks';
  protected row = PackRow;
  protected rows = (): ShopVo[] => goodsOf(this.hall);
}

/** Words on the banner: “剩余” before the time, and “活动：” before the text. */
export const captions = [1004808 /* 剩余 */, 1004807 /* 活动： */] as const;

class HuoDong4Render extends PackRow {
  protected override hasHeroes = true;
  protected override gift = AwardRender;

  protected override claimOf(goods: ShopVo): Claim {
    return { ...super.claimOf(goods), offer: percentOff(goods) };
  }
}
/** Packs with points for the exchange of the same days. */
export class HuoDong4 extends PackList {
  protected override row: typeof PackRow = HuoDong4Render;
  protected override captions = captions;
  protected override hasStillClock = true;
}

class HuoDong1Render extends PackRow {
  protected override priceOf = moneyText;
  protected override limits = [0, 0] as const;
}

/** Packs of the group that the server has opened. */
export class HuoDong1 extends HuoDong4 {
  protected override picture = 'openingSale';
  protected override row = HuoDong1Render;
  protected override rows = () => ShopDefinition.instance.getShopBuyType1(this.hall, recordOf(this.hall)?.group ?? 0);
}

/** Packs that need a player's level. */
class HuoDong7Render extends PackRow {
  protected override limits = [1005310 /* 今日限购 {0}… */, 1005311 /* 永久限购 {0}… */] as const;
  protected override deeds = { due: 1004844 /* 领取 */, claimed: 1004843 /* 已领取 */ };
  protected override priceOf = moneyText;

  protected override claimOf(goods: ShopVo): Claim {
    const usual = { ...super.claimOf(goods), ware: packIndex(goods) };
    const isLow = RoleData.instance.level < goods.group;
    return isLow ? { ...usual, state: 'closed', buttonPlace: getLanguage(1004860 /* {0}级可… */, goods.group) } : usual;
  }
}

/** The packs that aren't claimed yet. Of the packs for higher levels, only the next one is in the list. */
function levelPacks(): ShopVo[] {
  const all = goodsOf(Halls.levelPacks);
  const left = all.filter((goods) => packState(goods) !== 'claimed');
  const next = left.find(({ group }) => group > RoleData.instance.level);
  const shown = left.filter((goods) => goods === next || goods.group <= RoleData.instance.level);
  return shown.length ? shown : all;
}

/** Whether a level pack is left that the player hasn't claimed. */
export const hasLevelPacks = (): boolean =>
  ActivityData.instance.getActState([Halls.levelPacks]) && !goodsOf(Halls.levelPacks).every(isClaimed);

export class HuoDong7 extends PackList {
  protected override picture = 'levelPacks';
  protected override row = HuoDong7Render;
  protected override rows = levelPacks;
  protected override says = () => {
    const { group = 0 } = levelPacks().at(-1) ?? {};
    return group > RoleData.instance.level ? getLanguage(1004858 /* 主公达到{0}级… */, group) : '';
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleData.instance, ['level'], this.update);
  }
}

export const isRechargeDue = (hall: number): boolean => isStepDue(goodsOf(hall), recordOf(hall)?.payAmount ?? 0);

/** The number of days since a purchase, which was on day 1. 0 before it. */
export function dayOf(hall: number): number {
  const { payTime = 0 } = recordOf(hall) ?? {};
  return payTime && Math.ceil((ServerClock.instance.mvcTime - new Date(payTime * SECOND).setHours(0, 0, 0, 0)) / DAY);
}

/** Whether the gift of a day has come and waits for the player. */
export const isGiftOfDayDue = (gift: ShopVo): boolean =>
  gift.group > 0 && gift.group <= dayOf(gift.shop_id) && !isClaimed(gift);
export const isDayDue = (hall: number): boolean => goodsOf(hall).some(isGiftOfDayDue);
