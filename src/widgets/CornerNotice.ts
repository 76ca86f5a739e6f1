import { type Container, type PointData, Rectangle } from 'pixi.js';
import { come } from '../core/anim/motion';
import { Common } from '../core/Common';
import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { closeButton, lacquer } from '../core/ui/style';
import { UIComponent } from '../core/ui/UIComponent';
import { leaveAfterimage } from '../engine/afterimage';
import { Button } from '../engine/button';
import { clock } from '../engine/clock';
import { Component, SEEING_TIME, TAP } from '../engine/component';
import { button, group, label } from '../engine/kit';
import { Label } from '../engine/label';
import { isShown, walk } from '../engine/sight';
import type { SkinNode } from '../engine/skin';
import { Stage } from '../engine/stage';
import { ease } from '../engine/tween';
import { FigurePlace } from './heroes/FigurePlace';
import { StepLine, ValueBox } from './heroes/growth';
import { Module } from './Module';
import { PictureTab } from './PictureTab';

/** Width and height of the area in the lower right corner of the stage. */
const CORNER_SIZE = 340;
const SLIP_SIZE = { width: 332, height: 84 };
/**
 * Tops that the notice tries, from the bottom bar up to the header. It moves up if a button, a tab or a hero lies below
 * it.
 */
const LOWEST_Y = 134;
const HEIGHT_STEP = 20;
const HEIGHTS = Array.from({ length: 39 }, (_, k) => LOWEST_Y - k * HEIGHT_STEP);
/** Pixels by which the close button and the waiting notices stand out of the notice. */
const SEEN_EDGE = 12;
/** Milliseconds until a window that opens stands still. */
const SETTLING_TIME = 240;
/** Milliseconds between two checks whether the player is free for news. */
const CHECK_INTERVAL = 300;
/** The edges of further notices, which are seen below the first. */
const others = [8, 4].map((y) => lacquer({ x: 2 * y, y, width: SLIP_SIZE.width - 4 * y, height: SLIP_SIZE.height }));

/** The frame of a notice. Each kind adds a picture and a name: `noticeFrame(image('pic'), label('nameLb'))`. */
export const noticeFrame = <const C extends readonly SkinNode<any>[]>(...children: C) =>
  group(
    'slip',
    { ...SLIP_SIZE, y: LOWEST_Y },
    group('pile', { visible: false }, ...others),
    lacquer({ x: 0, ...SLIP_SIZE }),
    label('title', { look: 'heading', size: 20, x: 80, y: 9, width: 112, fit: true }),
    label('more', { look: 'gain', size: 20, x: 194, y: 9, width: 38, align: 'right', fit: true }),
    button('btn', { kind: 'claim', x: 238, y: 15, width: 84, height: 54 }),
    ...children,
    closeButton('closeBtn', { x: -10, y: -12, width: 34, height: 34 }),
  );
/** Size of a notice's skin. Only the frame in it takes taps. */
export const NOTICE = { width: CORNER_SIZE, height: CORNER_SIZE, touchThrough: true };

/**
 * Base of the short news in the lower right corner. Several notices follow each other. They can also lie at the left
 * edge. The button leads to what the notice tells about.
 */
