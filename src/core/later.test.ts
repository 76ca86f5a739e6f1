/*
 * Runs each red dot handler of the features before the views are loaded, where one that builds a
 * view at once would throw.
 */
import { expect, test } from 'vitest';
import * as all from '../features';
import type { Feature } from './feature';
import { viewsAreThere } from './later';

test('red dots are heard while the code of the windows is still on its way', () => {
  const heard = Object.values<Feature>(all).flatMap(({ redDots }) => Object.values(redDots ?? {}));
  expect(heard.length).toBeGreaterThan(0);
  for (const hear of heard) expect(hear).not.toThrow();
  expect(viewsAreThere()).toBe(false);
});
