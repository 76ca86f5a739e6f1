import { INK } from './colour';
import { r1, r3 } from './shape';

/** SVG, or a list of drawings of which the first lies at the bottom. */
export type Drawing = string | Drawing[];
export const over = (...parts: Drawing[]): string =>
  parts.map((part) => (typeof part === 'string' ? part : over(...part))).join('');

export const list = <T>(count: number, make: (k: number) => T): T[] => Array.from({ length: count }, (_, k) => make(k));
export const times = (count: number, make: (k: number) => Drawing): string => over(list(count, make));
export const each = <T>(all: readonly T[], make: (one: T, k: number) => Drawing): string => over(all.map(make));
/**
 * Draws the same thing at many places, written as "x y size, x y size". Words that aren't numbers reach `make` as
 * words.
 */
export const spots = (places: string, make: (...place: any[]) => Drawing): string =>
  each(places.split(', '), (place, k) =>
    make(...place.split(' ').map((word) => (Number.isNaN(Number(word)) ? word : Number(word))), k),
  );

/** Moves a drawing to x, y, scales and turns it. A scale of two numbers, such as [-1, 1], can mirror it. */
export function at(x: number, y: number, body: Drawing, scale: number | number[] = 1, turn = 0): string {
  const svg = over(body);
  const turned = turn ? ` rotate(${r1(turn)})` : '';
  const scaled = scale === 1 ? '' : ` scale(${[scale].flat().map(r3).join(' ')})`;
  return svg && `<g transform="translate(${r1(x)} ${r1(y)})${turned}${scaled}">${svg}</g>`;
}
/** Puts the drawing's name before its ids, so that drawings with equal ids can stand in one document. */
export const apart = (name: string, svg: string): string => svg.replace(/(id="|url\(#)/g, `$1${name}_`);
export const turned = (turn: number, ...body: Drawing[]): string => at(0, 0, body, 1, turn);

/** Draws a thing in another size, while its lines stay nearly as wide as those around it. */
export const sized = (x: number, y: number, body: Drawing, scale: number, turn = 0): string => {
  const thinner = (_: string, width: string) => `stroke-width="${r1(Number(width) / scale ** 0.82)}"`;
  return at(x, y, over(body).replace(/stroke-width="([\d.]+)"/g, thinner), scale, turn);
};

/** Mirrors a drawing from left to right. What `cel` has drawn keeps its light from the upper left. */
export const flipped = (...body: Drawing[]): string =>
  `<g transform="scale(-1 1)">${over(body).replace(/(matrix\(1 0 0 1) (\S+)/g, (_, start, x) => `${start} ${-x}`)}</g>`;
/** A drawing and its mirror image. */
export const mirrored = (...body: Drawing[]): string => over(body) + flipped(body);
/** The drawing twice, left and right of the middle. */
export const pair = (x: number, y: number, ...body: Drawing[]): string => at(-x, y, body) + at(x, y, flipped(body));
export const around = (count: number, draw: (k: number) => Drawing, turn = 0, whole = 360): string =>
  times(count, (k) => turned(turn + (k * whole) / count, draw(k)));

/** Replaces the ink of scenery by a paler outline. Only people and things that players can tap keep the ink. */
export const quiet = (edge: string, ...body: Drawing[]): string => over(body).replaceAll(INK, edge);
