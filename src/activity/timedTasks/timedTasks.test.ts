import { expect, test } from 'vitest';
import { deeds } from '../../../content/tables/deeds';
import { did } from '../../../server/core/deeds';
import { play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { UI_ID_TIMETASK } from '../../core/constants';
import { Button } from '../../engine/button';

test('unfinished timed tasks can be exchanged for others, finished ones can’t', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.timedTasks}`);
  await game.open(UI_ID_TIMETASK);
  const change = game.findAll(Button).find(({ text }) => text === '换一批')!;
  expect(change.enabled).toBe(true);
  for (const deed of Object.keys(deeds) as (keyof typeof deeds)[]) did(game.player, deed, 100_000);
  await game.pass(1000);
  expect(change.enabled).toBe(false);
});
