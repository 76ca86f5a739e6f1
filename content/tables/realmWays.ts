import { POINTS } from '../../src/modes/realm/rules';
import { dice } from '../figures/paint';
import { upTo } from './heroGrowth';

// Maps of the secret realm. Several stages share one. The pictures of the maps use the same places and ways.

export const MAPS = 4;
const COLUMNS = 8;
/** The chance of a way to the row above. */
const CROSSING_CHANCE = 0.34;

type Way = readonly [from: number, to: number];
export interface RealmMap {
  /** The place of each point. The first one is the entrance. */
  places: [x: number, y: number][];
  /** The ways between points, which count from 1. */
  ways: Way[];
}

/** Points stand in rows, from left to right and back by turns. */
const rowOf = (point: number): number => Math.floor((point - 1) / COLUMNS);
const columnOf = (point: number): number => {
  const place = (point - 1) % COLUMNS;
  return rowOf(point) % 2 ? COLUMNS - 1 - place : place;
};
const above = (point: number): number => 2 * COLUMNS * (rowOf(point) + 1) - point + 1;

export const realmMaps: RealmMap[] = upTo(MAPS).map((map) => {
  const roll = dice(`realm map ${map}`);
  const places = upTo(POINTS).map((point): [number, number] => {
    const [row, column] = [rowOf(point), columnOf(point)];
    const wave = 38 * Math.sin(column * 0.9 + row * 2.1 + map);
    return [Math.round(150 + column * 240 + roll() * 50 - 25), Math.round(1850 - row * 220 + wave + roll() * 30 - 15)];
  });
  const along = upTo(POINTS - 1).map((point): Way => [point, point + 1]);
  const across = upTo(POINTS)
    .filter((point) => above(point) <= POINTS && above(point) > point + 2 && roll() < CROSSING_CHANCE)
    .map((point): Way => [point, above(point)]);
  return { places, ways: [...along, ...across] };
});

export const neighboursIn = ({ ways }: RealmMap, point: number): number[] =>
  ways.filter((way) => way.includes(point)).map(([a, b]) => (a === point ? b : a));

/** Whether players can still reach every point while the points in `closed` are closed. */
export function isWhole(map: RealmMap, closed: ReadonlySet<number>): boolean {
  const reached = new Set([1]);
  for (const point of reached) for (const next of neighboursIn(map, point)) if (!closed.has(next)) reached.add(next);
  return reached.size === POINTS - closed.size;
}
