import { come, fadePage, unroll } from '../core/anim/motion';
import { Common } from '../core/Common';
import { fromFeatures, mayEnter, tellFeatures } from '../core/feature';
import type { TabEntry } from '../core/hooks';
import { BOTTOM_BAR, PADDING } from '../core/ui/style';
import { UIComponent, type UIPanel } from '../core/ui/UIComponent';
import { clock } from '../engine/clock';
import { Component, closest, TAP, type Touch } from '../engine/component';
import { Image } from '../engine/image';
import { row } from '../engine/layouts';
import { type ItemRenderer, List } from '../engine/list';
import { setProps } from '../engine/skin';
import { ShownTab, type TabRecord, TabRender } from './TabRender';
import { TopUi1Module } from './TopUi1Module';

/** Milliseconds after which a hidden window with an id of its own is destroyed. */
const DESTROY_DELAY = 30_000;
const TAB_WIDTH = 150;
/** Foot of the tabs, which touch the panel above them. */
const TAB_FOOT = BOTTOM_BAR + 22;

/**
 * Base of the features' windows: a header, a row of tabs at the bottom and one panel for each tab. What a panel shows
 * lies between them, on a `page(...)`.
 */
export abstract class Module extends UIComponent {
  /** The chosen tab: one value for all windows. Set it before a window is asked for, to open it on that tab. */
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
  /** Its id, where other features bring panels for its tabs (hook `tabs`): an unfilled place isn't offered. */
  protected tabsOf?: string;
  /** Key of the picture in the header. */
  abstract title: string;
  dataList?: TabRecord[];
  protected hasHeader = true;
  protected tabRenderer: ItemRenderer = TabRender;
  private destroyTimer = 0;
  /** Whether the window has just come to the screen. */
  private isNew = false;

  /** A window with an id is built anew after a longer absence. */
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
    if (this.hasHeader) this.addChild(this.topUi);
    this.topUi.title.source = this.title;
    if (globalThis.isOrnPfWidth) {
      this.y = -100;
      this.tabList.y = 936;
      this.topUi.group.visible = false;
    } else this.tabList.pin({ bottom: TAB_FOOT });
    this.tabList.on(TAP, this.onList, this);
  }

  /** Tabs share the width. */
  private fitTabs(): void {
    const { cells } = this.tabList;
    for (const cell of cells) cell.width = Math.min(TAB_WIDTH, (this.width - 2 * PADDING) / cells.length);
    this.tabList.arrange();
    this.tabList.x = (this.width - this.tabList.width) / 2;
  }

  override create(): void {
    clock.cancel(this.destroyTimer);
    // What has changed meanwhile is shown for the tab that it will stand on.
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

  /** The header is seen before the page, and leads out of it. */
  override holdTaps(ms?: number): void {
    for (const part of this.children) if (part !== this.topUi && part instanceof Component) part.holdTaps(ms);
  }

  /** Only windows with an id of their own are ever destroyed. */
  override destroy(): void {
    if (!this.uiId || this.destroyed) return;
    for (const panel of this.PanelList.splice(0)) panel?.destroy();
    super.destroy();
  }

  /** A tap on the tabs, or without one: shows the chosen tab and its panel. */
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

  /** The chosen tab may be one of another window: then this one shows its first. */
  private findTab(): void {
    const { dataList } = this;
    if (dataList && !dataList.some(({ idx }) => idx === Module.curIdx)) Module.curIdx = dataList[0]?.idx ?? 0;
  }

  /** What another tab changes. */
  protected get page(): Component | undefined {
    return this.curPanel;
  }

  /** The new page slides in from where its tab is. */
  private turnPage(step: number): void {
    if (!this.page || this.isNew || !this.parent) return;
    come(this.page, { x: 32 * Math.sign(step) }, 160);
    unroll(this.page);
  }

  /** A panel that another feature brings for a tab. */
  private brought(idx: number): TabEntry | undefined {
    return this.tabsOf ? fromFeatures('tabs', `${this.tabsOf}.${idx}`) : undefined;
  }

  /** The tab's panel; one that another feature brings is made when first shown. */
  private panelOf(idx: number): UIPanel | undefined {
    const made = this.PanelList[idx] ?? this.brought(idx)?.panel();
    if (made) this.PanelList[idx] = made;
    return made;
  }

  /** Chooses a tab, or goes by the chosen one: shows its panel, or the first if the tab has none. */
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
