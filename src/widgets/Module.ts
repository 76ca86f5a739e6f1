import { Common } from '../core/Common';
import { isOpen, tellFeatures } from '../core/feature';
import { BOTTOM_BAR, MARGIN } from '../core/ui/style';
import { UIComponent, type UIPanel } from '../core/ui/UIComponent';
import { clock } from '../engine/clock';
import { closest, TAP, type Touch } from '../engine/component';
import { Image } from '../engine/image';
import { row } from '../engine/layouts';
import { type ItemRenderer, List } from '../engine/list';
import { setProps } from '../engine/skin';
import { ShownTab, type TabRecord, TabRender } from './TabRender';
import { TopUi1Module } from './TopUi1Module';

/** A window that has an id of its own is destroyed so long after it was hidden. */
const DESTROY_DELAY = 30_000;
const TAB_WIDTH = 118;
const TAB_GAP = -3;

/**
 * Base of the features' windows: a header, a row of tabs at the bottom and one panel for each tab. What a panel shows
 * lies between them: `paper({ top: HEADER + 8, bottom: TABS + 8 })`.
 */
export abstract class Module extends UIComponent {
  /** The chosen tab: one value for all windows. Set it before a window is asked for, to open it on that tab. */
  static get curIdx(): number {
    return ShownTab.instance.curIdx;
  }
  static set curIdx(index: number) {
    ShownTab.instance.curIdx = index;
  }

  /** One for each tab, in their order. */
  PanelList: UIPanel[] = [];
  curPanel?: UIPanel;
  readonly topUi = new TopUi1Module();
  readonly tabList = new List();
  /** Key of the picture in the header. */
  title = 'wz_json.03';
  dataList?: TabRecord[];
  protected hasHeader = true;
  protected tabRenderer: ItemRenderer = TabRender;
  protected tabPlace = { x: 69, bottom: BOTTOM_BAR };
  private destroyTimer = 0;

  /** With its id, the window is built anew after a longer absence. */
  constructor(readonly uiId?: string) {
    super();
    this.width = Common.instance.stageWidth;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChildAt(setProps(new Image(), { source: 'uibg1_jpg', centerY: 0 }), 0);
    this.addChild(this.tabList);
    this.tabList.itemRenderer = this.tabRenderer;
    this.tabList.layout = row({ hgap: TAB_GAP });
    this.tabList.dataProvider = this.dataList ?? [];
    this.fitTabs();
    if (this.hasHeader) this.addChild(this.topUi);
    this.topUi.title.source = this.title;
    if (globalThis.isOrnPfWidth) {
      this.y = -100;
      this.tabList.y = 936;
      this.topUi.group.visible = false;
    } else this.tabList.pin({ bottom: this.tabPlace.bottom });
    this.tabList.on(TAP, this.onList, this);
  }

  /** Many tabs share the width. */
  private fitTabs(): void {
    const { cells } = this.tabList;
    this.tabList.x = this.tabPlace.x;
    if (this.tabList.x + this.tabList.width <= this.width - MARGIN) return;
    const room = (this.width - 2 * MARGIN - TAB_GAP * (cells.length - 1)) / cells.length;
    for (const cell of cells) cell.width = Math.min(TAB_WIDTH, room);
    this.tabList.arrange();
    this.tabList.x = (this.width - this.tabList.width) / 2;
  }

  override create(): void {
    clock.cancel(this.destroyTimer);
    super.create();
    this.onResizePanel();
    this.onList();
  }

  override hide(): void {
    super.hide();
    for (const panel of this.PanelList) panel.hide();
    clock.cancel(this.destroyTimer);
    if (this.uiId) this.destroyTimer = clock.after(DESTROY_DELAY, () => this.destroy());
  }

  /** Only a window with an id of its own ever ends. */
  override destroy(): void {
    if (!this.uiId || this.destroyed) return;
    for (const panel of this.PanelList.splice(0)) panel.destroy();
    super.destroy();
  }

  /** A tap on the tabs, or without one: shows the chosen tab and its panel. */
  onList(tap?: Touch): void {
    const tab = tap && closest(tap.target, TabRender);
    if (tab) {
      if (!isOpen(tab.data.fun, true)) return;
      Module.curIdx = tab.data.idx;
    }
    if (this.dataList && Module.curIdx >= this.dataList.length) Module.curIdx = 0;
    for (const cell of this.tabList.cellsOf(TabRender)) cell.showState();
    this.showPanel();
    if (Module.curIdx !== 0) tellFeatures('guided', this, 'tab');
  }

  /** Puts a panel in place of the current one: that of the chosen tab, or the first if the tab has none. */
  showPanel(index = Module.curIdx in this.PanelList ? Module.curIdx : 0, at = 1): void {
    this.curPanel?.hide();
    this.curPanel = this.PanelList[index] ?? this.curPanel;
    if (!this.curPanel) return;
    this.addChildAt(this.curPanel, at);
    this.curPanel.show();
  }
}
