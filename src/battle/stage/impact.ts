import type { MovieClip } from '../../core/anim/MovieClip';
import type { Component } from '../../engine/component';
import { setLit } from '../../engine/tone';
import { ease, stopTweens, tween } from '../../engine/tween';

// Reactions that make a blow look heavy. They only move the figures. The times of strikes and the places of fighters
// stay as they are.

/** Milliseconds for which a critical blow holds both fighters still. */
export const HELD_TIME = 100;
/** Milliseconds in which a blow throws its victim back. */
const THROW_TIME = 70;
/** Milliseconds in which the victim returns. */
const RETURN_TIME = 230;
/** Degrees by which the figure leans for each pixel that it is thrown. */
const TILT_PER_PIXEL = 0.3;
/** Milliseconds for which a fighter who is hit lights up. */
const FLASH_TIME = 55;

function flash(figure: MovieClip): void {
  setLit(figure, true);
  tween(figure)
    .wait(FLASH_TIME)
    .call(() => setLit(figure, false));
}

/** Throws a fighter back who is hit. The figure lights up, and then returns. */
export function throwBack(figure: MovieClip, distance: number, held: number): void {
  settle(figure);
  flash(figure);
  tween<MovieClip>(figure)
    .wait(held)
    .to({ x: distance, angle: TILT_PER_PIXEL * distance }, THROW_TIME, ease.quadOut)
    .to({ x: 0, angle: 0 }, RETURN_TIME, ease.quadInOut);
}

/** Pixels by which a fallen leader shakes. */
const SHAKE_WIDTH = 7;
/** How often the leader shakes. */
const SHAKE_COUNT = 6;

/** Lets a fallen leader flicker and shake before the fall. */
export function stagger(figure: MovieClip, ms: number) {
  settle(figure);
  const chain = tween<MovieClip>(figure);
  for (let k = 0; k < SHAKE_COUNT; k++) {
    chain.call(() => setLit(figure, k % 2 === 0)).to({ x: k % 2 ? -SHAKE_WIDTH : SHAKE_WIDTH }, ms / (SHAKE_COUNT + 1));
  }
  return chain.to({ x: 0 }, ms / (SHAKE_COUNT + 1)).call(() => setLit(figure, false));
}

/** Pixels that a fallen fighter flies. */
const FLIGHT_WAY = 46;
/** Pixels that the fighter rises on the way. */
const FLIGHT_HEIGHT = 26;
/** Milliseconds that the flight takes. */
const FLIGHT_TIME = 260;
const FIELD_WIDTH = 640;
/** Fallen fighters land at least this many pixels from the field's edge, because they need room to lie. */
const LEAST_EDGE = 80;

/** Throws a fallen fighter back, away from the attacker. */
export function flingOff(unit: Component, figure: MovieClip, isLeft: boolean): void {
  settle(figure);
  flash(figure);
  const { x, y } = unit;
  const end = Math.min(Math.max(x + (isLeft ? -FLIGHT_WAY : FLIGHT_WAY), LEAST_EDGE), FIELD_WIDTH - LEAST_EDGE);
  const distance = end - x;
  tween<Component>(unit)
    .to({ x: x + 0.6 * distance, y: y - FLIGHT_HEIGHT }, FLIGHT_TIME / 2, ease.quadOut)
    .to({ x: x + distance, y }, FLIGHT_TIME / 2, ease.quadIn);
}

export function settle(figure: MovieClip): void {
  stopTweens(figure);
  setLit(figure, false);
  figure.x = figure.angle = 0;
}
