import type { Picture } from '../../tools/pack/sheet';

// Panels, strips and frames of the kit. All of them stretch: what is drawn beside the borders has to bear that.

const rect = (inset: number, size: number, r: number, look: string): string =>
  `<rect x="${inset}" y="${inset}" width="${size - 2 * inset}" height="${size - 2 * inset}" rx="${r}" ${look}/>`;

/** The same corner piece in all four corners of a square. */
const corners = (size: number, path: string, look: string): string =>
  [
    [1, 0, 0, 1, 0, 0],
    [-1, 0, 0, 1, size, 0],
    [1, 0, 0, -1, 0, size],
    [-1, 0, 0, -1, size, size],
  ]
    .map((matrix) => `<path transform="matrix(${matrix.join(' ')})" d="${path}" ${look}/>`)
    .join('');

const fret = 'M14.5 32V14.5H32M20 29V20H29';

export const panels: Record<string, Picture> = {
  /** Light panel that carries content. */
  paper: {
    width: 84,
    height: 84,
    borders: 38,
    body:
      rect(0, 84, 19, 'fill="#140b06" opacity=".6"') +
      rect(2, 84, 17, 'fill="url(#parchment)" stroke="url(#gold)" stroke-width="4"') +
      rect(4.5, 84, 14.5, 'fill="none" stroke="#7a4a1e" stroke-opacity=".55" stroke-width="1"') +
      rect(10, 84, 10, 'fill="none" stroke="#b58b4c" stroke-opacity=".6" stroke-width="1.5"') +
      corners(84, fret, 'fill="none" stroke="#b08443" stroke-opacity=".6" stroke-width="2"'),
  },
  /** A lighter field on paper: groups of rows, a cost line. */
  paperInner: {
    width: 36,
    height: 36,
    borders: 14,
    body:
      rect(1, 36, 10, 'fill="#fff9e6" fill-opacity=".72" stroke="#b58b4c" stroke-opacity=".7" stroke-width="1.5"') +
      '<path d="M11 2.5H25" stroke="#8a5a1c" stroke-opacity=".25" stroke-width="2"/>',
  },
  /** Heading of a group on paper. */
  paperBand: {
    width: 60,
    height: 38,
    borders: { left: 24, right: 24, top: 8, bottom: 8 },
    body: '<path d="M0 19 12 2H48L60 19 48 36H12Z" fill="#8a3b1e"/><path d="M5 19 14 5H46L55 19 46 33H14Z" fill="#a9502b" stroke="#f0c777" stroke-width="1.5"/>',
  },
  /** Dark strip behind lists, toasts and bars. */
  lacquer: {
    width: 48,
    height: 48,
    borders: 20,
    body:
      rect(1, 48, 14, 'fill="url(#lacquer)" stroke="#0d0805" stroke-width="2"') +
      rect(3.5, 48, 11.5, 'fill="none" stroke="url(#gold)" stroke-opacity=".75" stroke-width="2"') +
      rect(6, 48, 9, 'fill="none" stroke="#fff" stroke-opacity=".07" stroke-width="2"'),
  },
  /** Quiet dark field: an amount in the header, a name below a figure. */
  well: {
    width: 36,
    height: 32,
    borders: { left: 16, right: 16, top: 15, bottom: 15 },
    body: '<rect x="1" y="1" width="34" height="30" rx="15" fill="#120a05" fill-opacity=".76" stroke="#a07a3c" stroke-width="1.5"/>',
  },
  header: {
    width: 16,
    height: 100,
    borders: { left: 4, right: 4, top: 8, bottom: 16 },
    body: '<rect width="16" height="92" fill="url(#lacquer)"/><path d="M0 86H16" stroke="#000" stroke-opacity=".35" stroke-width="4"/><rect y="88" width="16" height="5" fill="url(#gold)"/><rect y="93" width="16" height="7" fill="url(#below)"/>',
  },
  bottomBar: {
    width: 16,
    height: 110,
    borders: { left: 4, right: 4, top: 16, bottom: 8 },
    body: '<rect width="16" height="6" fill="url(#above)"/><rect y="10" width="16" height="100" fill="url(#lacquer)"/><rect y="6" width="16" height="5" fill="url(#gold)"/><path d="M0 13H16" stroke="#fff" stroke-opacity=".1" stroke-width="2"/>',
  },
  /** Over the top edge of a pop-up. */
  ribbon: {
    width: 180,
    height: 72,
    borders: { left: 74, right: 74, top: 30, bottom: 30 },
    body: `<path d="M2 20H50V70H2L16 45Z" fill="#7d1d10" stroke="#4a1008" stroke-width="2"/><path d="M178 20H130V70H178L164 45Z" fill="#7d1d10" stroke="#4a1008" stroke-width="2"/>
<path d="M30 62 50 70V58Z" fill="#3c0d06"/><path d="M150 62 130 70V58Z" fill="#3c0d06"/>
<path d="M30 3H150V62H30Z" fill="url(#main)" stroke="url(#gold)" stroke-width="4"/><path d="M36 10H144" stroke="#fff" stroke-opacity=".25" stroke-width="4"/><path d="M42 55H138" stroke="#ffd98a" stroke-opacity=".5" stroke-width="1.5"/>
<path d="M46 24 55 33 46 42 37 33ZM134 24 143 33 134 42 125 33Z" fill="url(#goldText)" stroke="#7a1c0c" stroke-width="1.5"/>`,
  },
  /** Dims what lies behind a pop-up. */
  shade: { width: 8, height: 8, borders: 2, body: '<rect width="8" height="8" fill="#0a0604" fill-opacity=".72"/>' },
  /** Behind a short line over the scene; fades out to both sides. */
  veil: {
    width: 240,
    height: 12,
    body: '<rect width="240" height="12" fill="url(#veil)"/>',
  },
  bubble: {
    width: 76,
    height: 68,
    borders: { left: 46, right: 18, top: 20, bottom: 32 },
    body: '<path d="M18 2H58Q74 2 74 18V38Q74 54 58 54H40L26 66 28 54H18Q2 54 2 38V18Q2 2 18 2Z" fill="#fffaf0" stroke="#6b3d1c" stroke-width="3" stroke-linejoin="round"/>',
  },
  input: {
    width: 40,
    height: 40,
    borders: 16,
    body:
      rect(1.5, 40, 10, 'fill="#fffaf0" stroke="#8a5a1c" stroke-width="2"') +
      '<path d="M11 4H29" stroke="#8a5a1c" stroke-opacity=".3" stroke-width="3"/>',
  },
  track: {
    width: 32,
    height: 22,
    borders: { left: 12, right: 12, top: 9, bottom: 9 },
    body: '<rect x="1" y="1" width="30" height="20" rx="10" fill="#1b0f08" stroke="#a07a3c" stroke-width="2"/>',
  },
  ...Object.fromEntries(
    Object.entries({ fillGold: 'pay', fillGreen: 'claim', fillBlue: 'second', fillRed: 'main' }).map(
      ([name, paint]) => [
        name,
        {
          width: 28,
          height: 16,
          borders: { left: 9, right: 9, top: 6, bottom: 6 },
          body: `<rect width="28" height="16" rx="8" fill="url(#${paint})"/><rect x="5" y="2.5" width="18" height="4" rx="2" fill="#fff" opacity=".4"/>`,
        },
      ],
    ),
  ),
  thumb: {
    width: 8,
    height: 28,
    borders: { left: 3, right: 3, top: 5, bottom: 5 },
    body: '<rect x="1" y="1" width="6" height="26" rx="3" fill="#c9973f" stroke="#5b3412"/>',
  },
  divider: {
    width: 260,
    height: 14,
    body: '<rect y="6" width="260" height="2" fill="url(#line)"/><path d="M130 1 137 7 130 13 123 7Z" fill="#b07a34"/><path d="M112 4 116 7 112 10 108 7ZM148 4 152 7 148 10 144 7Z" fill="#b07a34" opacity=".7"/>',
  },
  /** Around the chosen cell; 6 wider than the cell on each side. */
  selected: {
    width: 102,
    height: 102,
    borders: 32,
    body:
      rect(3, 102, 17, 'fill="none" stroke="#fff2a8" stroke-width="5"') +
      rect(5.5, 102, 15, 'fill="none" stroke="#d98a1e" stroke-width="1.5"') +
      corners(
        102,
        'M0 26V17Q0 0 17 0H26L20 6H17Q6 6 6 17V20Z',
        'fill="url(#goldText)" stroke="#8a4a10" stroke-width="1"',
      ),
  },
  /** An empty place for an item. */
  slot: {
    width: 90,
    height: 90,
    borders: 26,
    body:
      rect(2, 90, 13, 'fill="#2b1a10" fill-opacity=".55" stroke="#b58b4c" stroke-width="3"') +
      rect(6, 90, 9, 'fill="none" stroke="#000" stroke-opacity=".35" stroke-width="3"'),
  },
};

/** Gradients that only the panels use. */
export const panelPaints = `<linearGradient id="below" x2="0" y2="1"><stop offset="0" stop-color="#000" stop-opacity=".45"/><stop offset="1" stop-color="#000" stop-opacity="0"/></linearGradient>
<linearGradient id="above" x2="0" y2="1"><stop offset="0" stop-color="#000" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".45"/></linearGradient>
<linearGradient id="veil"><stop offset="0" stop-color="#120a05" stop-opacity="0"/><stop offset=".2" stop-color="#120a05" stop-opacity=".78"/><stop offset=".8" stop-color="#120a05" stop-opacity=".78"/><stop offset="1" stop-color="#120a05" stop-opacity="0"/></linearGradient>
<linearGradient id="line"><stop offset="0" stop-color="#b07a34" stop-opacity="0"/><stop offset=".5" stop-color="#b07a34"/><stop offset="1" stop-color="#b07a34" stop-opacity="0"/></linearGradient>`;
