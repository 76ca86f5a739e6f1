/*
 * Sells goods for points and leads players who are short of them to the packs. The panel passes
 * its own row class to PointsSale, and that row replaces the inherited purchase step. The row's
 * alert and the panel's extra button share goToPacks.
 */
import { UI_ID_ACTIVITY } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { Alert } from '../../widgets/dialogs/Alert';
import { buy, SaleRow } from '../../widgets/events/SaleRow';
import { affords } from '../../widgets/goods/owned';
import { priceOf } from '../../widgets/goods/price';
import { visit } from '../../widgets/visit';
import { PointsSale } from '../timed/sales';

/** Leads to the packs that bring points. */
const goToPacks = (): void => visit(`1,${UI_ID_ACTIVITY},1`);

class GiftPointsRow extends SaleRow {
  protected override buy = (goods: ShopGoods) => {
    // The VIP level is tested first: a player of VIP 2 who taps goods for VIP 3 goes on to buy
    // even without enough points, so the points alert appears only if points are all that is
    // lacking. The buy called here is the imported function, not this property.
    if (RoleData.instance.vip < goods.vip || affords(priceOf(goods))) buy(goods);
    else Alert.instance.show(getLanguage(1004644 /* 积分不够，去看看… */), goToPacks);
  };
}

/** Goods for the points that tasks and packs bring. */
export class GiftPointsSale extends PointsSale {
  protected override row = GiftPointsRow;

  protected override childrenCreated(): void {
    // Runs first, so the button is added after the inherited children and lies above them.
    super.childrenCreated();
    const text = getLanguage(1004818 /* 怎么得积分 */);
    const packsBtn = assign(new Button(), {
      kind: 'second',
      text,
      textSize: 20,
      x: 346,
      y: HEADER + 132,
      width: 140,
      height: 48,
    });
    packsBtn.on(TAP, goToPacks);
    this.addChild(packsBtn);
  }
}
