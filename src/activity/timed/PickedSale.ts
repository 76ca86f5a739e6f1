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
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS, BELOW_BANNER, eventBanner, eventWords, showHead } from '../../widgets/events/EventPanel';
import { buy, isAffordable, isGone, timesBought } from '../../widgets/events/SaleRow';
import { type Amounts, NamedAward } from '../../widgets/goods/itemCells';
import { dropPrice, type Limits, limitText, priceOf, showPrice } from '../../widgets/goods/price';
import { tabStrip } from '../../widgets/TabRender';

/** Top of the hall with the hero, between the strip and the paper with the offer. */
const STAGE_TOP = BELOW_BANNER + 56;
const OFFER_HEIGHT = 292;
/** Pixels from the hall's lower edge up to its mat, and from the paper up to the hero's feet. */
const MAT_HEIGHT = 174;
const FEET_BOTTOM = 44;
/** The height of the stage for which clips and pictures are drawn, and the scale of heroes there. */
const DRAWN_FOR = 230;
const HERO_SCALE = 0.37;
/** The picture for offers without one of their own. `floor` is the height at which the chest in it stands. */
const TREASURE = { source: 'wares28_json.3', width: 240, height: 150, floor: 132 };
const quiet = { touchEnabled: false };
/** Texts beside the goods. */
const beside = { x: 284, width: 320, align: 'center', fit: true } as const;
const LIMITS: Limits = [1004638 /* 限购 {0}/{… */, 1004638 /* 限购 {0}/{… */];

/** A thing in the offer. */
class TimeHdRender extends NamedAward {
  protected override amounts: Amounts = 'several';
}

const PickedSaleSkin = skin(
  'PickedSaleSkin',
  { ...SCREEN, touchThrough: true },
  group(
    'stage',
    { left: 0, right: 0, top: STAGE_TOP, bottom: ABOVE_TABS + OFFER_HEIGHT },
    image({ source: '203_bg6_jpg', centerX: 0, bottom: FEET_BOTTOM - MAT_HEIGHT, ...quiet }),
    group(
      'figure',
      { left: 0, right: 0, bottom: FEET_BOTTOM, height: 0, ...quiet },
      image('bg', { width: TREASURE.width, height: TREASURE.height }),
    ),
  ),
  eventBanner,
  eventWords,
  paper(
    { bottom: ABOVE_TABS, height: OFFER_HEIGHT },
    group(
      'offer',
      { left: 0, right: 0, height: OFFER_HEIGHT },
      scrollList('bar', 'goods', {
        x: 40,
        top: 22,
        width: 224,
        bottom: 14,
        itemRenderer: () => TimeHdRender,
        layout: tile({ cnum: 2, hgap: 2 * GAP, vgap: GAP }),
      }),
      label('offerName', { look: 'headingOnPaper', ...beside, y: 52 }),
      label('limit', { look: 'noteOnPaper', ...beside, y: 120 }),
      button('btn', { kind: 'price', x: 324, y: 172, width: 240, height: 60 }),
    ),
  ),
  tabStrip('offerTabs', { x: 12, y: BELOW_BANNER }),
);

/** How an offer is shown, by its `sort`: a hero in front of a light, a clip, a picture that is the same for all, or a hero. */
const [LIT, CLIP, PICTURE, HERO] = [1, 2, 3, 4];

/** A few special offers, each with a hero or a thing that recommends it. The player picks one and sees everything in it. */
export class PickedSale extends skinned(UIPanel, PickedSaleSkin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.offerTabs.on('choose', () => this.showOffer());
    this.goods.on(TAP, showTappedItem);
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
    const { reward, vip } = picked;
    const price = priceOf(picked);
    const isLow = RoleData.instance.vip < vip;
    this.showcase(picked);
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

  private showcase({ name, pic, sort }: ShopGoods): void {
    const { figure, stage, bg } = this;
    const scale = stage.height / DRAWN_FOR;
    const x = figure.width / 2;
    const hero = sort === LIT || sort === HERO ? pic : '';
    UIUtil.showMcFlash(figure, sort === LIT ? 'juexingtexiao5' : '', {
      x,
      scale: 1.7 * scale,
      name: 'light',
      index: 0,
    });
    UIUtil.showMcFlash(figure, sort === CLIP ? pic : '', { x, scale, name: 'clip' });
    UIUtil.showMc(figure, hero, { x, scale: HERO_SCALE * scale, name: 'hero' });
    bg.source = sort === PICTURE ? TREASURE.source : undefined;
    bg.scale.set(scale);
    bg.position.set(x - (scale * TREASURE.width) / 2, -scale * TREASURE.floor);
    this.offerName.text = sort === PICTURE ? '' : name;
  }
}
