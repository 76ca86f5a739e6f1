import type { Picture } from '../../tools/pack/sheet';
import { icon } from './materials';
import { ground, landscape } from './scenery';

// Where the line-up stands: the drill ground with a mat for everybody, and the boards of the arrays.

/** Mats lie flat on the ground: what stands on one has its feet in the middle. */
const mat = (rim: string, fill: string, light = ''): Picture => ({
  width: 176,
  height: 72,
  body: `<ellipse cx="88" cy="40" rx="86" ry="31" fill="#120a06" opacity=".4"/>${light}<ellipse cx="88" cy="35" rx="80" ry="29" fill="${fill}" stroke="${rim}" stroke-width="4"/><ellipse cx="88" cy="35" rx="62" ry="21" fill="none" stroke="${rim}" stroke-width="2" opacity=".6"/>`,
});

/** Frame of an array's board. */
const board = (edge: string, fill: string, sign = ''): Picture => ({
  width: 110,
  height: 110,
  borders: 30,
  body: `<rect x="3" y="3" width="104" height="104" rx="15" fill="${fill}" stroke="${edge}" stroke-width="4"/><rect x="9" y="9" width="92" height="92" rx="10" fill="none" stroke="#fff" stroke-opacity=".14" stroke-width="2"/>${sign}`,
});

export const lineUpPictures: Record<string, Picture> = {
  '204_7': board('url(#gold)', 'url(#lacquer)'),
  '204_9': board('#fff2a8', 'url(#main)'),
  '204_10': board('#7a6a58', '#2b2420'),
  '204_18': mat('#d8a855', '#7a3527'),
  '204_19': mat(
    '#fff6c2',
    '#d9822b',
    '<ellipse cx="88" cy="35" rx="87" ry="34" fill="#ffe27a" opacity=".55"/><ellipse cx="88" cy="35" rx="84" ry="32" fill="#fff6c2" opacity=".7"/>',
  ),
  /** A place that is not open yet. */
  locked: { width: 40, height: 40, body: icon('padlock', 2, 2, 36, '#e9d4a4') },
};

const stripe = (x: number) =>
  `<path d="M${x} 0V1336" stroke="#fff0c8" stroke-width="5" stroke-dasharray="34 26" opacity=".22"/>`;

export const drillGround = landscape(
  '<rect width="640" height="1336" fill="#b98a55"/>',
  ground(83, { y: 40, far: '#cfa46a', near: '#93683c', lit: '#f0cf96', tuft: '#7d6a35' }),
  stripe(222),
  '<radialGradient id="dim" cx=".5" cy=".5" r=".75"><stop offset=".5" stop-color="#2b140a" stop-opacity="0"/><stop offset="1" stop-color="#2b140a" stop-opacity=".6"/></radialGradient><rect width="640" height="1336" fill="url(#dim)"/>',
);
