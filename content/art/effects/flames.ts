/*
 * Shapes strokes and rings into flames, and maps a clip's progress to that of a drawing.
 */
import type { Motion } from './clip';
import type { Look } from './looks';
import { ring, slash } from './parts';
import { tongue } from './ways';

export const tongueOf = (look: Look, x: number, tall: number, wide: number, sway: number) =>
  slash(look, { way: tongue(x, tall, sway), wide, edge: 0.5, peak: 0.3, hairs: 0 });

/** A flame that stays: it shoots up, flickers and goes out. */
export const burning = (drawing: Motion, p: number) => {
  if (p < 0.16) return drawing(p * 1.3);
  // Hovers between 0.17 and 0.27, then runs from 0.24 to 0.96, where the flame ends.
  return drawing(p < 0.8 ? 0.22 + 0.05 * Math.sin(p * 26) : 0.24 + (p - 0.8) * 3.6);
};

export const ground = (look: Look, wide = 14) => ring(look, { from: 28, to: 80, flat: 0.3, wide });
