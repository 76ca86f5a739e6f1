import { Resvg } from '@resvg/resvg-js';
import type { SkeletonData } from '../../src/engine/clipData';
import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile } from '../../tools/pack/source';

export const FIGURES = 'assets/figure';
/** The file of a hero's great skill: the large picture, and the skill's name in letters. */
export const strikingFile = (name: string): string => `${FIGURES}/${name}_3.bin`;

interface ClipOptions {
  folder: string;
  /** Pixels for each unit of the drawings. */
  pixels: number;
  quality?: number;
  steps?: number;
  /** Gradients that the drawings share. */
  defs?: string;
  groups?: string[];
}

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

const document = (body: string, { x, y, width, height }: Box): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${body}</svg>`;
const font = { loadSystemFonts: false };
/** Units for each pixel when `seen` measures a drawing. */
const COARSE = 2;

/** The box of the visible part of a drawing. Parts that a shape cuts off don't count. */
export function seen(body: string): Box | undefined {
  const whole = new Resvg(document(body, { x: 0, y: 0, width: 1, height: 1 }), { font }).getBBox();
  if (!whole || whole.width === 0) return undefined;
  const [left, top] = [Math.floor(whole.x), Math.floor(whole.y)];
  const room = { x: left, y: top, width: Math.ceil(whole.width) + 2, height: Math.ceil(whole.height) + 2 };
  const { pixels, width, height } = new Resvg(document(body, room), {
    font,
    fitTo: { mode: 'zoom', value: 1 / COARSE },
  }).render();
  let [x0, y0, x1, y1] = [width, height, -1, -1];
  for (let k = 3; k < pixels.length; k += 4) {
    if (pixels[k] === 0) continue;
    const at = (k - 3) / 4;
    const [x, y] = [at % width, Math.floor(at / width)];
    if (x < x0) x0 = x;
    if (x > x1) x1 = x;
    if (y < y0) y0 = y;
    y1 = y;
  }
  if (x1 < 0) return undefined;
  return {
    x: left + x0 * COARSE,
    y: top + y0 * COARSE,
    width: (x1 - x0 + 1) * COARSE,
    height: (y1 - y0 + 1) * COARSE,
  };
}

/** Cuts a drawing out to its visible size. Its anchor is the point 0, 0. Empty drawings give nothing. */
function cutOut(body: string, defs: string): Picture | undefined {
  const box = seen(`<defs>${defs}</defs>${body}`);
  if (!box) return undefined;
  const x = box.x - 2;
  const y = box.y - 2;
  const width = box.width + 4;
  const height = box.height + 4;
  const anchor = { x: -x / width, y: -y / height };
  return { width, height, body: `<g transform="translate(${-x} ${-y})">${body}</g>`, anchor };
}

export function cutAll(drawings: Record<string, string | Picture>, defs = ''): Record<string, Picture> {
  const cut = Object.entries(drawings).flatMap(([name, drawing]): [string, Picture][] => {
    const picture = typeof drawing === 'string' ? cutOut(drawing, defs) : drawing;
    return picture ? [[name, picture]] : [];
  });
  return Object.fromEntries(cut);
}

/** The three resources of a skeletal clip, in one file. */
export async function skeletalClip(
  data: SkeletonData,
  drawings: Record<string, string | Picture>,
  { folder, pixels, defs = '', ...more }: ClipOptions,
): Promise<PackFile[]> {
  const { name } = data;
  const pictures = cutAll(drawings, defs);
  const made = await sheet({ key: `${name}_tex_json`, folder, defs, pictures, scale: pixels, ...more });
  return [{ ...made[0], key: `${name}_ske_json`, type: 'json', data: JSON.stringify(data), size: undefined }, ...made];
}
