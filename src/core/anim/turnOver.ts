import type { Component } from '../../engine/component';
import { type Chain, tween } from '../../engine/tween';

/** Narrowest width of a card while it turns, in parts of its own: any less would look like a ragged line. */
const NARROWEST = 0.2;
const HALF_TURN_TIME = 200;

/** Turns a card over, around its middle; `seen` changes its face when it is seen from the side. */
export function turnOver(card: Component, seen = () => {}): Chain<Component> {
  const { x, width } = card;
  return tween(card)
    .to({ scaleX: NARROWEST, x: x + ((1 - NARROWEST) * width) / 2 }, HALF_TURN_TIME)
    .call(seen)
    .to({ scaleX: 1, x }, HALF_TURN_TIME);
}
