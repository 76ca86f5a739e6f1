import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { grid, paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ABOVE_TABS, BELOW_BANNER, eventHead, showHead } from '../../widgets/events/EventPanel';
import { buy, isAffordable, isGone, limitOf } from '../../widgets/events/SaleRow';
import { PromptRender } from '../../widgets/goods/itemCells';
import { priceOf, showPrice } from '../../widgets/goods/price';
import { tabStrip } from '../../widgets/TabRender';

const half = { x: 316, width: 260, align: 'center', fit: true } as const;
const FEET = { x: 160, y: 330, scale: 0.56 };

const PickedSaleSkin = skin(
  'PickedSaleSkin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    group(
      'offer',
      { left: 0, right: 0, centerY: 28, height: 480 },
      image({ source: 'kit_json.rays', x: 0, y: 30, width: 320, height: 320, touchEnabled: false }),
      group('figure', { width: 320, height: 360, touchEnabled: false }),
      label('note2', { look: 'headingOnPaper', ...half, y: 14 }),
      scrollList('bar', 'list', {
        x: 322,
        y: 56,
        width: 248,
        height: 300,
        itemRenderer: () => PromptRender,
        layout: grid(2),
      }),
      label('lb1', { look: 'noteOnPaper', x: 0, width: 616, y: 366, align: 'center' }),
      button('btn', { kind: 'price', x: 188, y: 400, width: 240, height: 64 }),
      image('sold', { source: 'kit_json.soldOut', centerX: 0, y: 396, touchEnabled: false }),
    ),
  ),
  tabStrip('list0', { x: 12, y: BELOW_BANNER }),
);

/** A few special offers, each with a hero who praises it: the player picks one and sees all that it holds. */
export class PickedSale extends skinned(UIPanel, PickedSaleSkin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list0.on('choose', () => this.showOffer());
    this.btn.on(TAP, () => this.picked && buy(this.picked));
    this.watch(ShopData.instance, ['update', 'changeUpdate'], () => this.update());
    this.watch(RoleData.instance, ['gold', 'vip'], () => this.update());
  }

  override show(hall = this.hall): void {
    super.show();
    this.hall = hall;
    this.list0.curIdx = 0;
    this.update();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: hall }));
  }

  private get offers(): ShopGoods[] {
    return [...(ShopData.instance.shopLists[this.hall] ?? [])].sort((a, b) => a.id - b.id);
  }
  private get picked(): ShopGoods | undefined {
    return this.offers[this.list0.curIdx];
  }

  private update(): void {
    showHead(this, this.hall, 'openingSale');
    const { offers } = this;
    this.list0.tabs = offers.map(({ name }, idx) => ({ idx, txt: name }));
    for (const [k, tab] of this.list0.cells.entries()) tab.show(isAffordable(offers[k]));
    this.showOffer();
  }

  private showOffer(): void {
    const { picked } = this;
    this.offer.visible = !!picked;
    if (!picked) return;
    const { name, pic, reward, vip } = picked;
    const price = priceOf(picked);
    const isLow = RoleData.instance.vip < vip;
    UIUtil.showMc(this.figure, pic, { ...FEET, name: 'hero' });
    this.note2.text = name;
    this.list.dataProvider = getRewards(reward);
    this.lb1.text = isLow ? getLanguage(1004637 /* 贵族{0}可购买 */, vip) : limitOf(picked);
    this.sold.visible = isGone(picked);
    this.btn.visible = !this.sold.visible;
    if (price) showPrice(this.btn, price);
  }
}
