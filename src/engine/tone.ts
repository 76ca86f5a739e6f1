import { ColorMatrixFilter, type Container } from 'pixi.js';

type Row = [red: number, green: number, blue: number, alpha: number, more: number];

/** Returns a function that recolours views, or gives them back their own colours. All these views share one filter. */
function toner(red: Row, green = red, blue = red): (view: Container, on: boolean) => void {
  let filter: ColorMatrixFilter | undefined;
  return (view, on) => {
    if (!filter) {
      filter = new ColorMatrixFilter();
      filter.matrix = [...red, ...green, ...blue, 0, 0, 0, 1, 0] as unknown as typeof filter.matrix;
    }
    const all = view.filters ?? [];
    const others = all.filter((other) => other !== filter);
    if (on || others.length !== all.length) view.filters = on ? [...others, filter] : others;
  };
}

/** Greys out views, for example of things that are locked, claimed or out of reach. */
export const setGrey = toner([0.3, 0.6, 0, 0, 0]);
/** Lights up a fighter who is hit. The colours get warmer, and lines stay visible. */
export const setLit = toner([0.5, 0, 0, 0, 0.5], [0, 0.5, 0, 0, 0.44], [0, 0, 0.5, 0, 0.28]);
