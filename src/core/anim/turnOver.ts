import type { Component } from '../../engine/component';
import { type Chain, tween } from '../../engine/tween';

/** How narrow a picture gets that turns round: seen from the side it would be a ragged line. */
const SIDE = 0.2;
const TURN = 200;

/** Turns a card over, around its middle; `seen` changes its face when it is seen from the side. */
export function turnOver(card: Component, seen = () => {}): Chain<Component> {
  const { x, width } = card;
  return tween(card)
    .to({ scaleX: SIDE, x: x + ((1 - SIDE) * width) / 2 }, TURN)
    .call(seen)
    .to({ scaleX: 1, x }, TURN);
}
