/*
 * Builds three event panels without an end date: gifts for levels, gifts for recharging, and goods
 * sold for gold. The gift rows compare the player's progress with the condition of the gift and
 * look up its id in the hall record, and a press dispatches the matching claim event. The level
 * row reuses the recharging row and replaces only where progress comes from, which event is sent
 * and what an unreached gift says. The gold rows build on the sale row and add VIP levels and a
 * usual price.
 */
import { getRewards } from '../../config/formats/rewards';
import { Limits } from '../../config/shops';
import { UI_ID_WUXIANHAOL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { stopCountdown } from '../../core/time/countdown';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { Image } from '../../engine/image';
import { image } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { EventPanel } from '../../widgets/events/EventPanel';
import { packIndex } from '../../widgets/events/PackRow';
import { RechargePanel } from '../../widgets/events/RechargePanel';
import { SalePanel, SaleRow } from '../../widgets/events/SaleRow';
import { CLAIM_ROW, type Claim, ClaimRow, claimRow } from '../../widgets/goods/ClaimRow';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { oldPrice } from '../../widgets/goods/OldPrice';
import { limitText } from '../../widgets/goods/price';
import { hallRecord } from './PackCommands';
import { WuxianHaolEvent, WuxianHaolEvent1 } from './PackEvents';

// Gifts without an end: for each level, and for recharging. Other things are sold for gold.

/** Whether the player can claim a gift. */
export const isGiftOpen = (hall: number): boolean => {
  const { cAwards = [], awards = [] } = hallRecord(hall) ?? {};
  // Compares counts, not ids: three entries in cAwards and two in awards mean that one gift is
  // open. This holds as long as claimed gifts stay in cAwards. Without a record both are empty and
  // the answer is false.
  return cAwards.length > awards.length;
};

const claimForLevel = (num: number): void =>
  MvcEventDispatcher.dispatch(UI_ID_WUXIANHAOL, new WuxianHaolEvent({ num }));
const claimForMoney = (num: number): void =>
  MvcEventDispatcher.dispatch(UI_ID_WUXIANHAOL, new WuxianHaolEvent1({ num }));

/** Shows that there is no end. */
function showForEver({ time0, time, timeGround }: Record<'time0' | 'time', Label> & { timeGround: Image }): void {
  // The countdown has to stop first, or its next tick would write over the fixed text.
  stopCountdown(time);
  timeGround.visible = true;
  time0.text = getLanguage(1004650 /* 期限 */);
  time.text = getLanguage(1004651 /* 不限 */);
}

class MoneyGift extends ClaimRow<ShopVo> {
  /**
   * These three members are what a subclass replaces. claimOf reaches them through `this`, so its
   * own logic stays the same for levels and money.
   */
  protected reached = ({ shop_id }: ShopVo): number => hallRecord(shop_id)?.rmb ?? 0;
  protected take = claimForMoney;
  /** The text of a gift that isn't reached. */
  protected early = (_: ShopVo): string => getLanguage(1004655 /* 充值未达到 */);

  protected claimOf(goods: ShopVo): Claim {
    const { shop_id, id, condition, reward, intro, name } = goods;
    const { awards, cAwards } = hallRecord(shop_id) ?? {};
    // Progress alone isn't enough: the id must also be in cAwards. Until the record lists it, the
    // gift stays closed even if the condition is met.
    const isDue = this.reached(goods) >= condition && cAwards?.includes(id);
    // Claimed is tested first, because a claimed gift can still meet the condition and be listed
    // in cAwards.
    const state = awards?.includes(id) ? 'claimed' : isDue ? 'due' : 'closed';
    return {
      text: intro || name,
      rewards: reward,
      ware: packIndex(goods),
      state,
      buttonPlace: { claimed: 1006344 /* 已领取 */, due: 1006343 /* 领取 */, closed: this.early(goods) }[state],
      press: () => this.take(id),
    };
  }
}

class LevelGift extends MoneyGift {
  protected override reached = () => RoleData.instance.level;
  protected override take = claimForLevel;
  /**
   * Shows progress in place of a fixed text: level 12 with condition 20 gives “12/20”.
   */
  protected override early = ({ condition }: ShopVo) => `${this.reached()}/${condition}`;
}

export class WuxianHaolPanel1 extends EventPanel<ShopVo> {
  protected picture = 'fund';
  protected override hasClock = false;
  protected row = LevelGift;
  protected rows = () => goodsOf(this.hall);
  protected override says = () => getLanguage(1004654 /* 每档可领一次 */);

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The progress of these rows comes from the player's level and not from the hall record, so a
    // new level has to redraw them.
    this.watch(RoleData.instance, ['level'], this.update);
  }
}

