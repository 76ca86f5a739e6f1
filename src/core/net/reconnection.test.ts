import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { RoleData } from '../../player/RoleData';
import { Alert3 } from './Alert3';
import { RmList } from './RmList';
import { SocketService } from './SocketService';

test('the player is back in the game after half a minute without a link', async () => {
  const game = await play();
  const { pid } = RoleData.instance;
  game.cut();
  await game.pass(30_000);
  console.log(game.texts());
  game.restore();
  await game.pass(1500);
  expect(game.findAll(Alert3)).toHaveLength(0);
  expect(SocketService.instance.send(RmList.WAR_TIME)).toBe(true);
  expect(RoleData.instance.pid).toBe(pid);
});
