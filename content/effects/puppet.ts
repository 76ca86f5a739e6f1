import type { AnimationData, SkeletonData } from '../../src/engine/clipData';
import type { Picture } from '../../tools/pack/sheet';
import { list } from '../art/brush/place';
import { text } from '../art/materials';

/** A clip of a few pictures that move, turn and fade on bones. */
export interface Puppet extends Omit<SkeletonData, 'name'> {
  drawings: Record<string, string | Picture>;
  pixels?: number;
}

/** Gradients for large letters. */
export const lettering =
  '<linearGradient id="gilt" x2="0" y2="1"><stop offset=".1" stop-color="#fffbe0"/><stop offset=".5" stop-color="#ffd65c"/><stop offset=".9" stop-color="#f0862e"/></linearGradient>' +
  '<linearGradient id="steel" x2="0" y2="1"><stop offset=".1" stop-color="#ffffff"/><stop offset=".9" stop-color="#a8c4e8"/></linearGradient>';

/** A few letters written with the brush, around 0, 0. */
export function title(value: string, size: number, fill = 'url(#gilt)'): Picture {
  const width = Math.ceil(value.length * size * (/^[\x20-\x7e]*$/.test(value) ? 0.62 : 1) + size * 0.4);
  const height = Math.ceil(size * 1.4);
  const letters = (stroke: string, width: number, y: number) =>
    text(value, 0, y, size, { at: 'middle', font: 'Ma Shan Zheng', fill, stroke, width });
  const body = letters('#2a1408', size * 0.2, size * 0.42) + letters('#8a2a14', size * 0.09, size * 0.36);
  return {
    width,
    height,
    body: `<g transform="translate(${width / 2} ${height / 2})">${body}</g>`,
    anchor: { x: 0.5, y: 0.5 },
  };
}

type Part = [
  name: string,
  options?: { x?: number; y?: number; alpha?: number; scale?: number; turn?: number; add?: boolean; parent?: string },
];

/** Gives each picture a bone and a slot with its own name. The first picture lies at the back. */
export const parts = (...all: Part[]): Pick<SkeletonData, 'bones' | 'slots'> => ({
  bones: all.map(([name, { x = 0, y = 0, scale = 1, turn = 0, parent } = {}]) => ({
    name,
    parent,
    x,
    y,
    angle: turn,
    scaleX: scale,
    scaleY: scale,
  })),
  slots: all.map(([name, { alpha = 1, add } = {}]) => ({
    name,
    bone: name,
    picture: name,
    alpha,
    blend: add ? 'add' : 'normal',
  })),
});

/** Makes an entry for each of several similar parts: "star0", "star1" and so on. */
export const alike = <T>(name: string, count: number, make: (k: number) => T): Record<string, T> =>
  Object.fromEntries(list(count, (k) => [`${name}${k}`, make(k)]));

export const named = (names: string[], animation: AnimationData): Record<string, AnimationData> =>
  Object.fromEntries(names.map((name) => [name, animation]));
