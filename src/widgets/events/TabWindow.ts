import { BOTTOM_BAR, lacquer, leftButton, page, rightButton, SCREEN, TABS } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import type { ItemRenderer } from '../../engine/list';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../blocks';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { slideTo } from '../heroes/heroStrip';
import { Module } from '../Module';
import { quietPage } from '../QuietPage';

/** Pixels between the left edges of two tabs, and how many tabs are in view. If tabs are closer, hidden names peek in. */
const TAB_DISTANCE = 94;
const IN_SIGHT = 5;
const TAB_WIDTH = 104;

const arrow = { bottom: BOTTOM_BAR + 45, width: 32, height: 39 };

const TabWindowSkin = skin(
  'TabWindowSkin',
  { ...SCREEN, touchThrough: true },
  page('ground', { bottom: TABS + 26, visible: false }, quietPage('quiet')),
  lacquer('board', { left: 84, right: 12, bottom: BOTTOM_BAR + 10, height: 118 }),
  leftButton('leftBtn', { left: 88, ...arrow }),
  strip('bar', 'tabs', {
    left: 116,
    width: (IN_SIGHT - 1) * TAB_DISTANCE + TAB_WIDTH,
    bottom: BOTTOM_BAR + 10,
    height: 126,
    gap: TAB_DISTANCE - TAB_WIDTH,
  }),
  rightButton('rightBtn', { right: 16, ...arrow }),
);

/** Base of windows with many tabs, which come and go. The tabs are pictures beside the back button. */
export abstract class TabWindow extends skinned(Module, TabWindowSkin) {
  /** The cell of a tab. */
  protected abstract tab: ItemRenderer;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.visible = false;
    const { topUi } = this;
    topUi.title.x = 26;
    topUi.backBtn.pin({ left: 14, bottom: BOTTOM_BAR + 40 });
    this.tabs.itemRenderer = this.tab;
    this.leftBtn.on(TAP, () => slideTo(this.bar, this.firstInSight - 1, TAB_DISTANCE));
    this.rightBtn.on(TAP, () => slideTo(this.bar, this.firstInSight + 1, TAB_DISTANCE));
    this.bar.on('scroll', this.showArrows, this);
    this.on(TAP, showTappedItem);
  }

  protected showTabs(tabs: unknown[]): void {
    this.tabs.dataProvider = tabs;
    this.board.visible = this.bar.visible = tabs.length > 0;
    // The last event may end while the window is open.
    this.ground.visible = !tabs.length;
    this.quiet.show(tabs.length ? undefined : { title: 1006398 /* 活动都结束了 */ });
    this.showArrows();
  }

  /** Shows arrows if the strip has more tabs on that side. */
  private showArrows(): void {
    const first = this.firstInSight;
    this.leftBtn.visible = first > 0;
    this.rightBtn.visible = this.tabs.dataProvider.source.length > first + IN_SIGHT;
  }

  /** Scrolls to a tab. `place` counts from 0. */
  protected reveal(place: number): void {
    this.after(100, () => {
      const first = this.firstInSight;
      if (place >= 0 && place < first) slideTo(this.bar, place, TAB_DISTANCE);
      else if (place >= first + IN_SIGHT) slideTo(this.bar, place - IN_SIGHT + 1, TAB_DISTANCE);
    });
  }

  private get firstInSight(): number {
    return Math.ceil(this.bar.scrollH / TAB_DISTANCE);
  }
}
