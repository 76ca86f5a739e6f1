import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { GAP, paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ABOVE_TABS, BELOW_BANNER, eventBanner, eventWords, showHead } from '../../widgets/events/EventPanel';
import { buy, isAffordable, isGone, timesBought } from '../../widgets/events/SaleRow';
import { PromptRender } from '../../widgets/goods/itemCells';
import { dropPrice, type Limits, limitText, priceOf, showPrice } from '../../widgets/goods/price';
import { tabStrip } from '../../widgets/TabRender';

/** Top of the hall with the hero, between the strip and the paper with the offer. */
const STAGE_TOP = BELOW_BANNER + 56;
const OFFER_HEIGHT = 292;
/** Pixels from the hall's lower edge up to its mat, and from the paper up to the hero's feet. */
const MAT_HEIGHT = 174;
const FEET_BOTTOM = 44;
/** Scale of a hero for each pixel of the stage's height. */
const SCALE_PER_PIXEL = 0.0016;
const quiet = { touchEnabled: false };
const LIMITS: Limits = [1004638 /* 限购 {0}/{… */, 1004638 /* 限购 {0}/{… */];

const PickedSaleSkin = skin(
  'PickedSaleSkin',
  { ...SCREEN, touchThrough: true },
  group(
    'stage',
    { left: 0, right: 0, top: STAGE_TOP, bottom: ABOVE_TABS + OFFER_HEIGHT },
    image({ source: '203_bg6_jpg', centerX: 0, bottom: FEET_BOTTOM - MAT_HEIGHT, ...quiet }),
    group('figure', { left: 0, right: 0, bottom: FEET_BOTTOM, height: 0, ...quiet }),
  ),
  eventBanner,
  eventWords,
  paper(
    { bottom: ABOVE_TABS, height: OFFER_HEIGHT },
    group(
      'offer',
      { left: 0, right: 0, height: OFFER_HEIGHT },
      label('offerName', { look: 'headingOnPaper', left: 16, right: 16, y: 14, align: 'center', fit: true }),
      scrollList('bar', 'goods', {
        x: 16,
        y: 50,
        width: 584,
        height: 132,
        itemRenderer: () => PromptRender,
        layout: row({ hgap: 5 * GAP }),
      }),
      label('limit', { look: 'noteOnPaper', left: 16, right: 16, bottom: 84, align: 'center', fit: true }),
      button('btn', { kind: 'price', centerX: 0, bottom: 18, width: 240, height: 60 }),
    ),
  ),
  tabStrip('offerTabs', { x: 12, y: BELOW_BANNER }),
);

/** A few special offers, each with a hero who recommends it. The player picks one and sees everything in it. */
export class PickedSale extends skinned(UIPanel, PickedSaleSkin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.offerTabs.on('choose', () => this.showOffer());
    this.btn.on(TAP, () => this.picked && buy(this.picked));
    this.display(ShopData.instance, ['update', 'changeUpdate'], this.refresh);
    this.display(RoleData.instance, ['gold', 'vip'], this.refresh);
  }

  override show(hall = this.hall): void {
    this.hall = hall;
    this.offerTabs.curIdx = 0;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: hall }));
  }

  private get offers(): ShopGoods[] {
    return [...(ShopData.instance.shopLists[this.hall] ?? [])].sort((a, b) => a.id - b.id);
  }
  private get picked(): ShopGoods | undefined {
    return this.offers[this.offerTabs.curIdx];
  }

  private refresh(): void {
    showHead(this, this.hall, 'openingSale', [1004628 /* 剩余 */]);
    const { offers } = this;
    const nameOf = ({ name }: ShopGoods, idx: number) =>
      this.hall === Halls.discounts ? getLanguage(1006310 /* 点将特卖… */ + idx) : name;
    this.offerTabs.tabs = offers.map((offer, idx) => ({ idx, txt: nameOf(offer, idx) }));
    for (const [k, tab] of this.offerTabs.cells.entries()) tab.show(isAffordable(offers[k]));
    this.showOffer();
  }

  private showOffer(): void {
    const { picked } = this;
    this.offer.visible = !!picked;
    if (!picked) return;
    const { name, pic, reward, vip } = picked;
    const price = priceOf(picked);
    const isLow = RoleData.instance.vip < vip;
    UIUtil.showMc(this.figure, pic, { x: 320, scale: SCALE_PER_PIXEL * this.stage.height, name: 'hero' });
    this.offerName.text = name;
    this.goods.dataProvider = getRewards(reward);
    const isSold = isGone(picked);
    this.limit.text = isLow
      ? getLanguage(1004637 /* 贵族{0}可购买 */, vip)
      : limitText(picked, timesBought(picked), LIMITS);
    this.limit.visible = !isSold || this.hall !== Halls.discounts;
    this.btn.enabled = !isSold;
    dropPrice(this.btn);
    if (isSold) this.btn.text = getLanguage(1004627 /* 已售罄 */);
    else if (price) showPrice(this.btn, price, getLanguage(1004626 /* 购买 */));
  }
}
