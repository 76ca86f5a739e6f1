import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { BarterPanel, BarterRow } from '../../widgets/events/SaleRow';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { PointsRow, PointsSale } from '../timed/sales';
import { doubtOf, whenSaved } from './saving';

/** A row that tells when the player can pay, and asks before an exchange after which the hero comes later. */
export class HeroRow extends BarterRow {
  protected override whenEnough(costs: ItemRecord[]): string {
    return whenSaved(this.data.shop_id, costs);
  }
  protected override doubt(): string | undefined {
    return doubtOf(this.data) || super.doubt();
  }
}

/** An exchange with a hero. The goods keep their order, so the hero stands first. */
export class HeroSale extends BarterPanel {
  protected override row = HeroRow;
  protected override rows = (): ShopGoods[] => ShopData.instance.shopLists[this.shop] ?? [];
}

class SlipsRow extends PointsRow {
  protected override doubt = doubtOf;
}
/** The goods that lucky slips buy. */
export class SlipsSale extends PointsSale {
  protected override row = SlipsRow;
}
