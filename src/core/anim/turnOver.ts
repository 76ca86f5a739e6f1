import type { Component } from '../../engine/component';
import { type Chain, tween } from '../../engine/tween';

/** Least width of a card while it turns, as a fraction of its own. A narrower card would look like a broken line. */
const NARROWEST = 0.2;
const HALF_TURN_TIME = 200;

/** Turns a card over around its middle. `seen` runs halfway, so that it can change the card's face. */
export function turnOver(card: Component, seen = () => {}): Chain<Component> {
  const { x, width } = card;
  return tween(card)
    .to({ scaleX: NARROWEST, x: x + ((1 - NARROWEST) * width) / 2 }, HALF_TURN_TIME)
    .call(seen)
    .to({ scaleX: 1, x }, HALF_TURN_TIME);
}
