/*
 * Shows packs in tiers, one at a time, and sells the chosen one. Opening the page goes back to the
 * first tier and asks for the goods of the hall, which are then read from ShopData. `update`
 * rebuilds the tabs and ends in `showTier`, while choosing a tab calls `showTier` alone. The index
 * of the tab ties it together: it picks the pack, its picture and the text of the tier.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { PADDING, paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ABOVE_TABS, BELOW_BANNER, eventHead, showHead } from '../../widgets/events/EventPanel';
import { buy, isAffordable, isGone } from '../../widgets/events/SaleRow';
import { BossRWRender, iconOf } from '../../widgets/goods/itemCells';
import { priceOf } from '../../widgets/goods/price';
import { tabStrip } from '../../widgets/TabRender';

/**
 * The texts of the tiers have consecutive numbers, so the tab with index 2 takes 1004634. A
 * further tier needs the next number.
 */
const FIRST_TIER = 1004632 /* 一档 */;
const wares = `wares${Halls.highlights}_json`;
/** Pixels from the paper's lower edge to the picture of the pack. */
const WINDOW_BOTTOM = 262;

const Active5Skin = skin(
  'Active5Skin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    image({ source: `${wares}.ground`, left: PADDING, right: PADDING, top: 68, bottom: WINDOW_BOTTOM }),
    image('pic', { width: 320, height: 200, centerX: 0, bottom: WINDOW_BOTTOM + 8 }),
    scrollList('bar', 'goods', {
      centerX: 0,
      bottom: 160,
      width: 302,
      height: 92,
      itemRenderer: () => BossRWRender,
      layout: tile({ cnum: 3, hgap: 16, vgap: 12 }),
    }),
    label('lb0', { look: 'noteOnPaper', left: PADDING, right: PADDING, bottom: 126, align: 'center', fit: true }),
    group(
      'cost',
      { centerX: 0, bottom: 86, width: 160, height: 36 },
      image('xb', { x: 30, width: 36, height: 36 }),
      label('price', { look: 'onPaper', x: 72, y: 4 }),
    ),
    button('btn', { kind: 'claim', centerX: 0, bottom: PADDING, width: 240, height: 64 }),
  ),
  tabStrip('tiers', { x: 12, y: BELOW_BANNER }),
);

/** Packs for gold, in tiers. The player looks at one tier at a time. */
export class Active5 extends skinned(UIPanel, Active5Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tiers.on('choose', () => this.showTier());
    // Until the goods have arrived there is no chosen pack, and a tap does nothing.
    this.btn.on(TAP, () => this.chosen && buy(this.chosen));
    this.display(ShopData.instance, ['update', 'changeUpdate'], this.update);
    // The signs on the tabs come from `isAffordable`, so they are worked out again when the
    // player's gold or vip level changes, even if the goods stay the same.
    this.display(RoleData.instance, ['gold', 'vip'], this.update);
  }

  override show(): void {
    // The panel is built once but can be shown again, so the tier left open last time is dropped
    // here.
    this.tiers.curIdx = 0;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Halls.highlights }));
  }

  private get packs(): ShopGoods[] {
    // Empty as long as the hall has no list. There are then no tabs, and `chosen` is undefined.
    return ShopData.instance.shopLists[Halls.highlights] ?? [];
  }
  private get chosen(): ShopGoods | undefined {
    return this.packs[this.tiers.curIdx];
  }

  private update(): void {
    showHead(this, Halls.highlights, 'openingSale', [1004628 /* 剩余 */], { over: 1004325 /* 已结束 */ });
    this.say.text = '';
    // The tabs come before the loop over their cells, since the signs are set on the cells of the
    // new tabs. Cell k belongs to pack k, so both must keep the same order.
    this.tiers.tabs = this.packs.map((_, idx) => ({ idx, txt: FIRST_TIER + idx }));
    for (const [k, tier] of this.tiers.cells.entries()) tier.show(isAffordable(this.packs[k]));
    // Needed even if the index has not moved, because the pack behind it may have been replaced or
    // sold out.
    this.showTier();
  }

  private showTier(): void {
    const pack = this.chosen;
    // Leaves the page as it stands when no pack has this index, such as before the first reply.
    if (!pack) return;
    const isOut = isGone(pack);
    const price = priceOf(pack);
    this.pic.source = `${wares}.${this.tiers.curIdx}`;
    this.goods.dataProvider = getRewards(pack.reward);
    this.lb0.text = pack.vip > 0 ? getLanguage(1004637 /* 贵族{0}可购买 */, pack.vip) : '';
    // The price disappears once the pack is sold out, and also for a pack without one. In the
    // latter case the icon and number below keep their old values, unseen in the hidden group.
    this.cost.visible = !isOut && !!price;
    if (price) {
      this.xb.source = iconOf(price);
      this.price.text = AutoUtil.getNumberStr(price.num);
    }
    this.btn.enabled = !isOut;
    // The button follows the stock and not the player's gold: a pack that is too dear keeps an
    // enabled button, and the tap goes to `buy`.
    this.btn.text = getLanguage(isOut ? 1004627 /* 已售罄 */ : 1004626 /* 购买 */);
  }
}
