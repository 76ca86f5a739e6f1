import { expect, test } from 'vitest';
import { SceneManager } from '../src/core/ui/SceneManager';
import { play } from './game';
import { monkey } from './monkey';

test.each([1, 2, 3, 4])(
  'the game stands whatever a player and the network do, seed %d',
  async (seed) => {
    const game = await play();
    await monkey(game, { seed, steps: 250 });
    expect(SceneManager.instance.nowSceneId).toBeDefined();
  },
  60_000,
);
