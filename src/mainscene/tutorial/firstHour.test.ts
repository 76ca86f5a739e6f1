import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { Newcomer } from '../../../test/newcomer';
import { RoleData } from '../../player/RoleData';

/** Taps before stage 10, and seconds until then in which there was nothing to do or to watch. */
const [TAPS, IDLE] = [30, 40];

test('who plays for the first time and does what the game points at is soon before stage 10, and beats it', async () => {
  const game = await play({ account: 'newcomer', learns: true });
  const newcomer = new Newcomer(game);
  await newcomer.play(() => RoleData.instance.dungeonId > 10);
  const taps = newcomer.deeds.filter(({ stage }) => stage < 10).length;
  expect(taps, newcomer.story).toBeLessThan(TAPS);
  expect(newcomer.seconds.idle, newcomer.story).toBeLessThan(IDLE);
});
