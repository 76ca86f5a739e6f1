/*
 * Fills three scrolling lists from shared data objects, with no copies of its own: each panel
 * registers its draw method with the objects it shows, and draw reads their present state again.
 * Taps are handled on the list and not in the cells: the handler finds the cell around the tapped
 * object, acts if its button was hit, and otherwise passes the tap to showTappedItem. Buttons of
 * towns lead to SeigeCityDetail, and those of goods to ShopUsePanel. In the first tab, the way to
 * a town also opens its land through SeigeData.area, which SeigeModule watches.
 */
import { getRewards } from '../../config/formats/rewards';
import { Shops } from '../../config/shops';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import {
  amount,
  divider,
  HEADER,
  heading,
  lacquer,
  moreBelow,
  PADDING,
  paper,
  prints,
  SCREEN,
  scrollList,
  TABS,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { checkBox, image, label } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { each, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { oldPrice } from '../../widgets/goods/OldPrice';
import { SHOP_ROW, ShopRow, shopRow } from '../../widgets/goods/ShopRow';
import { ALL_TOGETHER, OPEN } from './rules';
import { SeigeManagerRender, SeigeOwnerRender } from './SeigeCells';
import { SeigeCityDetail } from './SeigeCityDetail';
import { SeigeData } from './SeigeData';
import { SeigeAreaDefinition } from './tables';

// Three tabs of the siege: all towns, the player's own towns, and the shop for renown.

const rows = { x: 28, width: 584, foot: prints.camp, layout: column({ vgap: 8 }) } as const;

/**
 * The labels lb0 to lb2 stand beside the three crowns with the same step of 30 pixels, and draw
 * fills them by number. A fourth capital would need another crown, another label and more height.
 */
const SeigeOwnerPanelSkin = skin(
  'SeigeOwnerPanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 16, height: 108 },
    ...[0, 1, 2].map((k) => image({ source: '215_json.crown', x: 18, y: 12 + 30 * k, width: 28, height: 24 })),
    each('lb', 3, (k) => label({ look: 'body', size: 20, x: 54, y: 12 + 30 * k, width: 320, fit: true })),
    divider({ x: 386, y: 7, width: 94, angle: 90 }),
    checkBox('selectBtn', { x: 404, y: 34 }),
    label({ look: 'body', size: 20, x: 452, y: 44, width: 150, fit: true, textId: 1002630 /* 只看无主之城 */ }),
  ),
  paper({ top: HEADER + 134, bottom: TABS }),
  scrollList('bar', 'list', {
    ...rows,
    top: HEADER + 152,
    bottom: TABS + 16,
    itemRenderer: () => SeigeOwnerRender,
  }),
  moreBelow('more', { bottom: TABS - 4 }),
);

/** Lists all towns with their owners. */
export class SeigeOwnerPanel extends skinned(UIPanel, SeigeOwnerPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(SeigeData.instance, ['update'], this.draw);
    // The check box isn't part of SeigeData, so no update of the data would follow from it. Its
    // change has to start the drawing itself.
    this.selectBtn.on('change', () => this.draw());
    this.list.on(TAP, (tap: Touch) => {
      const town = closest(tap.target, SeigeOwnerRender);
      if (!town || tap.target !== town.btn) showTappedItem(tap);
      else this.go(town.data.area_id, town.data.cityId);
    });
  }

  override show(): void {
    this.bar.scrollV = 0;
    super.show();
  }

  private draw(): void {
    const siege = SeigeData.instance;
    // With the box ticked, a town stays in the list if its pid is 0 or missing. Unticked, the
    // first half of the test is true and lets all towns through.
    this.list.dataProvider = siege.citys.filter(({ pid }) => !this.selectBtn.selected || !pid);
    // This has to follow the new list, since the filter can make it short enough to fit and then
    // there is nothing below to point at.
    this.more.visible = this.list.height > this.bar.height;
    siege.mainCitys.forEach((id, k) => {
      // If getCity doesn't find the town, the defaults make it look like one without an owner, so
      // drawing also works before the towns have arrived.
      const { city_name = '', pid = 0, name = '' } = siege.getCity(id) ?? {};
      // “（占{0}城）” “虚位以待”
      const holder = pid ? `${name} ${getLanguage(1002633, siege.getTowns(pid).length)}` : getLanguage(1002634);
      this[`lb${k as 0 | 1 | 2}`].text = `${getLanguage(1002632 /* {0}： */, city_name)}${holder}`;
    });
  }

  /**
   * Opens the land of a town and then the town's details. A land of level 300 is refused at
   * dungeonId 299 with a message that names 300, and the area stays as it was; at 300 it opens.
   */
  private go(area: number, town: number): void {
    const { level } = SeigeAreaDefinition.instance.getVo(area);
    if (level > RoleData.instance.dungeonId) {
      ErrorCode.addLanguage(getLanguage(1002635 /* 征程{0}关 */, level));
      return;
    }
    // SeigeModule answers this change by putting the land in place of the tabs, so the window
    // moves from the list to the land of the chosen town.
    SeigeData.instance.area = area;
    SeigeCityDetail.instance.show(town);
  }
}

