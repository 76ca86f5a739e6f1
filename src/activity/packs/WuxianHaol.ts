import { getRewards } from '../../config/formats/rewards';
import { UI_ID_WUXIANHAOL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { EventPanel } from '../../widgets/events/EventPanel';
import { StepRow } from '../../widgets/events/PackRow';
import { RechargePanel } from '../../widgets/events/RechargePanel';
import { SalePanel, SaleRow } from '../../widgets/events/SaleRow';
import { CLAIM_ROW, type Claim, claimRow } from '../../widgets/goods/ClaimRow';
import { iconOf } from '../../widgets/goods/itemCells';
import { oldPrice } from '../../widgets/goods/OldPrice';
import { tag } from '../../widgets/goods/Tag';
import { hallRecord } from './PackCommands';
import { WuxianHaolEvent, WuxianHaolEvent1 } from './PackEvents';

// Gifts without an end: for each level, and for recharging. Other things are sold for gold.

/** Whether the player can claim a gift. */
export const isGiftOpen = (hall: number): boolean => {
  const { cAwards = [], awards = [] } = hallRecord(hall) ?? {};
  return cAwards.length > awards.length;
};

const claimForLevel = (num: number): void =>
  MvcEventDispatcher.dispatch(UI_ID_WUXIANHAOL, new WuxianHaolEvent({ num }));
const claimForMoney = (num: number): void =>
  MvcEventDispatcher.dispatch(UI_ID_WUXIANHAOL, new WuxianHaolEvent1({ num }));

class MoneyGift extends StepRow {
  protected override isClaimed = ({ shop_id, id }: ShopVo) => !!hallRecord(shop_id)?.awards?.includes(id);
  protected reached = ({ shop_id }: ShopVo): number => hallRecord(shop_id)?.rmb ?? 0;
  protected override take = ({ id }: ShopVo) => claimForMoney(id);

  protected override claimOf(goods: ShopVo): Claim {
    const usual = super.claimOf(goods);
    const isGiven = hallRecord(goods.shop_id)?.cAwards?.includes(goods.id);
    return usual.state === 'due' && !isGiven ? { ...usual, state: 'closed', buttonPlace: this.early(goods) } : usual;
  }
}

class LevelGift extends MoneyGift {
  protected override reached = () => RoleData.instance.level;
  protected override take = ({ id }: ShopVo) => claimForLevel(id);
  protected override early = ({ condition }: ShopVo) => `${this.reached()}/${condition}`;
}

export class WuxianHaolPanel1 extends EventPanel<ShopVo> {
  protected picture = 'fund';
  protected override hasClock = false;
  protected row = LevelGift;
  protected rows = () => goodsOf(this.hall);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleData.instance, ['level'], this.update);
  }
}

export class WuxianHaolPanel2 extends RechargePanel {
  protected override hasClock = false;
  protected row = MoneyGift;
  protected rows = () => goodsOf(this.hall);
  protected override says = () => getLanguage(1004842 /* 已充值：{0} */, hallRecord(this.hall)?.rmb ?? 0);
}

const GoldGoodsSkin = skin(
  'GoldGoodsSkin',
  CLAIM_ROW,
  claimRow,
  tag('offer', { x: 8, y: 43, width: 56 }),
  oldPrice('usualPrice', { look: 'noteOnPaper', right: 44, y: 15, width: 70, align: 'right' }),
  image('usualPic', { right: 14, y: 12, width: 26, height: 26, touchEnabled: false }),
);

/** Goods for gold. The player chooses how many. */
class GoldGoods extends skinned(SaleRow, GoldGoodsSkin) {
  protected override buy = (goods: ShopGoods): void => ShopUsePanel.instance.show(goods);

  /** Goods for a higher VIP level have no button yet. */
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    return RoleData.instance.vip < goods.vip ? { ...usual, state: 'closed', price: undefined } : usual;
  }

  protected override refresh(): void {
    super.refresh();
    const { intro, price, vip } = this.data;
    const [cost] = getRewards(price);
    const isCheaper = !!intro && RoleData.instance.vip >= vip;
    this.offer.text = isCheaper ? intro : '';
    this.usualPrice.text = isCheaper ? AutoUtil.getNumberStr(cost.num) : '';
    this.usualPic.source = isCheaper ? iconOf(cost) : undefined;
  }
}

export class WuxianHaolPanel3 extends SalePanel {
  protected override row = GoldGoods;
  protected override hasClock = false;
}
