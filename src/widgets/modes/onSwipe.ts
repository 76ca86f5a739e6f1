import { type Component, TAP_FIRST, TOUCH_BEGIN, type Touch } from '../../engine/component';

/**
 * Tells of swipes across a view, between two heights of the screen: `step` gets 1 for one to the left, which brings what
 * comes next, and -1 for one to the right. A swipe is no tap on what lies there.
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
