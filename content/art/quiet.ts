import type { Picture } from '../../tools/pack/sheet';
import { GOLD, INK } from './brush/colour';
import { dot, fill, line, oval, pen, rect } from './brush/ink';
import { write } from './brush/lettering';
import { band, glow, WIDTH } from './brush/light';
import { at, over } from './brush/place';
import { gate, masonry } from './buildings/gates';
import { tiled } from './buildings/halls';
import { picture } from './kit/pictures';
import { cloud } from './land/sky';
import { tuft } from './plants/grass';
import { tree } from './plants/trees';
import { sleepingFox } from './things/animals';
import { pavement, ridge } from './vista';

// Pictures for panels where nothing is, or nothing yet. On a high panel the sky grows, and the words stand there.

const SIZE = { width: 600, height: 520 };
/** The part of the picture that is nothing but sky. */
const SKY = { top: 130, bottom: 350 };

/** A picture in a frame of its own, which covers its corners. */
const scene = (...body: Parameters<typeof over>): Picture => {
  const [width, height] = [SIZE.width - 8, SIZE.height - 8];
  const rim = (inset: number, edge: string) =>
    rect(4 + inset, 4 + inset, width - 2 * inset, height - 2 * inset, 12 - inset, 'none', edge);
  const view = `<svg x="4" y="4" width="${width}" height="${height}" viewBox="24 154 ${width} ${height}">${over(body)}</svg>`;
  return { ...SIZE, borders: { left: 40, right: 40, ...SKY }, body: over(view, rim(0, pen(6)), rim(5, pen(3, GOLD))) };
};

const MEADOW = `M0 512Q160 498 320 510T${WIDTH} 514`;

/** The picture for empty lists: nobody needs anything, and the fox sleeps. */
export const empty = scene(
  band(0, 640, '#4a5fa0', '#a88ac8', '#ffd0b0', '#ffd0b0'),
  glow(250, 210, 62, '#fff6d8', 0.7),
  dot(250, 210, 36, '#fff6d8', { width: 0 }),
  at(480, 220, cloud(4, 80, { color: '#f0e0f0', shade: '#b9a0c8' })),
  ridge(520, '#7a78b0', [120, 130], [330, 170], [540, 140]),
  fill(`${MEADOW}V680H0Z`, '#8fb87a'),
  line(MEADOW, '#5a7a5a', 3),
  at(150, 556, tree('#f2a0b0'), 1.8),
  oval(336, 596, 94, 15, INK, 'opacity=".22"'),
  at(336, 556, sleepingFox, 2),
  write('z', 306, 474, 26),
  write('z', 328, 446, 36),
  at(560, 600, tuft('#5d8a50'), 1.2),
  at(470, 612, tuft('#5d8a50')),
);

/** Across the gate, whose threshold is 0. */
const chains = 'M-82 -90 Q0 -28 82 -90 M-82 -28 Q0 -90 82 -28';

/** The gate is still in chains. */
export const locked = scene(
  band(0, 640, '#3f6690', '#6f9cb8', '#d8d8c8', '#f2e8d0'),
  ridge(500, '#a9bcc4', [100, 130], [320, 160], [560, 140]),
  rect(0, 510, WIDTH, 66, 0, '#b9a58c', pen(3)),
  masonry(0, 510, WIDTH, 66, '#b9a58c'),
  pavement(570, 680, '#cbb894'),
  at(
    320,
    588,
    [
      gate(150, 146, { ...tiled('#55677a'), stone: '#cdb99c' }, { bays: 5 }),
      line(chains, INK, 14),
      line(chains, '#b9b4ac', 8, 'stroke-dasharray="12 7"'),
      picture('lock', 0, -58, 105),
    ],
    0.72,
  ),
);
