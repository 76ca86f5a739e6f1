import { getLanguage } from '../../core/text/LanguageManager';
import { Button } from '../../engine/button';
import { closest, type Touch } from '../../engine/component';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { GoodsCard } from '../../widgets/goods/GoodsCard';

/** What shops for the privileged sell. */
export class TierCard extends GoodsCard {
  /** A tap on the price buys, as far as the player may; one beside it tells of the goods. */
  static tapped({ target }: Touch, refusal: (card: TierCard) => (() => void) | undefined): void {
    const card = closest(target, TierCard);
    if (!card) return;
    if (!closest(target, Button) || card.isSoldOut) ShowRewardPanel.instance.show(card.item);
    else (refusal(card) ?? (() => ShopUsePanel.instance.show(card.data)))();
  }

  protected override gateText(): string {
    return getLanguage(1008122, this.data.group);
  }
}
