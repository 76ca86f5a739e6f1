/*
 * Shows one of three shop views and lets the player buy goods for points. `show(type)` looks the
 * type up in `views`, which fixes the texts, the icon, the `RoleData` field that holds the points
 * and the shop whose goods fill the list. The rows don't receive the type: they read it back from
 * the single panel, so it must be set before the list gets its data. Changes of the points or of
 * `ShopData` refresh the list, and each row then works out its limit, buttons and colours again.
 * Taps are handled once, on the list.
 */
import { getRewards } from '../../config/formats/rewards';
import { ShopDefinition, type ShopVo } from '../../config/tables/shops';
import { UI_ID_RECRUIT, UI_ID_SHENMISHOP, UI_ID_SHOP } from '../../core/constants';
import { BindUtil, type ChangeWatcher } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { closeHint, cover, paperInner, popupFrame, scrollList } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { Dialog } from '../../widgets/dialogs/Dialog';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, type ItemRecord, rewardCell } from '../../widgets/itemCells';
import { ShownTab } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { RoleData } from '../RoleData';
import { PREMIUM, RecruitData } from './RecruitData';

type Points = 'hero_point' | 'star_point';
interface ShopView {
  title: number;
  caption: number;
  icon: string;
  points: Points;
  shop: number;
}
/**
 * Serves both as a key of `views` and as the number of the shop whose goods and weekly purchases
 * are looked up.
 */
const RECRUITS = 8;
/** The same shop, as the mystery shop leads to it. */
const FROM_MYSTERY = 73;
const STARS = 7;
/**
 * Shared by two views, which differ only in their texts and links. `shop` stays 8 in both, so the
 * key 73 selects a view but not a list of goods.
 */
const recruits = { icon: 'zhaomujifen_png', points: 'hero_point', shop: RECRUITS } as const;
const views: Record<number, ShopView> = {
  [RECRUITS]: { title: 1002911, caption: 1002925, ...recruits },
  [FROM_MYSTERY]: { title: 1005339, caption: 1005343, ...recruits },
  [STARS]: { title: 1003407, caption: 1003428, icon: 'mingxingjifen_png', points: 'star_point', shop: STARS },
};
/** What the shop on show takes. */
const pointsOf = (type: number): number => RoleData.instance[views[type].points];

/**
 * Four columns fit the list: 4 × 136 plus three gaps of 5 make 559, and the list is 560 wide. A
 * wider cell needs a wider list or fewer columns.
 */
const CELL = { width: 136, height: 264 };
/** Of the note: in place of the button, or below it. */
const NOTE = [204, 240];
/**
 * The `buy_type` that has a limit. With other types the row shows no count and can't be sold out.
 */
const WEEKLY = 3;

/**
 * `btn` and `btn0` share one place, and `refresh` shows at most one of them. The note has no `y`
 * here because `refresh` sets it.
 */
export const RecruitShopRenderSkin = skin(
  'RecruitShopRenderSkin',
  CELL,
  paperInner({ x: 0, ...CELL }),
  rewardCell('cell', { x: 23, y: 12 }),
  label('nameLb', { look: 'onPaper', size: 18, x: 5, y: 106, width: 126, align: 'center', fit: true }),
  label('num', { look: 'noteOnPaper', size: 16, x: 5, y: 130, width: 126, align: 'center', fit: true }),
  image('countPic', { x: 18, y: 151, width: 32, height: 32, touchEnabled: false }),
  label('count', { x: 54, y: 156, width: 74, fit: true }),
  button('btn', { x: 10, y: 186, width: 116, height: 52, kind: 'claim' }),
  button('btn0', { x: 10, y: 186, width: 116, height: 52, enabled: false }),
  label('note', { look: 'warningOnPaper', size: 17, x: 5, width: 126, align: 'center', fit: true }),
);

/** Goods for points: how many the player may still have, and what they ask for. */
export class RecruitShopRender extends skinned(ListRenderer<ShopVo>, RecruitShopRenderSkin) {
  /** What is sold. */
  get hvo(): ItemRecord {
    // Just the first reward counts. There must be one, since `refresh` reads its name.
    return getRewards(this.data.reward)[0];
  }
  get price(): number {
    // An empty price counts as 0, which any balance from 0 up can pay.
    return getRewards(this.data.price)[0]?.num ?? 0;
  }

  protected override childrenCreated(): void {
    this.btn.text = this.btn0.text = getLanguage(1002924);
  }

  protected refresh(): void {
    const { buy_type, buy_number, vip, id } = this.data;
    const { type } = RecruitShopPanel.instance;
    this.cell.data = this.hvo;
    this.nameLb.text = this.hvo.name;
    // With `buy_number` 10, a weekly row is sold out from the tenth purchase on. For other types
    // `bought` stays 0 and isn't shown.
    const bought = buy_type === WEEKLY ? ShopData.instance.getBuyLimit(RECRUITS, buy_type, id) : 0;
    const isSoldOut = buy_type === WEEKLY && bought >= buy_number;
    this.num.text = buy_type === WEEKLY ? getLanguage(1002948, bought, buy_number) : '';
    this.btn.visible = !isSoldOut && RoleData.instance.vip >= vip;
    this.btn0.visible = isSoldOut;
    this.note.text = this.btn.visible ? '' : getLanguage(1002923, vip);
    // `Number(false)` is 0, so a row that only lacks the VIP level has its note at 204, where the
    // button would be. A sold-out row has it at 240, just under `btn0`, which ends at 186 + 52 =
    // 238.
    this.note.y = NOTE[Number(isSoldOut)];
    this.countPic.source = views[type].icon;
    this.count.text = this.price;
    // Having exactly the price is enough. `tapped` draws the same line, so a red price and a
    // refused purchase go together.
    const isEnough = this.price <= pointsOf(type);
    this.count.setLooks(
      isEnough
        ? { color: 0xffffff, strokeColor: 0x3c2206, stroke: 2 }
        : { color: 0xdc0202, strokeColor: 0x5c241f, stroke: 0 },
    );
  }
}

