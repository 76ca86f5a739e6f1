/*
 * Draws once from the box in tab 3 of window 234, then reads the names of the places that the
 * panel for keys lists, before and after an arena deed is recorded on the server.
 */
import { expect, test } from 'vitest';
import { did } from '../../../server/core/deeds';
import { play } from '../../../test/game';
import { sendLine } from '../../console/ConsoleEvents';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';

test('lucky boxes lead to the games that still bring a key today', async () => {
  const game = await play({ account: 'day7' });
  await game.open('234.3');
  await game.tap('抽1次');
  await game.pass(12_000);
  const places = async () => {
    await game.open('234.3');
    await game.tap('去拿钥匙');
    const panel = game.find(GetFromPanel);
    const names = panel.list.dataProvider.source.map(({ name }: { name: string }) => name);
    panel.hide();
    return names;
  };
  // The arena has to be listed at first, or its absence further down would prove nothing.
  expect(await places()).toContain('竞技场');
  did(game.player, 'arena');
  // What has changed is told with the next answer.
  sendLine('addItem|[gold:-1:1]');
  await game.pass(200);
  expect(await places()).not.toContain('竞技场');
});
