import { UI_ID_WUXIANHAOL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { EventPanel } from '../../widgets/events/EventPanel';
import { StepRow } from '../../widgets/events/PackRow';
import { SalePanel, SaleRow } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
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
}

class LevelGift extends MoneyGift {
  protected override reached = () => RoleData.instance.level;
  protected override take = ({ id }: ShopVo) => claimForLevel(id);

  /** State of a gift. Levels that aren't reached have no button, because none could lead to them. */
  protected override claimOf(goods: ShopVo): Claim {
    const usual = super.claimOf(goods);
    return usual.state === 'open' ? { ...usual, state: 'closed', deed: undefined } : usual;
  }
}

export class WuxianHaolPanel1 extends EventPanel<ShopVo> {
  protected picture = 'fund';
  protected row = LevelGift;
  protected rows = () => goodsOf(this.hall);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleData.instance, ['level'], this.update);
  }
}

export class WuxianHaolPanel2 extends EventPanel<ShopVo> {
  protected picture = 'recharge';
  protected row = MoneyGift;
  protected rows = () => goodsOf(this.hall);
  protected override says = () => getLanguage(1004842 /* 已充值：{0} */, hallRecord(this.hall)?.rmb ?? 0);
}

/** Goods for gold. The player chooses how many. */
class GoldGoods extends SaleRow {
  protected override buy = (goods: ShopGoods): void => ShopUsePanel.instance.show(goods);

  /** Goods for a higher VIP level have no button yet. */
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    return RoleData.instance.vip < goods.vip ? { ...usual, state: 'closed', price: undefined } : usual;
  }
}

export class WuxianHaolPanel3 extends SalePanel {
  protected override row = GoldGoods;
}