/** Least space to the left and right of the row with the towns' income. */
const GAINS_MARGIN = 36;
/** Pixels from one item of this row to the next. */
const GAIN_DISTANCE = 104;
/** Distance of the list of towns from the screen's lower edge. */
const LIST_BOTTOM = TABS + 176;

/**
 * The lower paper reaches 168 pixels up from the tabs and the upper one ends at LIST_BOTTOM, 176
 * above them, which leaves a gap of 8. Change the two heights together.
 */
const SeigeManagePanelSkin = skin(
  'SeigeManagePanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 16, height: 84 },
    label('cities', { look: 'body', x: 20, y: 12, width: 280, fit: true }),
    label('weakening', { look: 'gain', size: 20, x: 20, y: 46, width: 280, fit: true }),
    label({ look: 'note', x: 300, y: 30, width: 296, align: 'right', fit: true, textId: 1002652 /* 城池越多，实… */ }),
  ),
  paper({ top: HEADER + 110, bottom: LIST_BOTTOM }),
  scrollList('bar', 'list', {
    ...rows,
    top: HEADER + 128,
    bottom: LIST_BOTTOM + PADDING,
    itemRenderer: () => SeigeManagerRender,
  }),
  paper({ bottom: TABS, height: 168 }),
  heading({ bottom: TABS + 120, width: 420, textId: 1002653 /* 每8小时共得 */ }),
  scrollList('gainsBar', 'reward', {
    x: GAINS_MARGIN,
    bottom: TABS + 14,
    width: SCREEN.width - 2 * GAINS_MARGIN,
    height: 100,
    layout: row({ hgap: GAIN_DISTANCE - 90 }),
    itemRenderer: () => BossRWRender,
  }),
);

/** The player's own towns, and the income from all of them. */
export class SeigeManagePanel extends skinned(UIPanel, SeigeManagePanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(SeigeData.instance, ['update', 'stationChange'], this.draw);
    this.reward.on(TAP, showTappedItem);
    this.list.on(TAP, (tap: Touch) => {
      const town = closest(tap.target, SeigeManagerRender);
      if (town && tap.target === town.btn) SeigeCityDetail.instance.show(town.data.cityId);
      else showTappedItem(tap);
    });
  }

  override show(): void {
    this.bar.scrollV = 0;
    super.show();
  }

  private draw(): void {
    const { pid } = RoleData.instance;
    const towns = SeigeData.instance.getTowns(pid);
    this.list.dataProvider = towns;
    this.cities.text = getLanguage(1002650 /* 占有城池 {0} */, towns.length);
    this.weakening.text = getLanguage(1002651 /* 实力削弱 {0}… */, SeigeData.instance.getCityEffect(pid));
    // Repeats the reward of each town once per share, so that joining them gives the whole income.
    // With three towns, one of them of type OPEN, that one counts 16 - 3 = 13 times and the other
    // two once each. Math.max matters from the 17th town on: a negative length would make Array
    // throw.
    const paid = towns.flatMap(({ reward, city_type }) =>
      Array<string>(city_type === OPEN ? Math.max(0, ALL_TOGETHER - towns.length) : 1).fill(reward),
    );
    const gains = getRewards(paid.join(';'));
    this.reward.dataProvider = gains;
    // Centres the row while it is short, and otherwise lets it begin at the margin and scroll. On
    // a screen 640 wide, three items take 312 pixels and start at 164; six would start at 8, so
    // the margin of 36 wins.
    this.gainsBar.x = Math.max(GAINS_MARGIN, (SCREEN.width - gains.length * GAIN_DISTANCE) / 2);
  }
}