export abstract class CornerNotice<T> extends UIComponent {
  declare readonly slip: Component;
  declare readonly pile: Component;
  declare readonly more: Label;
  declare readonly btn: Button;
  declare readonly closeBtn: Button;
  /**
   * Milliseconds for which each notice is shown. With 0, notices stay until the player answers. They then cover nothing
   * important, and one tap answers all of them.
   */
  protected abstract readonly time: number;
  /** Milliseconds for which a single notice is shown, if some stay longer than others. */
  protected timeOf(_notice: T): number {
    return this.time;
  }
  private waiting: T[] = [];
  private notice?: T;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.closeBtn.on(TAP, () => {
      this.takeOthers();
      this.showNext();
    });
    this.btn.on(TAP, () => {
      if (this.notice) this.follow(this.notice, ...this.takeOthers());
      this.showNext();
    });
    // In another window the buttons are in other places, so the notice looks for a place again.
    for (const change of ['childAdded', 'childRemoved'] as const) {
      Common.instance.uiLayer.on(change, () => {
        if (!this.parent) return;
        if (!this.isWelcome) this.slip.visible = false;
        this.after(SETTLING_TIME, () => this.findPlace(), 'place');
      });
    }
    // `Component` leaves out the pictures that closing notices and pages add to these layers.
    const giveWay = (part: Container) => part instanceof Component && this.parent && this.hasToWait && this.giveWay();
    for (const layer of [Common.instance.popLayer, Stage.instance]) layer.on('childAdded', giveWay);
  }

  /** The size of the notice doesn't depend on the screen. */
  override onResizePanel(): void {}

  /**
   * `tell` shows a notice, `follow` is called for a tap on the button, and `isDue` says whether the notice is still
   * needed.
   */
  protected abstract tell(notice: T, ...others: T[]): void;
  protected abstract follow(notice: T, ...others: T[]): void;
  protected isDue(_notice: T): boolean {
    return true;
  }
  /** Whether the notice may lie over the open window. */
  protected get isWelcome(): boolean {
    return true;
  }

  protected add(notice: T): void {
    this.waiting.push(notice);
    if (this.parent) {
      Stage.instance.addChild(this);
      this.tellNotice();
    } else this.comeWhenFree();
  }

  /** Shows the next notice. It waits while a hero is presented, or while something else lies over all windows. */
  private comeWhenFree(): void {
    if (this.parent || !this.waiting.length) return;
    if (this.hasToWait) clock.after(CHECK_INTERVAL, () => this.comeWhenFree());
    else this.showNext();
  }

  private get hasToWait(): boolean {
    const isOver = (part: Container) => part instanceof Dialog;
    const { popLayer } = Common.instance;
    return popLayer.children.some((part) => part instanceof Component) || Stage.instance.children.some(isOver);
  }

  /** Hides the notice while something opens over all windows, such as drawn cards. It comes again afterwards. */
  private giveWay(): void {
    if (!this.notice) return;
    this.waiting.unshift(this.notice);
    this.slipAway();
    this.hide();
    this.comeWhenFree();
  }

  /** Shows the next notice if the present one isn't needed any more. */
  protected dropStale(): void {
    if (!this.notice) return;
    if (this.isDue(this.notice)) this.tellNotice();
    else this.showNext();
  }

  /** The notices that the same tap answers. */
  private takeOthers(): T[] {
    return this.time ? [] : this.waiting.splice(0);
  }

  private showNext(): void {
    if (this.parent) this.slipAway();
    do this.notice = this.waiting.shift();
    while (this.notice && !this.isDue(this.notice));
    if (!this.notice) {
      this.hide();
      return;
    }
    this.tellNotice();
    this.position.set(this.edges[0], Common.instance.stageHeight - CORNER_SIZE);
    // If the notice is shown already, it stays below the windows that have opened since.
    if (!this.parent) {
      Stage.instance.addChild(this);
      this.findPlace();
      this.tick(() => this.findPlace(false));
      come(this, { x: this.wayOut }, 240, ease.backOut);
    }
    if (this.time) this.after(this.timeOf(this.notice), () => this.changeUnasked(), 'next');
  }

  /**
   * Shows the next notice when the time of the last one is up. For a moment, neither its button nor what lies below
   * takes taps, as the player may still mean the last notice.
   */
  private changeUnasked(): void {
    this.btn.holdTaps(SEEING_TIME);
    if (!this.waiting.length) Stage.instance.uncover(this.frameAt({ x: this.x, y: this.slip.y }));
    this.showNext();
  }

  private tellNotice(): void {
    const count = this.waiting.length;
    this.tell(this.notice!, ...(this.time ? [] : this.waiting));
    this.pile.visible = count > 0;
    this.more.text = count && this.time ? getLanguage(1008800 /* 余{0} */, count) : '';
  }

  /**
   * Finds a place where the notice covers no button. If possible, it covers no text either, or at least no price and no
   * value that just changes. Later it moves only if a button appears below it.
   */
  private findPlace(isNew = true): void {
    if (!this.isWelcome) {
      this.slip.visible = false;
      return;
    }
    const { uiLayer, sceneLayer } = Common.instance;
    const top = uiLayer.children.findLast((window) => window instanceof Module) ?? sceneLayer;
    const parts = [...walk(top)];
    const buttons = parts.filter((part) => (isTappable(part) && isFree(part)) || isFighter(part));
    const values = parts.filter((part) => (part instanceof ValueBox || part instanceof StepLine) && isShown(part));
    if (!isNew && this.slip.visible && this.placeBeside(buttons, [{ x: this.x, y: this.slip.y }])) return;
    const words = parts.filter((part) => part instanceof Label && part.text && isShown(part)) as Label[];
    const numbers = words.filter(({ text }) => /\d/.test(text));
    const [first, ...others] = [[...values, ...words], [...values, ...numbers], values, []].map((more) => [
      ...buttons,
      ...more,
    ]);
    const place = others.reduce((found, parts) => found ?? this.placeBeside(parts), this.placeBeside(first));
    this.slip.visible = !!place || this.time > 0;
    const { x, y } = place ?? this.leastCovering(buttons);
    this.x = x;
    this.slip.y = y;
  }

  /** The place that covers the fewest buttons, if none is free. */
  private leastCovering(parts: Container[]): PointData {
    const taken = parts.map((part) => part.getBounds().rectangle.clone());
    const covered = (at: PointData) => taken.filter((one) => one.intersects(this.frameAt(at))).length;
    return this.places.reduce((best, at) => (covered(at) < covered(best) ? at : best));
  }

  private frameAt({ x, y }: PointData): Rectangle {
    return new Rectangle(x, this.y + y - SEEN_EDGE, SLIP_SIZE.width, SLIP_SIZE.height + 2 * SEEN_EDGE);
  }

  private placeBeside(parts: Container[], places = this.places): PointData | undefined {
    const taken = parts.map((part) => part.getBounds().rectangle.clone());
    return places.find((at) => !taken.some((one) => one.intersects(this.frameAt(at))));
  }

  /** All places that the notice tries, the lowest first. `x` is the left edge, and `y` the top. */
  private get places(): PointData[] {
    return HEIGHTS.flatMap((y) => this.edges.map((x) => ({ x, y })));
  }
  private get edges(): number[] {
    const right = Common.instance.stageWidth - CORNER_SIZE;
    return this.time ? [right] : [right, SEEN_EDGE];
  }
  /** Pixels by which the notice moves to leave the screen on the nearer side. */
  private get wayOut(): number {
    return this.x === SEEN_EDGE ? -CORNER_SIZE - SEEN_EDGE : CORNER_SIZE;
  }

  private slipAway(): void {
    const frame = new Rectangle(this.x, this.y + this.slip.y, SLIP_SIZE.width, SLIP_SIZE.height);
    leaveAfterimage(this, Stage.instance, 160, { frame, x: this.wayOut, alpha: 1, easing: ease.quadIn });
  }
}

const isTappable = (part: Container): boolean => part instanceof Button || part instanceof PictureTab;
const isFree = (part: Container): boolean => part.renderable && isShown(part);
/** Whether the part is a place with a hero, whom the player may want to drag. */
const isFighter = (part: Container): boolean => part instanceof FigurePlace && !!part.vo && isShown(part);
