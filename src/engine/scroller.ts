import { type Container, type ContainerChild, type FederatedWheelEvent, type Point, Rectangle } from 'pixi.js';
import { assign } from './assign';
import { clock } from './clock';
import { Component, closest, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE, TOUCH_MOVE, type Touch } from './component';
import { cropViews } from './crop';
import { FootPicture } from './footPicture';
import { Image } from './image';
import { dropPress, pressOf, takePress } from './press';
import { ScrollAxis } from './scrollAxis';
import { holder } from './skin';
import { theme } from './theme';

type AxisName = 'x' | 'y';

/** Pixels that a finger must move before the view scrolls. */
const LEAST_DRAG = 12;
/** Milliseconds in which the scroll bars fade out. */
const FADE_TIME = 300;
/** Height of the veil over the lower edge. The veil fades out over the last pixels of the content. */
const VEIL_HEIGHT = 40;
/**
 * Pixels beyond the edges in which the lights and marks of cells are still visible, in a direction that doesn't scroll.
 */
const SEEN_BEYOND = 14;

/**
 * Shows a part of its content, which the player can scroll. A scroller may lie in another one. The inner one then moves
 * if it can move in the direction of the drag. Emits "scroll" when the visible part changes.
 */
export class Scroller extends Component {
  /** Whether the content can be dragged beyond its ends and springs back. */
  bounce = true;
  /** Whether scroll bars are visible while the content moves, or always if there is something to scroll. */
  bars: boolean | 'always' = true;
  private axes = { x: new ScrollAxis(), y: new ScrollAxis() };
  private ownViewport?: Component;
  /** The parent of the viewport. Scrolling moves this part, so that code can place the viewport itself. */
  private content = new Component();
  private thumbs?: Record<AxisName, Image>;
  private footPicture?: FootPicture;
  private veilPicture?: Image;
  private finger?: { id: number; at: Point; drags: boolean };
  private endFrames?: () => void;

  constructor() {
    super();
    this.content.eventMode = 'passive';
    this.content.hitArea = {
      contains: (x, y) => {
        const [inX, inY] = [x - this.scrollH, y - this.scrollV];
        return inX >= 0 && inY >= 0 && inX < this.width && inY < this.height;
      },
    };
    // As a render group, the content costs the same to move however much it holds.
    this.content.enableRenderGroup();
    this.boundsArea = new Rectangle();
    const [begin, end] = cropViews(this);
    for (const child of [begin, this.content, end]) super.addChild(child);
    this.on(`${TOUCH_BEGIN}capture`, this.press, this);
    this.on(TOUCH_MOVE, this.drag, this);
    this.on(TOUCH_END_OUTSIDE, this.release, this);
    this.on('wheel', this.wheel, this);
  }

  /** The content that scrolls, such as a list or a group. In a skin it is the scroller's only child. */
  get viewport(): Component | undefined {
    return this.ownViewport;
  }
  set viewport(viewport: Component | undefined) {
    if (viewport === this.ownViewport) return;
    this.ownViewport?.off('arranged', this.fit, this).removeFromParent();
    this.ownViewport = viewport;
    if (viewport) {
      if (viewport.parent) viewport.position.set(0);
      this.content.addChild(viewport).on('arranged', this.fit, this);
    }
    this.fit();
  }
  override addChild<U extends ContainerChild[]>(...children: U): U[0] {
    this.viewport = children[0] as unknown as Component;
    return children[0];
  }

  /** Key of a picture at the foot of the view. It shows if the content leaves enough room below it. */
  get foot(): string | undefined {
    return this.footPicture?.source;
  }
  set foot(source: string | undefined) {
    this.footPicture ??= super.addChildAt(new FootPicture(), 1);
    this.footPicture.source = source;
    this.fit();
  }

  /** Key of a picture that covers the lower edge while more content follows there, so that no row looks cut off. */
  get veil(): string | undefined {
    return this.veilPicture?.source;
  }
  set veil(source: string | undefined) {
    const above = this.getChildIndex(this.content) + 1;
    this.veilPicture ??= super.addChildAt(assign(new Image(), { touchEnabled: false, height: VEIL_HEIGHT }), above);
    this.veilPicture.pin({ left: 0, bottom: 0 }).source = source;
    this.show();
  }

  /** Whether the player may scroll sideways. Code always may. */
  get horizontal(): boolean {
    return this.axes.x.enabled;
  }
  set horizontal(enabled: boolean) {
    this.axes.x.enabled = enabled;
  }
  get vertical(): boolean {
    return this.axes.y.enabled;
  }
  set vertical(enabled: boolean) {
    this.axes.y.enabled = enabled;
  }