const SeigeShopRenderSkin = skin(
  'SeigeShopRenderSkin',
  SHOP_ROW,
  shopRow,
  label('note', { look: 'noteOnPaper', x: 118, y: 44, width: 296, fit: true }),
  oldPrice('usualPrice', { look: 'noteOnPaper', x: 350, y: 20, width: 82, align: 'right' }),
);

/** Goods for renown, with what they are for. If they are cheaper at the moment, their usual price is crossed out. */
class SeigeShopRender extends skinned(ShopRow, SeigeShopRenderSkin) {
  // “购买” “已售罄” “今日限购” “永久限购”
  protected override words = { buy: 1002227, sold: 1002717, daily: 1002705, ever: 1002706 };

  /**
   * The shared row is filled first, then its name and limit are moved to heights 12 and 76, so
   * that the note at 44 fits between them. The name is also narrowed to end before the usual
   * price.
   */
  protected override refresh(): void {
    super.refresh();
    const { reward, price, intro } = this.data;
    assign(this.nameLb, { y: 12, width: 226 });
    this.limitLb.y = 76;
    this.note.text = (getRewards(reward)[0] as { intro?: string }).intro;
    // Two different intros are in play: the note above shows that of the first item sold, while
    // this one belongs to the goods and decides whether a usual price appears. If it is empty, the
    // label stays empty too.
    this.usualPrice.text = intro && getRewards(price)[0].num;
  }
}

const SeigeShopPanelSkin = skin(
  'SeigeShopPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '215_json.camp', y: HEADER, touchEnabled: false }),
  amount('count', { icon: 'renown_png', x: 26, y: HEADER + 14, width: 210, height: 40 }),
  paper({ top: HEADER + 228, bottom: TABS }),
  scrollList('bar', 'list', { ...rows, top: HEADER + 246, bottom: TABS + 16, itemRenderer: () => SeigeShopRender }),
  moreBelow('more', { bottom: TABS - 4 }),
);

/** The shop for renown. */
export class SeigeShopPanel extends skinned(UIPanel, SeigeShopPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ShopData.instance, ['update', 'changeUpdate'], this.draw);
    this.display(RoleData.instance, ['renown'], this.draw);
    this.list.on(TAP, (tap: Touch) => {
      // The search is for the base class ShopRow, which also matches the cells of SeigeShopRender,
      // as they extend it.
      const goods = closest(tap.target, ShopRow);
      if (goods && tap.target === goods.btn) ShopUsePanel.instance.show(goods.data);
      else showTappedItem(tap);
    });
  }

  /**
   * Asks for the goods again on each showing, even if some are known. Until they arrive, draw uses
   * what ShopData holds, or an empty list if it has nothing for this shop.
   */
  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.siege }));
  }

  private draw(): void {
    this.count.text = `${getLanguage(1002658 /* 声望 */)}：X${AutoUtil.getNumberStr(RoleData.instance.renown)}`;
    this.list.dataProvider = ShopData.instance.shopLists[Shops.siege] ?? [];
    this.more.visible = this.list.height > this.bar.height;
  }
}
