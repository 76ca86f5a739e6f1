/*
 * Walks a new player along the first guide tasks, from a refusal before anything is done to the
 * reward and the step to the next task.
 */
import { expect, test } from 'vitest';
import { GUIDE } from '../../../src/activity/targets/rules';
import { BareServer } from '../../../test/bareServer';
import { countDeed } from '../../core/deeds';
import { Codes, Refusal } from '../../core/refusal';

test('guide tasks follow each other, and each pays once, when it is done', () => {
  const { client, player } = new BareServer().signIn();
  const told = () =>
    client
      .take('TargetTaskChangeEvent')
      .flat()
      .findLast(({ taskType }) => taskType === GUIDE);
  const claim = (taskId: number) => client.request('TASK_TAKE', { taskId, type: GUIDE });
  expect(() => claim(1)).toThrow(new Refusal(Codes.missing));
  // Progress in stages is `dungeonId` less one, so 4 stands for 3 stages done.
  player.dungeonId = 4;
  // Deeds from before a task comes up count as well.
  countDeed(player, 'recruit', 3);
  countDeed(player, 'stage');
  const { gold = 0 } = player.resources;
  claim(1);
  // `judge` stops at the task's goal, which is 1 here, however many deeds came before.
  expect(told()).toEqual({ taskId: 2, taskType: GUIDE, judge: 1 });
  expect(player.resources.gold - gold).toBe(10);
  expect(() => claim(1)).toThrow(new Refusal(Codes.missing));
  claim(2);
  expect(told()).toMatchObject({ taskId: 3, judge: 2 });
});