  /** Pixels scrolled to the right, kept within the content. Tweens may change it. */
  get scrollH(): number {
    return this.axes.x.offset;
  }
  set scrollH(offset: number) {
    this.scrollTo('x', offset);
  }
  get scrollV(): number {
    return this.axes.y.offset;
  }
  set scrollV(offset: number) {
    this.scrollTo('y', offset);
  }

  get contentWidth(): number {
    const viewport = this.ownViewport;
    return viewport ? viewport.x + viewport.width * Math.abs(viewport.scale.x) : 0;
  }
  get contentHeight(): number {
    const viewport = this.ownViewport;
    return viewport ? viewport.y + viewport.height * Math.abs(viewport.scale.y) : 0;
  }

  /** Stops the view where it is. */
  stop(): void {
    this.axes.x.halt();
    this.axes.y.halt();
    this.show();
  }

  /** The visible area in the coordinates of `inside`. Undefined if `inside` isn't part of the content. */
  viewOf(inside: Container): { left: number; top: number; right: number; bottom: number } | undefined {
    const path: Container[] = [];
    for (let at: Container | null = inside; at !== this; at = at.parent) {
      if (!at) return undefined;
      path.push(at);
    }
    let [left, top, right, bottom] = [0, 0, this.width, this.height];
    for (const { position, scale } of path.reverse()) {
      [left, right] = [(left - position.x) / scale.x, (right - position.x) / scale.x];
      [top, bottom] = [(top - position.y) / scale.y, (bottom - position.y) / scale.y];
    }
    return { left, top, right, bottom };
  }

  get beyond(): { x: number; y: number } {
    // A view that can't scroll at all is the frame of a picture, and cuts it off at the edges.
    const isFrame = !this.horizontal && !this.vertical;
    const room = (content: number, view: number) => (isFrame || content > view ? 0 : SEEN_BEYOND);
    return { x: room(this.contentWidth, this.width), y: room(this.contentHeight, this.height) };
  }

  override destroy(options?: Parameters<Component['destroy']>[0]): void {
    this.endFrames?.();
    super.destroy(options);
  }

  protected override contentSize() {
    return { width: this.contentWidth, height: this.contentHeight };
  }

  protected override resized(): void {
    this.content.width = this.width;
    this.content.height = this.height;
    super.resized();
    this.fit();
    this.emit('scroll');
  }

  /** Measures the content. */
  private fit(): void {
    const { x, y } = this.axes;
    const rests = !this.finger?.drags && !x.rolling && !y.rolling;
    x.end = Math.max(0, this.contentWidth - this.width);
    y.end = Math.max(0, this.contentHeight - this.height);
    assign(this.boundsArea, { width: this.width, height: this.height });
    if (this.footPicture) this.fitFoot(this.footPicture);
    if (rests) this.stop();
  }

  private fitFoot(foot: FootPicture): void {
    const { width, height, contentHeight, veil } = this;
    assign(foot, { y: contentHeight, width, height: contentHeight ? Math.max(0, height - contentHeight) : 0 });
    foot.haze = veil;
  }

  private scrollTo(axis: AxisName, offset: number): void {
    this.fit();
    this.axes[axis].halt();
    this.axes[axis].offset = this.axes[axis].clamp(offset);
    this.show();
  }

  private show(): void {
    const { x, y } = this.content;
    this.content.position.set(-this.axes.x.offset, -this.axes.y.offset);
    if (this.veilPicture) {
      const { end, offset } = this.axes.y;
      this.veilPicture.alpha = Math.min(1, Math.max(0, end - offset) / VEIL_HEIGHT);
      this.veilPicture.visible = this.veilPicture.alpha > 0;
      // The veil covers only the content, not the frame around it.
      this.veilPicture.width = Math.min(this.width, this.contentWidth);
    }
    if (this.bars === 'always') this.showThumbs(1);
    if (x !== this.content.x || y !== this.content.y) this.emit('scroll');
  }

  private press(touch: Touch): void {
    // The browser may have missed that a finger has left. That is certain if the same finger comes down again, or a new
    // first finger.
    if (touch.isPrimary || touch.pointerId === this.finger?.id) this.letGo(touch);
    if (this.finger || touch.button !== 0) return;
    this.fit();
    // A finger on a rolling view stops it, and doesn't press anything inside.
    const drags = this.axes.x.rolling || this.axes.y.rolling;
    if (drags) touch.stopPropagation();
    this.axes.x.speed = this.axes.y.speed = 0;
    this.finger = { id: touch.pointerId, at: touch.getLocalPosition(this), drags };
    touch.manager.dispatch.on(TOUCH_END, this.release, this);
  }

