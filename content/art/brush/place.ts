import { INK } from './colour';
import { r1, r3 } from './shape';

/** What is drawn: SVG, or a list of it whose first one lies at the bottom. */
export type Drawing = string | Drawing[];
export const over = (...parts: Drawing[]): string =>
  parts.map((part) => (typeof part === 'string' ? part : over(...part))).join('');

export const list = <T>(count: number, make: (k: number) => T): T[] => Array.from({ length: count }, (_, k) => make(k));
export const times = (count: number, make: (k: number) => Drawing): string => over(list(count, make));
export const each = <T>(all: readonly T[], make: (one: T, k: number) => Drawing): string => over(all.map(make));
/** The same drawing at many places, written as "x y size, x y size"; words that are no numbers stay words. */
export const spots = (places: string, make: (...place: any[]) => Drawing): string =>
  each(places.split(', '), (place, k) =>
    make(...place.split(' ').map((word) => (Number.isNaN(Number(word)) ? word : Number(word))), k),
  );

/** Puts a drawing somewhere. A scale of two numbers may turn one side to the other. */
export function at(x: number, y: number, body: Drawing, scale: number | number[] = 1, turn = 0): string {
  const svg = over(body);
  const turned = turn ? ` rotate(${r1(turn)})` : '';
  const scaled = scale === 1 ? '' : ` scale(${[scale].flat().map(r3).join(' ')})`;
  return svg && `<g transform="translate(${r1(x)} ${r1(y)})${turned}${scaled}">${svg}</g>`;
}
/** Names its gradients and filters after it, so that drawings which call theirs alike can stand in one picture. */
export const apart = (name: string, svg: string): string => svg.replace(/(id="|url\(#)/g, `$1${name}_`);
export const turned = (turn: number, ...body: Drawing[]): string => at(0, 0, body, 1, turn);

/** A thing in another size whose lines stay as wide as those around it. */
export const sized = (x: number, y: number, body: Drawing, scale: number, turn = 0): string => {
  const thinner = (_: string, width: string) => `stroke-width="${r1(Number(width) / scale ** 0.82)}"`;
  return at(x, y, over(body).replace(/stroke-width="([\d.]+)"/g, thinner), scale, turn);
};

/** The other way round, with the light still from the upper left on all that is drawn by `cel`. */
export const flipped = (...body: Drawing[]): string =>
  `<g transform="scale(-1 1)">${over(body).replace(/(matrix\(1 0 0 1) (\S+)/g, (_, start, x) => `${start} ${-x}`)}</g>`;
/** A drawing and its mirror image. */
export const mirrored = (...body: Drawing[]): string => over(body) + flipped(body);
/** The drawing twice, left and right of the middle. */
export const pair = (x: number, y: number, ...body: Drawing[]): string => at(-x, y, body) + at(x, y, flipped(body));
export const around = (count: number, draw: (k: number) => Drawing, turn = 0, whole = 360): string =>
  times(count, (k) => turned(turn + (k * whole) / count, draw(k)));

/** Gives scenery edges of its own colour: ink belongs to what one can tap, and to those who live here. */
export const quiet = (edge: string, ...body: Drawing[]): string => over(body).replaceAll(INK, edge);
