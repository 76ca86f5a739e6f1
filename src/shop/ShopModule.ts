/*
 * Shows four shops as tabs of one window. Showing a tab draws the goods that ShopData already
 * holds and asks the server for fresh ones; the answer raises `update`, which draws the list
 * again. A purchase raises `changeUpdate` instead, which only renews the counts on the cards. Taps
 * on cards and on the reroll button lead to events or dialogs, and the window changes when the
 * data does.
 */
import { Attempts } from '../config/attempts';
import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { tuned } from '../config/loading/ConfigDefinition';
import { Shops } from '../config/shops';
import { GoodsDefinition } from '../config/tables/GoodsDefinition';
import { Tuning } from '../config/tuning';
import { Common } from '../core/Common';
import { UI_ID_SHOP } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { Lesson } from '../core/lessons';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { countDown } from '../core/time/countdown';
import { TimeUtil } from '../core/time/TimeUtil';
import {
  amount,
  downTo,
  GAP,
  grid,
  HEADER,
  moreBelow,
  PADDING,
  paper,
  plusButton,
  SCREEN,
  scrollList,
  TABS,
  vista,
} from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { UIUtil } from '../core/util/UIUtil';
import { closest, TAP, type Touch } from '../engine/component';
import { button, group, image, label } from '../engine/kit';
import { setProps, skin, skinned } from '../engine/skin';
import { MiJingData } from '../modes/realm/MiJingData';
import { RoleData } from '../player/RoleData';
import { Alert } from '../widgets/dialogs/Alert';
import { ShopUsePanel } from '../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../widgets/dialogs/ShowRewardPanel';
import { iconOf } from '../widgets/goods/itemCells';
import { Module } from '../widgets/Module';
import { TabRender } from '../widgets/TabRender';
import { ShopData, type ShopGoods } from './ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent, ShopUpdateInfoEvent } from './ShopEvents';
import { ShopRender } from './ShopRender';
import { VipData } from './vip/VipData';

/** The currency of each tab, if the header doesn't show it. The number of a shop is that of its tab plus one. */
const currencies = [undefined, 'copper', 'hero_soul', 'iron'] as const;
const PEDLAR_TAB = 1;
const IRON_TAB = 3;

/** Top of the goods, and the place where the merchant stands behind them. */
const GOODS_TOP = 272;
const FEET = { x: 318, y: 74 };
const STREET_TOP = HEADER - 12;
/** Height of the strip above the goods. */
const BAR_HEIGHT = 56;

const ShopModuleSkin = skin(
  'ShopModuleSkin',
  SCREEN,
  vista(downTo(GOODS_TOP, STREET_TOP), image({ source: '216_json.street', centerX: 0 })),
  group('merchant', { width: 640, height: 0, touchEnabled: false, touchChildren: false }),
  paper(
    'panel',
    { top: GOODS_TOP, bottom: TABS },
    group(
      'bar',
      { left: PADDING, right: PADDING, top: PADDING, height: BAR_HEIGHT },
      amount('count', { x: 8, y: 10, width: 140, iconName: 'icon' }),
      plusButton('addBtn', { x: 154, y: 7 }),
      label('time', { look: 'noteOnPaper', x: 200, y: 15, width: 200, align: 'center', fit: true }),
      button('resetBtn', { right: 0, y: 0, width: 172, height: 52, kind: 'second' }),
    ),
    scrollList('scroller', 'list', {
      left: PADDING,
      right: PADDING,
      top: PADDING + BAR_HEIGHT + GAP,
      bottom: PADDING,
      itemRenderer: () => ShopRender,
      layout: grid(4),
    }),
    moreBelow('more'),
  ),
);

/** Four shops: general goods, the pedlar, goods for souls and goods for iron. */
export class ShopModule extends skinned(Module, ShopModuleSkin) {
  override title = 'wz_json.22' /* 商店 */;
  override guided = { leave: [[Guides.shop, 3]] } as const;
  /**
   * The names of the tabs have consecutive text ids, so the tab with index 2 reads 1002703. A new
   * tab needs its text at the next id.
   */
  override dataList = currencies.map((_, idx) => ({
    idx,
    txt: 1002701 /* 杂货… */ + idx,
    fun: Functions.shop,
  }));

  protected override childrenCreated(): void {
    super.childrenCreated();
    UIUtil.showMc(this.merchant, 'hero1054_l', { ...FEET, scale: 0.5 });
    const shop = ShopData.instance;
    this.watch(shop, ['update'], this.update);
    this.watch(shop, ['changeUpdate'], this.showCounts);
    this.watch(RoleData.instance, ['copper', 'hero_soul', 'iron'], this.updateCurrency);
    this.addBtn.on(TAP, () => ShowRewardPanel.instance.show(this.currencyVo));
    this.resetBtn.on(TAP, this.reroll, this);
    this.list.on(TAP, this.tapped, this);
  }

  override create(): void {
    super.create();
    tellFeatures('guideStep', Guides.shop, 1, Lesson.ends);
  }

  /** Half of the additional height of a high screen belongs to the street. The merchant grows with the street. */
  override onResizePanel(): void {
    super.onResizePanel();
    // With 100 units of additional height, the goods start at 322 instead of 272 and the merchant
    // is drawn at 1.2 times his size.
    const more = Common.instance.stageHeight - SCREEN.height;
    const top = GOODS_TOP + more / 2;
    const size = 1 + more / 500;
    this.panel.pin({ top });
    setProps(this.vista, downTo(top, STREET_TOP));
    // The group scales around its origin, which would push the merchant to the right. The shift
    // makes up for that: at size 1.2, his feet are at 318 * 1.2 = 381.6 within the group, and x is
    // -63.6, so they stay at 318.
    setProps(this.merchant, { x: FEET.x * (1 - size), y: top, scaleX: size, scaleY: size });
  }

