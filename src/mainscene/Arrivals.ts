import { grow } from '../core/anim/motion';
import { fromFeatures } from '../core/feature';
import { getLanguage } from '../core/text/LanguageManager';
import { PopUpManager } from '../core/ui/PopUpManager';
import type { IconId } from '../core/ui/places';
import { bubble, filling } from '../core/ui/style';
import { label } from '../engine/kit';
import { ease } from '../engine/tween';
import { RoleData } from '../player/RoleData';
import type { MainScenePanel } from './MainScenePanel';
import { iconIdOf, TopIconData } from './TopIconData';
import type { TopIconRender } from './TopIconRender';
import { GuideData } from './tutorial/GuideData';

const ICON_PAUSE = 450;
/** Milliseconds for which a line about an icon can be read. */
const READING_TIME = 3500;
const GROWING_TIME = 300;

const [NOTICE_WIDTH, NOTICE_HEIGHT] = [300, 52];

export const newsPart = bubble(
  'iconNews',
  { width: NOTICE_WIDTH, height: NOTICE_HEIGHT, visible: false, touchEnabled: false },
  label('iconWords', { look: 'onPaper', size: 22, ...filling(14) }),
);

/**
 * After a won stage, new icons appear one after the other, each when nothing covers the screen. Each says what it is
 * good for, so that players notice all of them. Older icons tell once what they have today.
 */
export class Arrivals {
  /** Whether the player has won a stage since the start. Icons that are there before that aren't new. */
  hasWon = false;
  private known = new Set<string>();
  /** Icons that have said something. */
  private heard = new Set<string>();
  /** Words that icons still have to say, because there was no room for them before. */
  private unsaid = new Map<string, string>();

  constructor(
    private screen: MainScenePanel,
    private cells: () => TopIconRender[],
  ) {
    TopIconData.instance.isAwaited = (icon) => this.hasWon && !this.known.has(iconIdOf(icon));
    // Only one part speaks at a time, and the tutorial comes first.
    screen.watch(GuideData.instance, ['step'], () => (isTaught() ? this.hush() : this.wait()));
    screen.watch(RoleData.instance, ['autoFight'], () => this.wait());
  }

  /** Called when the icons have changed. */
  update(): void {
    if (!this.hasWon) for (const { id } of this.cells()) this.known.add(id);
    this.wait();
  }

  private wait(): void {
    this.screen.after(ICON_PAUSE, () => (this.next ? this.welcome() : this.tellNews()), this);
  }

  /** Shows an icon's news. If the player is busy now, the news wait until the icons change again. */
  private tellNews(): void {
    const isFree = !isTaught() && !PopUpManager.instance.isBusy && !RoleData.instance.autoFight;
    if (!isFree || this.screen.iconNews.visible) return;
    for (const icon of this.cells()) {
      const words =
        !this.heard.has(icon.id) && (this.unsaid.get(icon.id) ?? fromFeatures('topIcons', icon.id)?.news?.());
      if (!words) continue;
      grow(icon.btn, 0.6, { ms: GROWING_TIME, easing: ease.backOut });
      this.tell(icon, words);
      return;
    }
  }

  private welcome(): void {
    const { next } = this;
    const says = next && fromFeatures('topIcons', next)?.says;
    const { autoFight } = RoleData.instance;
    // The cards of automatic fights don't cover the icons.
    const isSeen = (GuideData.instance.isTrue && !says) || autoFight || !PopUpManager.instance.isBusy;
    if (next && isSeen) {
      this.known.add(next);
      TopIconData.instance.addMainPanel();
      const cell = this.cells().find(({ id }) => id === next);
      if (cell) grow(cell.btn, 0.2, { ms: GROWING_TIME, easing: ease.backOut });
      // The icon has room beside a lesson or such a card, but its words don't.
      if (says && (autoFight || isTaught())) this.unsaid.set(next, getLanguage(says));
      else if (says && cell) this.tell(cell, getLanguage(says));
    }
    if (!this.screen.iconNews.visible) this.wait();
  }

  /** Shows words below an icon. The next icon comes after them. */
  private tell(icon: TopIconRender, words: string): void {
    const { screen } = this;
    this.heard.add(icon.id);
    const { iconNews, iconWords } = screen;
    const { x, y } = screen.toLocal({ x: icon.width / 2, y: icon.height }, icon);
    iconNews.position.set(Math.min(Math.max(x - NOTICE_WIDTH / 2, 8), screen.width - NOTICE_WIDTH - 8), y + 8);
    iconWords.text = words;
    iconNews.visible = true;
    screen.after(READING_TIME, () => this.hush(), iconNews);
  }
  /** Hides the words after their time, or when the player goes on. */
  hush(): void {
    if (!this.screen.iconNews.visible) return;
    this.screen.iconNews.visible = false;
    this.wait();
  }

  /** The first icon that still has to appear. */
  private get next(): IconId | undefined {
    const { list, list1, isAwaited } = TopIconData.instance;
    const next = [...list, ...list1].find((icon) => !icon.sells && isAwaited(icon));
    return next && iconIdOf(next);
  }
}

const isTaught = (): boolean => GuideData.instance.isTrue || !!GuideData.instance.step;
