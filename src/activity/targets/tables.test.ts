/*
 * Checks the tables of tasks, chests, titles, beach guests and offices with a few made-up rows,
 * without a server or a window. Each test sets its tables first and then asks for the singletons,
 * which read the rows when they are built. `TargetData` is tested along with them, as it makes its
 * lists from these tables.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../../test/tables';
import { forgetSingles } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { SummerHdDefinition } from '../festival/tables';
import { TargetData } from './TargetData';
import { TaskBoxDefinition, TaskDefinition, TitleDefinition } from './tables';

// Without this a test could get definitions built from the rows of the test before.
beforeEach(forgetSingles);

test('the list of tasks has all daily ones but the retired one, and the first achievement of each group', () => {
  setTables({
    task_daily: [1, 2, 3, 4].map((id) => ({ id, value: id })),
    task_achieve: [2, 1, 1, 3].map((group, k) => ({ id: k + 1, group })),
    guide_task: [{ id: 7, target: 25 }],
  });
  const tasks = TaskDefinition.instance;
  const targets = TargetData.instance;
  const { taskList, achieveList } = targets;
  // A function, because `taskList` is fetched once but changes: after `initGuide` the same array
  // must hold the campaign's task.
  const ids = () => taskList.map(({ taskId }) => taskId);

  targets.prepare();
  expect(ids()).toEqual([1, 2, 4]);
  // The groups are 2, 1, 1, 3, so achievement 3 is the second of group 1 and is left out.
  expect(achieveList.map(({ taskId }) => taskId)).toEqual([1, 2, 4]);
  Object.assign(taskList[0], { taskState: 3, judge: 1 });
  targets.initTask();
  expect(taskList[0]).toMatchObject({ taskType: 1, taskState: 1, judge: 0 });
  targets.initGuide();
  expect(ids()).toEqual([7]);

  expect([1, 2, 3].map((kind) => tasks.getVo(7, kind).taskId)).toEqual([undefined, undefined, 7]);
  // No table has the number 4; the lookup gives a task without an id instead of failing.
  expect(tasks.getVo(1, 4).taskId).toBeUndefined();
  expect(tasks.getVo(3, 1).taskId).toBeUndefined();
});

test('a later task box replaces an earlier one of the same level, and the worn title comes first', () => {
  setTables({
    task_box: [
      { id: 12, type: 1, level: 2 },
      { id: 11, type: 1, level: 1 },
      { id: 13, type: 1, level: 1 },
      { id: 21, type: 2, level: 1 },
    ],
    title: [{ id: 5 }, { id: 2 }, { id: 3 }],
  });
  const boxes = TaskBoxDefinition.instance;
  // Chests 11 and 13 share type 1 and level 1, so 13 takes the place of 11. The result is sorted
  // by id, not by level.
  expect(boxes.getVosByType(1).map(({ id }) => id)).toEqual([12, 13]);
  // Counts 11 as well, since the length comes from the file's rows and not from the ones that
  // remain.
  expect(boxes.getLength(1)).toBe(3);
  expect(boxes.getLength(3)).toBe(0);
  expect(boxes.getVo(1, 1).id).toBe(13);
  expect(boxes.getVo1(21)?.level).toBe(1);
  expect(boxes.getVo1(11)).toBeUndefined();
  expect(TitleDefinition.instance.getVo(2).id).toBe(2);
  const targets = TargetData.instance;
  const titles = () => targets.titles.map(({ id }) => id);
  expect(titles()).toEqual([5, 2, 3]);
  // The worn title stands first, then those that the player has.
  targets.setTitles(3, [2, 3]);
  expect(titles()).toEqual([3, 2, 5]);
  // With 0 no title is worn. The others come as 2, 3 again, not in the order 3, 2 that the call
  // before left.
  targets.setTitles(0, [5]);
  expect(titles()).toEqual([5, 2, 3]);
});

test.each([
  [1, [1, 2]],
  [2, [3, 4]],
  [3, []],
])('list %i of beach guests has one half of them', (half, ids) => {
  setTables({ hd_summer_monster: [1, 2, 3, 4].map((id) => ({ id, type: id })) });
  // Half 3 lies beyond the four rows and gives an empty list.
  expect(SummerHdDefinition.instance.getList1(half).map(({ groupID }) => groupID)).toEqual(ids);
});

test('the office calls as soon as a player has enough merit to rise', () => {
  setTables({ position: [{ id: 1, consume: '[gongxun:-1:50]' }, { id: 2 }], task_box: [] });
  const calls = (officialId: number, gongxun: number) => {
    Object.assign(RoleData.instance, { officialId, gongxun });
    TargetData.instance.setNote();
    return TargetData.instance.canNote4;
  };
  // One merit short of the 50 that the first office asks for; exactly 50 is enough. The second
  // office has no price, so the same 50 merit calls for nothing there.
  expect(calls(1, 49)).toBe(false);
  expect(calls(1, 50)).toBe(true);
  expect(calls(2, 50)).toBe(false);
});
