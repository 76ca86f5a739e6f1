import type { PointData } from 'pixi.js';
import type { MovieClip } from '../../core/anim/MovieClip';
import type { Component } from '../../engine/component';
import { setLit } from '../../engine/tone';
import { ease, stopTweens, tween } from '../../engine/tween';

// Motions that make blows look heavy. They only move the figures: fighters keep their places, and hits their times.

/** Milliseconds that a fighter runs to the target of a blow, stays there, and runs back. */
const [THERE, STAYS, BACK] = [120, 120, 160];
/** Pixels between a fighter and the target of a blow. */
const APART = 84;

/** Lets a fighter run up to a target that is `x` and `y` pixels away, and back. */
export function lunge({ pivot }: Component, { x, y }: PointData): void {
  stopTweens(pivot);
  tween(pivot)
    .to({ x: Math.sign(x) * Math.min(0, APART - Math.abs(x)), y: -y }, THERE, ease.quadOut)
    .wait(STAYS)
    .to({ x: 0, y: 0 }, BACK, ease.quadInOut);
}

/** Milliseconds for which a fighter who is hit lights up, flies back and returns. */
const [FLASH_TIME, THROW_TIME, RETURN_TIME] = [55, 70, 230];
/** Degrees by which the figure leans for each pixel that it is thrown. */
const TILT_PER_PIXEL = 0.3;

/** Throws a figure back that is hit. It lights up, and then returns. */
export function throwBack(figure: MovieClip, distance: number): void {
  settle(figure);
  setLit(figure, true);
  tween(figure)
    .wait(FLASH_TIME)
    .call(() => setLit(figure, false));
  tween<MovieClip>(figure)
    .to({ x: distance, angle: TILT_PER_PIXEL * distance }, THROW_TIME, ease.quadOut)
    .to({ x: 0, angle: 0 }, RETURN_TIME, ease.quadInOut);
}

export function settle(figure: MovieClip): void {
  stopTweens(figure);
  setLit(figure, false);
  figure.x = figure.angle = 0;
}
