import { getLanguage } from '../../core/text/LanguageManager';
import type { ShopGoods } from '../../shop/ShopData';
import type { Captions } from '../../widgets/events/EventPanel';
import { SalePanel, timesBought } from '../../widgets/events/SaleRow';
import { ExchangeRow } from './ExchangeRow';
import { festivalTime } from './JieRiHd1';

class JieRiHd3Render extends ExchangeRow {
  protected deeds = [1007516 /* 兑换 */, 1007517 /* 已兑完 */] as const;
  protected limit(goods: ShopGoods): string {
    // “今日 {0}/{1}” “总共 {0}/{1}”
    return getLanguage([1007518, 1007519][goods.buy_type - 1], timesBought(goods), goods.buy_number);
  }
}

/** Exchanges what the festival brings. */
export class JieRiHd3 extends SalePanel {
  protected override picture = 'exchange';
  protected override row = JieRiHd3Render;
  protected override captions: Captions = [1007501 /* 剩余 */];
  protected override timeWords = festivalTime;
}
