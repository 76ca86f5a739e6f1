import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { Newcomer } from '../../../test/newcomer';
import { RoleData } from '../../player/RoleData';

test('who plays for the first time and does what the game points at is soon behind stage 10', async () => {
  const game = await play({ account: 'newcomer', learns: true });
  const newcomer = new Newcomer(game);
  await newcomer.play(() => RoleData.instance.dungeonId > 10);
  expect(newcomer.story).toBe('');
});
