/*
 * Shows one tab for each paid tier, with the goods that its shop sells for points. The current tab
 * decides the shop, the goods come from `ShopData`, and `Bt8HdData` tells from the activity
 * records whether the tier is bought. Opening a tab draws what is already known and then
 * dispatches an event for the shop's data; the watchers redraw the parts that a later change
 * touches. The first goods of each shop are the tier itself, so they are left out of the list and
 * sold by `buyBtn`.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { UI_ID_RECRUIT, UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { linkButton } from '../../core/ui/SignButton';
import { amount, HEADER, PADDING, paper, SCREEN, TABS } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { order } from '../../widgets/events/PackRow';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { ShopData } from '../ShopData';
import { ShopInfoEvent } from '../ShopEvents';
import { ShopDefinition, ShopHallDefinition } from '../tables';
import { Bt8HdData, TIERS } from './Bt8HdData';
import { COUNTER_TOP, IN_SIGHT, TierCard, tierBanner, tierGoods } from './tierCards';

const FIRST_TIER = TIERS[0];
const NOT_BOUGHT = 100268 /* 开通后才能购买 */;

const Bt8HdModuleSkin = skin(
  'Bt8HdModuleSkin',
  SCREEN,
  tierBanner,
  label('lb1', { look: 'body', x: 340, y: HEADER + 104, width: 280, fit: true, textId: 1008223 /* 一次开通，长久… */ }),
  paper(
    'panel',
    { top: COUNTER_TOP, bottom: TABS },
    amount('points', { x: 28, y: 26, width: 150, icon: 'hero_point_png' }),
    linkButton('toRecruit', { look: 'onPaper', x: 190, y: 22, width: 170, textId: 1008201 /* 去招募 */ }),
    button('buyBtn', { right: PADDING, y: 12, width: 216, height: 60, kind: 'pay' }),
    button('boughtBtn', {
      right: PADDING,
      y: 12,
      width: 216,
      height: 60,
      enabled: false,
      textId: 1008203 /* 已开通 */,
    }),
    tierGoods,
  ),
);

/** Four tiers. Players buy each of them once, and it then opens a shop that takes recruitment points. */
export class Bt8HdModule extends skinned(Module, Bt8HdModuleSkin) {
  override title = 'wz_json.13' /* 特惠 */;
  /**
   * `idx` is the distance from the first tier, and `shop` and `showNotes` add `FIRST_TIER` again
   * to get the id back. All three have to change together.
   */
  override dataList = TIERS.map((shop) => ({
    idx: shop - FIRST_TIER,
    txt: ShopHallDefinition.instance.getVo(shop).name,
  }));

  protected override childrenCreated(): void {
    super.childrenCreated();
    const shops = ShopData.instance;
    this.watch(shops, ['update'], this.showGoods);
    // A changed count only refreshes the cards that are there. The list isn't filled again.
    this.watch(shops, ['changeUpdate'], this.showCounts);
    this.watch(RoleData.instance, ['hero_point'], this.showGoods);
    // A purchase shows up in the activity records, so it has to change the goods' buttons as well
    // as the buy button.
    this.watch(ActivityData.instance, ['update'], () => {
      this.showGoods();
      this.showState();
    });
    this.buyBtn.on(TAP, () => this.buyTier());
    this.toRecruit.on(TAP, () => visit(`1,${UI_ID_RECRUIT},3`));
    // The tier's state is read at the moment of the tap, so a tier bought while the tab is open
    // needs no new listener.
    this.list.on(TAP, (tap) =>
      TierCard.tapped(tap, () => (this.isBought ? undefined : () => ErrorCode.addCode(NOT_BOUGHT))),
    );
  }

  private get shop(): number {
    return FIRST_TIER + Module.curIdx;
  }
  private get isBought(): boolean {
    return Bt8HdData.instance.getGmVipLv(this.shop);
  }

  override showPanel(): void {
    this.bar.scrollV = 0;
    this.banner.source = `banner_hall${this.shop}_png`;
    this.showGoods();
    this.showState();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: this.shop }));
  }

  private showGoods(): void {
    // Before the shop's data is there, this gives an empty list.
    const [, ...goods] = ShopData.instance.shopLists[this.shop] ?? [];
    this.list.dataProvider = goods;
    // Shown only if there are more goods than fit. Exactly `IN_SIGHT` goods leave it hidden.
    this.img.visible = goods.length > IN_SIGHT;
    this.points.text = AutoUtil.getNumberStr(RoleData.instance.hero_point);
    // Comes after the new goods are set, as it goes through the cards of the list.
    for (const { btn } of this.list.cellsOf(TierCard)) btn.refuses = !this.isBought;
    this.showNotes();
  }

  private showCounts(): void {
    for (const card of this.list.cellsOf(TierCard)) card.updateCount();
    this.showNotes();
  }

  private showNotes(): void {
    // Goes through all tabs and not just the open one, since a change in points can matter to each
    // bought tier.
    for (const tab of this.tabList.cellsOf(TabRender)) tab.show(Bt8HdData.instance.getNote1(FIRST_TIER + tab.data.idx));
  }

  /**
   * The two buttons share one place, so exactly one of them may be visible. The price comes from
   * the config table and not from `shopLists`, so it can be shown before the shop's data is there.
   * It is 0 if the channel sells no goods of this shop.
   */
  private showState(): void {
    this.buyBtn.visible = !this.isBought;
    this.boughtBtn.visible = this.isBought;
    this.buyBtn.text = getLanguage(1008202 /* {0}… */, ShopDefinition.instance.getShopBuyType(this.shop)[0]?.rmb ?? 0);
  }

  /** Buys the shown tier. The tiers before it have to be bought first. */
  private buyTier(): void {
    // Finds the nearest gap from the start: with only the first tier bought, a tap on the fourth
    // names the second. For the first tier the slice is empty, so nothing can be missing.
    const missing = TIERS.slice(0, TIERS.indexOf(this.shop)).find((shop) => !Bt8HdData.instance.getGmVipLv(shop));
    // “请先开通”
    if (missing) ErrorCode.addLanguage(getLanguage(1008222) + ShopHallDefinition.instance.getVo(missing).name);
    else order(ShopDefinition.instance.getShopBuyType(this.shop)[0]);
  }
}
