import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';
import { digest } from './inputs';
import { CACHE } from './plan';

/** Makes bytes once for ever: the same parts give what was made before, also after the sources around them changed. */
export async function once(parts: string[], make: () => Promise<Uint8Array> | Uint8Array): Promise<Uint8Array> {
  const path = join(CACHE, 'made', digest(...parts));
  if (existsSync(path)) return readFileSync(path);
  const bytes = await make();
  mkdirSync(join(CACHE, 'made'), { recursive: true });
  writeFileSync(`${path}.${process.pid}`, bytes);
  renameSync(`${path}.${process.pid}`, path);
  return bytes;
}

export interface DrawOptions {
  /** Pixels of the picture for each unit of the drawing. */
  scale?: number;
  /** Quality of the WebP file, up to 100. */
  quality?: number;
  /** Steps from clear to solid: soft light takes half the bytes with few of them. */
  steps?: number;
  /** Rows of the drawing that the picture has, in its units: from where, and how many. */
  rows?: [top: number, height: number];
  /** Resource groups that the picture comes with. */
  groups?: string[];
}

/** A new player waits for these, for the pictures that the page itself shows, and at the first windows. */
const awaited = [
  ...['page', 'preload1', '1', 'ui', '2', 'guide', 'map8', 'first', 'windows'],
  ...['lights', 'famous', '218', 'draws', '5', 'ranks'],
];
/** AVIF takes half the bytes, but thirty times as long to make. At this distance its quality looks like that of WebP. */
const DISTANCE = 38;

/** What drawings write with: the brush for titles, the other one for everything that is small. */
const FONTS = [
  'node_modules/@expo-google-fonts/ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf',
  'node_modules/@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf',
];

/** Draws an SVG document as a WebP picture, or as AVIF where players wait for it. */
export function draw(svg: string, { scale = 1, quality = 82, steps, rows, groups = [] }: DrawOptions = {}) {
  const isAwaited = groups.some((group) => awaited.includes(group));
  const options = [scale, quality, ...(steps ? [steps] : []), ...(rows ? [`rows ${rows}`] : [])].map(String);
  return once([isAwaited ? 'draw avif 3' : 'draw 1', svg, ...options], async () => {
    const { pixels, width, height } = render(svg, scale);
    const picture = sharp(straight(pixels, steps), { raw: { width, height, channels: 4 } });
    if (rows) picture.extract({ left: 0, width, top: rows[0] * scale, height: rows[1] * scale });
    if (!isAwaited) return picture.webp({ quality, effort: 4 }).toBuffer();
    // Phones take three times as long to read what has more than it needs.
    const { isOpaque } = await picture.stats();
    if (isOpaque) picture.removeAlpha();
    const chromaSubsampling = isOpaque ? '4:2:0' : '4:4:4';
    return picture.avif({ quality: quality - DISTANCE, effort: 6, chromaSubsampling }).toBuffer();
  });
}

function render(svg: string, scale: number) {
  const font = { loadSystemFonts: false, fontFiles: svg.includes('<text') ? FONTS : [] };
  return new Resvg(svg, { fitTo: { mode: 'zoom', value: scale }, font }).render();
}

/** What lies above and below them is empty. Whole pixels: units come in fours, and one row around stays clear. */
export async function filledRows(svg: string): Promise<[top: number, height: number]> {
  const found = await once(['rows 1', svg], () => {
    const { pixels, width, height } = render(svg, 1);
    const isFilled = (y: number) => pixels.subarray(4 * width * y, 4 * width * (y + 1)).some((byte) => byte > 0);
    const filled = Array.from({ length: height }, (_, y) => y).filter(isFilled);
    const top = Math.max(0, 4 * Math.floor((filled[0] - 1) / 4));
    const end = Math.min(height, 4 * Math.ceil((filled.at(-1)! + 2) / 4));
    return Buffer.from(JSON.stringify([top, end - top]));
  });
  return JSON.parse(Buffer.from(found).toString());
}

/** The renderer multiplies colours by their alpha; the picture keeps them as they are. */
function straight(pixels: Uint8Array, steps?: number): Uint8ClampedArray {
  const out = new Uint8ClampedArray(pixels);
  for (let k = 0; k < out.length; k += 4) {
    const alpha = out[k + 3];
    if (alpha === 0 || alpha === 255) continue;
    for (let c = k; c < k + 3; c++) out[c] = (out[c] * 255) / alpha;
    if (steps) out[k + 3] = (Math.round((alpha / 255) * steps) / steps) * 255;
  }
  return out;
}
