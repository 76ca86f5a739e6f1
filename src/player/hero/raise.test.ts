import { expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { pieceOf } from '../../../server/player/equipment';
import { play } from '../../../test/game';
import { EquipData } from '../equip/EquipData';
import { RoleData } from '../RoleData';
import { raise } from './raise';

test('each hero who wants a better piece puts it on', async () => {
  const game = await play({ account: 'day7' });
  grant(game.player, '[equip:60511:1];[equip:60521:1]');
  await game.pass(500);
  const wanted = new Set(RoleData.instance.onRearHeroList.flatMap(({ id }) => EquipData.instance.getBetterEquips(id)));
  expect(wanted.size).toBe(2);
  raise();
  await game.pass(1000);
  expect([...wanted].map((id) => pieceOf(game.player, id).belongPid)).not.toContain(0);
});
