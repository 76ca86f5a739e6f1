import { dice, light } from '../figures/paint';

// Effects are drawn around 0, 0 as functions of their progress `t` from 0 to 1. Nothing has an outline: it is all light.

const number = (n: number): string => (Math.round(n * 10) / 10).toString();
export const wave = (t: number): number => Math.sin(t * Math.PI);
export const easeOut = (t: number): number => 1 - (1 - t) ** 3;
/** Progress of a part that runs from one moment to another. */
export const during = (t: number, from: number, to: number): number =>
  Math.min(1, Math.max(0, (t - from) / (to - from)));

/** A soft round light, stretched and turned where asked. */
export function glow(x: number, y: number, rx: number, color: string, opacity = 1, ry = rx, turn = 0): string {
  if (opacity <= 0.02 || rx <= 0.3 || ry <= 0.1) return '';
  const spin = turn ? ` transform="rotate(${number(turn)} ${number(x)} ${number(y)})"` : '';
  return `<ellipse cx="${number(x)}" cy="${number(y)}" rx="${number(rx)}" ry="${number(ry)}" fill="url(#soft${color.slice(1)})" opacity="${opacity.toFixed(2)}"${spin}/>`;
}

/** Gradients for every soft light that a drawing uses. */
export function gradientsOf(svg: string): string {
  const colors = new Set([...svg.matchAll(/url\(#soft([0-9a-f]{6})\)/g)].map(([, color]) => color));
  return [...colors]
    .map(
      (color) =>
        `<radialGradient id="soft${color}"><stop stop-color="${light(`#${color}`, 0.85)}"/><stop offset=".22" stop-color="${light(`#${color}`, 0.45)}" stop-opacity=".95"/>` +
        `<stop offset=".5" stop-color="#${color}" stop-opacity=".5"/><stop offset="1" stop-color="#${color}" stop-opacity="0"/></radialGradient>`,
    )
    .join('');
}

/** A twinkle: two crossing streaks with a hot core. */
export const star = (x: number, y: number, r: number, color: string, opacity = 1, turn = 0): string =>
  glow(x, y, r, color, opacity, r * 0.13, turn) +
  glow(x, y, r, color, opacity, r * 0.13, turn + 90) +
  glow(x, y, r * 0.4, color, opacity * 0.8);

/** A circle that widens and thins out; `flat` lays it on the ground. */
export function ring(t: number, from: number, to: number, width: number, color: string, flat = 1, y = 0): string {
  if (t <= 0 || t >= 1) return '';
  const r = from + (to - from) * easeOut(t);
  const line = (w: number, stroke: string, opacity: number) =>
    `<ellipse cy="${number(y)}" rx="${number(r)}" ry="${number(r * flat)}" fill="none" stroke="${stroke}" stroke-width="${number(w * (1 - t) + 0.6)}" opacity="${(opacity * (1 - t)).toFixed(2)}"/>`;
  return line(width * 2.4, color, 0.3) + line(width, color, 0.75) + line(width * 0.4, '#ffffff', 1);
}

interface Flight {
  color: string;
  /** How far the sparks fly. */
  reach: number;
  size?: number;
  /** Pulls them down, or up where it is below 0. */
  fall?: number;
  /** Directions in degrees: 0 to the right, 90 down. */
  angles?: [from: number, to: number];
  flat?: number;
}

/** Sparks that fly apart from 0, 0, each a streak along its way. */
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
    const way = far * easeOut(p);
    const dx = Math.cos(angle);
    const dy = Math.sin(angle) * flat;
    const lean = (Math.atan2(dy + fall * p * 0.02, dx) * 180) / Math.PI;
    svg += glow(dx * way, dy * way + fall * p * p, bulk * (3.2 - 2 * p), color, 1 - p * p, bulk * (1 - p * 0.5), lean);
  }
  return svg;
}

interface Rise {
  color: string;
  width: number;
  height: number;
  size?: number;
  /** The height at which they set out. */
  y?: number;
}

/** Motes that rise and fade; the last moment joins the first, so that it can loop. */
export function motes(seed: string, count: number, t: number, { color, width, height, size = 5, y = 0 }: Rise): string {
  const roll = dice(seed);
  let svg = '';
  for (let i = 0; i < count; i++) {
    const x = (roll() - 0.5) * width;
    const p = (t + roll()) % 1;
    const bulk = size * (0.5 + roll());
    svg += glow(x + Math.sin(p * 6 + i) * 4, y - p * height, bulk, color, wave(p), bulk * 1.7);
  }
  return svg;
}

/** A column of light that stands on 0, 0. */
export const pillar = (width: number, height: number, color: string, opacity: number): string =>
  glow(0, -height * 0.42, width, color, opacity * 0.75, height * 0.6) +
  glow(0, -height * 0.42, width * 0.45, color, opacity, height * 0.56) +
  glow(0, 0, width * 1.3, color, opacity, width * 0.34);

/** Thin beams around 0, 0, as behind something precious. */
export function beams(count: number, turn: number, length: number, color: string, opacity: number): string {
  let svg = '';
  for (let i = 0; i < count; i++) {
    const angle = ((i / count) * 360 + turn) * (Math.PI / 180);
    const far = length * (i % 2 ? 0.72 : 1) * 0.5;
    svg += glow(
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

/** A light that runs along the edge of a rounded square and draws a tail. */
export function runner(t: number, half: number, color: string, tail = 14): string {
  let svg = '';
  for (let i = tail; i >= 0; i--) {
    const [x, y] = onSquare(t - i * 0.013, half);
    svg += glow(x, y, 8 - i * 0.35, color, 1 - i / (tail + 1));
  }
  const [x, y] = onSquare(t, half);
  return svg + star(x, y, 17, color);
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

/** Lines of light from point to point, broken like lightning. */
export function bolt(
  seed: string,
  [x1, y1]: [number, number],
  [x2, y2]: [number, number],
  color: string,
  opacity: number,
): string {
  if (opacity <= 0) return '';
  const roll = dice(seed);
  const points = Array.from({ length: 8 }, (_, i) => {
    const part = i / 7;
    const off = i % 7 ? (roll() - 0.5) * 44 : 0;
    return `${number(x1 + (x2 - x1) * part + off)} ${number(y1 + (y2 - y1) * part)}`;
  });
  const line = (width: number, stroke: string, alpha: number) =>
    `<path d="M${points.join('L')}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linejoin="round" opacity="${(alpha * opacity).toFixed(2)}"/>`;
  return line(15, color, 0.25) + line(7, color, 0.6) + line(3, '#ffffff', 1);
}
