import {
  type Container,
  EventBoundary,
  type FederatedEvent,
  type PointData,
  type Rectangle,
  type Texture,
} from 'pixi.js';
import { clock } from './clock';
import { Component, closest, TAP, TAP_FIRST, TOUCH_BEGIN, TOUCH_END, type Touch } from './component';
import { guard } from './report';
import { single } from './single';
import { isNew } from './taps';

/**
 * How the stage fits the screen. With 'fixedWidth' it is as wide as the screen, and its height follows. With 'showAll'
 * the whole content is visible, with bars beside it.
 */
type ScaleMode = 'fixedWidth' | 'showAll';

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
  /** While this returns true, taps are ignored. Movement, drags and scrolling still work. */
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
      const isTap = this.pressed.get(tap.pointerId) === tap.target;
      this.pressed.delete(tap.pointerId);
      if (!isTap || !this.takes(tap.target, tap.global)) tap.stopImmediatePropagation();
    });
    // With a single listener, the display library would ignore that the tap was stopped. This adds a second one.
    this.on(TAP, () => {});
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

  /** Whether a tap counts that hits a part now. */
  private takes(hit: Container, at: PointData): boolean {
    if (isNew(hit, at)) return false;
    let part: Container | null = hit;
    while (part && !(part as Component).neverRests) part = part.parent;
    return !!part || !this.rests();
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
