import type { PointData } from 'pixi.js';
import { growFromMiddle } from '../core/anim/motion';
import { SCENE_ID_MAIN } from '../core/constants';
import { fromFeatures } from '../core/feature';
import { getLanguage } from '../core/text/LanguageManager';
import { PopUpManager } from '../core/ui/PopUpManager';
import type { IconId } from '../core/ui/places';
import { bubble, filling } from '../core/ui/style';
import { clock } from '../engine/clock';
import { label } from '../engine/kit';
import { ease } from '../engine/tween';
import { RoleData } from '../player/RoleData';
import type { MainScenePanel } from './MainScenePanel';
import { iconIdOf, TopIconData } from './TopIconData';
import type { TopIconRender } from './TopIconRender';
import { placeNow } from './tutorial/aims';
import { GuideData } from './tutorial/GuideData';

const ICON_PAUSE = 450;
/** Milliseconds for which a line about an icon can be read. */
const READING_TIME = 3500;
/** Words that a tap has hidden within so many milliseconds are shown again. */
const LEAST_READING_TIME = 1200;
const GROWING_TIME = 300;

const [NOTICE_WIDTH, NOTICE_HEIGHT] = [300, 52];
const BELOW_ICON = 8;
/** Top of the cards that automatic fights show. */
const CARDS_TOP = 264;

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
  /** Icons whose words were read. */
  private heard = new Set<string>();
  /** The icon whose words are shown, and since when. */
  private speaker = { id: '', since: 0 };
  /** Words that icons say when they come, or later if there was no room for them. */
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

  /** Welcomes new icons soon after the icons have changed, or tells the news of older ones. */
  update(): void {
    if (!this.hasWon) for (const { id } of this.cells()) this.known.add(id);
    this.wait();
  }

  private wait(): void {
    this.screen.after(ICON_PAUSE, () => (this.next ? this.welcome() : this.tellNews()), this);
  }

  /** Shows an icon's words. Those of a new icon wait until the player is free, and news until the icons change again. */
  private tellNews(): void {
    if (this.screen.iconNews.visible) return;
    for (const icon of this.cells().filter((cell) => this.hasRoomBelow(cell))) {
      const words =
        !this.heard.has(icon.id) && (this.unsaid.get(icon.id) ?? fromFeatures('topIcons', icon.id)?.news?.());
      if (!words) continue;
      growFromMiddle(icon.btn, 0.6, { ms: GROWING_TIME, easing: ease.backOut });
      this.tell(icon, words);
      return;
    }
    if (this.cells().some(({ id }) => this.unsaid.has(id) && !this.heard.has(id))) this.wait();
  }

  /** Whether players would see words below an icon. Automatic fights show their cards further down. */
  private hasRoomBelow(icon: TopIconRender): boolean {
    if (isTaught()) return false;
    if (!RoleData.instance.autoFight) return !PopUpManager.instance.isBusy;
    return placeNow() === SCENE_ID_MAIN && this.footOf(icon).y + NOTICE_HEIGHT <= CARDS_TOP;
  }
  private footOf(icon: TopIconRender): PointData {
    const { x, y } = this.screen.toLocal({ x: icon.width / 2, y: icon.height }, icon);
    return { x, y: y + BELOW_ICON };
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
      if (cell) growFromMiddle(cell.btn, 0.2, { ms: GROWING_TIME, easing: ease.backOut });
      // The icon has room beside a lesson, but its words don't.
      if (says) this.unsaid.set(next, getLanguage(says));
      if (says && cell && this.hasRoomBelow(cell)) this.tell(cell, getLanguage(says));
    }
    if (!this.screen.iconNews.visible) this.wait();
  }

  /** Shows words below an icon. The next icon comes after them. */
  private tell(icon: TopIconRender, words: string): void {
    const { screen } = this;
    this.speaker = { id: icon.id, since: clock.now };
    const { iconNews, iconWords } = screen;
    const { x, y } = this.footOf(icon);
    iconNews.position.set(Math.min(Math.max(x - NOTICE_WIDTH / 2, 8), screen.width - NOTICE_WIDTH - 8), y);
    iconWords.text = words;
    iconNews.visible = true;
    screen.after(READING_TIME, () => this.hush(), iconNews);
  }
  /** Hides the words after their time, or when the player goes on. */
  hush(): void {
    if (!this.screen.iconNews.visible) return;
    const { id, since } = this.speaker;
    if (clock.now >= since + LEAST_READING_TIME) this.heard.add(id);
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
