import { INK, light, mix } from '../../art/brush/colour';
import { flat, inside, line, oval } from '../../art/brush/ink';
import { at } from '../../art/brush/place';
import { r1 } from '../../art/brush/shape';

// Drawings of the right eye and brow, around their middle. The outer corner points to the right.

/**
 * The opening of an eye: half its width `w`, its height above and below the middle, the height of its corners, and the
 * size of the iris.
 */
interface Opening {
  w: number;
  top: number;
  low: number;
  inner: number;
  outer: number;
  iris?: number;
  lashes?: true;
  slit?: true;
  /** A glowing eye without an iris. */
  blind?: true;
  /** A second line under the eye, for tired or old people. */
  bag?: true;
}

const openings = {
  round: { w: 11.5, top: 16, low: 13, inner: 1, outer: 1, iris: 1.12 },
  doll: { w: 13.5, top: 19, low: 15, inner: 2, outer: -1, iris: 1.24, lashes: true },
  clear: { w: 12, top: 13, low: 12, inner: 1, outer: 0, iris: 0.96 },
  gentle: { w: 12, top: 9, low: 12, inner: 0, outer: 3, iris: 0.94 },
  sharp: { w: 12.5, top: 9, low: 11, inner: 4, outer: -4, iris: 0.9 },
  fierce: { w: 13, top: 7, low: 11, inner: 5, outer: -4, iris: 0.66 },
  wild: { w: 13.5, top: 16, low: 14, inner: 3, outer: -1, iris: 0.56 },
  keen: { w: 11.5, top: 7, low: 8, inner: 2, outer: -2, iris: 0.6 },
  almond: { w: 14.5, top: 9, low: 7, inner: 4, outer: -5, iris: 0.72 },
  phoenix: { w: 13, top: 13, low: 11, inner: 3, outer: -5, iris: 0.96, lashes: true },
  lashes: { w: 12, top: 15, low: 13, inner: 1, outer: -2, iris: 1.06, lashes: true },
  veiled: { w: 14, top: 4, low: 11, inner: 2, outer: -1, iris: 0.96, lashes: true },
  cat: { w: 13.5, top: 13, low: 10, inner: 5, outer: -6, iris: 1, slit: true },
  sly: { w: 13.5, top: 5, low: 8, inner: 4, outer: -6, iris: 0.9, slit: true },
  sleepy: { w: 12.5, top: 2, low: 12, inner: 0, outer: 1, iris: 1 },
  weary: { w: 12.5, top: 4, low: 9, inner: 0, outer: 4, iris: 0.8, bag: true },
  sad: { w: 12.5, top: 11, low: 11, inner: -4, outer: 6, iris: 0.98 },
  old: { w: 10, top: 6, low: 7, inner: 1, outer: 2, iris: 0.9, bag: true },
  glow: { w: 13, top: 7, low: 9, inner: 6, outer: -5, blind: true },
} satisfies Record<string, Opening>;

/** Simple eyes: beads, dots and closed ones. */
const plain = {
  bead: (color) => oval(0, 2, 7, 10.5, INK) + oval(0, 7, 4, 4.4, color) + oval(-2, -2.6, 3, 3.6, '#fff'),
  dot: () => oval(0, 3, 5, 6.5, INK) + oval(-1.5, 0.8, 1.7, 2, '#fff'),
  merry: () => line('M-11 7 Q0 -10 12 7', INK, 5),
  serene: () => line('M-12 1 Q0 12 13 0', INK, 4.6) + line('M10 4 L16 6', INK, 3),
  narrow: () => line('M-11 4 Q2 -1 13 1', INK, 5.4) + line('M-4 10 Q3 12 9 8', INK, 2.4, 'stroke-opacity=".5"'),
} satisfies Record<string, (color: string) => string>;

export type Eyes = keyof typeof openings | keyof typeof plain;

/** Moves the iris, for figures that don't look at their opponent. */
export const gazes = { ahead: [0, 0], up: [2, -5], down: [0, 5], back: [-5.5, 0], far: [5, -1] };

/** Places of the eyes: distance from the middle of the face, height, and size. */
export const settings = {
  even: { apart: 22, level: 13, size: 1 },
  wide: { apart: 28, level: 16, size: 0.9 },
  close: { apart: 17.5, level: 12, size: 0.9 },
  high: { apart: 20, level: 7, size: 0.82 },
  low: { apart: 25, level: 19, size: 1.12 },
};

