import {
  type Container,
  EventBoundary,
  type FederatedEvent,
  type PointData,
  type Rectangle,
  type Texture,
} from 'pixi.js';
import { clock } from './clock';
import {
  Component,
  closest,
  REACTION_TIME,
  SEEING_TIME,
  TAP,
  TAP_FIRST,
  TOUCH_BEGIN,
  TOUCH_END,
  type Touch,
} from './component';
import { guard } from './report';
import { single } from './single';

/**
 * How the stage fits the screen. With 'fixedWidth' it is as wide as the screen, and its height follows. With 'showAll'
 * the whole content is visible, with bars beside it.
 */
type ScaleMode = 'fixedWidth' | 'showAll';

/** Two taps closer than this many pixels count as taps on the same place. */
const TAP_DISTANCE = 40;
/**
 * Milliseconds in which taps are ignored where a popup has just closed by itself. The player meant them for the popup.
 */
const TAP_PAUSE = 500;
/** Milliseconds for which a tap is kept while the stage rests. After that, the player no longer expects it to work. */
const TAP_LIFETIME = 3000;

const boundary = EventBoundary.prototype as unknown as { notifyTarget(touch: FederatedEvent, type?: string): void };
const { notifyTarget } = boundary;

/** Makes each part handle a touch on its own, so that an error in one part doesn't keep the touch from the others. */
function guardTouches(): void {
  boundary.notifyTarget = function (touch, type = touch.type) {
    guard(type, () => notifyTarget.call(this, touch, type));
  };
}

/** The root of everything on the screen. Emits 'resize' when the size of the screen has changed. */
export class Stage extends Component {
  static get instance(): Stage {
    return single(Stage);
  }

  /** Size of the area that the game may fill, in pixels of the page. */
  screen = { width: 0, height: 0 };
  /** Pixels of the page for one pixel of the stage. */
  zoom = 1;
  /** While this returns true, taps are held back. Movement, drags and scrolling still work. */
  rests: () => boolean = () => false;
  /** The picture behind everything else. */
  backdrop?: Container;
  /** Whether anything has been drawn. Until then, the page shows its own loading screen. */
  isSeen = false;
  /** Draws the area `frame` of a part into a new picture. Undefined if there is no screen. */
  draws?: (part: Container, frame: Rectangle) => Texture;
  private content = { width: 640, height: 1136 };
  private ownScaleMode: ScaleMode = 'showAll';
  private isActive?: boolean;
  private pressed = new Map<number, Container>();
  private last?: { x: number; y: number; time: number; path: unknown[]; part: Container; goneAt?: number };
  /** When a popup has last closed by itself. */
  private uncoveredAt = Number.NEGATIVE_INFINITY;
  /** The area where that popup took taps. Undefined if this was the whole screen. */
  private uncoveredIn?: Rectangle;
  /** When the stage last took taps. */
  private freeAt = Number.NEGATIVE_INFINITY;
  /** The latest tap that came while the stage rested. */
  private heldBack?: { tap: Touch; time: number; path: unknown[] };

  constructor() {
    super();
    guardTouches();
    this.label = 'stage';
    this.fit();
    // A tap is a press and a release on the same part. The display library would also report one for a common parent of
    // two parts.
    this.on(`${TOUCH_BEGIN}capture`, ({ pointerId, target }: Touch) => {
      this.pressed.set(pointerId, target);
    });
    this.on(`${TOUCH_END}capture`, ({ pointerId, target }: Touch) => {
      if (this.pressed.get(pointerId) !== target) this.pressed.delete(pointerId);
    });
    this.on(TAP_FIRST, (tap: Touch) => {
      const { x, y } = tap.global;
      const isTap = this.pressed.get(tap.pointerId) === tap.target;
      this.pressed.delete(tap.pointerId);
      if (isTap && this.takes(tap.target, tap.global)) {
        this.last = { x, y, time: clock.seen, path: pathOf(tap.target), part: tap.target };
        this.heldBack = undefined;
        this.uncoveredAt = Number.NEGATIVE_INFINITY;
        return;
      }
      tap.stopImmediatePropagation();
      // The stage may rest because of the last tap, which then mustn't count twice.
      const isSecond = this.isBeside(tap.global) && this.freeAt < this.last!.time + SEEING_TIME;
      if (isTap && !isSecond && !this.isNew(tap.target, tap.global)) this.holdBack(tap);
    });
    // With a single listener, the display library would ignore that the tap was stopped. This adds a second one.
    this.on(TAP, () => {});
    clock.onFrame(() => {
      if (!this.rests()) this.freeAt = clock.seen;
      this.followLast();
    });
  }

  get scaleMode(): ScaleMode {
    return this.ownScaleMode;
  }
  set scaleMode(mode: ScaleMode) {
    this.ownScaleMode = mode;
    this.fit();
  }

  /** Whether there is nothing to see yet. The backdrop and empty layers don't count. */
  get isBlank(): boolean {
    return this.children.every((part) => part === this.backdrop || part.children.length === 0);
  }

  /**
   * Whether a tap on a part counts now. It doesn't while the stage rests, or if the player can't have seen the part
   * yet.
   */
  takes(part: Container, at: PointData): boolean {
    const parts = [...outwards(part)];
    return !this.isNew(part, at) && (parts.some(({ neverRests }) => neverRests) || !this.rests());
  }

