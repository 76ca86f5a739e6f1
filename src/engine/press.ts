import type { Container } from 'pixi.js';
import { TOUCH_END_OUTSIDE, type Touch } from './component';

/** What the display library remembers of a press. When the finger is released, the library makes it a tap. */
interface Presses {
  trackingData(pointerId: number): { pressTargetsByButton: Record<number, Container[] | undefined> };
  notifyTarget(touch: Touch, type: string): void;
}
const pressesOf = (touch: Touch) => touch.manager as unknown as Presses;

/** The pressed part with all its parents. The part itself comes last. */
export function pressOf(touch: Touch): Container[] {
  return pressesOf(touch).trackingData(touch.pointerId).pressTargetsByButton[0] ?? [];
}

/** Gives the touch to an outer part. For the parts inside, the finger counts as released outside. */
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

/** Ends the press, so that its release makes no tap. */
export function dropPress(touch: Touch): void {
  pressesOf(touch).trackingData(touch.pointerId).pressTargetsByButton[0] = undefined;
}
