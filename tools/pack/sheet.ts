import { draw } from './draw';
import type { PackFile } from './source';

export interface Picture {
  width: number;
  height: number;
  /** What is drawn, from 0, 0; anything outside the size is cut off. */
  body: string;
  /** For a picture that stretches: how much of each side keeps its size. One number stands for all four. */
  borders?: number | { left: number; top: number; right: number; bottom: number };
  /** The point that it is placed and turned by, as parts of its size. */
  anchor?: { x: number; y: number };
}

interface SheetOptions {
  /** Such as "kit_json"; its picture is then "kit_png". */
  key: string;
  /** Folder below resource/. */
  folder: string;
  /** Gradients and patterns that the pictures share. */
  defs: string;
  pictures: Record<string, Picture>;
  /** Phones have two to three pixels for each unit of the stage. */
  scale?: number;
  quality?: number;
  steps?: number;
  groups?: string[];
  /** Its pictures are asked for by their names alone: "gold_png", or "menu_json.head" in whichever sheet that lies. */
  own?: boolean;
}

const GAP = 2;

/** Many pictures in one file. */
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

/** Keeps places even, so that a picture begins with a whole pixel at three pixels for two units as well. */
const step = (size: number): number => 2 * Math.ceil((size + GAP) / 2);

/** Rows from the tallest pictures to the lowest, in a file that is about square. Names of one picture share its place. */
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
