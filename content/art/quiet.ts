import type { Picture } from '../../tools/pack/sheet';
import { cup, teapot, teaTable } from './banners/propsDaily';
import { GOLD, INK } from './brush/colour';
import { cel, dot, fill, line, oval, pen, rect } from './brush/ink';
import { write } from './brush/lettering';
import { band, glow, WIDTH } from './brush/light';
import { orange, teal } from './brush/materials';
import { at, over } from './brush/place';
import { cloud } from './land/sky';
import { tuft } from './plants/grass';
import { tree } from './plants/trees';
import { panda, sleepingFox } from './things/animals';
import { bundle, crate } from './things/vessels';
import { ridge } from './vista';

// Pictures for panels without content. On high panels the sky stretches, and the words stand in front of it.

const SIZE = { width: 600, height: 520 };
/** The part of the picture that can stretch, as it has nothing but sky. */
const SKY = { top: 130, bottom: 350 };

/** A picture in a frame, which covers the picture's corners. */
const scene = (...body: Parameters<typeof over>): Picture => {
  const [width, height] = [SIZE.width - 8, SIZE.height - 8];
  const rim = (inset: number, edge: string) =>
    rect(4 + inset, 4 + inset, width - 2 * inset, height - 2 * inset, 12 - inset, 'none', edge);
  const view = `<svg x="4" y="4" width="${width}" height="${height}" viewBox="24 154 ${width} ${height}">${over(body)}</svg>`;
  return { ...SIZE, borders: { left: 40, right: 40, ...SKY }, body: over(view, rim(0, pen(6)), rim(5, pen(3, GOLD))) };
};

const MEADOW = `M0 512Q160 498 320 510T${WIDTH} 514`;

/** A floating lantern. Pages hang some of them into the sky. */
export const skyLantern: Picture = {
  width: 96,
  height: 96,
  body: at(48, 48, [
    glow(0, 0, 46, '#ffd28a', 0.75),
    cel('M-17 18Q-24 -20 0 -23Q24 -20 17 18Z', orange, 4, 3),
    fill('M-9 18Q0 -4 9 18Z', '#fff3b0'),
  ]),
};

const evening = (moon: number, ...body: Parameters<typeof over>) =>
  scene(
    band(0, 640, '#3f4f94', '#9a7ec4', '#ffc8a8', '#ffd0b0'),
    glow(moon, 212, 84, '#fff6d8', 0.7),
    dot(moon, 212, 42, '#fff6d8', { width: 0 }),
    at(moon > 320 ? 130 : 490, 226, cloud(4, 96, { color: '#f0e0f0', shade: '#b9a0c8' })),
    ridge(520, '#7a78b0', [120, 130], [330, 170], [540, 140]),
    fill(`${MEADOW}V680H0Z`, '#8fb87a'),
    line(MEADOW, '#5a7a5a', 3),
    ...body,
    at(560, 600, tuft('#5d8a50'), 1.2),
    at(470, 612, tuft('#5d8a50')),
  );
const sleeps = (x: number, y: number) => write('z', x, y, 26) + write('z', x + 22, y - 28, 36);

/** The picture for empty lists: a sleeping fox. */
export const empty = evening(
  250,
  at(150, 556, tree('#f2a0b0'), 1.8),
  oval(336, 596, 94, 15, INK, 'opacity=".22"'),
  at(336, 556, sleepingFox, 2),
  sleeps(306, 474),
);

/** No friends: the tea is ready, and the panda waits for guests. */
export const noGuests = evening(
  170,
  at(110, 560, tree('#8fc47a'), 1.7),
  oval(300, 612, 130, 16, INK, 'opacity=".22"'),
  at(250, 590, panda(), 1.5),
  at(440, 592, teaTable, 0.82),
  at(420, 562, teapot, 0.8),
  at(488, 566, cup, 0.9),
  at(370, 566, cup, 0.9),
);

/** No items: the box is empty. */
export const noGoods = evening(
  330,
  at(520, 552, tree('#e89ab0'), 1.6),
  oval(250, 608, 120, 15, INK, 'opacity=".22"'),
  at(230, 572, crate(), 1.5),
  at(230, 520, sleepingFox, 1.5),
  at(370, 586, bundle(teal), 0.9),
  sleeps(206, 462),
);
