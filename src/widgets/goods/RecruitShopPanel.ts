/*
 * Sells goods for points in one popup that serves several kinds of shop. The type given to show
 * picks a view, and that decides the texts, icon, currency and goods. The panel keeps the type,
 * and the cards read it back through the single instance to find the icon of their price. One
 * handler on the list takes the taps, finds the card and shows the reward, refuses or opens the
 * purchase. Changes in the shop data refresh the goods, while changed points refresh the balance
 * as well.
 */
import { Halls } from '../../config/halls';
import { Limits, Shops } from '../../config/shops';
import { UI_ID_RECRUIT, UI_ID_SHENMISHOP, UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { GAP, grid, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { PREMIUM } from '../../player/recruit/rules';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopDefinition } from '../../shop/tables';
import { ShopUsePanel } from '../dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../dialogs/ShowRewardPanel';
import { ShownTab } from '../TabRender';
import { visit } from '../visit';
import { BUY_CARD, BuyCard } from './BuyCard';
import { BossRWRender, type ItemRecord, ownGlow, showGlow } from './itemCells';

/**
 * Each name is both a field of RoleData that holds a balance and the event by which a change of it
 * is heard.
 */
type Points = 'hero_point' | 'star_point';
interface ShopView {
  title: number;
  caption: number;
  icon: string;
  points: Points;
  shop: number;
}
const recruits = { icon: 'zhaomujifen_png', points: 'hero_point', shop: Shops.recruits } as const;
/**
 * The key is the type that show receives, not always the shop itself: Halls.mysteryHeroes has its
 * own texts, but its goods come from Shops.recruits.
 */
const views: Record<number, ShopView> = {
  [Shops.recruits]: { title: 1002911 /* 招募积分商店 */, caption: 1002925 /* 招募积分： */, ...recruits },
  // The shop for points of recruitment, as the mystery shop opens it.
  [Halls.mysteryHeroes]: { title: 1005339 /* 招募积分商店 */, caption: 1005343 /* 招募积分： */, ...recruits },
  [Shops.lifeStars]: {
    title: 1003407 /* 星象积分商店 */,
    caption: 1003428 /* 星象积分： */,
    icon: 'mingxingjifen_png',
    points: 'star_point',
    shop: Shops.lifeStars,
  },
};

/** Goods that cost points. Only weekly limits apply to them. */
export class RecruitShopRender extends BuyCard {
  /**
   * A text for sold goods makes GoodsCard keep the button, disabled and without a price, where it
   * would otherwise show the seal.
   */
  protected override words = { buy: 1002924 /* 兑换 */, sold: 1002924 /* 兑换 */ };

  protected override refresh(): void {
    super.refresh();
    showGlow(this.cell, ownGlow, this.item.quality);
  }

  protected override showCost(price: ItemRecord): boolean {
    const isEnough = super.showCost(price);
    // The same card class serves every view, so the icon depends on the type that the panel has at
    // this moment. The panel must know its type before the cards are drawn.
    this.qian.source = views[RecruitShopPanel.instance.type].icon;
    return isEnough;
  }

  protected override limitText(bought: number): string {
    const { buy_type, buy_number } = this.data;
    // Goods with another kind of limit get an empty text, which GoodsCard treats as no limit by
    // lowering the picture.
    return buy_type === Limits.weekly ? getLanguage(1002948 /* 本周限兑 {0}… */, bought, buy_number) : '';
  }
}

/** The largest height of the list. */
const MOST_HEIGHT = 800;

/**
 * The type parameter keeps the literal name, so the skin gets typed members for both links. The
 * area to tap reaches from y 34 to 94 and so ends above the list at 100.
 */
const link = <N extends string>(name: N, x: number, textId: number) =>
  label(name, {
    look: 'gainOnPaper',
    underline: true,
    x,
    y: 34,
    width: 150,
    height: 60,
    align: 'center',
    verticalAlign: 'middle',
    textId,
  });

const RecruitShopPanelSkin = skin(
  'RecruitShopPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 924, title: 'title', close: 'btn', hint: 'lb' },
    label('pointsCaption', { look: 'noteOnPaper', x: 20, y: 54 }),
    image('countPic', { x: 128, y: 44, width: 40, height: 40, touchEnabled: false }),
    label('pointsLb', { look: 'onPaper', x: 174, y: 51, width: 110, fit: true }),
    link('toMystery', 300, 1005341 /* 前往神秘招募 */),
    link('exchange', 450, 1002936 /* 前往招募 */),
    scrollList('bar', 'list', {
      x: PADDING,
      y: 100,
      width: 616 - 2 * PADDING,
      height: MOST_HEIGHT,
      layout: grid(4),
      itemRenderer: () => RecruitShopRender,
    }),
  ),
);
const MYSTERY_TAB = 11;

