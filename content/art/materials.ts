import { readFileSync } from 'node:fs';

// What everything in the game is made of: lacquered wood, parchment, brass, and colours by grade.

export const INK = '#2a1608';
export const IVORY = '#fff7e0';

/** Grade of an item or hero: deep and light tone of its frame. */
export const grades: Record<number, [deep: string, light: string]> = {
  1: ['#4d4a45', '#b9b3a6'],
  2: ['#5a4632', '#c9a878'],
  3: ['#2c6b1f', '#72DF36'],
  4: ['#1c4a7d', '#5CBCFF'],
  5: ['#5f2080', '#F773FF'],
  6: ['#7d1d1d', '#FF3939'],
  7: ['#7a5b00', '#FFCC00'],
  8: ['#8a3c00', '#FFB84D'],
};

/** A gradient from top to bottom; a stop may name its place, as in "#fff 40%". */
export const vertical = (id: string, ...stops: string[]): string => {
  const marks = stops.map((stop, k) => {
    const [color, place = `${(100 * k) / (stops.length - 1)}%`] = stop.split(' ');
    return `<stop offset="${place}" stop-color="${color}"/>`;
  });
  return `<linearGradient id="${id}" x2="0" y2="1">${marks.join('')}</linearGradient>`;
};

export const materials = [
  vertical('gold', '#fff0b8', '#d9a441', '#8a5a1c'),
  vertical('goldText', '#fffbe6', '#ffd65c', '#e08a1e'),
  vertical('ivory', '#fffdf2', '#dcc490'),
  // Even at both ends, so that a stretched panel shows no step where its borders begin.
  vertical('parchment', '#f6e6c0 25%', '#e3c78f 75%'),
  vertical('lacquer', '#5b2a1c 20%', '#2b130c 80%'),
  vertical('steel', '#8d8780', '#4b4641'),
  vertical('main', '#e8603c', '#9c2414'),
  vertical('claim', '#7fc044', '#35701a'),
  vertical('second', '#5a9fd8', '#22558a'),
  vertical('violet', '#b06ae0', '#54247e'),
  vertical('pay', '#f7cf58', '#b8741a'),
  ...Object.entries(grades).flatMap(([grade, [deep, light]]) => [
    `<radialGradient id="grade${grade}" cx=".5" cy=".3" r=".85"><stop offset="0" stop-color="${light}" stop-opacity=".85"/><stop offset="1" stop-color="${deep}"/></radialGradient>`,
    vertical(`rim${grade}`, '#fffbe8', light, deep),
  ]),
].join('');

const icons: Record<string, { body: string }> = JSON.parse(
  readFileSync('node_modules/@iconify-json/game-icons/icons.json', 'utf8'),
).icons;

/** The shape of an icon by its name in the set, 512 units wide. */
export function shape(name: string): string {
  const icon = icons[name];
  if (!icon) throw new Error(`No icon is called "${name}"`);
  return icon.body.replaceAll('fill="currentColor"', '');
}

/** An icon in the style of the game. */
export const icon = (name: string, x: number, y: number, size: number, fill = 'url(#ivory)'): string =>
  `<g transform="translate(${x} ${y}) scale(${size / 512})" fill="${fill}" stroke="${INK}" stroke-width="13" stroke-linejoin="round">${shape(name)}</g>`;

interface Lettering {
  fill?: string;
  at?: 'start' | 'middle' | 'end';
  stroke?: string;
  width?: number;
  font?: 'Noto Sans SC' | 'Ma Shan Zheng';
}

export const text = (
  value: string,
  x: number,
  y: number,
  size: number,
  { fill = IVORY, at = 'start', stroke = INK, width = 4, font = 'Noto Sans SC' }: Lettering = {},
): string =>
  `<text x="${x}" y="${y}" font-family="${font}" font-size="${size}" font-weight="${font === 'Noto Sans SC' ? 700 : 400}" fill="${fill}" text-anchor="${at}" stroke="${stroke}" stroke-width="${width}" stroke-linejoin="round" paint-order="stroke">${value}</text>`;
