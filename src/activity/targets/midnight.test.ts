/*
 * Plays a whole game across midnights and checks what starts again and what stays. Deeds and goods
 * are given to the server's player directly and then sent, after which the client's data and the
 * texts on screen are compared. The clock moves on within one game, so each expectation builds on
 * the steps before it.
 */
import { expect, test } from 'vitest';
import { countDeed } from '../../../server/core/deeds';
import { grant } from '../../../server/core/goods';
import { play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { UI_ID_TARGET, UI_ID_TIMETASK } from '../../core/constants';
import { DAY } from '../../engine/units';
import { HDZaiXianData } from '../online/HDZaiXianData';
import { TimetaskData } from '../timedTasks/TimetaskData';
import { TargetData } from './TargetData';

/**
 * Ids of two tasks that count the same deed, one for a day and one for a week.
 */
const [RECRUITS, RECRUITS_OF_WEEK] = [4, 102];
const its = () => TargetData.instance;
/**
 * Gives the counts in the order of the ids asked for, and throws if the list lacks one of them.
 */
const progress = (...ids: number[]) => ids.map((id) => its().taskList.find(({ taskId }) => taskId === id)!.judge);

test('midnight renews daily tasks, office pay and online time, and Monday renews weekly tasks', async () => {
  // The test begins on a Thursday.
  const game = await play({ account: 'veteran' });
  countDeed(game.player, 'recruit', 7);
  grant(game.player, '[active:-1:80]');
  game.player.world.sendTold();
  await game.open(UI_ID_TARGET);
  // Seven deeds give 1 of 1 for the daily task, which stops at its goal, but 7 for the weekly one.
  expect(progress(RECRUITS, RECRUITS_OF_WEEK)).toEqual([1, 7]);
  expect(its().active).toBe(80);
  await game.tap('官职');
  await game.tap('领取');
  await game.tap('确定');
  expect(its().officeState).toBe(1);
  await game.midnight();
  expect(game.texts()).toContain('领取');
  // The daily count is back at 0, while the weekly one and the points outlast the night.
  expect(progress(RECRUITS, RECRUITS_OF_WEEK)).toEqual([0, 7]);
  expect(its().active).toBe(80);
  expect(its().officeState).toBe(0);
  expect(HDZaiXianData.instance.time).toBeLessThan(60);
  await game.tap('日常');
  expect(game.texts()).toContain('招募英雄1次（0/1）');
  // Leads from Friday to Monday: now the weekly task is at 0 too, but the points still stand.
  await game.midnight(2);
  expect(progress(RECRUITS_OF_WEEK)).toEqual([0]);
  expect(its().active).toBe(80);
  // Kept before the jump, because the next period brings a new end.
  const { endTime } = its();
  // Rounded down to whole days: 10.9 days left give 10.
  await game.midnight(Math.floor((endTime - Date.now()) / DAY));
  expect(its().active).toBe(0);
  expect(its().endTime - endTime).toEqual(14 * DAY);
});

test('midnight replaces the timed tasks in their open window', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.timedTasks}`);
  await game.pass(1000);
  await game.open(UI_ID_TIMETASK);
  // Fifty of each deed, so that at least one of the timed tasks can be claimed.
  for (const deed of ['arena', 'boss', 'dungeon', 'garden', 'strengthen', 'recruit'] as const)
    countDeed(game.player, deed, 50);
  game.player.world.sendTold();
  await game.pass(200);
  await game.tap('领取');
  expect(TimetaskData.instance.rewardIds).toHaveLength(1);
  await game.midnight();
  const { titles, rewardId, rewardIds, jindut } = TimetaskData.instance;
  expect(titles).toHaveLength(4);
  expect(rewardId).toEqual([]);
  expect(rewardIds).toEqual([]);
  expect(Object.values(jindut)).toEqual([0, 0, 0, 0]);
  // The window was never closed, so this also shows that it was drawn again.
  expect(game.texts()).not.toContain('领取');
});