  private drag(touch: Touch): void {
    const finger = this.finger;
    if (touch.pointerId !== finger?.id) return;
    const at = touch.getLocalPosition(this);
    const by = { x: finger.at.x - at.x, y: finger.at.y - at.y };
    if (finger.drags) {
      this.axes.x.drag(by.x, this.bounce);
      this.axes.y.drag(by.y, this.bounce);
      this.show();
    } else if (this.takes(touch, by)) {
      takePress(touch, this);
      finger.drags = true;
    } else return;
    finger.at = at;
    this.run();
  }

  /** Whether a drag moves this scroller. It moves the innermost one that can scroll in the drag's direction. */
  private takes(touch: Touch, by: Record<AxisName, number>): boolean {
    const around = pressOf(touch).filter((part) => part instanceof Scroller);
    if (around.some((scroller) => scroller.finger?.drags)) return false;
    const movers = (axis: AxisName) => around.filter((scroller) => scroller.axes[axis].movable);
    const [main, other]: AxisName[] = Math.abs(by.x) > Math.abs(by.y) ? ['x', 'y'] : ['y', 'x'];
    const axis = movers(main).length ? main : other;
    return Math.abs(by[axis]) >= LEAST_DRAG && movers(axis).at(-1) === this;
  }

  private release(touch: Touch): void {
    if (touch.pointerId !== this.finger?.id) return;
    if (this.finger.drags) dropPress(touch);
    this.letGo(touch);
  }

  private letGo({ manager }: Touch): void {
    manager.dispatch.off(TOUCH_END, this.release, this);
    this.finger = undefined;
  }

  private frame(ms: number): void {
    const { x, y } = this.axes;
    let moves = this.finger?.drags;
    if (moves) {
      x.follow(ms);
      y.follow(ms);
    } else if (!this.finger) {
      const rolls = [x.roll(ms, this.bounce), y.roll(ms, this.bounce)];
      moves = rolls.includes(true);
    }
    this.show();
    if (!this.showThumbs(moves ? 1 : -ms / FADE_TIME) && !moves) {
      this.endFrames?.();
      this.endFrames = undefined;
    }
  }

  /** Places the scroll bars and adds `clearer` to their alpha. Returns whether one of them still has to fade out. */
  private showThumbs(clearer: number): boolean {
    if (!this.bars) return false;
    const stays = this.bars === 'always';
    const change = stays ? 1 : clearer;
    this.thumbs ??= { x: this.newThumb(-90), y: this.newThumb(0) };
    const { x, y } = this.thumbs;
    const [alongX, alongY] = [this.axes.x.thumb(this.width), this.axes.y.thumb(this.height)];
    assign(x, { x: alongX.at, y: this.height, height: alongX.length });
    assign(y, { x: this.width - y.width, y: alongY.at, height: alongY.length });
    x.alpha = this.axes.x.movable ? Math.min(1, Math.max(0, x.alpha + change)) : 0;
    y.alpha = this.axes.y.movable ? Math.min(1, Math.max(0, y.alpha + change)) : 0;
    return !stays && x.alpha + y.alpha > 0;
  }

  private newThumb(angle: number): Image {
    const thumb = super.addChild(new Image());
    return Object.assign(thumb, { source: theme.scrollThumb, eventMode: 'none', alpha: 0, angle });
  }

  /**
   * A mouse wheel scrolls in its own direction. A vertical wheel also moves a horizontal view, unless a scroller around
   * that scrolls vertically.
   */
  private wheel(wheel: FederatedWheelEvent): void {
    this.fit();
    const { x, y } = this.axes;
    const outer = closest(this.parent, Scroller);
    if (y.movable && wheel.deltaY) this.scrollV += wheel.deltaY;
    else if (x.movable && wheel.deltaX) this.scrollH += wheel.deltaX;
    else if (x.movable && !outer?.vertical) this.scrollH += wheel.deltaY;
    else return;
    wheel.stopPropagation();
    this.showThumbs(1);
    this.run();
  }

  private run(): void {
    this.endFrames ??= clock.onFrame((ms) => this.frame(ms));
  }
}

export const scroller = holder<
  Scroller,
  {
    bounce?: boolean;
    bars?: boolean | 'always';
    foot?: string;
    horizontal?: boolean;
    veil?: string;
    vertical?: boolean;
  }
>(Scroller);
