import { Container, type FederatedPointerEvent, type PointData } from 'pixi.js';
import { follow } from './taps';

/** Distances that tie a component to its parent's edges or centre. Percentages are of the parent's size, 0 to 100. */
export interface Pins {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  centerX?: number;
  centerY?: number;
  percentWidth?: number;
  percentHeight?: number;
}

/**
 * Touch events. A `FIRST` event goes from the stage down to the touched part, before that part's own listeners run, and
 * any parent can stop it.
 */
export const TAP = 'pointertap';
export const TAP_FIRST = 'pointertapcapture';
export const TOUCH_BEGIN = 'pointerdown';
export const TOUCH_MOVE = 'globalpointermove';
export const TOUCH_END = 'pointerup';
export const TOUCH_END_OUTSIDE = 'pointerupoutside';
export type Touch = FederatedPointerEvent;

/**
 * Base of everything that the kit shows. A component has a size of its own, or is as large as its content. Plain
 * display objects inside it, such as pictures, never take touches: the component does.
 */
export class Component extends Container {
  /** Whether the component itself takes touches. */
  touchEnabled = true;
  /** Whether only the children take touches. Empty areas then let touches through to what lies beneath. */
  touchThrough = false;
  /**
   * Whether taps work even while the game waits for the server. This is for parts that change nothing on the server.
   */
  neverRests = false;
  private ownWidth?: number;
  private ownHeight?: number;
  private pinned?: Pins;

  constructor() {
    super();
    // Listeners also run for touches of children, even if the component takes none itself (see `containsPoint`).
    this.eventMode = 'static';
    this.on('added', this.placeByPins, this);
    follow(this);
  }

  /** Whether children take touches. If not, the component takes all of them. */
  get touchChildren(): boolean {
    return this.interactiveChildren !== false;
  }
  set touchChildren(value: boolean) {
    this.interactiveChildren = value;
  }

  override get width(): number {
    return this.ownWidth ?? this.contentSize().width;
  }
  override set width(value: number) {
    this.resizeTo(value, this.ownHeight);
  }
  override get height(): number {
    return this.ownHeight ?? this.contentSize().height;
  }
  override set height(value: number) {
    this.resizeTo(this.ownWidth, value);
  }
  get hasOwnWidth(): boolean {
    return this.ownWidth !== undefined;
  }
  get hasOwnHeight(): boolean {
    return this.ownHeight !== undefined;
  }

  get scaleX(): number {
    return this.scale.x;
  }
  set scaleX(value: number) {
    this.scale.x = value;
  }
  get scaleY(): number {
    return this.scale.y;
  }
  set scaleY(value: number) {
    this.scale.y = value;
  }

  /**
   * Ties the component to its parent's edges or centre. Later calls add to earlier ones, and undefined removes a tie.
   */
  pin(pins: Pins): this {
    this.pinned = { ...this.pinned, ...pins };
    this.placeByPins();
    return this;
  }

  /** Runs after the size has changed. Components that draw by their size override it. */
  protected resized(): void {
    for (const child of this.children) if (child instanceof Component) child.placeByPins();
    this.placeByPins();
  }

  /** Size of the contents, for components without a size of their own. */
  protected contentSize(): { width: number; height: number } {
    let width = 0;
    let height = 0;
    for (const child of this.children) {
      if (!child.visible) continue;
      const size = child instanceof Component ? child : child.getLocalBounds();
      width = Math.max(width, child.x + size.width * Math.abs(child.scale.x));
      height = Math.max(height, child.y + size.height * Math.abs(child.scale.y));
    }
    return { width, height };
  }

  /** The display library asks this when the touch has hit no child. */
  containsPoint({ x, y }: PointData): boolean {
    return this.touchEnabled && !this.touchThrough && x >= 0 && y >= 0 && x < this.width && y < this.height;
  }

  private resizeTo(width: number | undefined, height: number | undefined): void {
    // `Object.is` treats NaN as equal to itself. With `===`, a size of NaN would resize the component again and again.
    if (Object.is(width, this.ownWidth) && Object.is(height, this.ownHeight)) return;
    this.ownWidth = width;
    this.ownHeight = height;
    this.resized();
  }

  private placeByPins(): void {
    const pins = this.pinned;
    const parent = this.parent;
    if (!pins || !(parent instanceof Component)) return;
    const { left, right, top, bottom, centerX, centerY, percentWidth, percentHeight } = pins;
    const [w, h] = [parent.width, parent.height];
    let width = percentWidth === undefined ? this.ownWidth : (w * percentWidth) / 100;
    let height = percentHeight === undefined ? this.ownHeight : (h * percentHeight) / 100;
    if (left !== undefined && right !== undefined) width = w - left - right;
    if (top !== undefined && bottom !== undefined) height = h - top - bottom;
    this.resizeTo(width, height);
    if (left !== undefined) this.x = left;
    else if (right !== undefined) this.x = w - right - this.width * this.scale.x;
    else if (centerX !== undefined) this.x = (w - this.width * this.scale.x) / 2 + centerX;
    if (top !== undefined) this.y = top;
    else if (bottom !== undefined) this.y = h - bottom - this.height * this.scale.y;
    else if (centerY !== undefined) this.y = (h - this.height * this.scale.y) / 2 + centerY;
  }
}

/** Adds a plain display object to a component without letting it take touches. */
export function draw<T extends Container>(parent: Component, view: T): T {
  view.eventMode = 'none';
  return parent.addChild(view);
}

/**
 * The nearest object of a class among the part and its parents. It finds, for example, the cell around a tapped part.
 */
export function closest<T>(from: Container | null, Class: abstract new (...args: any[]) => T): T | undefined {
  for (let at = from; at; at = at.parent) if (at instanceof Class) return at;
  return undefined;
}
