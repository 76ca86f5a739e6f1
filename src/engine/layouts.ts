/**
 * How a list places its cells: in a row if nothing else is said, in a column or in tiles. Gaps may be negative; later cells then lie
 * on top. Where only one gap is given it holds for both directions; without any it is 2.
 */
export interface Layout {
  type?: 'row' | 'column' | 'tile';
  hgap?: number;
  vgap?: number;
  /** Columns of a tile layout. With neither columns nor rows, as many as the list is wide. */
  cnum?: number;
  /** Rows of a tile layout, where the columns are open. */
  rnum?: number;
  /** A last row of tiles that isn't full stands in the middle. */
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

/** Gives each size its spot and the whole its size. `width` is what tiles may fill. */
export function arrange(layout: Layout, sizes: readonly Size[], width = Infinity): Size & { spots: Spot[] } {
  const { hgap = layout.vgap ?? 2, vgap = layout.hgap ?? 2 } = layout;
  const { left = 0, top = 0, right = 0, bottom = 0 } = layout.padding ?? {};
  const spots: Spot[] = [];
  let [x, y] = [left, top];
  if (layout.type === 'tile') {
    const cell = { width: 0, height: 0 };
    for (const size of sizes) {
      cell.width = Math.max(cell.width, size.width);
      cell.height = Math.max(cell.height, size.height);
    }
    const [stepX, stepY] = [cell.width + hgap, cell.height + vgap];
    const fitting = Math.floor((width - left - right + hgap) / stepX);
    const columns = layout.cnum || Math.ceil(sizes.length / (layout.rnum || Infinity)) || Math.max(1, fitting || 1);
    const free = (columns - (sizes.length % columns || columns)) * stepX;
    const lastRow = sizes.length > columns && layout.centred ? sizes.length - (sizes.length % columns) : Infinity;
    sizes.forEach((size, k) => {
      spots.push({
        ...size,
        x: left + (k % columns) * stepX + (k < lastRow ? 0 : free / 2),
        y: top + Math.floor(k / columns) * stepY,
      });
    });
  } else {
    for (const size of sizes) {
      spots.push({ ...size, x, y });
      if (layout.type === 'column') y += size.height + vgap;
      else x += size.width + hgap;
    }
  }
  const far = spots.reduce(
    (edge, spot) => ({ x: Math.max(edge.x, spot.x + spot.width), y: Math.max(edge.y, spot.y + spot.height) }),
    { x: left, y: top },
  );
  return { spots, width: far.x + right, height: far.y + bottom };
}