/**
 * `N` keeps the name as a literal type instead of widening it to `string`.
 */
const link = <N extends string>(name: N, x: number) =>
  label(name, {
    look: 'gainOnPaper',
    underline: true,
    x,
    y: 30,
    width: 150,
    height: 60,
    align: 'center',
    verticalAlign: 'middle',
  });

export const RecruitShopPanelSkin = skin(
  'RecruitShopPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: 608, height: 924, title: 'title', close: 'btn' },
    label('countLb0', { look: 'noteOnPaper', size: 22, x: 28, y: 48 }),
    image('countPic', { x: 140, y: 40, width: 40, height: 40, touchEnabled: false }),
    label('countLb1', { look: 'onPaper', x: 186, y: 48, width: 100, fit: true }),
    link('exchange1', 290),
    link('exchange', 440),
    scrollList('bar', 'list', {
      x: 24,
      y: 92,
      width: 560,
      height: 808,
      layout: tile({ cnum: 4, hgap: 5, vgap: 5 }),
      itemRenderer: () => RecruitShopRender,
    }),
    closeHint('lb'),
  ),
);

const LACKING = 13610;
const MYSTERY_TAB = 11;

/** Sells for the points that draws bring: those of recruitment, or those of the stars. */
export class RecruitShopPanel extends skinned(Dialog, RecruitShopPanelSkin) {
  /**
   * Rows read `type` through this getter, so a panel made in another way would not affect them.
   */
  static get instance(): RecruitShopPanel {
    return single(RecruitShopPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 60;
  protected override texts = { lb: 1000160, exchange: 1002936, exchange1: 1005341 };
  /** Which of the views is on show. */
  type = RECRUITS;
  /**
   * Kept apart from `watchList` because the watched field depends on the view and is chosen anew
   * by each `show`.
   */
  private watch0?: ChangeWatcher<RoleData, Points>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.exchange.on(TAP, this.toDraws, this);
    this.exchange1.on(TAP, () => {
      this.hide();
      visit(`1,${UI_ID_SHENMISHOP},${MYSTERY_TAB}`);
    });
    this.list.on(TAP, this.tapped, this);
    // Reads `dataProvider` at the time of the call, so it still works after `show` has given the
    // list another one.
    const refresh = () => this.list.dataProvider.refresh();
    this.watchList.push(
      BindUtil.bindSetter(refresh, ShopData.instance, 'update'),
      BindUtil.bindSetter(refresh, ShopData.instance, 'changeUpdate'),
    );
  }

  override show(type: number): void {
    super.show();
    // Must come before the list gets its data: rows that draw themselves look up their icon and
    // points by this type.
    this.type = type;
    if (type === RECRUITS) MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent(RECRUITS));
    const { title, caption, icon, points, shop } = views[type];
    // The star shop has no link to the draws, and only the view reached from the mystery shop has
    // the link back to it.
    this.exchange.visible = type !== STARS;
    this.exchange1.visible = type === FROM_MYSTERY;
    this.title.text = getLanguage(title);
    this.countLb0.text = getLanguage(caption);
    this.countPic.source = icon;
    this.list.dataProvider = ShopDefinition.instance.getShopBuyType(shop);
    this.bar.scrollV = 0;
    // Without this, the watcher of an earlier view would go on writing its own points into
    // `countLb1`. After `closed` it is cleared a second time here, so clearing must bear
    // repetition.
    this.watch0?.clear();
    this.watch0 = BindUtil.bindSetter(this.showPoints, RoleData.instance, points, this, true);
  }

  protected override closed(): void {
    this.watch0?.clear();
  }

  private showPoints(points: number): void {
    this.countLb1.text = points;
    // The colour of each price depends on the balance, so the rows are drawn again too.
    this.list.dataProvider.refresh();
  }

  /** Back to the high draws, which may lie behind the popup. */
  private toDraws(): void {
    // `type` is still needed after hiding, to decide whether the recruitment window has to be
    // opened. `curIdx` is set before the counter goes up, so that whoever watches the counter
    // finds the new tab.
    this.hide();
    ShownTab.instance.curIdx = PREMIUM;
    if (this.type === FROM_MYSTERY) UIManager.instance.showUI(UI_ID_RECRUIT);
    RecruitData.instance.showIdxChange++;
  }

  private tapped({ target }: Touch): void {
    // One listener serves all rows: it climbs from the touched part to its row. A tap between the
    // rows finds none and is dropped.
    const goods = closest(target, RecruitShopRender);
    if (!goods) return;
    // The picture is tested first, so it shows the reward even when the goods are too dear or sold
    // out. Beyond it only `btn` reacts, and `btn0` leads nowhere.
    if (closest(target, BossRWRender)) ShowRewardPanel.instance.show(goods.hvo);
    else if (target !== goods.btn) return;
    else if (goods.price > pointsOf(this.type)) ErrorCode.addCode(LACKING);
    else ShopUsePanel.instance.show(goods.data);
  }
}
