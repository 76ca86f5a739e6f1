import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';
// @ts-expect-error: comes without types
import subsetFont from 'subset-font';
import { digest } from './inputs';
import { CACHE } from './plan';

/** Makes bytes only once. The same parts give the same result as before, even if other sources have changed. */
export const once = async (parts: string[], make: Make): Promise<Uint8Array> => readFileSync(await fileOf(parts, make));

type Make = () => Promise<Uint8Array> | Uint8Array;

/** Like `once`, but returns the path of the file with the bytes. */
async function fileOf(parts: string[], make: Make): Promise<string> {
  const path = join(CACHE, 'made', digest(...parts));
  if (existsSync(path)) return path;
  const bytes = await make();
  mkdirSync(join(CACHE, 'made'), { recursive: true });
  writeFileSync(`${path}.${process.pid}`, bytes);
  renameSync(`${path}.${process.pid}`, path);
  return path;
}

export interface DrawOptions {
  /** Pixels of the picture for each unit of the drawing. */
  scale?: number;
  /** Quality of the WebP file, up to 100. */
  quality?: number;
  /** How many steps of transparency the picture has. With few of them, soft light needs half the bytes. */
  steps?: number;
  /** The rows of the drawing that the picture shows, in its units: the first one, and how many. */
  rows?: [top: number, height: number];
  /** Resource groups that load the picture. */
  groups?: string[];
}

/** Groups of the page, the start and the first windows. A new player waits for these. */
const awaited = [
  ...['page', 'preload1', '1', 'ui', '2', 'activities', 'guide', 'map8', 'first', 'windows'],
  ...['lights', 'famous', 'equip', 'goods', 'later', '218', 'draws', '5', 'ranks', 'bag'],
];
/**
 * How much lower the quality value of AVIF is than that of WebP, for pictures that look the same. AVIF needs half the
 * bytes, but takes four times as long to make.
 */
const DISTANCE = 38;

/** Fonts of drawings: a brush for titles, and another one for small text. */
const FONTS = [
  'node_modules/@expo-google-fonts/ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf',
  'node_modules/@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf',
];

/** Draws an SVG document as a WebP picture. Pictures that players wait for become AVIF. */
export function draw(svg: string, { scale = 1, quality = 82, steps, rows, groups = [] }: DrawOptions = {}) {
  const isAwaited = groups.some((group) => awaited.includes(group));
  const options = [scale, quality, ...(steps ? [steps] : []), ...(rows ? [`rows ${rows}`] : [])].map(String);
  return once([isAwaited ? 'draw avif 4' : 'draw 1', svg, ...options], async () => {
    const { pixels, width, height } = await render(svg, scale);
    const picture = sharp(straight(pixels, steps), { raw: { width, height, channels: 4 } });
    if (rows) picture.extract({ left: 0, width, top: rows[0] * scale, height: rows[1] * scale });
    if (!isAwaited) return picture.webp({ quality, effort: 4 }).toBuffer();
    // Phones take three times as long to decode pictures with transparency, or with more colour than needed.
    const { isOpaque } = await picture.stats();
    if (isOpaque) picture.removeAlpha();
    const chromaSubsampling = isOpaque ? '4:2:0' : '4:4:4';
    return picture.avif({ quality: quality - DISTANCE, effort: 3, chromaSubsampling }).toBuffer();
  });
}

async function render(svg: string, scale: number) {
  const font = { loadSystemFonts: false, fontFiles: svg.includes('<text') ? await fontsFor(svg) : [] };
  return new Resvg(svg, { fitTo: { mode: 'zoom', value: scale }, font }).render();
}

/** Fonts with only the characters of a drawing. The renderer reads them again for each text, and the whole ones are large. */
function fontsFor(svg: string): Promise<string[]> {
  const characters = [...new Set(svg)].sort().join('');
  const cut = (file: string) => subsetFont(readFileSync(file), characters, { targetFormat: 'sfnt' });
  return Promise.all(FONTS.map((file) => fileOf(['font', file, characters], () => cut(file))));
}

/**
 * The rows of a drawing that aren't empty. They begin and end at a multiple of four, so that the picture has whole
 * pixels, and leave an empty row at each end.
 */
export async function filledRows(svg: string): Promise<[top: number, height: number]> {
  const found = await once(['rows 1', svg], async () => {
    const { pixels, width, height } = await render(svg, 1);
    const isFilled = (y: number) => pixels.subarray(4 * width * y, 4 * width * (y + 1)).some((byte) => byte > 0);
    const filled = Array.from({ length: height }, (_, y) => y).filter(isFilled);
    const top = Math.max(0, 4 * Math.floor((filled[0] - 1) / 4));
    const end = Math.min(height, 4 * Math.ceil((filled.at(-1)! + 2) / 4));
    return Buffer.from(JSON.stringify([top, end - top]));
  });
  return JSON.parse(Buffer.from(found).toString());
}

/** Divides colours by their alpha, as the renderer has multiplied them. */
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
