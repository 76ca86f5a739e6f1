import { assign } from '../../engine/assign';
import type { Box } from '../../engine/box';

/**
 * The area that a figure covers, and the parts of it that others should not hide. All places are relative to its feet.
 */
export interface Shape {
  /** The figure's face and bars. */
  seen: Box[];
  /** Left and right edge of each strip of its height, from the feet up. */
  strips: [left: number, right: number][];
  /** The figure's outermost edges. */
  left: number;
  right: number;
}

interface StandingFigure {
  x: number;
  y: number;
  shape: Shape;
}

const STRIP_HEIGHT = 12;
/** Cost of each square pixel of a face or a bar that is hidden. */
const COST_OF_FACE = 1;
/** Cost of each square pixel of a body that is hidden. */
const COST_OF_BODY = 0.25;
/** Cost of standing away from the intended place, for the square of the distance. */
const COST_OF_WAY = 0.02;
/** Pixels of the steps that a fighter tries, and how often each fighter may take one. */
const STRIDES = [4, 8, 16, 32, 64, 96];
const TURNS = 12;
const ways = [-1, 0, 1].flatMap((x) => [-1, 0, 1].map((y) => [x, y])).filter(([x, y]) => x || y);
const steps = STRIDES.flatMap((far) => ways.map(([x, y]) => [far * x, far * y]));
/** Pixels around the eyes and the mouth that belong to the face. */
const CHEEK_WIDTH = 14;

/** Makes the shape of a figure from points all over it. */
export function shapeOf(points: [x: number, y: number, isFace: boolean][], bars?: Box): Shape {
  const strips: Shape['strips'] = [];
  let face: Box = [Infinity, Infinity, -Infinity, -Infinity];
  const widen = (x: number, y: number) => {
    const k = Math.max(0, Math.floor(-y / STRIP_HEIGHT));
    for (let below = strips.length; below <= k; below++) strips.push([x, x]);
    strips[k] = [Math.min(strips[k][0], x), Math.max(strips[k][1], x)];
  };
  for (const [x, y, isFace] of points) {
    widen(x, y);
    if (isFace) enclose(face, x, y);
  }
  face = [face[0] - CHEEK_WIDTH, face[1] - CHEEK_WIDTH, face[2] + CHEEK_WIDTH, face[3] + CHEEK_WIDTH];
  if (bars) for (const x of [bars[0], bars[2]]) for (const y of [bars[1], bars[3]]) widen(x, y);
  const [left, right] = [Math.min(...strips.map(([from]) => from)), Math.max(...strips.map(([, to]) => to))];
  return { seen: bars ? [face, bars] : [face], strips, left, right };
}

function enclose(box: Box, x: number, y: number): void {
  box[0] = Math.min(box[0], x);
  box[1] = Math.min(box[1], y);
  box[2] = Math.max(box[2], x);
  box[3] = Math.max(box[3], y);
}

/** How many square pixels of a box are hidden by a figure that stands `x` and `y` away. */
function hiddenBy({ strips }: Shape, [left, top, right, bottom]: Box, x: number, y: number): number {
  let area = 0;
  const last = Math.min(strips.length - 1, Math.floor((y - top) / STRIP_HEIGHT));
  for (let k = Math.max(0, Math.floor((y - bottom) / STRIP_HEIGHT)); k <= last; k++) {
    const [from, to] = strips[k];
    const high = Math.min(bottom, y - k * STRIP_HEIGHT) - Math.max(top, y - (k + 1) * STRIP_HEIGHT);
    area += Math.max(0, Math.min(right, x + to) - Math.max(left, x + from)) * Math.max(0, high);
  }
  return area;
}

/** The part of a fighter's face, or of one of the bars, that is hidden by others in front. */
export function hiddenPart(one: StandingFigure, others: StandingFigure[], of = 0): number {
  const box = one.shape.seen[of];
  const area = (box[2] - box[0]) * (box[3] - box[1]);
  const hidden = others.map((other) =>
    other !== one && other.y > one.y ? hiddenBy(other.shape, box, other.x - one.x, other.y - one.y) : 0,
  );
  return hidden.reduce((sum, part) => sum + part, 0) / area;
}

/** Cost of two places: how much the fighter in front hides of the one behind. */
function crowding(a: StandingFigure, b: StandingFigure): number {
  const [behind, front] = a.y < b.y ? [a, b] : [b, a];
  const [x, y] = [front.x - behind.x, front.y - behind.y];
  if (x + front.shape.left > behind.shape.right || x + front.shape.right < behind.shape.left) return 0;
  let cost = 0;
  for (const box of behind.shape.seen) cost += COST_OF_FACE * hiddenBy(front.shape, box, x, y);
  for (const [k, [left, right]] of behind.shape.strips.entries()) {
    const strip = front.shape.strips[Math.round(k + y / STRIP_HEIGHT)];
    if (strip)
      cost += COST_OF_BODY * STRIP_HEIGHT * Math.max(0, Math.min(right, x + strip[1]) - Math.max(left, x + strip[0]));
  }
  return cost;
}

/**
 * Moves newcomers away from their places until nobody hides another's face or bars, as far as the floor has room.
 * `others` stay where they are.
 */
export function makeRoom<Unit extends StandingFigure>(
  newcomers: Unit[],
  others: StandingFigure[],
  floorOf: (unit: Unit) => Box,
) {
  const all = [...newcomers, ...others];
  const floors = newcomers.map((unit) => within(floorOf(unit), unit.shape));
  for (const [k, unit] of newcomers.entries()) {
    const [left, top, right, bottom] = floors[k];
    unit.x = Math.max(left, Math.min(right, unit.x));
    unit.y = Math.max(top, Math.min(bottom, unit.y));
  }
  const homes = newcomers.map(({ x, y }) => ({ x, y }));
  for (let turn = 0; turn < TURNS; turn++) {
    const moved = newcomers.map((unit, k) => step(unit, homes[k], all, floors[k]));
    if (!moved.includes(true)) break;
  }
}

/** The part of the floor on which the whole figure stays between the sides. */
const within = ([left, top, right, bottom]: Box, shape: Shape): Box => [
  Math.ceil(left - shape.left),
  top,
  Math.floor(right - shape.right),
  bottom,
];

function step(unit: StandingFigure, home: { x: number; y: number }, all: StandingFigure[], floor: Box): boolean {
  const { x, y } = unit;
  /** Cost of a place. The count stops at `most`, as a place that costs more isn't taken. */
  const costAt = (toX: number, toY: number, most = Infinity): number => {
    assign(unit, { x: toX, y: toY });
    let cost = COST_OF_WAY * ((toX - home.x) ** 2 + (toY - home.y) ** 2);
    for (const other of all) {
      if (cost >= most) break;
      if (other !== unit) cost += crowding(unit, other);
    }
    return cost;
  };
  let best = { x, y, cost: costAt(x, y) };
  for (const [right, down] of steps) {
    const [toX, toY] = [x + right, y + down];
    if (toX < floor[0] || toX > floor[2] || toY < floor[1] || toY > floor[3]) continue;
    const cost = costAt(toX, toY, best.cost);
    if (cost < best.cost) best = { x: toX, y: toY, cost };
  }
  assign(unit, { x: best.x, y: best.y });
  return best.x !== x || best.y !== y;
}
