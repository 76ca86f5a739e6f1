/*
 * Checks how `GuideData` moves between steps and groups, using small tables made for these tests.
 * Before each test the singletons are dropped, the tutorial is switched on and the tables are set
 * anew, so progress made in one test doesn't reach the next. The tests mark steps as done, report
 * an action or ask whether a group is due, and then read the present step. Dispatched events are
 * only recorded.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setTables } from '../../../test/tables';
import { WarData } from '../../battle/WarData';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { resources } from '../../engine/resources';
import { forgetSingles } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { GuideData } from './GuideData';
import { GuideDefinition, type GuideVo } from './tables';

const told = vi.spyOn(MvcEventDispatcher, 'dispatch').mockReturnValue();
const config = vi.spyOn(resources, 'get');

/**
 * Builds a group in which only the last step has `save` set: `steps(4, 3)` gives ids 401 to 403,
 * and 403 is the saved one. `more` is spread last, so it overrides these fields.
 */
const steps = (group: number, last: number, more: object = {}) =>
  Array.from({ length: last }, (_, k) => ({
    id: group * 100 + k + 1,
    group,
    step: k + 1,
    type: 1,
    save: Number(k + 1 === last),
    next: 1,
    ...more,
  }));

beforeEach(() => {
  forgetSingles();
  told.mockClear();
  config.mockReturnValue({ guide: 1 });
  setTables({
    guide_main: [
      ...steps(4, 3),
      ...steps(5, 1),
      ...steps(9, 1, { next: 0, start: 1 }),
      ...[102, 103, 104, 105, 106].flatMap((group) => steps(group, 3)),
      ...steps(120, 2, { type: 2, next: 0 }),
      ...steps(137, 4, { type: 2 }),
    ],
    function: [{ id: 9, condition: '3_10' }],
  });
});

const shown = () => {
  const { step } = GuideData.instance;
  return step && `${step.group}.${step.step}`;
};
const done = (group: number, step: number) => GuideDefinition.instance.initGuide({ [group]: step });

test.each<[number, number, 1 | 3 | 4, Record<number, number>, string | undefined, number]>([
  // The step after the one that is done ends, once.
  [137, 1, 1, { 137: 0 }, undefined, 0],
  [104, 1, 1, { 104: 1 }, '104.3', 104],
  [104, 1, 1, { 104: 2 }, undefined, 0],
  // A window ends the step that pointed at it.
  [104, 1, 4, {}, '104.2', 104],
  [104, 1, 4, { 104: 1 }, undefined, 0],
  // A group of the story begins after a step of the group before it. A function's group begins with its own step.
  [102, 2, 3, {}, undefined, 0],
  [102, 2, 3, { 102: 2 }, '103.1', 103],
  [102, 2, 3, { 102: 2, 103: 1 }, undefined, 0],
  [120, 1, 3, {}, '120.1', 120],
  // A step that doesn't exist counts as done.
  [109, 1, 4, {}, undefined, 0],
])('in lesson %d, step %d, mode %d, with %j done, the next step is %s', (group, step, mode, before, next, id) => {
  // `group` and `step` shadow the row's values inside the loop only; the call below uses the row's
  // again.
  for (const [group, step] of Object.entries(before)) done(Number(group), step);
  GuideData.instance.isGuideStart(group, step, mode);
  expect(shown()).toEqual(next);
  // An id of 0 shows that the call neither began nor ended a step.
  expect(GuideData.instance.guideId).toEqual(id);
});

test('a finished step leads on in its group, to another group, back into the fight, or to new functions', () => {
  const guide = GuideData.instance;
  const end = (group: number, step: number) => {
    guide.completeGuide(undefined, group, step);
    return shown();
  };
  expect(end(4, 1)).toBe('4.2');
  expect(end(4, 2)).toBe('5.1');
  expect(end(104, 3)).toBeUndefined();
  // 4.1 and 4.2 have `save` 0, so 104.3 is the only step reported so far. This check has to stay
  // before 9.1, which is saved too.
  expect(told).toHaveBeenCalledExactlyOnceWith('core', expect.objectContaining({ id: 104, step: 3 }));
  WarData.instance.pause = true;
  expect(end(9, 1)).toBeUndefined();
  expect(WarData.instance.pause).toBe(false);
  expect(WarData.instance.pauseChange).toBe(1);
  // Only the list's length matters here, so an empty object will do. 102.1 has a `next` and
  // ignores the list; 120.1 has none and raises `openupdate`.
  guide.funList = [{} as (typeof guide.funList)[0]];
  expect(end(102, 1)).toBe('102.2');
  expect(guide.openupdate).toBe(0);
  expect(end(120, 1)).toBeUndefined();
  expect(guide.openupdate).toBe(1);
});

test('a group of the story is due at its stage, and counts as done after that', () => {
  const [guide, role] = [GuideData.instance, RoleData.instance];
  const isDone = (group: number) => GuideDefinition.instance.isGuideComplete(group);
  done(104, 3);
  role.dungeonId = 4;
  expect([105, 106, 999].map((group) => guide.isGuide(group))).toEqual([true, false, true]);
  role.dungeonId = 5;
  // This call also marks 105 as done, and 106 is due only after that, so the order of these checks
  // matters.
  expect(guide.isGuide(105)).toBe(false);
  expect(isDone(105)).toBe(true);
  expect(guide.isGuide(106)).toBe(true);
});

test('a tutorial without an opening counts as begun, and one that is switched off shows no steps', () => {
  const guide = GuideData.instance;
  // The tables above have no rows for the opening's group.
  expect(guide.isEnd()).toBe(true);
  config.mockReturnValue({ guide: 0 });
  guide.playGuide(104);
  guide.isGuideStart(104, 1, Lesson.ends);
  expect(shown()).toBeUndefined();
});

test('watchers are told of each step, even if the same one begins again', () => {
  const heard: (GuideVo | undefined)[] = [];
  GuideData.instance.addWatcher((name, step) => name === 'step' && heard.push(step));
  GuideData.instance.playGuide(104);
  GuideData.instance.playGuide(104);
  // `playGuide` clears the step before setting it. The first clearing changes nothing and isn't
  // heard; the second lets the same row count as a new value.
  expect(heard.map((step) => step?.step)).toEqual([1, undefined, 1]);
});
