import { getRewards } from '../../config/formats/rewards';
import { UI_ID_ACTIVITY } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { goodsOf } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { buy, isGone, SalePanel, SaleRow, timesBought } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { affords, ownedOf } from '../../widgets/goods/owned';
import { percentOff, priceOf } from '../../widgets/goods/price';
import { visit } from '../../widgets/visit';
import { captions } from './packs';

/** Leads to the packs that bring points. */
const goToPacks = (): void => visit(`1,${UI_ID_ACTIVITY},1`);

class HuoDong3Render extends SaleRow {
  protected override buy = (goods: ShopGoods) => {
    if (RoleData.instance.vip < goods.vip || affords(priceOf(goods))) buy(goods);
    else Alert.instance.show(getLanguage(1004644 /* 积分不够，去看看… */), goToPacks);
  };

  protected override claimOf(goods: ShopGoods): Claim {
    const usual = { ...super.claimOf(goods), text: getRewards(goods.reward)[0].name, offer: percentOff(goods) };
    if (isGone(goods)) return { ...usual, limit: '', buttonPlace: 1004822 /* 已换完 */ };
    const left = goods.buy_number - timesBought(goods);
    return {
      ...usual,
      limit: goods.buy_type ? getLanguage(1004816 /* {0}次 */, left) : getLanguage(1004817 /* 不限次 */),
    };
  }

  /** The button shows the player's points beside the price, in red if they are too few. */
  protected override refresh(): void {
    super.refresh();
    const price = priceOf(this.data);
    if (!price || isGone(this.data)) return;
    const points = AutoUtil.getCountStr(ownedOf(price), price.num, true, '#ff3939');
    // Setting the text also moves the icon.
    this.btn.text = points.map(({ text }) => text).join('');
    this.btn.caption.runs = points;
  }
}

/** Goods for the points that tasks and packs bring. */
export class HuoDong3 extends SalePanel {
  protected override picture = 'exchange';
  protected override row = HuoDong3Render;
  protected override captions = captions;
  // The goods are there before the server has told how many the player has bought.
  protected override rows = (): ShopGoods[] => ShopData.instance.shopLists[this.shop] ?? goodsOf(this.shop);

  protected override childrenCreated(): void {
    super.childrenCreated();
    const text = getLanguage(1004818 /* 怎么得积分 */);
    const packsBtn = assign(new Button(), {
      kind: 'second',
      text,
      textSize: 20,
      x: 226,
      y: HEADER + 132,
      width: 128,
      height: 48,
    });
    packsBtn.on(TAP, goToPacks);
    this.addChild(packsBtn);
  }
}
