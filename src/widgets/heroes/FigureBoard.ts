import type { PointData } from 'pixi.js';
import type { MovieClip } from '../../core/anim/MovieClip';
import {
  type Component,
  TOUCH_BEGIN,
  TOUCH_END,
  TOUCH_END_OUTSIDE,
  TOUCH_MOVE,
  type Touch,
} from '../../engine/component';
import { ease, stopTweens, tween } from '../../engine/tween';
import { FEET, FIGURE_SCALE, type FigurePlace } from './FigurePlace';

/** Scale of a figure while it is dragged. */
const LIFTED_SCALE = 1.16 * FIGURE_SCALE;
const LIFT_TIME = 120;
/** Milliseconds in which a dropped figure comes down onto its mat. */
const DROP_TIME = 110;
/** Milliseconds in which a figure walks to a place. */
const WALK_TIME = 280;

interface Held<P> {
  finger: number;
  from: P;
  /** Vector from the finger to the figure's feet. */
  grip: PointData;
  over?: P;
}

/**
 * Lets the player drag figures from place to place:
 *
 *     this.board = new FigureBoard(this, places, (from, to) => this.mayMove(from, to) && this.askServer(from, to));
 *     this.board.fill(places.map(({ place }) => heroAt(place)));
 *
 * `drop` returns whether the move may be possible. If not, the figure goes back at once. Otherwise it waits on the new
 * mat until `fill` is called with the server's answer. All figures then walk to their places.
 */
export class FigureBoard<P extends FigurePlace<any>> {
  private held?: Held<P>;
  private waits = false;

  /** While a figure moves, it lies on `panel`, above all places. */
  constructor(
    private panel: Component,
    private places: readonly P[],
    private drop: (from: P, to: P) => boolean,
  ) {
    panel.on(TOUCH_BEGIN, this.lift, this);
    panel.on(TOUCH_MOVE, this.move, this);
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) panel.on(end, this.release, this);
  }

  /** Shows the fighters in the order of the places. Figures that were in other places walk to the new ones. */
  fill(units: P['vo'][]): void {
    this.letGo();
    this.waits = false;
    const movers = this.places.flatMap(({ pic }, k) => (pic && pic.res !== units[k]?.pic ? [pic] : []));
    for (const [k, place] of this.places.entries()) {
      const unit = units[k];
      const at = place.pic?.res === unit?.pic ? -1 : movers.findIndex(({ res }) => res === unit?.pic);
      place.show(unit, at < 0 ? undefined : movers.splice(at, 1)[0]);
      this.walk(place);
    }
    for (const figure of movers) {
      stopTweens(figure);
      figure.destroy();
    }
  }

  private lift(touch: Touch): void {
    if (this.held && (touch.isPrimary || touch.pointerId === this.held.finger)) this.takeBack(this.held);
    const from = this.placeAt(touch);
    const figure = from?.pic;
    if (this.held || this.waits || !figure) return;
    const { x, y } = this.feetOf(figure);
    const finger = this.panel.toLocal(touch.global);
    this.held = {
      finger: touch.pointerId,
      from,
      grip: { x: x - finger.x, y: y - finger.y },
    };
    this.panel.addChild(figure);
    figure.position.set(x, y);
    figure.gotoAndPlay('paobu');
    stopTweens(figure);
    tween(figure).to({ scaleX: LIFTED_SCALE, scaleY: LIFTED_SCALE }, LIFT_TIME, ease.backOut);
  }

  private move(touch: Touch): void {
    const { held } = this;
    if (!held || touch.pointerId !== held.finger) return;
    const { x, y } = this.panel.toLocal(touch.global);
    held.from.pic!.position.set(x + held.grip.x, y + held.grip.y);
    const over = this.placeAt(touch);
    this.light(over === held.from ? undefined : over);
  }

  private release(touch: Touch): void {
    const { held } = this;
    if (!held || touch.pointerId !== held.finger) return;
    const { from } = held;
    const to = this.placeAt(touch);
    this.letGo();
    // The answer may come before `drop` returns, and then changes `waits`.
    this.waits = true;
    if (to && to !== from && this.drop(from, to)) {
      if (this.waits) this.glide(from.pic!, to, DROP_TIME, () => from.pic?.gotoAndPlay('daiji'));
      return;
    }
    this.waits = false;
    this.walk(from);
  }

  /** Takes a figure back if the page has missed the end of the drag. The next touch shows that the drag is over. */
  private takeBack({ from }: Held<P>): void {
    this.letGo();
    this.walk(from);
  }

  private letGo(): void {
    this.light(undefined);
    this.held = undefined;
  }

  private light(over: P | undefined): void {
    if (!this.held || over === this.held.over) return;
    if (this.held.over) this.held.over.lit = false;
    if (over) over.lit = true;
    this.held.over = over;
  }

  /** Lets a figure walk to its place, unless it stands there already. */
  private walk(place: P): void {
    const { pic } = place;
    if (!pic || (pic.parent === place && pic.x === FEET.x && pic.y === FEET.y)) return;
    this.glide(pic, place, WALK_TIME, () => place.rest());
  }

  private glide(figure: MovieClip, place: P, ms: number, done: () => void): void {
    const { x, y } = this.feetOf(figure);
    const scale = place.figureScale;
    this.panel.addChild(figure);
    figure.position.set(x, y);
    figure.gotoAndPlay('paobu');
    stopTweens(figure);
    tween<MovieClip>(figure)
      .to({ ...this.panel.toLocal(FEET, place), scaleX: scale, scaleY: scale }, ms, ease.quadOut)
      .call(done);
  }

  private feetOf(figure: Component): PointData {
    return this.panel.toLocal({ x: 0, y: 0 }, figure);
  }

  private placeAt({ global }: Touch): P | undefined {
    return this.places.find((place) => place.containsPoint(place.toLocal(global)));
  }
}