  override showPanel(): void {
    this.bar.visible = !!this.currency;
    this.time.visible = this.resetBtn.visible = Module.curIdx === PEDLAR_TAB;
    // The general shop has no currency and so no bar; its goods move up into the free strip.
    this.scroller.pin({ top: this.currency ? PADDING + BAR_HEIGHT + GAP : PADDING });
    // `update` has to come first, because `updateCurrency` refreshes the data provider that
    // `update` sets.
    this.update();
    this.updateCurrency();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: this.shop }));
  }

  private get shop(): number {
    return Module.curIdx + 1;
  }
  private get currency() {
    return currencies[Module.curIdx];
  }
  private get currencyVo() {
    return GoodsDefinition.instance.getVo(this.currency ?? '');
  }
  /**
   * With 3 free exchanges allowed and 1 used, 2 are left. Before the server has sent the pedlar,
   * `resetNum1` is 0 and the whole allowance counts as left.
   */
  private get freeLeft(): number {
    return VipData.instance.getTimesBuy(Attempts.pedlar) - ShopData.instance.resetNum1;
  }

  /** Shows the goods of the chosen shop. Goods for iron appear as the player gets further in the secret realm. */
  private update(): void {
    // A shop that the server hasn't sent yet is drawn as an empty list.
    const goods = ShopData.instance.shopLists[this.shop] ?? [];
    // The group of goods for iron is the stage they need: group 5 appears once `maxstage` is 5. In
    // the other tabs, the group hides nothing.
    const isReached = ({ group }: ShopGoods) => Module.curIdx !== IRON_TAB || group <= MiJingData.instance.maxstage;
    this.list.dataProvider = goods.filter(isReached);
    // New goods are shown from the top. Purchases don't come through here, so they leave the
    // scroll position alone.
    this.scroller.scrollV = 0;
    this.more.visible = this.list.height > this.scroller.height;
    this.showReroll();
  }

  private showReroll(): void {
    const pedlar = this.tabList.cellsOf(TabRender).find(({ data }) => data.idx === PEDLAR_TAB);
    // The pedlar's tab shows whether free exchanges are left even while another shop is open, so
    // this must stay above the return.
    pedlar?.show(this.freeLeft > 0);
    if (Module.curIdx !== PEDLAR_TAB) return;
    const all = VipData.instance.getTimesBuy(Attempts.pedlar);
    const isFree = this.freeLeft > 0;
    this.resetBtn.icon = isFree ? undefined : 'gold_png';
    // With 2 of 3 free exchanges left, the button shows 2/3 in its text. With none left, it shows
    // the price beside the gold icon.
    this.resetBtn.text = isFree ? getLanguage(1002716 /* 刷新 {0} */, `${this.freeLeft}/${all}`) : this.rerollPrice;
    const { rollsAt } = ShopData.instance;
    // A time of 0 means that the server has named none, so no countdown starts.
    if (!rollsAt) return;
    countDown(this.time, rollsAt, {
      text: (left) => getLanguage(1002715 /* 换货 */) + TimeUtil.format(left, true),
      // At the end of the countdown, the pedlar is asked for again. His answer raises `update`,
      // which leads back here and starts the countdown to the next time.
      done: () => MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.pedlar })),
    });
  }

  private showCounts(): void {
    // Only the cells are touched, not the data provider, so the list neither jumps to the top nor
    // is filtered again.
    for (const cell of this.list.cellsOf(ShopRender)) cell.updateCount();
  }

  private updateCurrency(): void {
    if (!this.currency) return;
    this.icon.source = iconOf(this.currencyVo);
    this.count.text = AutoUtil.getNumberStr(RoleData.instance[this.currency]);
    // The cards are drawn again with the same goods, as the player's currency has changed under
    // them. The scroll position isn't reset as in `update`.
    this.list.dataProvider.refresh();
  }

  private get rerollPrice(): number {
    return tuned(Tuning.otherPedlarGoods);
  }

  private reroll(): void {
    const ask = () => MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopUpdateInfoEvent({ id: this.shop }));
    // The order matters: a free exchange is sent at once, whatever gold the player has. After
    // that, too little gold gives a message, and only a player who can pay is asked to confirm.
    if (this.freeLeft > 0) ask();
    else if (RoleData.instance.gold < this.rerollPrice) ErrorCode.addCode(Codes.needsGold);
    else Alert.instance.showGoldTip(() => this.rerollPrice, ask);
  }

  /**
   * A tap on a card buys the goods. If they are sold out, it shows the item. The pedlar has one of each, so he doesn't
   * ask how many.
   */
  private tapped({ target }: Touch): void {
    // The touch usually hits a part within a card, so the card around it is looked up. A tap
    // beside the cards finds none.
    const card = closest(target, ShopRender);
    if (!card) return;
    const { data, price, isSoldOut } = card;
    if (isSoldOut) ShowRewardPanel.instance.show(card.item);
    else if (Module.curIdx !== PEDLAR_TAB) ShopUsePanel.instance.show(data);
    else {
      const buy = () =>
        MvcEventDispatcher.dispatch(
          UI_ID_SHOP,
          new ShopExchangeInfoEvent({ shopId: data.shop_id, goodsId: data.id, num: 1 }),
        );
      // Only a price in gold has to be confirmed. Goods with another currency, or without a price,
      // are requested at once.
      if (price?.pic === 'gold') Alert.instance.showGoldTip(() => price.num, buy);
      else buy();
    }
  }
}
