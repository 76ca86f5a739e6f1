import { test } from 'vitest';
import { play } from './game';
import { monkey } from './monkey';

test.each([
  [1, 1],
  [2, 1],
  [3, 1],
  [4, 300],
  [5, 300],
  [6, 300],
])('the game stands whatever player %d does at stage %d, and whatever the network', async (seed, stage) => {
  const game = await play();
  game.player.dungeonId = stage;
  await game.restart();
  await monkey(game, { seed, steps: 250 });
});
