import { draw } from './draw';
import type { PackFile } from './source';

export interface Picture {
  width: number;
  height: number;
  /** The drawing, from 0, 0. Anything outside of the size is cut off. */
  body: string;
  /** For pictures that stretch: how much of each side keeps its size. A single number stands for all four sides. */
  borders?: number | { left: number; top: number; right: number; bottom: number };
  /** The point by which the picture is placed and turned, as parts of its size. */
  anchor?: { x: number; y: number };
}

interface SheetOptions {
  /** The key of the sheet, such as "kit_json". Its picture is then "kit_png". */
  key: string;
  /** Folder below resource/. */
  folder: string;
  /** Gradients and patterns that the pictures share. */
  defs: string;
  pictures: Record<string, Picture>;
  /** Pixels for each unit of the stage. Phones have two to three. */
  scale?: number;
  quality?: number;
  steps?: number;
  groups?: string[];
  /**
   * The client asks for the pictures by their names alone, such as "gold_png", or "menu_json.head" in whichever sheet
   * that is.
   */
  own?: boolean;
}

const GAP = 2;

/** Draws many pictures into one file. */
export async function sheet({
  key,
  folder,
  defs,
  pictures,
  scale = 2,
  quality,
  steps,
  groups,
  own,
}: SheetOptions): Promise<PackFile[]> {
  const name = key.replace(/_[a-z]+$/, '');
  const { places, width, height } = pack(pictures);
  const bodies = [...places].map(
    ([{ body, width, height }, [x, y]]) => `<svg x="${x}" y="${y}" width="${width}" height="${height}">${body}</svg>`,
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${defs}</defs>${bodies.join('')}</svg>`;
  const size: [number, number] = [width * scale, height * scale];
  const frames = Object.fromEntries(
    Object.entries(pictures).map(([id, picture]) => {
      const { width, height, borders, anchor } = picture;
      const [x, y] = places.get(picture)!;
      const frame = { x: x * scale, y: y * scale, w: width * scale, h: height * scale };
      const all =
        typeof borders === 'number' ? { left: borders, top: borders, right: borders, bottom: borders } : borders;
      return [id, { frame, sourceSize: { w: frame.w, h: frame.h }, borders: all, anchor }];
    }),
  );
  const image = `${name}_png`;
  const meta = { image, size: { w: size[0], h: size[1] }, scale: String(scale) };
  const path = `${folder}/${name}.bin`;
  return [
    { key: image, type: 'image', path, data: await draw(svg, { scale, quality, steps, groups }), size, groups },
    { key, type: own ? 'pictures' : 'sheet', path, data: JSON.stringify({ frames, meta }), groups },
  ];
}

/**
 * The space for a picture, always an even number. So the next picture begins with a whole pixel, even at three pixels
 * for two units.
 */
const step = (size: number): number => 2 * Math.ceil((size + GAP) / 2);

/**
 * Places the pictures in rows, the tallest first, in a file that is about square. If several names have the same
 * picture, it is drawn once.
 */
function pack(pictures: Record<string, Picture>) {
  const order = [...new Set(Object.values(pictures))].sort((a, b) => b.height - a.height || b.width - a.width);
  const area = order.reduce((sum, { width, height }) => sum + step(width) * step(height), 0);
  const width = Math.max(step(Math.sqrt(area) * 1.05), ...order.map((picture) => step(picture.width)));
  const places = new Map<Picture, [x: number, y: number]>();
  let x = 0;
  let y = 0;
  let row = 0;
  for (const picture of order) {
    if (x + picture.width > width) {
      x = 0;
      y += row;
      row = 0;
    }
    places.set(picture, [x, y]);
    x += step(picture.width);
    row = Math.max(row, step(picture.height));
  }
  return { places, width, height: y + row };
}
