/*
 * Builds three finished backgrounds, each composed once when the module loads and then shared as a
 * constant. Every scene starts with its sky and adds layers from far to near, so moving an
 * argument changes what covers what. The stage makes its depth by arithmetic: the four rows of
 * watchers step down 34 units each while their size grows from 0.88 to 1.09, and the floor lines
 * at 600 + k * k * 9 spread from 600, 609 and 636 down to 1176. The hall and the mountain put
 * their light behind the spot where a figure stands.
 */
import { GOLD, INK } from '../brush/colour';
import { dot, flat, line, oval, pen, rod, solid } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, each, pair, quiet, spots, times } from '../brush/place';
import { column } from '../buildings/halls';
import { block } from '../buildings/walls';
import { cloud, starlight } from '../land/sky';
import { fireBowl } from '../things/village';
import { greatDrum, hungLantern, longBanner, signs } from '../things/yard';
import { disk, ridge } from '../vista';
import { watchers } from './arena';
import { heaven, scene } from './scene';

// Places where players of all game servers meet: a stage at dusk, the hall of the final, and the mountain by night.

const curtain = solid('M-40 -110H78Q96 120 60 330Q44 520 66 700V1260H-40Z', '#a02a3a', {
  on: line('M8 -110Q20 200 4 700M40 -110Q54 180 30 660', '#7a1c2c', 7) + line('M-12 -110V900', '#c9485a', 5),
});
/**
 * Only x is a parameter, so both torches share one height: the pole runs from y 806 down to 926
 * and the glow is centred at 782. The glow comes before the bowl in the list, which keeps the bowl
 * in front of its own light instead of washed out by it. The stage calls this for 58 and 582, each
 * 262 from the middle line at 320, so a new position for one torch needs the mirrored value for
 * the other. Both calls stand last in the scene, in front of the floor and the curtains.
 */
const torch = (x: number) =>
  at(x, 806, [rod('M0 0V120', '#8a5a34', 9), glow(0, -24, 90, '#ffa83a', 0.7), at(0, 0, fireBowl(), 1.6)]);

/** The round stage on which the drawn opponent appears. */
export const stageGround = scene(
  heaven('#3a2a6a', '#a04a7a', '#f59a5a', '#ffc878'),
  disk(320, 250, 70, '#ffe9b0'),
  quiet('#5a2a50', ridge(420, '#7a4a86', [120, 150], [330, 90], [540, 170])),
  quiet(
    '#4a1f3a',
    each([0, 1, 2, 3], (row) => [
      solid(`M-20 ${372 + row * 34}H660V${412 + row * 34}H-20Z`, row % 2 ? '#8a3a4a' : '#9a4656', { width: 2 }),
      watchers(61 + row, 366 + row * 34, 0.88 + row * 0.07),
    ]),
    solid('M-20 506H660V560H-20Z', '#7a3040', {
      on: line('M-20 520H660', '#c9785a', 5) + times(14, (k) => at(24 + k * 46, 540, dot(0, 0, 5, GOLD, { width: 2 }))),
    }),
  ),
  quiet(
    '#6a3a3a',
    solid('M-20 558H660V1260H-20Z', '#d99a6a', {
      on: line(
        times(9, (k) => `M-20 ${600 + k * k * 9}H660`),
        '#b87a50',
        3,
      ),
    }),
  ),
  rays(320, 560, 520, '#ffe2a0', 0.55, 18),
  at(320, 742, [
    oval(6, 66, 236, 58, INK, 'opacity=".25"'),
    block(
      222,
      60,
      46,
      '#a8683c',
      '#f4dcae',
      oval(0, 0, 176, 45, 'none', 'stroke="#d9a865" stroke-width="6"') + oval(0, 0, 120, 30, '#ffeec4'),
    ),
  ]),
  at(320, 0, pair(320, 0, curtain)),
  at(320, 118, pair(196, 0, at(0, 0, longBanner('#c8341f', { sign: signs.sun }), 1.2))),
  torch(58),
  torch(582),
);

/** The hall of the final, with a beam of light for the champion. */
export const hallGround = scene(
  heaven('#140a2a', '#2a1650', '#3d1d5c', '#2a1240', '#180a2c'),
  starlight(21, 40, 420),
  quiet(
    '#1a0c30',
    each([-304, -232, 232, 304], (x) => column(320 + x, 30, -110, 1010, Math.abs(x) > 280 ? '#4a2468' : '#3a1c56')),
  ),
  flat('M268 -110H372L470 470H170Z', '#ffe9a8', 0, 'opacity=".22"'),
  flat('M290 -110H350L420 470H220Z', '#fff3cc', 0, 'opacity=".28"'),
  rays(320, 360, 330, '#ffd86a', 0.5, 16),
  glow(320, 440, 190, '#ffcf6a', 0.75, 70),
  at(320, 446, [
    oval(2, 30, 66, 22, INK, 'opacity=".3"'),
    // The ways of the winners pass on both sides.
    block(62, 17, 16, '#c98a2c', '#ffe08a', oval(0, 0, 44, 11, 'none', 'stroke="#fff6cc" stroke-width="4"')),
  ]),
  glow(320, 800, 130, '#ffb05a', 0.35),
  at(320, 800, greatDrum(), 0.94),
  each([250, 390], (x) => [glow(x, -10, 60, '#ffb04a', 0.5), at(x, -54, hungLantern(), 0.7)]),
);

/** The mountain by night, with seats for the best players. */
export const moonGround = scene(
  heaven('#0d1a42', '#1d3370', '#31538f', '#3f6a9f'),
  starlight(33, 70, 560),
  // The light behind the player on the first seat.
  disk(320, 262, 122, '#ffe9b4'),
  spots('120 330 62, 540 300 74', (x, y, size) => at(x, y, cloud(4, size, { color: '#5f7fb8', shade: '#3f5c94' }))),
  quiet('#1c2f5e', ridge(760, '#3a5a94', [90, 380, 150], [300, 250, 130], [560, 330, 170])),
  quiet('#15244c', ridge(940, '#2c4578', [30, 300, 170], [620, 320, 180], [330, 170, 200])),
  flat('M-20 930Q160 880 330 920T660 900V1260H-20Z', '#1c2f5a'),
  each(
    [
      [70, 926, 0.6],
      [574, 910, 0.7],
    ] as const,
    ([x, y, size]) => [
      glow(x, y - 60 * size, 80 * size, '#ffc46a', 0.6),
      at(x, y, [rod('M0 0V-70', '#5a4630', 7), `<circle cy="-78" r="11" fill="#ffd86a" ${pen(3)}/>`], size),
    ],
  ),
);
