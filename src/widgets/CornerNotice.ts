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
import { Component, SIGHT, TAP } from '../engine/component';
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

/** Size of the place in the stage's lower right corner. */
const CORNER_SIZE = 340;
const SLIP_SIZE = { width: 332, height: 84 };
/** Right above the bottom bar; a step further up where a button, a tab or a hero lies, at most to the header. */
const LOWEST_Y = 134;
const HEIGHT_STEP = 20;
const HEIGHTS = Array.from({ length: 39 }, (_, k) => LOWEST_Y - k * HEIGHT_STEP);
/** How far the way out and the waiting notices look out of it. */
const SEEN_EDGE = 12;
/** Milliseconds in which a window that opens comes to rest. */
const SETTLING_TIME = 240;
/** Milliseconds between two checks whether the player is free for news. */
const CHECK_INTERVAL = 300;
/** Edges of the notices that wait below it. */
const others = [8, 4].map((y) => lacquer({ x: 2 * y, y, width: SLIP_SIZE.width - 4 * y, height: SLIP_SIZE.height }));

/** The looks of such news; a picture and a name come on it: `noticeFrame(image('pic'), label('nameLb'))`. */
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
/** Size of a notice's skin, which takes taps on the slip alone. */
export const NOTICE = { width: CORNER_SIZE, height: CORNER_SIZE, touchThrough: true };

/**
 * Base of the short news in the lower right corner: each is shown for a while, then the next that waits. What waits for the
 * player may lie at the left edge as well. The button does what the notice is for.
 */
export abstract class CornerNotice<T> extends UIComponent {
  declare readonly slip: Component;
  declare readonly pile: Component;
  declare readonly more: Label;
  declare readonly btn: Button;
  declare readonly closeBtn: Button;
  /**
   * Milliseconds for which each is shown. With 0 they wait for the player, where they cover nothing, and are told and
   * answered together.
   */
  protected abstract readonly time: number;
  /** Milliseconds for which this one is shown, where some stay longer. */
  protected timeOf(_notice: T): number {
    return this.time;
  }
  /** Notices that wait for their turn. */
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
    // Another window has its buttons elsewhere, so the notice looks for a place again.
    for (const change of ['childAdded', 'childRemoved'] as const) {
      Common.instance.uiLayer.on(change, () => {
        if (!this.parent) return;
        if (!this.isWelcome) this.slip.visible = false;
        this.after(SETTLING_TIME, () => this.findPlace(), 'place');
      });
    }
    // The pictures that notices and pages leave behind come to these layers, too.
    const giveWay = (part: Container) => part instanceof Component && this.parent && this.hasToWait && this.giveWay();
    for (const layer of [Common.instance.popLayer, Stage.instance]) layer.on('childAdded', giveWay);
  }

  /** Its size is its own. */
  override onResizePanel(): void {}

  /** Shows what a notice tells; one that isn't needed any more is passed over. */
  protected abstract tell(notice: T, ...others: T[]): void;
  protected abstract follow(notice: T, ...others: T[]): void;
  protected isDue(_notice: T): boolean {
    return true;
  }
  /** Whether it may lie over what is open. */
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

  /** Waits for a hero who is being presented, and for whatever else lies over all windows. */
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

  /** What opens over all windows right after it, as cards that were drawn, is seen first. */
  private giveWay(): void {
    if (!this.notice) return;
    this.waiting.unshift(this.notice);
    this.slipAway();
    this.hide();
    this.comeWhenFree();
  }

  /** Lets the notice on show make room once it isn't needed any more. */
  protected dropStale(): void {
    if (!this.notice) return;
    if (this.isDue(this.notice)) this.tellNotice();
    else this.showNext();
  }

  /** Those that are answered together with the one on show. */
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
    // What has opened above it meanwhile stays there.
    if (!this.parent) {
      Stage.instance.addChild(this);
      this.findPlace();
      this.tick(() => this.findPlace(false));
      come(this, { x: this.wayOut }, 240, ease.backOut);
    }
    if (this.time) this.after(this.timeOf(this.notice), () => this.changeUnasked(), 'next');
  }

  /** The tap that comes was meant for the one before. */
  private changeUnasked(): void {
    this.btn.holdTaps(SIGHT);
    this.showNext();
  }

  private tellNotice(): void {
    const count = this.waiting.length;
    this.tell(this.notice!, ...(this.time ? [] : this.waiting));
    this.pile.visible = count > 0;
    this.more.text = count && this.time ? getLanguage(1008800 /* 余{0} */, count) : '';
  }

  /**
   * Finds a place that covers no button of the window below and, if there is room enough, no words, or at least no price, or no
   * value that is just being raised. Once the notice lies there it only moves for a button that has come since.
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

  /** Where there is no free place it covers as few buttons as can be. */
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

  /** Where it may lie: its own left edge, and the top of the slip; the lowest places first. */
  private get places(): PointData[] {
    return HEIGHTS.flatMap((y) => this.edges.map((x) => ({ x, y })));
  }
  private get edges(): number[] {
    const right = Common.instance.stageWidth - CORNER_SIZE;
    return this.time ? [right] : [right, SEEN_EDGE];
  }
  /** How far it moves to leave the screen by the nearer side. */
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
/** Somebody whom the player may be about to drag. */
const isFighter = (part: Container): boolean => part instanceof FigurePlace && !!part.vo && isShown(part);
