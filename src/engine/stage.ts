import {
  type Container,
  EventBoundary,
  type FederatedEvent,
  type PointData,
  type Rectangle,
  type Texture,
} from 'pixi.js';
import { clock } from './clock';
import { Component, closest, MOMENT, SIGHT, TAP, TAP_FIRST, TOUCH_BEGIN, TOUCH_END, type Touch } from './component';
import { guard } from './report';
import { single } from './single';

/**
 * fixedWidth: the content's width fills the screen and the height follows, up to the highest stage that there is. showAll: all
 * of the content, letterboxed.
 */
type ScaleMode = 'fixedWidth' | 'showAll';

/** Pixels up to which two taps count as at one place. */
const TAP_DISTANCE = 40;
/**
 * Milliseconds after a popup has closed by itself in which taps on its place are ignored, as they were meant for the
 * popup.
 */
const TAP_PAUSE = 500;
/** Milliseconds after which a tap that was held back is forgotten, as the player no longer counts on it. */
const TAP_LIFETIME = 3000;

const boundary = EventBoundary.prototype as unknown as { notifyTarget(touch: FederatedEvent, type?: string): void };
const { notifyTarget } = boundary;

/** Lets each part hear of a touch by itself: one that fails keeps it from no other. */
function guardTouches(): void {
  boundary.notifyTarget = function (touch, type = touch.type) {
    guard(type, () => notifyTarget.call(this, touch, type));
  };
}

/** The root of everything shown. Announces 'resize' when the screen's size has changed. */
export class Stage extends Component {
  static get instance(): Stage {
    return single(Stage);
  }

  /** Part of the page that the game may fill, in the page's pixels. */
  screen = { width: 0, height: 0 };
  /** Page pixels that one of the stage's takes. */
  zoom = 1;
  /** While this is true taps do nothing; movement, drags and scrolling go on. */
  rests: () => boolean = () => false;
  /** The picture behind everything else. */
  backdrop?: Container;
  /** When a finger last came down. */
  touchedAt = Number.NEGATIVE_INFINITY;
  /** Whether anything has been drawn: before that, the page shows by itself that it loads. */
  isSeen = false;
  /** Draws what a part shows at a place into a picture of its own; there is none without a screen. */
  draws?: (part: Container, frame: Rectangle) => Texture;
  /** Pictures of parts that have left and are still fading out. */
  readonly afterimages = new Set<Container>();
  private content = { width: 640, height: 1136 };
  private ownScaleMode: ScaleMode = 'showAll';
  private maxHeight = Number.POSITIVE_INFINITY;
  private isActive?: boolean;
  private pressed = new Map<number, Container>();
  private last?: { x: number; y: number; time: number; path: unknown[]; part: Container; goneAt?: number };
  /** When a cover has last gone by itself. */
  private uncoveredAt = Number.NEGATIVE_INFINITY;
  /** Where that was; undefined for all of the screen. */
  private uncoveredIn?: Rectangle;
  /** The latest tap that came while the stage rested. */
  private heldBack?: { tap: Touch; time: number; path: unknown[] };

  constructor() {
    super();
    guardTouches();
    this.label = 'stage';
    this.fit();
    // A tap is a press and a release on one object. The library also gives one to what the two places have in common.
    this.on(`${TOUCH_BEGIN}capture`, ({ pointerId, target }: Touch) => {
      this.touchedAt = clock.now;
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
      const isSecond = this.last && Math.hypot(x - this.last.x, y - this.last.y) < TAP_DISTANCE;
      if (isTap && !isSecond && !this.isNew(tap.target, tap.global)) this.holdBack(tap);
    });
    // Adds a second listener: with a single one the library doesn't ask whether the tap was stopped on the way.
    this.on(TAP, () => {});
    clock.onFrame(() => {
      this.followLast();
      // For the eye, a popup that leaves a picture has not gone yet.
      if (this.afterimages.size && clock.seen < this.uncoveredAt + TAP_PAUSE) this.uncover(this.uncoveredIn);
    });
  }

  get scaleMode(): ScaleMode {
    return this.ownScaleMode;
  }
  set scaleMode(mode: ScaleMode) {
    this.ownScaleMode = mode;
    this.fit();
  }

  /** Whether nothing can be seen yet: empty layers, and what lies behind them, don't count. */
  get isBlank(): boolean {
    return this.children.every((part) => part === this.backdrop || part.children.length === 0);
  }

