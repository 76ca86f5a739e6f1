import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { Newcomer } from '../../../test/newcomer';
import { RoleData } from '../../player/RoleData';

/** Before its foe the game asks for another order of the heroes: up to there it points at everything. */
const RIDDLE = 15;
/** Before stage 10. */
const MOST_TAPS = 30;
/** Until then there was nothing to do or to watch in so many seconds. */
const MOST_IDLE_SECONDS = 24;

test('who plays for the first time and does what the game points at is soon before stage 10, and beats it', async () => {
  const game = await play({ account: 'newcomer', learns: true });
  const newcomer = new Newcomer(game);
  await newcomer.play(() => RoleData.instance.dungeonId > 10);
  const taps = newcomer.deeds.filter(({ stage }) => stage < 10).length;
  expect(taps, newcomer.story).toBeLessThan(MOST_TAPS);
  expect(newcomer.seconds.idle, newcomer.story).toBeLessThan(MOST_IDLE_SECONDS);
  // Whoever has come on the way makes the team as much stronger as the game has promised.
  await newcomer.play(() => RoleData.instance.dungeonId >= RIDDLE);
  expect(newcomer.promises.length).toBeGreaterThan(3);
  expect(newcomer.promises.map(({ promised }) => promised)).toEqual(newcomer.promises.map(({ brought }) => brought));
});
