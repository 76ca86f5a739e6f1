import { BOTTOM_BAR, lacquer, leftButton, page, rightButton, SCREEN, TABS } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import type { ItemRenderer } from '../../engine/list';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { strip } from '../blocks';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { Module } from '../Module';
import { quietPage } from '../QuietPage';

/** How wide a tab is, from its left edge to that of the next, and how many are in sight. */
const WIDTH = 112;
const STEP = 92;
const IN_SIGHT = 5;

export const TabWindowSkin = skin(
  'TabWindowSkin',
  { ...SCREEN, touchThrough: true },
  page('ground', { bottom: TABS + 26, visible: false }, quietPage('quiet')),
  lacquer('board', { left: 84, right: 12, bottom: BOTTOM_BAR + 10, height: 118 }),
  leftButton('leftBtn', { left: 88, bottom: BOTTOM_BAR + 44, width: 36, height: 44 }),
  strip('bar', 'tabs', {
    left: 126,
    right: 54,
    bottom: BOTTOM_BAR + 10,
    height: 126,
    gap: STEP - WIDTH,
  }),
  rightButton('rightBtn', { right: 16, bottom: BOTTOM_BAR + 44, width: 36, height: 44 }),
);

/** Base of windows with many tabs, which come and go: pictures on a board beside the way back. */
export abstract class TabWindow extends skinned(Module, TabWindowSkin) {
  /** Draws a tab. */
  protected abstract tab: ItemRenderer;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.visible = false;
    const { topUi } = this;
    topUi.title.x = 26;
    topUi.backBtn.pin({ left: 14, bottom: BOTTOM_BAR + 40 });
    this.tabs.itemRenderer = this.tab;
    this.leftBtn.on(TAP, () => this.scroll(-1));
    this.rightBtn.on(TAP, () => this.scroll(1));
    this.on(TAP, showTappedItem);
  }

  protected showTabs(tabs: unknown[]): void {
    this.tabs.dataProvider = tabs;
    this.board.visible = tabs.length > 0;
    // The last one may end while the window is open.
    this.ground.visible = !tabs.length;
    this.quiet.show(tabs.length ? undefined : { title: 1006398, note: 1006399 });
    this.leftBtn.visible = this.rightBtn.visible = tabs.length > IN_SIGHT;
  }

  /** Brings a tab into sight, by its place from 0. */
  protected reveal(place: number): void {
    const hidden = () => STEP * place + WIDTH - this.bar.width - this.bar.scrollH;
    this.after(100, () => hidden() > 0 && this.scrollTo(this.bar.scrollH + hidden()));
  }

  private scroll(by: 1 | -1): void {
    this.scrollTo(STEP * (Math.ceil(this.bar.scrollH / STEP) + by));
  }

  private scrollTo(offset: number): void {
    const most = Math.max(0, this.bar.contentWidth - this.bar.width);
    tween<typeof this.bar>(this.bar).to({ scrollH: Math.min(Math.max(0, offset), most) }, 240);
  }
}
