import { expect, test } from 'vitest';
import { homeOf } from '../../../server/battle/field';
import { getX } from './grid';

/** Pixels from the middle of a figure to the end of its hair. */
const HALF_FIGURE = 60;

test('no hero of the team is cut off at the edge of the screen', () => {
  const places = [1, 2, 3, 4, 5, 6, 7].map((place) => getX(homeOf(place, 0).x));
  expect(Math.min(...places)).toBeGreaterThanOrEqual(HALF_FIGURE);
});
