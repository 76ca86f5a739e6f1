import { expect, test } from 'vitest';
import { homeOf } from './field';

test('three who fight alone stand apart, the one in the middle further back; with others behind them they close up', () => {
  const row = (hasBack: boolean, camp: 0 | 1 = 0) => [1, 2, 3].map((place) => homeOf(place, camp, hasBack));
  const [first, middle, last] = row(false);
  const steps = ([a, b, c]: { y: number }[]) => [b.y - a.y, c.y - b.y];
  expect(Math.min(...steps([first, middle, last]))).toBeGreaterThan(Math.max(...steps(row(true))));
  expect(middle.x).toBeLessThan(Math.min(first.x, last.x) - 0.6);
  const [foe, foeBehind] = row(false, 1);
  expect(foeBehind.x).toBeGreaterThan(foe.x + 0.6);
});
