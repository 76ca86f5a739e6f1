/*
 * Shows the packs of the daily gifts offer under one tab per day, and lets the player buy a pack
 * or claim one that waits. Rows join the pack definitions from ShopDefinition with the player's
 * counts and states in ActivityData. The day in view is kept in mvcAniu: choose writes it, and
 * update copies it back to the strip. A claim goes out as ActivityDrawEvent2.
 */
import { Halls } from '../../config/halls';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { countDays } from '../../core/time/countdown';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { dayTab, EventPanel } from '../../widgets/events/EventPanel';
import { order } from '../../widgets/events/PackRow';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { limitText, moneyText } from '../../widgets/goods/price';
import { ActivityData } from './ActivityData';
import { ActivityDrawEvent2 } from './ActivityEvents';

/**
 * Looked up anew on each call, because setOffer replaces the whole object and close sets it to
 * undefined.
 */
const offer = () => ActivityData.instance.actList2[Halls.dailyGifts];
const isWaiting = ({ id }: ShopVo): boolean => offer()?.buy?.[id] === 1;
export const isGiftDue = (): boolean => ShopDefinition.instance.getShopBuyType(Halls.dailyGifts).some(isWaiting);

class Gift extends ClaimRow<ShopVo> {
  protected claimOf(pack: ShopVo): Claim {
    const { id: goodsId, shop_id: shopId, name, reward, rmb, buy_type, buy_number } = pack;
    const bought = offer()?.limitNum?.[goodsId] ?? 0;
    // “今日限购 {0}/{1}” “限购 {0}/{1}”
    const usual = { text: name, rewards: reward, limit: limitText(pack, bought, [1004649, 1004648]) };
    // Must come before the sold-out test: with buy_number 1, bought 1 and buy state 1, the pack
    // would otherwise read as sold out and couldn't be claimed.
    if (isWaiting(pack)) {
      const press = () => MvcEventDispatcher.dispatch(CORE, new ActivityDrawEvent2({ shopId, goodsId }));
      return { ...usual, state: 'due', buttonPlace: 1006001 /* 领取 */, press };
    }
    // A pack whose buy_type is 0 has no limit here, however often it was bought.
    if (buy_type && bought >= buy_number) return { ...usual, state: 'claimed', buttonPlace: 1004627 /* 已售罄 */ };
    return { ...usual, state: 'open', rmb, buttonPlace: moneyText(rmb), press: () => order(pack) };
  }
}

/** Packs for each day since the offer began. Players can still buy those of earlier days. */
export class Active6 extends EventPanel<ShopVo> {
  protected picture = 'dailyPacks';
  protected override captions = [1004628 /* 剩余 */] as const;
  protected row = Gift;
  protected override choices = () => {
    const days = new Set(ShopDefinition.instance.getShopBuyType(Halls.dailyGifts).map(({ group }) => group));
    // mvcDay is 0 until the server has sent a day, which then counts as day 1.
    return [...days].map((day) => dayTab(day, Math.max(1, ActivityData.instance.mvcDay)));
  };
  protected rows = () => ShopDefinition.instance.getShopBuyType1(Halls.dailyGifts, this.strip.curIdx);

  override show(hall?: number): void {
    ActivityData.instance.chooseDay();
    super.show(hall);
  }

  protected override choose(day: number): void {
    // Stored because update sets the strip from mvcAniu; without it the next update would jump
    // back to the former day.
    ActivityData.instance.mvcAniu = day;
    super.choose(day);
  }

  protected override update(): void {
    // rows filters by curIdx, which holds a day number and not a position, so it is set before the
    // inherited update.
    this.strip.curIdx = ActivityData.instance.mvcAniu;
    super.update();
    this.timeGround.visible = true;
    countDays(this.time, offer()?.endTime);
    const waiting = ShopDefinition.instance.getShopBuyType(Halls.dailyGifts).filter(isWaiting);
    // Tabs without a waiting pack get false, which takes back a mark from before the claim.
    for (const day of this.strip.cells) day.show(waiting.some(({ group }) => group === day.data.idx));
  }
}
