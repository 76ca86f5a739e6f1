import { come, fadePage, unroll } from '../core/anim/motion';
import { Common } from '../core/Common';
import { fromFeatures, mayEnter, tellFeatures } from '../core/feature';
import type { TabEntry } from '../core/hooks';
import { BOTTOM_BAR, PADDING } from '../core/ui/style';
import { UIComponent, type UIPanel } from '../core/ui/UIComponent';
import { clock } from '../engine/clock';
import { type Component, closest, TAP, type Touch } from '../engine/component';
import { Image } from '../engine/image';
import { row } from '../engine/layouts';
import { type ItemRenderer, List } from '../engine/list';
import { setProps } from '../engine/skin';
import { ShownTab, type TabRecord, TabRender } from './TabRender';
import { TopUi1Module } from './TopUi1Module';

/** Milliseconds after which a hidden window is destroyed, if it has an id of its own. */
const DESTROY_DELAY = 30_000;
const TAB_WIDTH = 150;
/** Height from the screen's lower edge to the foot of the tabs. The tabs touch the panel above them. */
const TAB_FOOT = BOTTOM_BAR + 22;

/**
 * Base of the features' windows: a header, a row of tabs at the bottom, and one panel for each tab. The panel's parts
 * lie between, on a `page(...)`.
 */
export abstract class Module extends UIComponent {
  /** The chosen tab. All windows share this value. To open a window on a certain tab, set it before. */
  static get curIdx(): number {
    return ShownTab.instance.curIdx;
  }
  static set curIdx(index: number) {
    ShownTab.instance.curIdx = index;
  }

  /** A panel for each tab, in their order. */
  PanelList: UIPanel[] = [];
  curPanel?: UIPanel;
  readonly topUi = new TopUi1Module();
  readonly tabList = new List();
  /**
   * The window's id, if other features bring panels for its tabs by the hook `tabs`. Tabs without a panel are left out.
   */
  protected tabsOf?: string;
  /** Key of the picture in the header. */
  abstract title: string;
  dataList?: TabRecord[];
  /** Whether the header shows more than the title and the way back: the player's money, and the way to the main screen. */
  protected hasFullHeader = true;
  protected tabRenderer: ItemRenderer = TabRender;
  private destroyTimer = 0;
  /** Whether the window has just come to the screen. */
  private isNew = false;

  /** A window with an id is destroyed after a while, and made again when it opens. */
  constructor(readonly uiId?: string) {
    super();
    this.width = Common.instance.stageWidth;
    this.on('added', () => {
      this.isNew = true;
    });
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChildAt(setProps(new Image(), { source: 'uibg1_jpg', centerY: 0 }), 0);
    this.addChild(this.tabList);
    this.tabList.label = 'tabList';
    this.tabList.itemRenderer = this.tabRenderer;
    this.tabList.layout = row({ hgap: 0 });
    if (this.tabsOf) this.dataList = this.dataList?.filter(({ idx }) => this.PanelList[idx] || this.brought(idx));
    this.tabList.dataProvider = this.dataList ?? [];
    this.fitTabs();
    this.addChild(this.topUi);
    if (!this.hasFullHeader) this.topUi.hideMoney();
    this.topUi.title.source = this.title;
    if (globalThis.isOrnPfWidth) {
      this.y = -100;
      this.tabList.y = 936;
      this.topUi.group.visible = false;
    } else this.tabList.pin({ bottom: TAB_FOOT });
    this.tabList.on(TAP, this.onList, this);
  }

  /** Divides the width among the tabs. */
  private fitTabs(): void {
    const { cells } = this.tabList;
    for (const cell of cells) cell.width = Math.min(TAB_WIDTH, (this.width - 2 * PADDING) / cells.length);
    this.tabList.arrange();
    this.tabList.x = (this.width - this.tabList.width) / 2;
  }

  override create(): void {
    clock.cancel(this.destroyTimer);
    // The tab is chosen first, so that `create` shows the right one.
    this.findTab();
    super.create();
    this.onResizePanel();
    this.onList();
    if (this.isNew) this.comeUp();
  }

  /** Moves all parts but the backdrop and the header. */
  private comeUp(): void {
    this.isNew = false;
    for (const part of this.children.slice(1)) if (part !== this.topUi) come(part, { y: 40 }, 220);
    unroll(this);
  }

  override hide(): void {
    if (this.parent) fadePage();
    super.hide();
    for (const panel of this.PanelList) panel?.hide();
    clock.cancel(this.destroyTimer);
    if (this.uiId) this.destroyTimer = clock.after(DESTROY_DELAY, () => this.destroy());
  }

  /** Windows without an id are never destroyed. */
  override destroy(): void {
    if (!this.uiId || this.destroyed) return;
    for (const panel of this.PanelList.splice(0)) panel?.destroy();
    super.destroy();
  }

  /** Shows the chosen tab and its panel. `tap` is a tap on the tabs, which may choose another one. */
  onList(tap?: Touch): void {
    const tab = tap && closest(tap.target, TabRender);
    const last = Module.curIdx;
    if (tab) {
      if (!mayEnter(tab.data.fun)) return;
      Module.curIdx = tab.data.idx;
    }
    this.findTab();
    for (const cell of this.tabList.cellsOf(TabRender)) cell.showState();
    this.showPanel();
    if (tab && Module.curIdx !== last) {
      TabRender.turn(this.tabList, last, Module.curIdx);
      this.turnPage(Module.curIdx - last);
    }
    if (Module.curIdx !== 0) for (const step of this.guided.tab ?? []) tellFeatures('guideStep', ...step);
  }

  /** Chooses the first tab if the chosen one belongs to another window. */
  private findTab(): void {
    const { dataList } = this;
    if (dataList && !dataList.some(({ idx }) => idx === Module.curIdx)) Module.curIdx = dataList[0]?.idx ?? 0;
  }

  /** The part that changes with the tab. */
  protected get page(): Component | undefined {
    return this.curPanel;
  }

  /** Lets the new page slide in from the side of its tab. */
  private turnPage(step: number): void {
    if (!this.page || this.isNew || !this.parent) return;
    come(this.page, { x: 32 * Math.sign(step) }, 160);
    unroll(this.page);
  }

  /** The panel that another feature brings for a tab, if there is one. */
  private brought(idx: number): TabEntry | undefined {
    return this.tabsOf ? fromFeatures('tabs', `${this.tabsOf}.${idx}`) : undefined;
  }

  /** The panel of a tab. Panels from other features are made when they are shown for the first time. */
  private panelOf(idx: number): UIPanel | undefined {
    const made = this.PanelList[idx] ?? this.brought(idx)?.panel();
    if (made) this.PanelList[idx] = made;
    return made;
  }

  /**
   * Shows the panel of a tab, or of the chosen tab if there is no `index`. If the chosen tab has no panel, shows that
   * of the first tab.
   */
  showPanel(index?: number, at = 1): void {
    if (index !== undefined) Module.curIdx = index;
    this.putPanel(this.panelOf(Module.curIdx) ?? (index === undefined ? this.panelOf(0) : this.curPanel), at);
  }

  /** Shows a panel in place of the current one. */
  protected putPanel(panel: UIPanel | undefined, at = 1): void {
    const last = this.curPanel;
    last?.hide();
    this.curPanel = panel ?? last;
    if (!this.curPanel) return;
    this.addChildAt(this.curPanel, at);
    this.curPanel.show();
    if (last && last !== this.curPanel) {
      this.turnPage(this.PanelList.indexOf(this.curPanel) - this.PanelList.indexOf(last));
    }
  }
}
