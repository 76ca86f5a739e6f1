import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { Newcomer } from '../../../test/newcomer';
import { RoleData } from '../../player/RoleData';

/** The most taps that players need before stage 10. */
const MOST_TAPS = 70;
/** The longest time before stage 10 in which there was nothing to do or to watch, in seconds. */
const MOST_IDLE_SECONDS = 30;

test('a newcomer who follows the hints reaches stage 10 with few taps and little waiting', async () => {
  const game = await play({ account: 'newcomer', learns: true });
  const newcomer = new Newcomer(game);
  await newcomer.play(() => RoleData.instance.dungeonId >= 10);
  const taps = newcomer.deeds.filter(({ stage }) => stage < 10).length;
  expect(taps, newcomer.story).toBeLessThan(MOST_TAPS);
  expect(newcomer.seconds.idle, newcomer.story).toBeLessThan(MOST_IDLE_SECONDS);
});
