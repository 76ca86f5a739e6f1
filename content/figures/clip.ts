import { Resvg } from '@resvg/resvg-js';
import type { SkeletonData } from '../../src/engine/clipData';
import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile } from '../../tools/pack/source';

interface ClipOptions {
  folder: string;
  /** Pixels for each unit of the drawings. */
  pixels: number;
  quality?: number;
  /** Gradients that the drawings share. */
  defs?: string;
  groups?: string[];
}

/** A drawing cut out to its size, held by the point that was its origin; nothing when it is empty. */
function cutOut(body: string, defs = ''): Picture | undefined {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"><defs>${defs}</defs>${body}</svg>`;
  const box = new Resvg(svg, { font: { loadSystemFonts: false } }).getBBox();
  if (!box || box.width === 0) return undefined;
  const x = Math.floor(box.x) - 2;
  const y = Math.floor(box.y) - 2;
  const width = Math.ceil(box.x + box.width) + 2 - x;
  const height = Math.ceil(box.y + box.height) + 2 - y;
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

/** The three files of a skeletal clip. */
export async function skeletalClip(
  data: SkeletonData,
  drawings: Record<string, string | Picture>,
  { folder, pixels, defs = '', ...more }: ClipOptions,
): Promise<PackFile[]> {
  const { name } = data;
  const pictures = cutAll(drawings, defs);
  return [
    {
      key: `${name}_ske_json`,
      type: 'json',
      path: `${folder}/${name}_ske.json`,
      data: JSON.stringify(data),
      groups: more.groups,
    },
    ...(await sheet({ key: `${name}_tex_json`, folder, defs, pictures, scale: pixels, ...more })),
  ];
}
