/*
 * Plays seeded random games; monkey itself throws when errors turn up, so nothing is expected
 * here.
 */
import { test } from 'vitest';
import { play } from './game';
import { monkey } from './monkey';

// Pairs of seed and starting dungeonId.
test.each([
  [1, 1],
  [2, 1],
  [3, 1],
  [4, 300],
  [5, 300],
  [6, 300],
])('random taps of player %d at stage %d cause no error, even on a bad network', async (seed, stage) => {
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: stage }) });
  await monkey(game, { seed, steps: 250 });
});