function opened(opening: Opening, color: string, gaze: number[], shadow?: string): string {
  const { w, top, low, inner, outer, iris = 1, lashes, slit, blind, bag } = opening;
  const lid = `M${-w} ${inner}C${-w * 0.9} ${r1(inner * 0.5 - top * 1.3)} ${r1(w * 0.7)} ${r1(outer * 0.5 - top * 1.35)} ${w} ${outer}`;
  const hole = `${lid}C${r1(w * 0.9)} ${r1(low * 1.3)} ${r1(-w * 0.8)} ${r1(low * 1.3)} ${-w} ${inner}z`;
  const ry = 13 * iris;
  const shine = Math.min(1, iris + 0.1);
  const ball =
    oval(0.5, 1, w * 0.86 * iris, ry, mix(color, INK, 0.62)) +
    oval(0.5, 1 + ry * 0.42, w * 0.62 * iris, ry * 0.5, color) +
    oval(0.5, 1 + ry * 0.66, w * 0.42 * iris, ry * 0.24, light(color, 0.6)) +
    (slit ? oval(0.5, 2, 2.4, ry * 0.8, INK) : oval(0.5, 0, w * 0.36 * iris, ry * 0.46, INK)) +
    oval(-3.6 * shine, -ry * 0.36, 4.2 * shine, 4.8 * shine, '#fff') +
    oval(4.4 * shine, ry * 0.45, 1.9, 2.1, '#fff');
  return (
    (shadow
      ? line(`M${-w * 0.5} ${-top - 1}Q${w * 0.6} ${-top - 3} ${w + 6} ${outer - 4}`, shadow, 7, 'stroke-opacity=".75"')
      : '') +
    inside(
      hole,
      blind
        ? flat(hole, color) + oval(0, 3, w * 0.7, low * 0.5, '#fff')
        : flat(hole, '#fffaf0') + at(gaze[0], gaze[1], ball),
    ) +
    line(lid, INK, blind ? 4 : 5) +
    (lashes ? flat(`M${w - 3} ${outer - 3}L${w + 8} ${outer - 8}L${w + 1} ${outer + 3}z`, INK, 2) : '') +
    line(`M${r1(w * 0.5)} ${r1(low * 0.9)}Q${r1(w * 0.9)} ${r1(low * 0.6)} ${w} ${outer + 1}`, INK, 2.6) +
    (bag
      ? line(
          `M${-w * 0.6} ${low + 5}Q${w * 0.2} ${low + 9} ${w * 0.9} ${low + 3}`,
          '#8a4a3a',
          2.6,
          'stroke-opacity=".6"',
        )
      : '')
  );
}

/** An eye as the figure usually keeps it. The left eye is a mirrored right one, so `side` turns the gaze back. */
export function eyeOf(eyes: Eyes, color: string, gaze: keyof typeof gazes, side: 1 | -1, lidColor?: string): string {
  const [x, y] = gazes[gaze];
  return eyes in plain
    ? plain[eyes as keyof typeof plain](color)
    : opened(openings[eyes as keyof typeof openings], color, [x * side, y], lidColor);
}

/** An angry eye. The lid comes down towards the nose, whatever the usual shape is. */
export function glare(eyes: Eyes, color: string, lidColor?: string): string {
  const own: Opening = openings[(eyes in openings ? eyes : 'keen') as keyof typeof openings];
  const { top, iris = 1 } = own;
  return opened({ ...own, top: Math.min(top, 7), inner: 7, outer: -5, iris: 0.8 * iris }, color, [0, 1], lidColor);
}

/** Shapes of brows, drawn around their middle. */
export const browShapes = {
  none: () => '',
  soft: (c) => line('M-10 2 Q1 -6 12 1', c, 5),
  thin: (c) => line('M-10 3 Q2 -7 13 0', c, 3.6),
  arched: (c) => line('M-11 5 Q0 -12 14 2', c, 4),
  straight: (c) => line('M-11 1 L12 -2', c, 6.5),
  short: (c) => flat('M-7 3 Q-5 -6 6 -5 Q9 0 3 3 Q-3 5 -7 3z', c, 2),
  sword: (c) => flat('M-12 3 L12 -8 L16 -5 L-9 8z', c, 2),
  heavy: (c) => flat('M-13 3 Q-2 -9 15 -5 Q16 1 8 2 L-10 10z', c, 2),
  beam: (c) => flat('M-15 -3 L15 -6 L16 4 L-14 7z', c, 2),
  bushy: (c) => flat('M-13 4 L-10 -4 L-5 -3 L0 -9 L5 -5 L12 -8 L12 -2 L18 1 L8 4 L0 3 L-7 8z', c, 2),
  flame: (c) => flat('M-13 6 Q-4 -1 2 -13 Q5 -6 17 -14 Q16 1 -9 10z', c, 2),
  worried: (c) => line('M-9 -4 Q2 -5 12 4', c, 5),
  sad: (c) => flat('M-12 -7 Q4 -8 15 5 Q2 1 -11 0z', c, 2),
  dots: (c) => oval(0, -3, 6, 4, c),
  hanging: (c) => flat('M-11 -1 Q6 -12 17 0 Q24 16 19 30 Q12 14 6 6 Q-2 3 -11 6z', c, 2.5),
} satisfies Record<string, (color: string) => string>;
