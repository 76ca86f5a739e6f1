/*
 * Runs the window of the mystery shop: a strip of picture tabs and, above it, one of three panels.
 * The tabs on offer come from ShenMiShopData, and a tap leads to showPanel, which settles the tab,
 * puts up its panel and redraws the strip. The strip is also redrawn when goods, hero points or
 * attempts change. Tab numbers are the shared key for names, pictures, red dots and panels.
 */
import { Attempts } from '../../config/attempts';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { slideTo, stepStrip } from '../../widgets/heroes/heroStrip';
import { Module } from '../../widgets/Module';
import { PictureTab, pictureTabs, TAB_STEP, TABS_SHOWN } from '../../widgets/PictureTab';
import { ZhkChzhData } from '../offers/ZhkChzhData';
import { ShopData } from '../ShopData';
import { VipData } from '../vip/VipData';
import { ShenMiGoodsPanel } from './ShenMiGoodsPanel';
import { ShenMiRolePanel } from './ShenMiRolePanel';
import { ShenMiShopData, TABS } from './ShenMiShopData';
import { ShenMiShopPanel } from './ShenMiShopPanel';

const names: Record<number, number> = { [TABS.treasures]: 1005327 /* 宝物特… */, [TABS.heroes]: 1005330 /* 神秘招… */ };
const pictures: Record<number, string> = { [TABS.treasures]: 'a9', [TABS.heroes]: 'a10' };

/** A tab of the mystery shop. Tabs of curiosities bring their own names and pictures. */
export class ShenMiShopBtnRender extends PictureTab {
  refresh(): void {
    const tab: number = this.data;
    const [first] = ShenMiShopData.instance.getlist(tab);
    // Without goods of its own, a tab falls back on fixed names and pictures. The cabinet, tab 5,
    // gets picture a6 and text 1005306; treasures and heroes have entries in the tables above.
    this.pic.source = first ? `${first.tab_pic}_png` : `241_json.241_${pictures[tab] ?? `a${tab + 1}`}`;
    this.nameLb.text = first ? first.tab_name : getLanguage(names[tab] ?? 1005301 + tab);
    this.choose(tab === Module.curIdx);
    this.pic1.visible = ShenMiShopData.instance.noteOf(tab);
  }
}

const ShenMiShopModuleSkin = skin(
  'ShenMiShopModuleSkin',
  { ...SCREEN, touchThrough: true },
  pictureTabs(() => ShenMiShopBtnRender),
);

/** The mystery shop, where everything costs dragon coins: goods, treasures and heroes. */
export class ShenMiShopModule extends skinned(Module, ShenMiShopModuleSkin) {
  override title = '241_json.241_11';
  private readonly goods = new ShenMiGoodsPanel();
  private readonly treasures = new ShenMiShopPanel();
  private readonly heroes = new ShenMiRolePanel();
  override PanelList = [this.goods, this.treasures, this.heroes];
  /** The tabs on show. Those of finished sales stay until the window is opened again. */
  private shownTabs: number[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.visible = this.topUi.addBtn.visible = false;
    this.btnList.on(TAP, ({ target }: Touch) => {
      const tab = closest(target, ShenMiShopBtnRender);
      if (tab) this.showPanel(tab.data);
    });
    // The limit is the number of tabs beyond those that fit. It is worked out at the tap, as the
    // tabs may have grown since the buttons were set up.
    const step = (by: 1 | -1) => () => stepStrip(this.bar, by, this.shownTabs.length - TABS_SHOWN, TAB_STEP);
    this.leftBtn.on(TAP, step(-1));
    this.rightBtn.on(TAP, step(1));
    // The server may only now have sent the curiosities.
    this.watch(ShopData.instance, ['update'], this.showTabs);
    this.watch(RoleData.instance, ['hero_point'], this.showTabs);
    this.watch(VipData.instance, ['update'], this.showTabs);
    this.watch(ShenMiShopData.instance, ['update'], this.showTabs);
  }

  override create(): void {
    ZhkChzhData.instance.jiemBol = true;
    // Set before the base class creates the window, so that whatever it shows goes by the current
    // offers. This is also where tabs of finished sales drop out.
    this.shownTabs = ShenMiShopData.instance.tabs;
    super.create();
    VipData.instance.reqNum([Attempts.mysteryShop]);
  }

  override hide(): void {
    super.hide();
    ZhkChzhData.instance.jiemBol = false;
  }

  /**
   * Opens the wanted tab, or the first one if the wanted tab is not on show: a wish for 10 among
   * the tabs 11, 7 and 5 opens 11. With no tabs at all it falls back on the curiosities.
   */
  override showPanel(wanted = Module.curIdx): void {
    const { shownTabs: tabs } = this;
    const tab = tabs.includes(wanted) ? wanted : (tabs[0] ?? TABS.curiosities);
    // Has to be set before the strip is redrawn, because each tab compares itself with this number
    // to see whether it is chosen.
    Module.curIdx = tab;
    // Looking at the tab uses up its mark for today. This happens before showTabs, so the red dot
    // is already redrawn without it.
    if (tab === TABS.treasures) RoleData.instance[MarksOfDay.treasureSale] = false;
    if (tab === TABS.heroes) RoleData.instance[MarksOfDay.mysteryHeroes] = false;
    // Tabs missing here, meaning the cabinet and all curiosities, share the goods panel.
    const panel = { [TABS.treasures]: this.treasures, [TABS.heroes]: this.heroes }[tab];
    this.putPanel(panel ?? this.goods);
    this.showTabs();
    const place = tabs.indexOf(tab);
    // A tab beyond the visible part is moved into view as the last one there. If 4 tabs fit, the
    // tab at place 5 needs the strip at position 2.
    if (place >= TABS_SHOWN) this.after(300, () => slideTo(this.bar, place - TABS_SHOWN + 1, TAB_STEP));
  }

  private showTabs(): void {
    const now = ShenMiShopData.instance.tabs;
    // The strip only grows while the window is open: with three tabs shown, an offer of two
    // changes nothing, while an offer of four replaces them.
    if (now.length > this.shownTabs.length) this.shownTabs = now;
    const { shownTabs: tabs } = this;
    const shown = this.btnList.cellsOf(ShenMiShopBtnRender);
    // New data is set only if the tab numbers differ. Otherwise the existing cells are refreshed
    // in place, which is enough for red dots and the choice.
    if (String(shown.map(({ data }) => data)) !== String(tabs)) this.btnList.dataProvider = tabs;
    else for (const cell of shown) cell.refresh();
    this.leftBtn.visible = this.rightBtn.visible = tabs.length > TABS_SHOWN;
  }
}
