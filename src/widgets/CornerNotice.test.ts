import { expect, test } from 'vitest';
import { play } from '../../test/game';
import { tellFeatures } from '../core/feature';
import { GetGameTishiPanel } from './log/GetGameTishiPanel';

test('news wait until a hero has been presented', async () => {
  const game = await play({ account: 'day7' });
  await game.pass(1000);
  tellFeatures('showHeroes', [1046]);
  await game.pass(4000);
  GetGameTishiPanel.instance.show(0, 3);
  await game.pass(1500);
  expect(game.findAll(GetGameTishiPanel)).toEqual([]);
  await game.tap('btnConfirm');
  await game.pass(1500);
  expect(game.findAll(GetGameTishiPanel)).toHaveLength(1);
});
