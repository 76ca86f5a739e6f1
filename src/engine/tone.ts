import { ColorMatrixFilter, type Container } from 'pixi.js';

type Row = [red: number, green: number, blue: number, alpha: number, more: number];

/** Recolours views, or gives them their colours back. All share one filter, which is made when the first one asks. */
function toner(row: Row): (view: Container, on: boolean) => void {
  let filter: ColorMatrixFilter | undefined;
  return (view, on) => {
    if (!filter) {
      filter = new ColorMatrixFilter();
      filter.matrix = [...row, ...row, ...row, 0, 0, 0, 1, 0] as unknown as typeof filter.matrix;
    }
    const all = view.filters ?? [];
    const others = all.filter((other) => other !== filter);
    if (on || others.length !== all.length) view.filters = on ? [...others, filter] : others;
  };
}

/** Greys out what is locked, claimed or out of reach. */
export const setGrey = toner([0.3, 0.6, 0, 0, 0]);
/** Lights up a fighter who is hit; the lines of the figure still show. */
export const setWhite = toner([0.2, 0.2, 0, 0, 0.75]);
