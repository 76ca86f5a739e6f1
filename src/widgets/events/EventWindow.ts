import { eventName, lookedAt, noteOf, type Offered, offered } from '../../activity/hub/OfferedData';
import { UI_ID_HD_WUXZY } from '../../core/constants';
import { HongDianData } from '../../core/redDots/HongDianData';
import type { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { resources } from '../../engine/resources';
import { Module } from '../Module';
import { PictureTab } from '../PictureTab';
import { TabWindow } from './TabWindow';

class EventTab extends PictureTab {
  refresh(): void {
    const tab: Offered = this.data;
    const { hall, entry } = tab;
    this.pic.source = resources.knows(`banner_hall${hall}_png`) ? `hallMedals_json.hall${hall}` : entry.icon;
    this.nameLb.text = eventName(tab);
    this.choose(tab.idx === Module.curIdx);
    this.showDot();
  }

  showDot(): void {
    this.pic1.visible = noteOf(this.data);
  }
}

interface Looks {
  /** The numbers of the tabs that come first. All others follow by their numbers. */
  order?: readonly number[];
  /** The window's own mark of the day. It goes out when the player looks at any tab. */
  daily?: string;
  /** Picture of the title. */
  title?: string;
  /** Keeps tabs of finished events until the window is opened again, as the player may have just emptied them. */
  keeps?: boolean;
}

/**
 * A window for events, which come and go. Features bring the tabs by the hook `tabs`, such as '247.3':
 *
 *     windows: { [UI_ID_TIMEHUODONG]: { view: () => new views.EventWindow(UI_ID_TIMEHUODONG) } },
 */
export class EventWindow extends TabWindow {
  override title: string;
  protected tab = () => EventTab;
  /** The panels, by tab. The same number can have several panels, such as '3' and '3b'. */
  private panels = new Map<Offered['entry'], UIPanel>();
  /** The tabs on show. Undefined until the window is opened. */
  private list?: Offered[];

  constructor(
    private id: string,
    private looks: Looks = {},
  ) {
    super(id === UI_ID_HD_WUXZY ? id : undefined);
    this.title = looks.title ?? 'act_7';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabs.on(TAP, this.choose, this);
    this.watch(HongDianData.instance, ['update'], this.refresh);
  }

  override create(): void {
    this.list = undefined;
    super.create();
    this.revealChosen();
  }

  private revealChosen(): void {
    this.reveal(this.list!.findIndex(({ idx }) => idx === Module.curIdx));
  }

  private get offers(): Offered[] {
    return this.looks.keeps && this.list?.length ? this.list : offered(this.id, this.looks.order);
  }

  /** Updates the tabs if events have begun or ended while the window is open. */
  private refresh(): void {
    const { list } = this;
    if (!list) return;
    const now = this.offers;
    const isSame = now.length === list.length && now.every((tab, k) => isSameTab(tab, list[k]));
    const shown = list.find(({ idx }) => idx === Module.curIdx);
    if (isSame) {
      for (const tab of this.tabs.cellsOf(EventTab)) tab.showDot();
    } else if (shown && now.some((tab) => isSameTab(tab, shown))) {
      // The open tab stays, and so does everything that the player has chosen there.
      this.list = now;
      this.showTabs(now);
    } else this.showPanel();
  }

  override showPanel(index?: number): void {
    if (index !== undefined) Module.curIdx = index;
    this.list = this.offers;
    const tab = this.list.find(({ idx }) => idx === Module.curIdx) ?? this.list[0];
    Module.curIdx = tab?.idx ?? 0;
    for (const mark of [this.looks.daily, tab?.entry.daily]) lookedAt(mark);
    this.showTabs(this.list);
    this.putEvent(tab);
  }

  private putEvent(tab: Offered | undefined): void {
    this.curPanel?.hide();
    this.curPanel = undefined;
    if (!tab) return;
    const { entry, hall } = tab;
    this.topUi.title.source = entry.title ?? this.title;
    const panel = this.panels.get(entry) ?? entry.panel();
    this.panels.set(entry, panel);
    this.PanelList = [...this.panels.values()];
    this.curPanel = panel;
    this.addChildAt(panel, 1);
    panel.show(hall);
  }

  private choose({ target }: Touch): void {
    const tab = closest(target, EventTab)?.data as Offered | undefined;
    if (!tab) return;
    this.showPanel(tab.idx);
    this.revealChosen();
  }
}

const isSameTab = (a: Offered, b: Offered): boolean => a.entry === b.entry && a.hall === b.hall;
