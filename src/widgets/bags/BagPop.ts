import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { grid, moreBelow, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import type { ItemRenderer } from '../../engine/list';
import { skin, skinned } from '../../engine/skin';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { type Quiet, quietPage } from '../QuietPage';
import { tabStrip } from '../TabRender';

/** One tab of a bag. */
interface BagPage {
  /** Id of the tab's text. Without it, the bag has no tabs. */
  txt?: number;
  items: () => readonly object[];
  cell: ItemRenderer;
  /** Id of the text on the button for all things. Without it, there is no button. */
  all?: number;
  /** Shown on an empty page. */
  quiet?: Quiet;
  /** Whether the tab has a red dot. */
  note?: () => boolean;
}

/** The greatest height of the popup. */
const MOST_HEIGHT = 800;
/** Top of the list: below tabs, below the number of things, and below the title. */
const TOP_BELOW_TABS = 116;
const TOP_BELOW_COUNT = 84;
const TOP_ALONE = 48;
const TAB_WIDTH = 150;
/** Pixels below the list. */
const FOOT_GAP = 24;
/** Height that the button below the list takes. */
const BUTTON_HEIGHT = 96;
const ROW_HEIGHT = 156;
const COLUMNS = 4;
const CELLS_IN_SIGHT = 20;

/** The skin of a popup that shows a bag. */
export const bagPop = (textId?: number) =>
  popup(
    'panel',
    { size: 'large', height: MOST_HEIGHT, textId, close: 'closeBtn' },
    tabStrip('tabList', { x: PADDING, y: 48 }),
    label('count', { look: 'noteOnPaper', x: 330, width: 270, align: 'right', fit: true }),
    scrollList('bar', 'list', { x: PADDING, width: 616 - 2 * PADDING, layout: grid(COLUMNS) }),
    quietPage('quiet', { y: 0, visible: false }),
    button('allBtn', { centerX: 0, bottom: 24, width: 240 }),
    moreBelow('moreMark'),
  );

/** Base of the popups that show a bag: pages with tabs, four columns, and the number of things. */
export abstract class BagPop extends skinned(Dialog, skin('BagPopSkin', SCREEN, bagPop())) {
  protected abstract pages: BagPage[];
  /** How many things the bag holds. With 0, the popup doesn't count them. */
  protected most = 400;
  /** Id of the text before that number. */
  protected caption = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.tabList.visible = !!this.pages[0].txt;
    this.bar.y = this.tabList.visible ? TOP_BELOW_TABS : this.most ? TOP_BELOW_COUNT : TOP_ALONE;
    this.count.y = this.bar.y - 40;
    this.tabList.width = TAB_WIDTH * this.pages.length;
    this.tabList.tabs = this.pages.map(({ txt }, idx) => ({ idx, txt }));
    this.tabList.on('choose', () => this.showPage());
    this.allBtn.on(TAP, () => this.useAll());
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, ListRenderer);
      if (cell) this.look(cell.data);
    });
    // The player has followed a link to another window.
    this.hear(ShenChongData.instance, ['bagchange'], () => this.hide());
  }

  override show(): void {
    super.show();
    this.showPage();
  }

  /** Called when the player taps a thing. */
  protected abstract look(item: object): void;
  /** Called when the player taps the button for all things. */
  protected useAll(): void {}

  /**
   * The height for the page with the most things. It is the same for all pages, so that the tabs don't move under the
   * finger.
   */
  private fittingHeight(): number {
    const counts = this.pages.map(({ items }) => items().length);
    if (counts.includes(0)) return MOST_HEIGHT;
    const rows = Math.ceil(Math.max(...counts) / COLUMNS);
    return Math.min(
      MOST_HEIGHT,
      this.bar.y + FOOT_GAP + rows * ROW_HEIGHT + (this.pages.some(({ all }) => all) ? BUTTON_HEIGHT : 0),
    );
  }

  /** Shows the page again. Subclasses call it when the bag has changed. */
  protected showPage(): void {
    const { items, cell, all, quiet } = this.pages[this.tabList.curIdx];
    const shown = items();
    this.quiet.show(shown.length ? undefined : quiet);
    this.allBtn.visible = !!all;
    if (all) this.allBtn.textId = all;
    this.panel.height = this.fittingHeight();
    this.bar.height = this.panel.height - this.bar.y - FOOT_GAP - (all ? BUTTON_HEIGHT : 0);
    // Its picture takes the place of the list.
    assign(this.quiet, { y: this.bar.y - 10, height: this.bar.height + 20 });
    // The old cells can't show the new page, so they are removed first.
    if (this.list.itemRenderer !== cell) this.list.dataProvider = [];
    this.list.itemRenderer = cell;
    this.list.dataProvider = [...shown];
    this.moreMark.visible = shown.length > CELLS_IN_SIGHT;
    const caption = this.caption ? `${getLanguage(this.caption)} ` : '';
    this.count.text = this.most ? `${caption}${shown.length}/${this.most}` : '';
    this.tabList.cells.forEach((tab, k) => {
      tab.show(!!this.pages[k].note?.());
    });
  }
}
