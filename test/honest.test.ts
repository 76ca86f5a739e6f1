/*
 * Lets a seeded random player tap through the windows of the features while answers are slow, and
 * fails if gold was spent without a recently tapped page naming its price.
 */
import { expect, test, vi } from 'vitest';
import { grant } from '../server/core/goods';
import { sendLine } from '../src/console/ConsoleEvents';
import { features } from '../src/core/feature';
import { play } from './game';
import { squander, watchGold } from './honest';
import { seeds } from './monkey';

/**
 * Milliseconds there and back, halved below for one way: seed 1 gets 85, seed 4 wraps round to 0.
 */
const waits = [0, 85, 300, 2000];

test.each(seeds(4))(
  'hasty player %d pays gold only for things whose price was shown, even over midnight',
  async (seed) => {
    // Takes off the spy that watchGold set in the previous run.
    vi.restoreAllMocks();
    const game = await play({ account: 'veteran' });
    sendLine('event|all');
    grant(game.player, '[gold:-1:1000000]');
    await game.pass(500);
    await game.awayUntil('23:59:30');
    const unasked = watchGold(game);
    game.device.delay = waits[seed % waits.length] / 2;
    const windows = features().flatMap(({ windows = {} }) => Object.keys(windows));
    await squander(game, windows, { seed, steps: 150 });
    expect(unasked).toEqual([]);
  },
);