  /**
   * Whether a part came to its place, or changed its meaning, so recently that the tap was meant for something else.
   */
  isNew(part: Container, at: PointData): boolean {
    const { last } = this;
    const parts = [...outwards(part)];
    if (parts.some(({ holdsTaps }) => holdsTaps)) return true;
    const cameAt = Math.max(...parts.map((part) => part.cameAt));
    if (this.isUncovered(cameAt, at)) return true;
    if (!last || !this.isBeside(at) || isAlike(pathOf(part), last.path)) return false;
    // Players need time to see what their last tap has opened or closed there.
    this.followLast();
    const { time, goneAt = Number.NEGATIVE_INFINITY } = last;
    return (
      clock.seen < time + REACTION_TIME ||
      (cameAt >= time && clock.seen < cameAt + SEEING_TIME) ||
      clock.seen < goneAt + SEEING_TIME
    );
  }

  /** Whether the last tap was at the same place. */
  private isBeside({ x, y }: PointData): boolean {
    return !!this.last && Math.hypot(x - this.last.x, y - this.last.y) < TAP_DISTANCE;
  }

  /** Notes when the part that was tapped last has disappeared. A popup may take a while to close. */
  private followLast(): void {
    const { last } = this;
    if (!last || last.goneAt !== undefined) return;
    let at: Container | null = last.part;
    while (at && at !== this && at.visible) at = at.parent;
    if (at !== this) last.goneAt = clock.seen;
  }

  /**
   * Call this when a popup closes by itself. Taps that the player meant for the popup are then ignored. `place` is the
   * area where it took taps, if that wasn't the whole screen.
   */
  uncover(place?: Rectangle): void {
    this.uncoveredAt = clock.seen;
    this.uncoveredIn = place;
  }
  /** Whether a popup has just closed by itself at this place, or a part has come there shortly after. */
  private isUncovered(cameAt: number, { x, y }: PointData): boolean {
    const { uncoveredAt, uncoveredIn } = this;
    if (uncoveredIn && !uncoveredIn.contains(x, y)) return false;
    const isInPlace = cameAt >= uncoveredAt && cameAt < uncoveredAt + SEEING_TIME;
    return clock.seen < (isInPlace ? cameAt : uncoveredAt) + TAP_PAUSE;
  }

  /** Forgets all presses, because the pressed parts have changed their meaning. Their releases make no taps. */
  forgetPresses(): void {
    this.pressed.clear();
  }

  /**
   * Call this when the stage no longer rests. The latest tap that was held back counts now, if the same part is still
   * there and does the same.
   */
  catchUp(): void {
    const { heldBack } = this;
    if (!heldBack || this.rests()) return;
    this.heldBack = undefined;
    const { tap, time, path } = heldBack;
    const parts = [...outwards(tap.target)];
    const isSame = tap.manager.hitTest(tap.global.x, tap.global.y) === tap.target && isAlike(pathOf(tap.target), path);
    if (!isSame || clock.seen > time + TAP_LIFETIME || parts.some(({ cameAt }) => cameAt > time)) return;
    this.pressed.set(tap.pointerId, tap.target);
    tap.manager.dispatchEvent(tap, TAP);
  }

  /** Keeps a copy of a tap, as the display library uses its touch objects again. */
  private holdBack(tap: Touch): void {
    const { manager } = tap as unknown as { manager: { clonePointerEvent(from: Touch, type: string): Touch } };
    this.heldBack = { tap: manager.clonePointerEvent(tap, TAP), time: clock.seen, path: pathOf(tap.target) };
  }

  setContentSize(width: number, height: number): void {
    this.content = { width, height };
    this.fit();
  }

  setScreenSize(width: number, height: number): void {
    this.screen = { width, height };
    this.fit();
    this.emit('resize');
  }

  /** Fills the screen's width if the stage has a height between these two then. Otherwise it shows the whole content. */
  fillWidth(minHeight: number, maxHeight: number): void {
    const { width, height } = this.screen;
    const area = this.content.width * height;
    this.scaleMode = width > 0 && area >= minHeight * width && area <= maxHeight * width ? 'fixedWidth' : 'showAll';
  }

  /**
   * Whether the app is in front. Undefined until the page has reported it. The clock stands still while the app isn't
   * in front.
   */
  get active(): boolean | undefined {
    return this.isActive;
  }
  set active(active: boolean) {
    if (active === this.isActive) return;
    this.isActive = active;
    clock.paused = !active;
    this.emit('active', active);
  }

  /**
   * Calls the listener whenever the app comes to the front or leaves it. If the state is known, it is also called at
   * once.
   */
  watchActive(listener: (active: boolean) => void): void {
    this.on('active', listener);
    if (this.isActive !== undefined) listener(this.isActive);
  }

  private fit(): void {
    const { width, height } = this.content;
    const screen = this.screen;
    const known = screen.width > 0 && screen.height > 0;
    const filled = known && this.ownScaleMode === 'fixedWidth';
    this.width = width;
    this.height = filled ? (width * screen.height) / screen.width : height;
    if (known) this.zoom = filled ? screen.width / width : Math.min(screen.width / width, screen.height / height);
  }
}

/** Whether a part is on the stage. One of its parents may have left it. */
export const isOnStage = (part: Container): boolean => closest(part, Stage) !== undefined;

/** The part and all its parents, from the inside out. */
function* outwards(part: Container): Generator<Component> {
  for (let at: Container | null = part; at; at = at.parent) if (at instanceof Component) yield at;
}

/** Describes a part by its parents, so that a part that was made again counts as the same. */
const pathOf = (part: Container): unknown[] =>
  [...outwards(part)].reverse().flatMap((parent) => [parent.constructor, parent.label, parent.meaning]);
const isAlike = (path: unknown[], other: unknown[]): boolean => path.every((step, k) => step === other[k]);
