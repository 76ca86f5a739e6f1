import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { grid, moreBelow, PADDING, scrollList } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { closest, TAP, type Touch } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import type { ItemRenderer, List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { type Quiet, type QuietPage, quietPage } from '../QuietPage';
import { type TabStrip, tabStrip } from '../TabRender';

/** One tab of a bag. */
interface BagPage {
  /** Id of the tab's word; a bag of one page has no tabs. */
  txt?: number;
  items: () => readonly object[];
  cell: ItemRenderer;
  /** Id of the word on a button that does something with all of them. */
  all?: number;
  /** What it says when it is empty. */
  quiet?: Quiet;
  /** Whether something on the page can be done. */
  note?: () => boolean;
}

/** Most height of the popup. */
const MOST_HEIGHT = 800;
/** Top of the list, with tabs above it and without. */
const TOP_BELOW_TABS = 116;
const TOP_ALONE = 84;
/** Room below the list. */
const FOOT_GAP = 24;
/** What the button takes below it. */
const BUTTON_HEIGHT = 96;
const ROW_HEIGHT = 156;
const COLUMNS = 4;
/** How many cells need no scrolling. */
const CELLS_IN_SIGHT = 20;

/** The looks of such a popup. */
export const bagPop = (textId: number) =>
  popup(
    'panel',
    { size: 'large', height: MOST_HEIGHT, textId, close: 'closeBtn' },
    tabStrip('tabList', { x: PADDING, y: 48, width: 300 }),
    label('count', { look: 'noteOnPaper', x: 330, width: 270, align: 'right', fit: true }),
    scrollList('bar', 'list', { x: PADDING, width: 616 - 2 * PADDING, layout: grid(COLUMNS) }),
    quietPage('quiet', { y: 24, visible: false }),
    button('allBtn', { centerX: 0, bottom: 24, width: 240 }),
    moreBelow('img as moreMark'),
  );

/** Base of the popups that show what is in a bag of its own: pages with tabs, four columns, how many there are. */
export abstract class BagPop extends Dialog {
  declare readonly panel: Image;
  declare readonly tabList: TabStrip;
  declare readonly count: Label;
  declare readonly bar: Scroller;
  declare readonly list: List;
  declare readonly quiet: QuietPage;
  declare readonly allBtn: Button;
  declare readonly moreMark: Image;
  protected abstract pages: BagPage[];
  /** How many things the bag holds; 0 for as many as there are. */
  protected most = 400;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.tabList.visible = this.pages.length > 1;
    this.bar.y = this.tabList.visible ? TOP_BELOW_TABS : TOP_ALONE;
    this.count.y = this.bar.y - 50;
    this.tabList.tabs = this.pages.map(({ txt }, idx) => ({ idx, txt }));
    this.tabList.on('choose', () => this.showPage());
    this.allBtn.on(TAP, () => this.useAll());
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, ListRenderer);
      if (cell) this.look(cell.data);
    });
    // A link to where there is more was followed.
    this.hear(ShenChongData.instance, ['bagchange'], () => this.hide());
  }

  override show(): void {
    super.show();
    this.showPage();
  }

  /** The player taps one of the things. */
  protected abstract look(item: object): void;
  /** The player taps the button for all of them. */
  protected useAll(): void {}

  /** The height that the fullest page asks for, so that the tabs stay in place under a finger. */
  private fittingHeight(): number {
    const counts = this.pages.map(({ items }) => items().length);
    if (counts.includes(0)) return MOST_HEIGHT;
    const rows = Math.ceil(Math.max(...counts) / COLUMNS);
    return Math.min(
      MOST_HEIGHT,
      this.bar.y + FOOT_GAP + rows * ROW_HEIGHT + (this.pages.some(({ all }) => all) ? BUTTON_HEIGHT : 0),
    );
  }

  /** Shows the page anew; call it when the bag has changed. */
  protected showPage(): void {
    const { items, cell, all, quiet } = this.pages[this.tabList.curIdx];
    const shown = items();
    this.quiet.show(shown.length ? undefined : quiet);
    this.allBtn.visible = !!all;
    if (all) this.allBtn.textId = all;
    this.panel.height = this.fittingHeight();
    this.bar.height = this.panel.height - this.bar.y - FOOT_GAP - (all ? BUTTON_HEIGHT : 0);
    // Cells of the other page can't show these.
    if (this.list.itemRenderer !== cell) this.list.dataProvider = [];
    this.list.itemRenderer = cell;
    this.list.dataProvider = [...shown];
    this.moreMark.visible = shown.length > CELLS_IN_SIGHT;
    this.count.text = shown.length + (this.most ? `/${this.most}` : '');
    this.tabList.cells.forEach((tab, k) => {
      tab.show(!!this.pages[k].note?.());
    });
  }
}
