/**
 * How a list places its cells: in a row by default, in a column or in tiles. With a negative gap, later cells lie over
 * earlier ones. If only one gap is given, it holds for both directions. Without any, gaps are 2 pixels.
 */
export interface Layout {
  type?: 'row' | 'column' | 'tile';
  hgap?: number;
  vgap?: number;
  /** Columns of a tile layout. Without columns and rows, there are as many columns as fit the list's width. */
  cnum?: number;
  /** Rows of a tile layout that doesn't name its columns. */
  rnum?: number;
  /** Whether a last row of tiles that isn't full is centred. */
  centred?: boolean;
  padding?: { left?: number; top?: number; right?: number; bottom?: number };
}

type Own = Omit<Layout, 'type'>;
export const row = (options: Own = {}): Layout => ({ ...options, type: 'row' });
export const column = (options: Own = {}): Layout => ({ ...options, type: 'column' });
export const tile = (options: Own = {}): Layout => ({ ...options, type: 'tile' });
export const isRow = ({ type = 'row' }: Layout): boolean => type === 'row';

export interface Size {
  width: number;
  height: number;
}
export interface Spot extends Size {
  x: number;
  y: number;
}

/** Returns the place of each cell and the size of all together. `width` is the room that tiles may fill. */
export function arrange(layout: Layout, sizes: readonly Size[], width = Infinity): Size & { spots: Spot[] } {
  const { left = 0, top = 0, right = 0, bottom = 0 } = layout.padding ?? {};
  const spots = layout.type === 'tile' ? tiles(layout, sizes, width - left - right) : inLine(layout, sizes);
  const far = spots.reduce(
    (edge, spot) => ({ x: Math.max(edge.x, spot.x + spot.width), y: Math.max(edge.y, spot.y + spot.height) }),
    { x: left, y: top },
  );
  return { spots, width: far.x + right, height: far.y + bottom };
}

/** The place of the first cell, and the gaps between cells. A missing gap is as wide as the other. */
const measuresOf = ({ hgap, vgap, padding }: Layout) => ({
  left: padding?.left ?? 0,
  top: padding?.top ?? 0,
  hgap: hgap ?? vgap ?? 2,
  vgap: vgap ?? hgap ?? 2,
});

function inLine(layout: Layout, sizes: readonly Size[]): Spot[] {
  const { left, top, hgap, vgap } = measuresOf(layout);
  let [x, y] = [left, top];
  return sizes.map((size) => {
    const spot = { ...size, x, y };
    if (layout.type === 'column') y += size.height + vgap;
    else x += size.width + hgap;
    return spot;
  });
}

/** Each tile is as large as the largest cell. The rows fit the width. */
function tiles(layout: Layout, sizes: readonly Size[], width: number): Spot[] {
  const { left, top, hgap, vgap } = measuresOf(layout);
  const stepX = Math.max(0, ...sizes.map((size) => size.width)) + hgap;
  const stepY = Math.max(0, ...sizes.map((size) => size.height)) + vgap;
  const fitting = Math.floor((width + hgap) / stepX);
  const columns = layout.cnum || Math.ceil(sizes.length / (layout.rnum || Infinity)) || Math.max(1, fitting || 1);
  const inLastRow = sizes.length % columns || columns;
  const lastRow = sizes.length > columns && layout.centred ? sizes.length - inLastRow : Infinity;
  const indent = ((columns - inLastRow) * stepX) / 2;
  return sizes.map((size, k) => ({
    ...size,
    x: left + (k % columns) * stepX + (k < lastRow ? 0 : indent),
    y: top + Math.floor(k / columns) * stepY,
  }));
}
