import { dark, light } from '../brush/colour';
import { dot, fill, line, rect, solid } from '../brush/ink';
import { band, HEIGHT, WIDTH } from '../brush/light';
import { gold, red, violet } from '../brush/materials';
import { at, list, over, turned } from '../brush/place';
import { r1 } from '../brush/shape';
import { ground, windowSheet } from '../make';
import { palm } from '../plants/trees';
import { clam, coral, seashell, starfish } from '../things/shore';
import { chest } from '../things/vessels';

// The summer beach: five strips of sand in shallow water, where guests run; and the wheel that stands on it.

/** The first strip, and from one to the next. The picture begins 100 above the stage. */
const [FIRST, BAND] = [275, 134];

const edge = (y: number, k: number): string =>
  `M-4 ${y}${list(8, (i) => `q40 ${(i + k) % 2 ? 14 : -10} 81 0`).join('')}`;
const strip = (k: number) => {
  const y = FIRST + k * BAND;
  return over(
    fill(`${edge(y - 4, k)}V${y + 108}H-4Z`, '#ffffff', 0.75),
    fill(`${edge(y + 6, k)}V${y + 104}H-4Z`, '#f6dca0'),
    fill(`${edge(y + 82, k + 1)}V${y + 104}H-4Z`, '#e6c07a'),
    list(5, (i) => line(`M${40 + i * 130 + k * 17} ${y + 40 + (i % 3) * 14}h26`, '#e6c07a', 4)),
  );
};

const finds = [seashell(), starfish(), coral(), clam()];

const beach = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#4ab8dc', '#5fcce4', '#5fcce4', '#3fa8cc'),
  list(14, (k) => line(`M${(k * 97) % 600} ${130 + ((k * 61) % 120)}q16 -9 32 0`, '#ffffff', 4, 'opacity=".5"')),
  list(5, strip),
  [
    [60, 338],
    [580, 470],
    [40, 612],
    [596, 742],
    [70, 878],
    [430, 880],
  ].map(([x, y], k) => at(x, y, finds[k % finds.length], 0.3)),
  at(604, 330, palm(0, 0, 0.8, false)),
  rect(0, 960, WIDTH, HEIGHT - 960, 0, '#3fa8cc'),
)}</svg>`;

/** Ten fields; the prizes lie above them. */
const RADIUS = 244;
const field = (k: number) => {
  const a = Math.PI / 10;
  const [w, h] = [r1(RADIUS * Math.sin(a)), r1(RADIUS * Math.cos(a))];
  const color = k % 2 ? '#fff3d5' : '#8fdce8';
  return turned(k * 36, solid(`M0 0L${-w} ${-h}A${RADIUS} ${RADIUS} 0 0 1 ${w} ${-h}Z`, color, { width: 2.6 }));
};
const wheel = at(260, 260, [
  dot(0, 4, 256, dark('#e06a2c'), { width: 4 }),
  dot(0, 0, 256, '#f0863c', { width: 4 }),
  list(10, field),
  list(20, (k) => turned(k * 18, dot(0, -250, 5, k % 2 ? '#fffbe0' : '#ffd24a', { width: 2 }))),
]);

const pointer = at(60, 130, [
  solid('M-20 0L0 -124L20 0Z', red.own, { shade: 5, width: 3.6 }),
  solid('M36 0A36 36 0 1 1 -36 0A36 36 0 1 1 36 0Z', gold.own, { shade: 5, width: 3.6 }),
  dot(0, 0, 20, light(red.own, 0.2), { width: 3 }),
]);

export default [
  windowSheet(
    'beach',
    {
      chest: { width: 90, height: 90, body: at(45, 48, chest()) },
      great: { width: 90, height: 90, body: at(45, 48, chest(violet)) },
      wheel: { width: 520, height: 520, body: wheel },
      pointer: { width: 120, height: 190, body: pointer },
    },
    '255',
  ),
  ground('255_bg_jpg', beach, { groups: ['255'] }),
];