  /** Whether a tap would do what the player has seen there. */
  takes(part: Container, at: PointData): boolean {
    const parts = [...outwards(part)];
    return !this.isNew(part, at) && (parts.some(({ neverRests }) => neverRests) || !this.rests());
  }

  /** Whether the part has come to its place, or got its meaning, while the finger was on its way. */
  isNew(part: Container, { x, y }: PointData): boolean {
    const { last } = this;
    const parts = [...outwards(part)];
    if (parts.some(({ holdsTaps }) => holdsTaps)) return true;
    const cameAt = Math.max(...parts.map((part) => part.cameAt));
    if (this.isUncovered(cameAt, { x, y })) return true;
    const isSecond = last && Math.hypot(x - last.x, y - last.y) < TAP_DISTANCE;
    if (!isSecond || isAlike(pathOf(part), last.path)) return false;
    // What the last tap has brought, or uncovered, wants to be looked at.
    this.followLast();
    const { time, goneAt = Number.NEGATIVE_INFINITY } = last;
    return clock.seen < time + MOMENT || (cameAt >= time && clock.seen < cameAt + SIGHT) || clock.seen < goneAt + SIGHT;
  }

  /** Notes when the part that was tapped last has gone: a popup may need a while to close. */
  private followLast(): void {
    const { last } = this;
    if (!last || last.goneAt !== undefined) return;
    let at: Container | null = last.part;
    while (at && at !== this && at.visible) at = at.parent;
    if (at !== this) last.goneAt = clock.seen;
  }

  /**
   * A popup closes by itself: a finger may be on its way to it, and mustn't hit what lies below. `place` is where it took taps, if
   * it left the rest of the screen to the player.
   */
  uncover(place?: Rectangle): void {
    this.uncoveredAt = clock.seen;
    this.uncoveredIn = place;
  }
  /** Whether something stands where a cover has just gone, or has taken that place shortly after. */
  private isUncovered(cameAt: number, { x, y }: PointData): boolean {
    const { uncoveredAt, uncoveredIn } = this;
    if (uncoveredIn && !uncoveredIn.contains(x, y)) return false;
    const isInPlace = cameAt >= uncoveredAt && cameAt < uncoveredAt + SIGHT;
    return clock.seen < (isInPlace ? cameAt : uncoveredAt) + TAP_PAUSE;
  }

  /** What fingers hold at the moment was something else before: no tap follows. */
  forgetPresses(): void {
    this.pressed.clear();
  }

  /** The rest is over: the latest tap in it counts now, if what it was meant for still stands there and means the same. */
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

  /** The library uses its touches again: what is kept is a copy. */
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

  /** Fills the screen's width if the stage is high enough then, else shows all of the content. */
  fillWidth(minHeight: number, maxHeight: number): void {
    const { width, height } = this.screen;
    this.maxHeight = maxHeight;
    this.scaleMode = width > 0 && this.content.width * height >= minHeight * width ? 'fixedWidth' : 'showAll';
  }

  /** Whether the app is in front; undefined until the page says so. All timers rest while it isn't. */
  get active(): boolean | undefined {
    return this.isActive;
  }
  set active(active: boolean) {
    if (active === this.isActive) return;
    this.isActive = active;
    clock.paused = !active;
    this.emit('active', active);
  }

  /** Tells whether the app is in front: at once if that is known, and whenever it changes. */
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
    this.height = filled ? Math.min((width * screen.height) / screen.width, this.maxHeight) : height;
    if (known) this.zoom = filled ? screen.width / width : Math.min(screen.width / width, screen.height / height);
  }
}

/** Whether a part is on the screen: what it lies in may have left. */
export const isShown = (part: Container): boolean => closest(part, Stage) !== undefined;

/** A part and what it lies in. */
function* outwards(part: Container): Generator<Component> {
  for (let at: Container | null = part; at; at = at.parent) if (at instanceof Component) yield at;
}

/** Tells a part from others, also when it is made anew. */
const pathOf = (part: Container): unknown[] =>
  [...outwards(part)].reverse().flatMap((parent) => [parent.constructor, parent.label, parent.meaning]);
const isAlike = (path: unknown[], other: unknown[]): boolean => path.every((step, k) => step === other[k]);
