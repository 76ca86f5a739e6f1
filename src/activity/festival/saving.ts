import { getLanguage } from '../../core/text/LanguageManager';
import { DAY } from '../../engine/units';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BarterPanel } from '../../widgets/events/SaleRow';
import { ActivityData } from '../hub/ActivityData';

// Players save an event's own money for its hero. It is kept when the event ends.

/** How much of something an event brings: what is left of today, and what comes on each further day. */
export interface Income {
  today: number;
  daily: number;
}

/** The fights of a mode as an income. */
export const triesOf = (kind: number): Income => ({
  today: VipData.instance.getLastTime(kind),
  daily: VipPowerDefinition.instance.getVo(kind).base_num,
});

/** Tells in how many days the player has what is missing. If the event ends before that, tells when it is on again. */
export function whenSaved(hall: number, missing: number, { today, daily }: Income): string {
  const days = Math.ceil(Math.max(0, missing - today) / daily);
  if (!days) return getLanguage(1012560 /* 今天能攒够 */);
  if (days * DAY <= ActivityData.instance.getLastTime(hall)) return getLanguage(1012561 /* 再{0}天攒够 */, days);
  const next = ActivityData.instance.daysUntilNext(hall);
  return next ? getLanguage(1012565 /* {0}天后接着攒 */, next) : '';
}

/** An exchange with a hero. The goods keep their order, so the hero stands first. */
export class HeroSale extends BarterPanel {
  protected override rows = (): ShopGoods[] => ShopData.instance.shopLists[this.shop] ?? [];
}
