/*
 * Sets up a sale panel whose rows are exchanges, each with its names shown and a count of how
 * often it has been used; the inherited classes do the rest.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import type { ShopGoods } from '../../shop/ShopData';
import type { Captions } from '../../widgets/events/EventPanel';
import { SalePanel, timesBought } from '../../widgets/events/SaleRow';
import { ExchangeRow } from './ExchangeRow';

class SummerHdRender3 extends ExchangeRow {
  protected deeds = [1006912 /* 兑换 */, 1006913 /* 已兑完 */] as const;
  protected override hasNames = true;
  /**
   * Three purchases out of ten allowed read as 3/10 after the caption.
   */
  protected limit(goods: ShopGoods): string {
    return `${getLanguage(1006914 /* 次数： */)}${timesBought(goods)}/${goods.buy_number}`;
  }
}

/** Exchanges what the guests of the beach leave. */
export class SummerHdPanel3 extends SalePanel {
  protected override picture = 'exchange';
  protected override row = SummerHdRender3;
  protected override captions: Captions = [1006923 /* 剩余 */];
}
