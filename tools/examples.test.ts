import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { play } from '../test/game';

// Whoever is new here tries the examples of README, docs and `--help` first.

const texts = ['README.md', 'docs/feature.md', 'tools/look.ts', 'tools/film.ts']
  .map((file) => readFileSync(file, 'utf8'))
  .join('\n');
const examples = new Set(
  Array.from(texts.matchAll(/npm run (?:look|film) -- (\d[^\n`-]*)/g), ([, words]) => words.trim()),
);

test.each([...examples])('what the example "%s" opens and taps is there', async (words) => {
  const [id, ...taps] = words.split(' ');
  const game = await play({ account: 'veteran' });
  await game.open(id);
  // Opponents and other lists come a moment after the window.
  await game.pass(1000);
  for (const part of taps) await game.tap(part);
  expect(game.texts()).not.toEqual([]);
});
