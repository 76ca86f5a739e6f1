import { dice } from '../brush/dice';
import { shine } from '../brush/light';
import { during, rush, swell } from './time';

// Soft lights of screens and windows, drawn around 0, 0. Their progress `t` runs from 0 to 1. Nothing has an outline.

const number = (n: number): string => (Math.round(n * 10) / 10).toString();

/** A twinkle: two crossing streaks with a hot core. */
export const twinkle = (x: number, y: number, r: number, color: string, opacity = 1, turn = 0): string =>
  shine(x, y, r, color, opacity, r * 0.13, turn) +
  shine(x, y, r, color, opacity, r * 0.13, turn + 90) +
  shine(x, y, r * 0.4, color, opacity * 0.8);

/** A circle that widens and gets thinner. `flat` below 1 lays it on the ground. */
export function ripple(t: number, from: number, to: number, width: number, color: string, flat = 1, y = 0): string {
  if (t <= 0 || t >= 1) return '';
  const r = from + (to - from) * rush(t);
  const line = (w: number, stroke: string, opacity: number) =>
    `<ellipse cy="${number(y)}" rx="${number(r)}" ry="${number(r * flat)}" fill="none" stroke="${stroke}" stroke-width="${number(w * (1 - t) + 0.6)}" opacity="${(opacity * (1 - t)).toFixed(2)}"/>`;
  return line(width * 2.4, color, 0.3) + line(width, color, 0.75) + line(width * 0.4, '#ffffff', 1);
}

interface Flight {
  color: string;
  /** How far the sparks fly. */
  reach: number;
  size?: number;
  /** How far the sparks sink on their way. Below 0 they rise. */
  fall?: number;
  /** Directions in degrees: 0 to the right, 90 down. */
  angles?: [from: number, to: number];
  flat?: number;
}

/** Sparks that fly apart from 0, 0. Each one is a streak along its way. */
export function sparks(seed: string, count: number, t: number, flight: Flight): string {
  const { color, reach, size = 5, fall = 0, angles: [from, to] = [0, 360], flat = 1 } = flight;
  const roll = dice(seed);
  let svg = '';
  for (let i = 0; i < count; i++) {
    const angle = ((from + ((to - from) * (i + roll() * 0.8)) / count) * Math.PI) / 180;
    const far = reach * (0.55 + 0.45 * roll());
    const late = roll() * 0.18;
    const bulk = size * (0.6 + 0.7 * roll());
    const p = during(t, late, 0.75 + late);
    if (p <= 0 || p >= 1) continue;
    const way = far * rush(p);
    const dx = Math.cos(angle);
    const dy = Math.sin(angle) * flat;
    const lean = (Math.atan2(dy + fall * p * 0.02, dx) * 180) / Math.PI;
    svg += shine(dx * way, dy * way + fall * p * p, bulk * (3.2 - 2 * p), color, 1 - p * p, bulk * (1 - p * 0.5), lean);
  }
  return svg;
}

interface Rise {
  color: string;
  width: number;
  height: number;
  size?: number;
  /** The height at which the motes begin to rise. */
  y?: number;
}

/** Motes of light that rise and fade. The end fits the beginning, so the clip can loop. */
export function motes(seed: string, count: number, t: number, { color, width, height, size = 5, y = 0 }: Rise): string {
  const roll = dice(seed);
  let svg = '';
  for (let i = 0; i < count; i++) {
    const x = (roll() - 0.5) * width;
    const p = (t + roll()) % 1;
    const bulk = size * (0.5 + roll());
    svg += shine(x + Math.sin(p * 6 + i) * 4, y - p * height, bulk, color, swell(p), bulk * 1.7);
  }
  return svg;
}

/** A column of light that stands on 0, 0. */
export const pillar = (width: number, height: number, color: string, opacity: number): string =>
  shine(0, -height * 0.42, width, color, opacity * 0.75, height * 0.6) +
  shine(0, -height * 0.42, width * 0.45, color, opacity, height * 0.56) +
  shine(0, 0, width * 1.3, color, opacity, width * 0.34);

/** Thin beams around 0, 0, for the space behind something precious. */
export function beams(count: number, turn: number, length: number, color: string, opacity: number): string {
  let svg = '';
  for (let i = 0; i < count; i++) {
    const angle = ((i / count) * 360 + turn) * (Math.PI / 180);
    const far = length * (i % 2 ? 0.72 : 1) * 0.5;
    svg += shine(
      Math.cos(angle) * far,
      Math.sin(angle) * far,
      far,
      color,
      opacity * (i % 2 ? 0.5 : 0.85),
      length * 0.07,
      (angle * 180) / Math.PI,
    );
  }
  return svg;
}

/** A light with a tail that runs along the edge of a rounded square. */
export function runner(t: number, half: number, color: string, tail = 14): string {
  let svg = '';
  for (let i = tail; i >= 0; i--) {
    const [x, y] = onSquare(t - i * 0.013, half);
    svg += shine(x, y, 8 - i * 0.35, color, 1 - i / (tail + 1));
  }
  const [x, y] = onSquare(t, half);
  return svg + twinkle(x, y, 17, color);
}

function onSquare(t: number, half: number): [x: number, y: number] {
  const way = (((t % 1) + 1) % 1) * 4;
  const along = ((way % 1) * 2 - 1) * half;
  return [
    [along, -half],
    [half, along],
    [-along, half],
    [-half, -along],
  ][Math.floor(way)] as [number, number];
}
