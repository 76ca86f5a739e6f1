import { type Component, TAP_FIRST, TOUCH_BEGIN, type Touch } from '../../engine/component';

/**
 * Calls `step` for swipes across a view, between the heights `top` and `bottom`. A swipe to the left gives 1, for the
 * next page, and a swipe to the right -1. Parts below the finger don't take it as a tap.
 */
export function onSwipe(
  view: Component,
  [top, bottom]: readonly [number, number],
  step: (by: 1 | -1) => void,
  least = 100,
): void {
  let from: number | undefined;
  const isInside = ({ global }: Touch) => global.y > top && global.y < bottom;
  view.on(TOUCH_BEGIN, (touch: Touch) => {
    from = isInside(touch) ? touch.global.x : undefined;
  });
  view.on(TAP_FIRST, (tap: Touch) => {
    const distance = (from ?? tap.global.x) - tap.global.x;
    from = undefined;
    if (Math.abs(distance) < least || !isInside(tap)) return;
    tap.stopPropagation();
    step(distance > 0 ? 1 : -1);
  });
}
