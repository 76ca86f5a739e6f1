/*
 * Defines two cards for goods of the mystery shop, a narrow one for two columns and a wide one for
 * crates. Both skins take their common parts from `lying`, which places the button, gate and
 * sold-out mark from the right edge. GoodsCard fills those parts; the classes here supply the room
 * for the name, the texts and, for crates, their own picture and discount flag.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { card } from '../../core/ui/style';
import { button, group, image, label } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { GoodsCard } from '../../widgets/goods/GoodsCard';
import { type ItemRecord, rewardCell } from '../../widgets/goods/itemCells';
import type { ShopGoods } from '../ShopData';

/**
 * These marks start out invisible and let taps through to whatever lies beneath.
 */
const hidden = { visible: false, touchEnabled: false };

/** The parts of a card of goods that lie side by side: picture, name, limit and price. */
const lying = (width: number, buttonWidth: number) =>
  bundle(
    card('ground', { bottom: 0 }),
    label('nameLb', { look: 'onPaper', x: 14, y: 10, fit: true }),
    label('limitLb', { look: 'noteOnPaper', right: 14, y: 44 }),
    label('gate', {
      look: 'warningOnPaper',
      size: 20,
      x: width - buttonWidth - 12,
      y: 88,
      width: buttonWidth,
      align: 'center',
      fit: true,
    }),
    button('btn', { kind: 'price', x: width - buttonWidth - 12, y: 72, width: buttonWidth, height: 50 }),
    image('sold', { source: 'kit_json.soldOut', x: width - buttonWidth / 2 - 60, y: 74, ...hidden }),
    group(
      'flag',
      { x: width - 57, y: 0, ...hidden },
      image({ source: 'kit_json.flag', width: 58, height: 32 }),
      label('flagLb', { look: 'count', x: 9, y: 2, width: 43, align: 'center', fit: true }),
    ),
  );

/**
 * With these numbers the button starts at 284 - 168 - 12 = 104 and ends 12 before the right edge.
 * The picture of the goods takes the room to its left.
 */
const ShenMiShopRenderSkin = skin(
  'ShenMiShopRenderSkin',
  { width: 284, height: 132 },
  lying(284, 168),
  rewardCell('cell', { x: 12, y: 42, scaleX: 0.87, scaleY: 0.87 }),
);

const gateText = (vip: number): string => getLanguage(1005312 /* 贵族{0}可购买 */, vip);
const words = { buy: 1005309 /* 购买 */, sold: 1005319 /* 已售罄 */ };

/** Goods of the cabinet, two side by side. */
export class ShenMiShopRender extends skinned(GoodsCard<ShopGoods>, ShenMiShopRenderSkin) {
  protected override nameRoom = 240;

  protected override gateText = gateText;
  protected override words = words;
}

const ShenMiShopRender2Skin = skin(
  'ShenMiShopRender2Skin',
  { width: 584, height: 132 },
  lying(584, 150),
  rewardCell('cell', { x: 14, y: 42, scaleX: 0.87, scaleY: 0.87 }),
  label('note', {
    look: 'gainOnPaper',
    underline: true,
    x: 116,
    y: 58,
    width: 200,
    height: 60,
    verticalAlign: 'middle',
    textId: 1005323 /* 里面有什么？ */,
  }),
);

/** A crate or a box. A tap tells what is in it. */
export class ShenMiShopRender2 extends skinned(GoodsCard<ShopGoods>, ShenMiShopRender2Skin) {
  protected override nameRoom = 500;

  /** The crate has its own name and picture. */
  override get item(): ItemRecord {
    // The quality is the best one among the contents, but at least 5: grades 3 and 4 give 5, a 6
    // gives 6. The 5 also keeps the result finite when there are no rewards.
    const { name, pic } = this.data;
    const grades = getRewards(this.data.reward).map(({ quality }) => quality);
    return { name, pic, quality: Math.max(...grades, 5), num: 0 };
  }

  protected override refresh(): void {
    super.refresh();
    const { pic2 } = this.data;
    // For crates `pic2` holds the percentage of the discount, so '15' reads '-15%'. Without it the
    // flag has to be hidden again, as a card may get other goods.
    this.flag.visible = !!pic2;
    this.flagLb.text = pic2 && `-${pic2}%`;
  }

  protected override gateText = gateText;
  protected override words = words;
}