/** A shop that takes the points from draws, either those of recruitment or those of life stars. */
export class RecruitShopPanel extends skinned(Dialog, RecruitShopPanelSkin) {
  static get instance(): RecruitShopPanel {
    return single(RecruitShopPanel);
  }

  protected override lift = 60;
  /** The shop that the panel shows. */
  type: number = Shops.recruits;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.exchange.on(TAP, this.toDraws, this);
    this.toMystery.on(TAP, () => {
      this.hide();
      visit(`1,${UI_ID_SHENMISHOP},${MYSTERY_TAB}`);
    });
    this.list.on(TAP, this.tapped, this);
    // The provider is looked up when the event comes, because show assigns it anew for the chosen
    // shop.
    const refresh = () => this.list.dataProvider.refresh();
    this.hear(ShopData.instance, ['update', 'changeUpdate'], refresh);
    // Taken from the views, so that the points of an added view are heard too.
    const currencies = Object.values(views).map(({ points }) => points);
    this.hear(RoleData.instance, currencies, () => this.showPoints());
  }

  /**
   * The type must be a key of views, otherwise taking the view apart below throws. It is stored
   * before the list gets its goods, since the cards and showPoints read it.
   */
  override show(type: number): void {
    super.show();
    this.type = type;
    if (type === Shops.recruits) MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.recruits }));
    const { title, caption, icon, shop } = views[type];
    // Shops.recruits has only the link to the draws, Halls.mysteryHeroes has both links, and
    // Shops.lifeStars has none.
    this.exchange.visible = type !== Shops.lifeStars;
    this.toMystery.visible = type === Halls.mysteryHeroes;
    this.title.text = getLanguage(title);
    this.pointsCaption.text = getLanguage(caption);
    this.countPic.source = icon;
    const goods = ShopDefinition.instance.getShopBuyType(shop);
    this.list.dataProvider = goods;
    // The single panel is used again for the next shop, which would otherwise start at the old
    // scroll position.
    this.bar.scrollV = 0;
    // The list is only as high as its goods need.
    this.bar.height = Math.min(MOST_HEIGHT, Math.ceil(goods.length / 4) * (BUY_CARD.height + GAP) - GAP);
    // Follows the list: with its top at 100 and the largest height of 800 this gives 924, the
    // height in the skin.
    this.panel.height = this.bar.y + this.bar.height + 24;
    this.showPoints();
  }

  private showPoints(): void {
    this.pointsLb.text = RoleData.instance[views[this.type].points];
    // Whether a card can be paid depends on the points, and tapped relies on that state of the
    // card.
    this.list.dataProvider.refresh();
  }

  /** Leads back to the high draws. They may be open behind the popup. */
  private toDraws(): void {
    this.hide();
    ShownTab.instance.curIdx = PREMIUM;
    if (this.type === Halls.mysteryHeroes) UIManager.instance.showUI(UI_ID_RECRUIT);
    // The counter changes on each call, even if curIdx already was PREMIUM.
    RecruitData.instance.showIdxChange++;
  }

  private tapped({ target }: Touch): void {
    const goods = closest(target, RecruitShopRender);
    if (!goods) return;
    // The picture is checked first and shows the reward even if the player can't pay. Elsewhere on
    // the card only the button itself counts, so a tap on the name or the ground does nothing.
    if (closest(target, BossRWRender)) ShowRewardPanel.instance.show(goods.item);
    else if (target !== goods.btn) return;
    else if (!goods.isEnough) ErrorCode.addCode(Codes.short);
    else ShopUsePanel.instance.show(goods.data);
  }
}
