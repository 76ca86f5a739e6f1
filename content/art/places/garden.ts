import { INK } from '../brush/colour';
import { flat, line, oval, pen, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { at, each, pair, quiet, times } from '../brush/place';
import { even } from '../brush/shape';
import { roof, tiled } from '../buildings/halls';
import { block, door, lattice, wall } from '../buildings/walls';
import { pillar, puff } from '../land/sky';
import { pond } from '../land/water';
import { grove } from '../plants/bamboo';
import { bush, flowers, gourd, greenery, hanging } from '../plants/herbs';
import { smallJar, smallLantern } from '../things/village';
import { meadow, PAVING } from './city';
import { heaven, scene } from './scene';

/** A table of stone with a pot and two cups. */
const tea =
  pair(52, 10, block(17, 7, 16, '#b4aa9c')) +
  block(36, 13, 24, '#b4aa9c', '#d9d0c0') +
  solid(even(-24, '5 -24 5 -21 5 -19', '16 -18 16 -2 9 0', '4 1 2 1 0 1'), '#4f9a8a', { width: 2.5 }) +
  line('M13 -12Q22 -12 22 -19', INK, 4) +
  each([-22, 24], (x) => solid(`M${x - 5} -6H${x + 5}L${x + 3} 1H${x - 3}Z`, '#fff6e4', { width: 2 }));

/** The ground under the four beds. */
export const gardenGround = scene(
  heaven('#6fc4ea', '#b8e6f2', '#fdf3d4', '#fdf3d4'),
  glow(130, 180, 220, '#fffbe0', 0.9),
  at(470, 190, puff, 0.9),
  at(250, 150, puff, 0.5),
  at(90, 400, pillar(21, 80, 190, '#9ccfd0', '#f0f8e0')),
  at(560, 400, pillar(22, 90, 220, '#9ccfd0', '#f0f8e0')),
  at(330, 400, pillar(23, 70, 170, '#aed8d8', '#f0f8e0')),
  // A white wall with a round gate at the end of the garden.
  quiet(
    '#5a6a4c',
    at(120, 352, greenery.pink, 0.9),
    at(30, 356, greenery.leafy, 0.9),
    at(610, 356, greenery.leafy, 0.9),
    at(520, 352, greenery.young, 0.8),
  ),
  quiet(
    '#6a5a4a',
    solid('M-10 400V330H650V400Z', '#fbf0dc', { on: flat('M-10 384H650V402H-10Z', '#d9c4a0') }),
    at(
      320,
      332,
      times(23, (k) => solid(`M${-345 + k * 30} 0q15 -14 30 0v6h-30Z`, '#5f8a7a', { width: 2 })),
    ),
  ),
  `<circle cx="560" cy="366" r="24" fill="#b8dc8a" ${pen(4, '#8a6a4a')}/>`,
  quiet(
    '#4a6a34',
    `<clipPath id="moongate"><circle cx="560" cy="366" r="22"/></clipPath><g clip-path="url(#moongate)">${at(562, 392, greenery.pink, 0.4)}</g>`,
  ),
  quiet(
    '#4a7a34',
    solid('M-20 398H660V1260H-20Z', '#a9d66c', {
      on:
        meadow(24, [0, 410, 640, 1160]) +
        flat('M286 398H354L384 1180H256Z', PAVING) +
        line(
          times(22, (k) => `M${283 - k * 1.3} ${418 + k * 34}H${357 + k * 1.3}`),
          '#d6c294',
          3,
        ) +
        flat('M40 572H600V594H40Z', PAVING),
    }),
  ),
  at(
    320,
    402,
    [
      wall(
        92,
        46,
        '#f6e6c4',
        5,
        (k, w) => (k === 2 ? door(w, 36, '#6a8a3a') : lattice(w - 6, 26, '#fff0b0', '#6a4a24')),
        '#8a5a34',
      ),
      at(0, -45, roof(122, 84, 44, tiled('#4f9a4a', '#e8dc8a'))),
      pair(96, -34, smallLantern('#f2a83a')),
    ],
    1.05,
  ),
  at(196, 408, gourd(), 0.62),
  at(444, 408, gourd('#8fc04a'), 0.62),
  quiet('#3f5f34', at(40, 470, grove(), 0.8), at(606, 470, grove(), 0.8)),
  at(60, 610, [
    solid('M-24 0Q-30 -34 -18 -40H18Q30 -34 24 0Q0 10 -24 0Z', '#b8804a', {
      on: line('M-26 -28Q0 -20 26 -28M-24 -10Q0 0 24 -10', '#7a5030', 4),
    }),
    oval(0, -39, 17, 5, '#7fd4ea', pen(2.5)),
  ]),
  at(586, 606, smallJar, 0.9),
  at(604, 616, smallJar, 0.8),
  at(96, 808, pond(76)),
  at(552, 812, tea, 1.05),
  quiet(
    '#3f6a2c',
    at(22, 752, bush(), 0.9),
    at(186, 836, bush(), 0.8),
    at(196, 778, flowers('#ffb0c4'), 0.9),
    at(626, 842, bush(), 1.1),
    at(456, 800, flowers('#fff0a0')),
    at(64, 930, bush(), 1.3),
    at(584, 960, bush(), 1.4),
    at(180, 990, flowers('#fff0a0'), 1.2),
    at(470, 900, flowers('#ffb0c4'), 1.1),
  ),
  quiet('#7a3a50', at(-8, 96, hanging('#8fc45a', '#ffb0c8'), 1.15)),
);
