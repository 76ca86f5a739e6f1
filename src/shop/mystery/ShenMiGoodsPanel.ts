/*
 * Shows the goods of either the cabinet or one tab of curiosities, in two lists that share one
 * place and of which one is visible. The current tab number is not stored but read again at each
 * use, so it has to be set before show runs. From there the panel asks for the matching shop, and
 * changes in ShopData, ShenMiShopData and the player's coins lead back to showGoods. Taps go from
 * the list to its handler, which opens a dialog or sends a purchase.
 */
import { LogUpdateEvent } from '../../activity/hub/ActivityEvents';
import { Halls } from '../../config/halls';
import { Common } from '../../core/Common';
import { UI_ID_ACTIVITY, UI_ID_SHENMISHOP, UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { TimeUtil } from '../../core/time/TimeUtil';
import { amount, GAP, HEADER, moreBelow, PADDING, paper, redDot, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { column, tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShownTab } from '../../widgets/TabRender';
import { ShopData } from '../ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../ShopEvents';
import { ShopHallDefinition } from '../tables';
import { ShenMiShopData, TABS } from './ShenMiShopData';
import { ShenMiShopEvent } from './ShenMiShopEvents';
import { ShenMiShopRender, ShenMiShopRender2 } from './ShenMiShopRender';

/** Top of the goods, and height of the bar above them. */
const GOODS_TOP = 282;
const BAR_HEIGHT = 56;
/** The id of the cabinet on the server. */
const CABINET_LABEL = 1006;
/** Height of the strip above the tabs of the window. */
export const STRIP_HEIGHT = 256;

/**
 * Both lists take the same rectangle below the bar, which works because show makes just one of
 * them visible.
 */
const goods = { left: PADDING, right: PADDING, top: PADDING + BAR_HEIGHT + GAP, bottom: PADDING } as const;

const ShenMiGoodsPanelSkin = skin(
  'ShenMiGoodsPanelSkin',
  SCREEN,
  image('banner', { source: '241_json.banner', y: HEADER - 16, centerX: 0, touchEnabled: false }),
  paper(
    'panel',
    { top: GOODS_TOP, bottom: STRIP_HEIGHT },
    group(
      'bar',
      { left: PADDING, right: PADDING, top: PADDING, height: BAR_HEIGHT },
      label('lb', { look: 'noteOnPaper', y: 16, width: 44, textId: 1005322 /* 持有 */ }),
      amount('count', { x: 56, y: 10, width: 130, icon: 'dragon_coin_png' }),
      label('intro', { look: 'noteOnPaper', x: 196, y: 16, width: 240, align: 'center', fit: true }),
      label('time', { look: 'noteOnPaper', x: 196, y: 16, width: 240, align: 'center', fit: true }),
      // “刷新”
      button('btn', { right: 0, y: 0, width: 140, height: 52, kind: 'second', textId: 1005313 }, redDot('note')),
    ),
    scrollList('cabinetBar', 'cabinet', {
      ...goods,
      itemRenderer: () => ShenMiShopRender,
      layout: tile({ cnum: 2, hgap: 16, vgap: GAP }),
    }),
    scrollList('saleBar', 'sale', {
      ...goods,
      itemRenderer: () => ShenMiShopRender2,
      layout: column({ vgap: GAP }),
    }),
    moreBelow('more'),
  ),
);

/** Goods that cost dragon coins: those of the cabinet, and curiosities, which change each day. */
export class ShenMiGoodsPanel extends skinned(UIPanel, ShenMiGoodsPanelSkin) {
  /**
   * Full redraws go through showGoods, while changeUpdate touches nothing but the counts in the
   * existing cells.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    const { instance: shop } = ShopData;
    this.intro.text = ShopHallDefinition.instance.getVo(Halls.cabinet).intro;
    this.display(shop, ['update'], this.showGoods);
    // Scrolling back is tied to the shop's own update and not to showGoods. Otherwise each change
    // of the coins would also throw the player back to the top of the list.
    this.display(shop, ['update'], this.scrollUp);
    this.watch(shop, ['changeUpdate'], this.showCounts);
    this.display(RoleData.instance, ['dragon_coin'], this.showGoods);
    this.watch(ShenMiShopData.instance, ['update'], this.showGoods);
    // The shop was refreshed: new goods have come, and all limits have begun again.
    this.watch(ShenMiShopData.instance, ['refreshed'], this.ask);
    this.btn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_SHENMISHOP, new ShenMiShopEvent()));
    // The listeners sit on the lists and not on the cells, so they hold whatever goods the lists
    // get later.
    this.cabinet.on(TAP, this.tappedCabinet, this);
    this.sale.on(TAP, this.tappedSale, this);
  }

  /** Up to 80 pixels of a high screen's additional height belong to the picture. */
  override onResizePanel(): void {
    super.onResizePanel();
    // A stage 50 pixels higher than SCREEN puts the goods at 332, and from 80 additional pixels on
    // they stay at 362. On a lower stage the difference is negative, and the goods move up.
    this.panel.pin({ top: GOODS_TOP + Math.min(80, Common.instance.stageHeight - SCREEN.height) });
  }

  /**
   * Intro and countdown lie at the same spot in the bar, so they have to be switched together with
   * the lists.
   */
  override show(): void {
    this.cabinetBar.visible = this.intro.visible = this.isCabinet;
    this.saleBar.visible = this.time.visible = !this.isCabinet;
    super.show();
    this.ask();
    // The label of a curiosities tab comes from its first goods. While that list is empty there is
    // no label, and no log is requested.
    const label = this.isCabinet ? CABINET_LABEL : ShenMiShopData.instance.getlist(this.tab)[0]?.label_id;
    if (label) MvcEventDispatcher.dispatch(UI_ID_ACTIVITY, new LogUpdateEvent({ labelId: label }));
  }

  private get tab(): number {
    return ShownTab.instance.curIdx;
  }
  private get isCabinet(): boolean {
    return this.tab === TABS.cabinet;
  }

  /**
   * All tabs of curiosities belong to one shop and are asked for together; getlist picks out those
   * of a tab afterwards.
   */
  private ask(): void {
    MvcEventDispatcher.dispatch(
      UI_ID_SHOP,
      new ShopInfoEvent({ id: this.isCabinet ? Halls.cabinet : Halls.curiosities }),
    );
  }

  /**
   * Fills the visible list and the bar from the shared data. It can run at any time, also before
   * the shop's goods have arrived: the list is then empty.
   */
  private showGoods(): void {
    this.count.text = RoleData.instance.dragon_coin;
    const { canRefresh, hasRefresh } = ShenMiShopData.instance;
    this.btn.visible = canRefresh;
    // One flag sets both, so the button can be pressed exactly when it has its red dot.
    this.btn.enabled = this.note.visible = hasRefresh;
    const [list, bar] = this.isCabinet ? [this.cabinet, this.cabinetBar] : [this.sale, this.saleBar];
    list.dataProvider = this.isCabinet
      ? (ShopData.instance.shopLists[Halls.cabinet] ?? [])
      : ShenMiShopData.instance.getlist(this.tab);
    // Compares the whole list with the window it scrolls in, and therefore comes after the new
    // goods are set.
    this.more.visible = list.height > bar.height;
    if (this.isCabinet) {
      // The label may still be counting from a tab of curiosities. Without the stop, that
      // countdown would go on behind the cabinet and ask for the shop at its end.
      stopCountdown(this.time);
      return;
    }
    // Hour 24 rolls over to 0:00 of the next day, also at the end of a month. At a server time of
    // 22:30 this gives a moment 90 minutes ahead. The day is that of the device's time zone, and
    // setHours returns a timestamp, not a Date.
    const midnight = new Date(ServerClock.instance.mvcTime).setHours(24, 0, 0, 0);
    countDown(this.time, midnight, {
      text: (left) => `${getLanguage(1004311 /* 换货 */)}${TimeUtil.format(left, true)}`,
      // New goods are due at midnight, so the shop is asked for again. The next change of
      // ShopData's update then runs showGoods, which sets the countdown for the following day.
      done: () => this.ask(),
    });
  }
  private scrollUp(): void {
    this.cabinetBar.scrollV = this.saleBar.scrollV = 0;
  }
  /**
   * Goes through both lists, the hidden one too, and leaves their data and scroll positions alone.
   */
  private showCounts(): void {
    for (const cell of this.cabinet.cellsOf(ShenMiShopRender)) cell.updateCount();
    for (const cell of this.sale.cellsOf(ShenMiShopRender2)) cell.updateCount();
  }

  /**
   * The touch may have hit any part of a card, so the card is looked up from the target. A tap
   * between the cards finds none and does nothing.
   */
  private tappedCabinet({ target }: Touch): void {
    const card = closest(target, ShenMiShopRender);
    if (!card) return;
    if (target === card.btn) ShopUsePanel.instance.show(card.data);
    else ShowRewardPanel.instance.show(card.item);
  }

  private tappedSale({ target }: Touch): void {
    const card = closest(target, ShenMiShopRender2);
    if (!card) return;
    const { shop_id: shopId, id: goodsId, intro } = card.data;
    // A tap beside the button explains the contents. The button itself sends the purchase of one
    // piece straight away, whereas the cabinet's button opens ShopUsePanel first.
    if (target !== card.btn) RulePanel.instance.show(0, 0, getLanguage(1005323 /* 里面有什么？ */), intro);
    else MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1 }));
  }
}
