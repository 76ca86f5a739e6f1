import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { DAY } from '../../engine/units';
import { BagData } from '../../player/bag/BagData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { BarterPanel, BarterRow } from '../../widgets/events/SaleRow';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { ActivityData } from '../hub/ActivityData';
import { JieRiHdData } from './JieRiHdData';
import { JieRitaskDefinition } from './tables';

/**
 * How many days of the feast's tasks bring the missing goods, 0 for today's tasks. Undefined if no task brings them.
 */
function daysUntil(price: ItemRecord): number | undefined {
  const hall = [Halls.festivalTasks, Halls.festivalErrands].find((one) => ActivityData.instance.getActState([one]));
  if (!hall) return undefined;
  const { ida: claimed } = JieRiHdData.instance.tasksOf(hall);
  let [daily, today] = [0, 0];
  for (const { id, reward } of JieRitaskDefinition.instance.getAll(hall)) {
    const gain = getRewards(reward).find(({ name }) => name === price.name)?.num ?? 0;
    daily += gain;
    if (!claimed.includes(id)) today += gain;
  }
  return daily ? Math.ceil(Math.max(0, price.num - ownedOf(price) - today) / daily) : undefined;
}

class FeastRow extends BarterRow {
  protected override whenEnough(price: ItemRecord): string {
    const days = daysUntil(price);
    if (!days) return days === 0 ? getLanguage(1012560 /* 今天能攒够 */) : '';
    const { shop_id: hall } = this.data;
    if (days * DAY <= ActivityData.instance.getLastTime(hall)) return getLanguage(1012561 /* 再{0}天攒够 */, days);
    // Lanterns that aren't enough by the end of this feast can be used at the next one.
    const next = ActivityData.instance.daysUntilNext(hall);
    return next ? getLanguage(1012565 /* 灯留到下次，{0… */, next) : '';
  }
}

/** The goods that a feast's lanterns buy, and how soon the player has enough lanterns. */
export class FeastSale extends BarterPanel {
  protected override row = FeastRow;
  /** The hero of the feast stands first, because players save for him. */
  protected override rows = (): ShopGoods[] => ShopData.instance.shopLists[this.shop] ?? [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(JieRiHdData.instance, ['taskUpdate'], this.update);
    this.watch(BagData.instance, ['update'], this.update);
  }
}
