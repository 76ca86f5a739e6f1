/*
 * Plays through the timed tasks in a running game. One test finishes and claims the tasks and
 * watches the exchange button, the other dispatches done events and looks for the note in the
 * corner.
 */
import { expect, test } from 'vitest';
import { deeds } from '../../../content/tables/deeds';
import { countDeed } from '../../../server/core/deeds';
import { play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { CORE, UI_ID_TIMETASK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Button } from '../../engine/button';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { TimetaskData } from './TimetaskData';
import { TimetaskWanChEvent } from './TimetaskEvents';

test('timed tasks can be exchanged for others until all of them are claimed', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.timedTasks}`);
  await game.open(UI_ID_TIMETASK);
  const change = game.findAll(Button).find(({ text }) => text === '换一批')!;
  expect(change.enabled).toBe(true);
  // Raises each deed far enough that the goals are met whichever tasks the player was given.
  for (const deed of Object.keys(deeds) as (keyof typeof deeds)[]) countDeed(game.player, deed, 100_000);
  await game.pass(1000);
  // Finished tasks can still be exchanged, as it is claiming that disables the button.
  expect(change.enabled).toBe(true);
  while (game.texts().includes('领取')) {
    await game.tap('领取');
    await game.pass(500);
    // Puts the reward dialog away before the next turn looks for another claim button.
    ShowRwPanel.instance.hide();
  }
  expect(change.enabled).toBe(false);
});

test('each timed task that is done is told in the corner', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.timedTasks}`);
  await game.pass(1000);
  const ids = TimetaskData.instance.titles.map(({ id }) => id);
  // The second event carries the first id again along with a new one, as rid grows from one id to
  // two.
  for (const rid of [ids.slice(0, 1), ids.slice(0, 2)]) {
    MvcEventDispatcher.dispatch(CORE, new TimetaskWanChEvent({ ids, rid }));
    expect(game.findAll(GetGameTishiPanel)).toHaveLength(1);
    // Waits for the note to go, so that the second round finds a newly shown one and not the
    // first.
    await game.pass(6000);
  }
});
