import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { card, filledBy, GAP, HEADER, moreBelow, PADDING, scrollList, share, TABS } from '../../core/ui/style';
import { Button } from '../../engine/button';
import { closest, type Touch } from '../../engine/component';
import { button, group, image, label, tile } from '../../engine/kit';
import { bundle, setProps, skin, skinned } from '../../engine/skin';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { GoodsCard } from '../../widgets/goods/GoodsCard';
import { rewardCell } from '../../widgets/goods/itemCells';

/** Top of the paper, and top of the goods on it. */
export const COUNTER_TOP = 296;
const GOODS_TOP = 84;
const { width } = share(3);
const CARD_HEIGHT = 268;
const line = { x: 6, width: width - 12, align: 'center', fit: true } as const;
const hidden = { visible: false, touchEnabled: false };
const CELL_SCALE = 1.25;
const MOST_SCALE = 1.6;

const TierCardSkin = skin(
  'TierCardSkin',
  { width, height: CARD_HEIGHT },
  card('ground'),
  label('nameLb', { look: 'onPaper', ...line, y: 14 }),
  rewardCell('cell', { centerX: 0, centerY: -26, scaleX: CELL_SCALE, scaleY: CELL_SCALE }),
  label('limitLb', { look: 'noteOnPaper', ...line, bottom: 66 }),
  label('gate', { look: 'warningOnPaper', ...line, bottom: 24 }),
  button('btn', { kind: 'price', x: 12, bottom: 14, width: width - 24, height: 48 }),
  image('sold', { source: 'kit_json.soldOut', centerX: 0, bottom: 16, ...hidden }),
  group('flag', hidden, label('flagLb')),
);

/** Goods in the shops that paid tiers open. Six of them fill the page. */
export class TierCard extends skinned(GoodsCard, TierCardSkin) {
  protected override nameRoom = line.width;
  protected override resized(): void {
    this.cell?.scale.set(Math.min(MOST_SCALE, (CELL_SCALE * this.height) / CARD_HEIGHT));
    super.resized();
  }

  /**
   * A tap on the price buys the goods, unless `refusal` returns a reason against it. A tap beside the price shows the
   * item.
   */
  static tapped({ target }: Touch, refusal: (card: TierCard) => (() => void) | undefined): void {
    const card = closest(target, TierCard);
    if (!card) return;
    if (!closest(target, Button) || card.isSoldOut) ShowRewardPanel.instance.show(card.item);
    else (refusal(card) ?? (() => ShopUsePanel.instance.show(card.data)))();
  }

  protected override refresh(): void {
    const isPrivilege = this.data.shop_id === Halls.privilegeShop;
    // “购买” “已售罄”
    this.words = isPrivilege ? { buy: 1005309, sold: 1005319 } : { buy: 1008220, sold: 1008205 };
    super.refresh();
  }
  protected override gateText(): string {
    return getLanguage(1008122 /* {0}级可买 */, this.data.group);
  }
}

/** The banner behind the upper part of the shops that paid tiers open. */
export const tierBanner = image('banner', {
  y: HEADER - 56,
  width: 640,
  height: 300,
  touchEnabled: false,
});

/** Two rows of goods that fill the paper. A mark shows if there are more. */
export const tierGoods = bundle(
  scrollList('bar', 'list', {
    left: PADDING,
    right: PADDING,
    top: GOODS_TOP,
    bottom: PADDING,
    itemRenderer: () => setProps(new TierCard(), { height: filledBy(2, COUNTER_TOP + GOODS_TOP + PADDING + TABS) }),
    layout: tile({ cnum: 3, hgap: 2 * GAP, vgap: GAP }),
  }),
  moreBelow('img'),
);
export const IN_SIGHT = 8;
