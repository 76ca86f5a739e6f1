import { getLanguage } from '../../core/text/LanguageManager';
import { grid, HEADER, moreBelow, PADDING, scrollList } from '../../core/ui/style';
import { Button } from '../../engine/button';
import { closest, type Touch } from '../../engine/component';
import { image } from '../../engine/image';
import { bundle } from '../../engine/skin';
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

/** Behind the upper part of their window. */
export const tierBanner = image('banner', {
  source: 'banner_vip_png',
  y: HEADER - 56,
  width: 640,
  height: 300,
  touchEnabled: false,
});

/** On their paper: the goods, and whether there are more of them than can be seen. */
export const tierGoods = bundle(
  scrollList('bar', 'list', {
    left: PADDING,
    right: PADDING,
    top: 84,
    bottom: PADDING,
    itemRenderer: TierCard,
    layout: grid(4),
  }),
  moreBelow('img'),
);
export const IN_SIGHT = 8;
