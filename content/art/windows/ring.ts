import { dark } from '../brush/colour';
import { dot, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { gold, lacquer, red, wood } from '../brush/materials';
import { at, list, over, pair, turned } from '../brush/place';
import { box, disc, r1 } from '../brush/shape';
import { windowSheet } from '../make';

// Backgrounds of the prizes in great draws: a wheel with eight fields, or a table with fourteen places along its edge.

const bulb = (x: number, y: number, k: number) => dot(x, y, 5.5, k % 2 ? '#fffbe0' : '#ffd24a', { width: 2 });

const RADIUS = 234;
const HALF = Math.PI / 8;
const field = (k: number) => {
  const [w, h] = [r1(RADIUS * Math.sin(HALF)), r1(RADIUS * Math.cos(HALF))];
  const d = `M0 0L${-w} ${-h}A${RADIUS} ${RADIUS} 0 0 1 ${w} ${-h}Z`;
  return turned(k * 45 + 22.5, solid(d, k % 2 ? '#fff1d0' : '#ffd0a4', { width: 2.6 }));
};
const leg = solid('M-150 180L-214 322H-166L-96 210Z', wood.own, { shade: 6, width: 4 });
const wheel = over(
  pair(0, 0, leg),
  solid(disc(254, 0, 5), dark(red.own), { width: 4 }),
  solid(disc(254), red.own, { width: 4 }),
  solid(disc(RADIUS + 5), gold.own, { width: 3 }),
  list(8, field),
  list(16, (k) => turned(k * 22.5, bulb(0, -246, k))),
  solid(disc(112), gold.own, { width: 4 }),
  solid(disc(102), lacquer.own, { width: 3 }),
  glow(0, -10, 98, '#ffb060', 0.45),
);

/** Size of the table, and the distance of the cloth in its middle from the edges. */
const [WIDTH, HEIGHT] = [560, 456];
const [LEFT, TOP] = [122, 122];
const edge = [
  ...list(10, (k) => [28 + k * 56, 11]),
  ...list(7, (k) => [WIDTH - 11, 60 + k * 56]),
  ...list(10, (k) => [WIDTH - 28 - k * 56, HEIGHT - 11]),
  ...list(7, (k) => [11, HEIGHT - 60 - k * 56]),
];
/** Places of the table's lamps, from its middle. */
export const tableLamps = edge.map(([x, y]) => [x - WIDTH / 2, y - HEIGHT / 2]);
const table = over(
  solid(box(3, 3, WIDTH - 6, HEIGHT - 6, 26), red.own, { shade: 7, width: 4 }),
  solid(box(20, 20, WIDTH - 40, HEIGHT - 40, 16), '#ffd9ac', { width: 3 }),
  solid(box(LEFT, TOP, WIDTH - 2 * LEFT, HEIGHT - 2 * TOP, 14), lacquer.own, { width: 3 }),
  glow(WIDTH / 2, HEIGHT / 2, 130, '#ffb060', 0.4, 84),
  edge.map(([x, y], k) => bulb(x, y, k)),
);

export default [
  windowSheet('ring', {
    wheel: { width: 520, height: 590, body: at(260, 260, wheel) },
    table: { width: WIDTH, height: HEIGHT, body: table },
  }),
];
