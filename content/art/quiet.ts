import { INK } from './brush/colour';
import { filters } from './brush/document';
import { line, oval, pen, rect } from './brush/ink';
import { write } from './brush/lettering';
import { band, WIDTH } from './brush/light';
import { at, over, quiet, spots } from './brush/place';
import { gate, masonry } from './buildings/gates';
import { house, pagoda, tiled } from './buildings/halls';
import { palace } from './buildings/town';
import { picture } from './kit/pictures';
import { land } from './land/ground';
import { cloud, cloudBank, pillar } from './land/sky';
import { tuft } from './plants/grass';
import { bush } from './plants/herbs';
import { blossom, tree, willow } from './plants/trees';
import { crane, sleepingFox, standingCrane } from './things/animals';
import { lamp } from './things/village';
import { disk, pavement, ridge } from './vista';

// Where nothing is, or nothing yet: pictures for the upper part of a panel, 600 by 520.

export const SIZE: [width: number, height: number] = [600, 520];
/** Black at both ends, across or down. */
const edges = (id: string, turn: string) =>
  `<linearGradient id="${id}" ${turn}><stop/><stop offset=".07" stop-opacity="0"/><stop offset=".93" stop-opacity="0"/><stop offset="1"/></linearGradient>`;
/** Its edges fade into the paper. */
const scene = (...body: Parameters<typeof over>) => {
  const place = 'x="20" y="120" width="600" height="520"';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE[0]}" height="${SIZE[1]}" viewBox="20 120 ${SIZE.join(' ')}"><defs>${filters}${edges('across', '')}${edges('down', 'x2="0" y2="1"')}
<mask id="faded" maskUnits="userSpaceOnUse" ${place}><rect ${place} fill="#fff"/><rect ${place} fill="url(#across)"/><rect ${place} fill="url(#down)"/></mask></defs>
<g mask="url(#faded)">${over(...body)}</g></svg>`;
};

/** Nobody needs anything, and the fox sleeps. */
export const empty = scene(
  band(0, 640, '#4a5fa0', '#a88ac8', '#ffd0b0', '#ffd0b0'),
  disk(250, 220, 40),
  at(480, 220, cloud(4, 80, { color: '#f0e0f0', shade: '#b9a0c8' })),
  ridge(520, '#7a78b0', [120, 130], [330, 170], [540, 140]),
  land([512, 504, 510, 516], 660, '#8fb87a', '#5a7a5a'),
  at(150, 556, tree('#f2a0b0'), 1.8),
  oval(336, 596, 94, 15, INK, 'opacity=".22"'),
  at(336, 556, sleepingFox, 2),
  write('z', 306, 474, 26),
  write('z', 328, 446, 36),
  at(560, 600, tuft('#5d8a50'), 1.2),
  at(470, 612, tuft('#5d8a50')),
);

const chains = 'M226 470 Q320 540 414 470 M226 540 Q320 470 414 540';

/** The gate is still in chains. */
export const locked = scene(
  band(0, 640, '#6a8fb0', '#c0d4d8', '#f2e8d0', '#f2e8d0'),
  ridge(500, '#a9bcc4', [100, 200], [320, 260], [560, 210]),
  rect(0, 484, WIDTH, 90, 0, '#b9a58c', pen(3)),
  masonry(0, 484, WIDTH, 90, '#b9a58c'),
  at(320, 572, gate(150, 146, { ...tiled('#55677a'), stone: '#cdb99c' }, { bays: 5 }), 1.14),
  pavement(570, 660, '#cbb894'),
  line(chains, INK, 16),
  line(chains, '#b9b4ac', 9, 'stroke-dasharray="14 8"'),
  picture('lock', 320, 506, 120),
);

/** At the foot of a paper that has more room than rows. */
export const PRINT: [width: number, height: number] = [594, 480];
const [width, height] = PRINT;
const clouds = { color: '#fffaf0', shade: '#dccfae' };
const BIRD = '#8a7a6a';

const town = over(
  disk(426, 128, 44, '#f4a06a'),
  spots('58 56 210 3, 178 44 160 5, 498 62 236 7, 376 40 130 8', (x, half, high, seed) =>
    at(x, 334, pillar(seed, half, high, '#a8bfb8', '#f4ecd6')),
  ),
  at(122, 120, cloud(4, 76, clouds)),
  at(332, 176, cloud(6, 52, clouds)),
  at(252, 92, crane(BIRD), 0.62),
  at(308, 62, crane(BIRD), 0.44),
  cloudBank(5, width, 326, 40, '#f7efd9', '#e2d5b4'),
  at(296, 376, palace, 0.92),
  at(98, 370, pagoda(30, 4, tiled('#7f9a94')), 0.9),
  at(524, 376, pagoda(26, 3, tiled('#7f9a94')), 0.9),
  land([376, 364, 368, 378], height, '#c3cf94', '#9aa870'),
  spots('178 388 #b0765a, 420 390 #6f8a94, 464 402 #b0765a, 38 402 #6f8a94', (x, y, roof) =>
    at(x, y, house(roof), 0.9),
  ),
  spots('228 406 .8, 374 402 .62, 136 420 .66', (x, y, size) => at(x, y, blossom(), size)),
  at(564, 428, willow()),
  at(78, 434, tree(), 0.9),
  oval(332, 444, 130, 20, '#a9cfd0'),
  at(410, 454, standingCrane(), 0.5),
  at(270, 448, standingCrane(), 0.36),
  spots('182 450, 484 452', (x, y) => at(x, y, lamp, 0.9)),
  spots('28 458 1.1, 228 468 .8, 524 466 1', (x, y, size) => at(x, y, bush('#a3b878'), size)),
  spots('122 466 1, 332 474 .9, 454 472 1', (x, y, size) => at(x, y, tuft('#8fa460'), size)),
);

/** A town far away, printed in the paper's own tones: it fades out on all sides, and any upper part of it can be covered. */
export const print = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${filters}
<linearGradient id="above" x2="0" y2="1"><stop stop-color="#fff" stop-opacity="0"/><stop offset=".5" stop-color="#fff"/><stop offset=".92" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
<linearGradient id="beside"><stop/><stop offset=".09" stop-opacity="0"/><stop offset=".91" stop-opacity="0"/><stop offset="1"/></linearGradient>
<mask id="faded"><rect width="${width}" height="${height}" fill="url(#above)"/><rect width="${width}" height="${height}" fill="url(#beside)"/></mask>
<filter id="tones" color-interpolation-filters="sRGB" filterUnits="userSpaceOnUse" x="0" y="0" width="${width}" height="${height}"><feColorMatrix values=".46 .2 .06 0 .27 .14 .46 .06 0 .24 .12 .18 .34 0 .17 0 0 0 1 0"/></filter>
</defs><g mask="url(#faded)"><g filter="url(#tones)">${quiet('#7a5a40', town)}</g></g></svg>`;
