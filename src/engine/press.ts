import type { Container } from 'pixi.js';
import { TOUCH_END_OUTSIDE, type Touch } from './component';

/** What the library keeps of a press until its release, out of which it makes the tap. */
interface Presses {
  trackingData(pointerId: number): { pressTargetsByButton: Record<number, Container[] | undefined> };
  notifyTarget(touch: Touch, type: string): void;
}
const pressesOf = (touch: Touch) => touch.manager as unknown as Presses;

/** The part that the touch pressed, after everything that it lies in. */
export function pressOf(touch: Touch): Container[] {
  return pressesOf(touch).trackingData(touch.pointerId).pressTargetsByButton[0] ?? [];
}

/** The touch belongs to an outer part from now on: for what was pressed inside, the finger is released elsewhere. */
export function takePress(touch: Touch, by: Container): void {
  const path = pressOf(touch);
  const inside = path.indexOf(by) + 1;
  for (const part of path.slice(inside).reverse()) {
    touch.currentTarget = part;
    pressesOf(touch).notifyTarget(touch, TOUCH_END_OUTSIDE);
  }
  touch.currentTarget = by;
  pressesOf(touch).trackingData(touch.pointerId).pressTargetsByButton[0] = path.slice(0, inside);
}

/** Drops the present press: no tap follows the release. */
export function dropPress(touch: Touch): void {
  pressesOf(touch).trackingData(touch.pointerId).pressTargetsByButton[0] = undefined;
}
