/*
 * Draws a shop page whose rows each offer a bundle of gifts at a price, with a limit on purchases.
 * Active3 just hands its row and texts to SalePanel, which does the rest. A row derives everything
 * it shows from its goods in `refresh`, and its button passes the same goods to `buy`.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, scrollList } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import type { ShopGoods } from '../../shop/ShopData';
import { buy, isGone, SalePanel, timesBought } from '../../widgets/events/SaleRow';
import { BossRWRender, iconOf } from '../../widgets/goods/itemCells';
import { limitText, priceOf } from '../../widgets/goods/price';

/**
 * The column right of the gifts: they end at 16 + 384 = 400, and this one runs from 410 to 576
 * within the row's 584 pixels.
 */
const beside = { look: 'noteOnPaper', x: 410, width: 166, align: 'center', fit: true } as const;

export class Active3Render extends skinned(
  ListRenderer<ShopGoods>,
  skin(
    'Active3RenderSkin',
    { width: 584, height: 148 },
    card('ground'),
    label('lb', { look: 'onPaper', x: 16, y: 12, width: 220, fit: true }),
    label('lb0', { look: 'noteOnPaper', x: 240, y: 14, width: 160, align: 'right', fit: true }),
    scrollList('bar', 'gifts', {
      x: 16,
      y: 50,
      width: 384,
      height: 90,
      itemRenderer: () => BossRWRender,
      layout: row({ hgap: 4 }),
    }),
    label('num', { ...beside, y: 14 }),
    image('xb', { x: 444, y: 42, width: 34, height: 34 }),
    label('price', { look: 'onPaper', x: 484, y: 46 }),
    button('btn', { kind: 'claim', x: 424, y: 80, width: 144, height: 58 }),
  ),
) {
  protected override childrenCreated(): void {
    // The goods are looked up at the tap, so a row that was given other goods buys those it shows
    // now.
    this.btn.on(TAP, () => buy(this.data));
  }

  protected refresh(): void {
    const { intro, vip, reward } = this.data;
    const price = priceOf(this.data);
    // One answer decides the ground, the button and its text, so they cannot disagree about
    // whether the goods are sold out.
    const isOut = isGone(this.data);
    this.lb.text = intro;
    // A level of 0 means that everyone may buy. The level is only told here; whether the button is
    // enabled depends on `isGone` alone.
    this.lb0.text = vip > 0 ? getLanguage(1004640 /* 贵族{0}可购 */, vip) : getLanguage(1004639 /* 人人可购 */);
    this.gifts.dataProvider = getRewards(reward);
    if (price) {
      this.xb.source = iconOf(price);
      this.price.text = AutoUtil.getNumberStr(price.num);
    }
    // `limitText` takes a pair of texts. Both are the same here, so the limit reads alike
    // whichever of them it picks.
    this.num.text = limitText(this.data, timesBought(this.data), [1004638 /* 限购 {0}/… */, 1004638 /* 限购 {0}/… */]);
    this.ground.source = isOut ? cards.done : cards.open;
    this.btn.enabled = !isOut;
    this.btn.text = getLanguage(isOut ? 1002717 /* 已售罄 */ : 1002227 /* 购买 */);
  }
}

/** A shop with other goods on each of a server's first days. */
export class Active3 extends SalePanel {
  protected override row = Active3Render;
  protected override captions = [1004628 /* 剩余 */] as const;
  protected override timeWords = { over: 1004325 /* 已结束 */ };
  protected override says = () => '';
}