export class WuxianHaolPanel2 extends RechargePanel {
  protected override wayText = 1006349 /* 去充值 */;
  protected row = MoneyGift;
  protected rows = () => goodsOf(this.hall);
  /**
   * The recharged sum comes from the same record as the progress of the rows, and is 0 without
   * one.
   */
  protected override says = () =>
    // “每档可领一次” “已充值” “{0}元”
    `${getLanguage(1004654)} ${getLanguage(1004652)}${getLanguage(1004653, hallRecord(this.hall)?.rmb ?? 0)}`;

  protected override update(): void {
    super.update();
    // Comes after the inherited update, so that the fixed text is the last thing written to the
    // clock.
    showForEver(this);
    this.more.visible = false;
  }
}

const GoldGoodsSkin = skin(
  'GoldGoodsSkin',
  CLAIM_ROW,
  claimRow,
  oldPrice('usualPrice', { look: 'noteOnPaper', right: 44, y: 15, width: 70, align: 'right' }),
  image('usualPic', { right: 14, y: 12, width: 26, height: 26, touchEnabled: false }),
);

/** Goods for gold. The player chooses how many. */
class GoldGoods extends skinned(SaleRow, GoldGoodsSkin) {
  protected override deeds = { open: 1005309 /* 购买 */, claimed: 1005319 /* 已售罄 */ };
  protected override buy = (goods: ShopGoods): void => ShopUsePanel.instance.show(goods);

  /** Goods for a higher VIP level have no button yet. The level stands in its place. */
  protected override claimOf(goods: ShopGoods): Claim {
    const { vip, buy_type, reward } = goods;
    // The row is named after its first reward, so goods need at least one.
    const usual = { ...super.claimOf(goods), text: getRewards(reward)[0].name };
    // With a sufficient VIP level the row stays an ordinary sale, with the intro as its offer.
    if (RoleData.instance.vip >= vip) return { ...usual, offer: goods.intro };
    const isDailyOrOnce = buy_type === Limits.daily || buy_type === Limits.ever;
    // These entries follow `usual` and so replace its values. Clearing the price and closing the
    // state leave the required level as the only thing in the button's place.
    return {
      ...usual,
      limit: limitText(goods, this.bought(goods)),
      state: 'closed',
      price: undefined,
      buttonPlace: isDailyOrOnce ? getLanguage(1005312 /* 贵族{0}可… */, vip) : getLanguage(1002713 /* 需贵族 */) + vip,
    };
  }

  protected override refresh(): void {
    super.refresh();
    const { intro, price, reward, vip } = this.data;
    // Only the first entry of the price is used, both for the number and for its icon.
    const [cost] = getRewards(price);
    tint(this.caption, getRewards(reward)[0].quality);
    // The usual price appears only beside an offer that the player can use, under the same VIP
    // test as in claimOf.
    const isCheaper = !!intro && RoleData.instance.vip >= vip;
    // Otherwise the text and the icon are emptied, since the row may have shown other goods
    // before.
    this.usualPrice.text = isCheaper ? AutoUtil.getNumberStr(cost.num) : '';
    this.usualPic.source = isCheaper ? iconOf(cost) : undefined;
  }
}

export class WuxianHaolPanel3 extends SalePanel {
  protected override row = GoldGoods;
  protected override says = () => '';

  protected override update(): void {
    super.update();
    // As in WuxianHaolPanel2, the fixed text goes in after the inherited update.
    showForEver(this);
  }
}
