/*
 * Checks the cells that homeOf gives to fighters: distances within a side, the gap between the
 * sides, the order within a rank, and the shape of a front rank that stands alone.
 */
import { expect, test } from 'vitest';
import { homeOf } from './field';

const places = [1, 2, 3, 4, 5, 6, 7];
/** Width of a fighter, in columns. */
const FIGURE_WIDTH = 1.4;

test('no fighter hides another one, and the two sides leave a gap between them', () => {
  const [own, foes] = ([0, 1] as const).map((camp) => places.map((place) => homeOf(place, camp)));
  for (const [k, one] of own.entries()) {
    // For the last place nobody is left to compare, so Math.min gives Infinity and the check
    // passes.
    const near = own.slice(k + 1).map((other) => Math.hypot(other.x - one.x, other.y - one.y));
    expect(Math.min(...near)).toBeGreaterThan(FIGURE_WIDTH);
  }
  expect(Math.min(...foes.map(({ x }) => x)) - Math.max(...own.map(({ x }) => x))).toBeGreaterThan(FIGURE_WIDTH);
});

test('fighters of a rank stand from top to bottom in the order of the line-up', () => {
  for (const rank of [places.slice(0, 3), places.slice(3)]) {
    const heights = rank.map((place) => homeOf(place, 0).y);
    expect(heights).toEqual(heights.toSorted((a, b) => a - b));
  }
});

test('if three fight without a second rank, the one in the middle stands back', () => {
  const row = (camp: 0 | 1) => [1, 2, 3].map((place) => homeOf(place, camp, false));
  const [first, middle, last] = row(0);
  // Here first, middle and last stand at 3.44, 2.45 and 3.26, so the middle one is 0.81 behind the
  // nearer neighbour.
  expect(middle.x).toBeLessThan(Math.min(first.x, last.x) - 0.6);
  const [foe, foeBehind] = row(1);
  expect(foeBehind.x).toBeGreaterThan(foe.x + 0.6);
});
