import { ColorMatrixFilter, type Container } from 'pixi.js';

let filter: ColorMatrixFilter | undefined;

/** Greys what is locked, claimed or out of reach, or gives it its colours back. */
export function setGrey(view: Container, grey: boolean): void {
  if (!filter) {
    filter = new ColorMatrixFilter();
    const tone = [0.3, 0.6, 0, 0, 0];
    filter.matrix = [...tone, ...tone, ...tone, 0, 0, 0, 1, 0] as unknown as typeof filter.matrix;
  }
  const others = (view.filters ?? []).filter((other) => other !== filter);
  if (grey || others.length !== (view.filters ?? []).length) view.filters = grey ? [...others, filter] : others;
}
