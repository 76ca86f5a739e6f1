import { CREAM, dark, GOLD, INK, light } from './brush/colour';
import { shape } from './brush/lettering';
import { AMBER, BLUE, GREEN, LACQUER, RED, SUN } from './kit/colours';

// Gradients and colours for icons, letters and clips.

export { INK };

/** A deep and a light colour for each grade of items and heroes. */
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

/** A gradient from top to bottom. A stop can contain its place, as in "#fff 40%". */
export const vertical = (id: string, ...stops: string[]): string => {
  const marks = stops.map((stop, k) => {
    const [color, place = `${(100 * k) / (stops.length - 1)}%`] = stop.split(' ');
    return `<stop offset="${place}" stop-color="${color}"/>`;
  });
  return `<linearGradient id="${id}" x2="0" y2="1">${marks.join('')}</linearGradient>`;
};

export const materials = [
  vertical('gold', light(GOLD, 0.45), GOLD, dark(GOLD, 0.2)),
  vertical('goldText', '#fffbe6', SUN, AMBER),
  vertical('ivory', '#fffdf2', '#f0dfba'),
  vertical('steel', '#b4aca2', '#857c74'),
  ...Object.entries({ main: RED, claim: GREEN, second: BLUE, violet: '#8a55c0', pay: AMBER, lacquer: LACQUER }).map(
    ([id, color]) => vertical(id, light(color, 0.12), dark(color, 0.1)),
  ),
].join('');

/** A sign of the icon library, with the game's outline. */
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
  { fill = CREAM, at = 'start', stroke = INK, width = 4, font = 'Noto Sans SC' }: Lettering = {},
): string =>
  `<text x="${x}" y="${y}" font-family="${font}" font-size="${size}" font-weight="${font === 'Noto Sans SC' ? 700 : 400}" fill="${fill}" text-anchor="${at}" stroke="${stroke}" stroke-width="${width}" stroke-linejoin="round" paint-order="stroke">${value}</text>`;
