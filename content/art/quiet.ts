import { GOLD, INK } from './brush/colour';
import { filters } from './brush/document';
import { inside, line, oval, pen, rect } from './brush/ink';
import { write } from './brush/lettering';
import { band, WIDTH } from './brush/light';
import { at, type over } from './brush/place';
import { box } from './brush/shape';
import { gate, masonry } from './buildings/gates';
import { tiled } from './buildings/halls';
import { picture } from './kit/pictures';
import { land } from './land/ground';
import { cloud } from './land/sky';
import { tuft } from './plants/grass';
import { tree } from './plants/trees';
import { sleepingFox } from './things/animals';
import { disk, pavement, ridge } from './vista';

// Where nothing is, or nothing yet: pictures for the upper part of a panel, 600 by 520.

export const SIZE: [width: number, height: number] = [600, 520];
/** A picture in a frame of its own. */
const scene = (...body: Parameters<typeof over>) => {
  const [x, y, width, height] = [24, 154, SIZE[0] - 8, SIZE[1] - 8];
  const rim = (inset: number, edge: string) =>
    rect(x + inset, y + inset, width - 2 * inset, height - 2 * inset, 16 - inset, 'none', edge);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE[0]}" height="${SIZE[1]}" viewBox="20 150 ${SIZE.join(' ')}"><defs>${filters}</defs>${inside(box(x, y, width, height, 16), ...body)}${rim(0, pen(6))}${rim(5, pen(3, GOLD))}</svg>`;
};

/** Nobody needs anything, and the fox sleeps. */
export const empty = scene(
  band(0, 640, '#4a5fa0', '#a88ac8', '#ffd0b0', '#ffd0b0'),
  disk(250, 220, 40),
  at(480, 220, cloud(4, 80, { color: '#f0e0f0', shade: '#b9a0c8' })),
  ridge(520, '#7a78b0', [120, 130], [330, 170], [540, 140]),
  land([512, 504, 510, 516], 680, '#8fb87a', '#5a7a5a'),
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
  pavement(570, 680, '#cbb894'),
  line(chains, INK, 16),
  line(chains, '#b9b4ac', 9, 'stroke-dasharray="14 8"'),
  picture('lock', 320, 506, 120),
);
