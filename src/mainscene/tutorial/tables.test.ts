/*
 * Checks the tutorial's progress on small tables made for the purpose: which steps count as done,
 * what is reported, and how lines of talks and names of servers are found. Events, messages to the
 * app and the configuration are replaced by spies, so calls can be counted and the tutorial
 * switched off. Singletons are forgotten before each test, because the definitions read their rows
 * when they are created.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setTables } from '../../../test/tables';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { resources } from '../../engine/resources';
import { forgetSingles } from '../../engine/single';
import { ServiceDefinition } from '../../login/tables';
import { GuideData } from './GuideData';
import { GuideDefinition, StoryDefinition } from './tables';

const told = vi.spyOn(MvcEventDispatcher, 'dispatch').mockReturnValue();
const shell = vi.spyOn(Main, 'sendToApp').mockReturnValue();
const config = vi.spyOn(resources, 'get');

/**
 * Rows for the given step numbers of a group; step 3 of group 38 gets the id 383. `more` comes
 * last and can therefore replace the type.
 */
const steps = (group: number, numbers: number[], more: object = {}) =>
  numbers.map((step) => ({ id: group * 10 + step, group, step, type: 1, ...more }));

beforeEach(() => {
  forgetSingles();
  vi.clearAllMocks();
  // Set anew for each test, because one of them switches the tutorial off. Clearing the mocks
  // empties only their lists of calls.
  config.mockReturnValue({ guide: 1 });
  // Group 5 has a gap at step 3, group 7 is done as a whole, and group 8 lacks its first step.
  setTables({
    guide_main: [
      ...steps(38, [1, 2, 3, 4], { save: 1 }),
      ...steps(5, [1, 2, 4]),
      ...steps(7, [1, 2], { type: 2 }),
      ...steps(8, [2], { function_id: 19 }),
      ...steps(9, [1], { function_id: 19 }),
    ],
  });
});

/**
 * `Object.values` skips gaps, so group 5 gives three states, for steps 1, 2 and 4.
 */
const done = (group: number) => Object.values(GuideDefinition.instance.getAll(group)).map(({ state }) => state);

test('the progress that the login names marks steps up to a number, or a whole group', () => {
  const guide = GuideDefinition.instance;
  // Progress may be text or a number. Group 99 has no steps, and naming it must do no harm.
  guide.initGuide({ 38: '3', 7: 1, 99: 1 });
  expect(done(38)).toEqual([true, true, true, false]);
  expect(done(7)).toEqual([true, true]);
  expect(done(5)).toEqual([false, false, false]);
  // Group 38 isn't named this time and keeps its marks.
  guide.initGuide({ 7: '' });
  expect([done(38)[0], ...done(7)]).toEqual([true, false, false]);
  guide.initGuide();
  guide.clearGuide();
  expect(done(38)).not.toContain(true);
});

test('a finished step completes all steps before it, and only some are reported to server and app', () => {
  const guide = GuideDefinition.instance;
  GuideData.instance.comGuideSeries(38);
  expect(shell).not.toHaveBeenCalled();
  // Completing step 3 also sets step 4 to not done, because each row's state becomes whether its
  // number is at most 3.
  GuideData.instance.completeGuide(guide.getGuide(38, 3));
  expect(done(38)).toEqual([true, true, true, false]);
  expect(told.mock.calls).toMatchObject([
    ['core', { id: 38, step: 4 }],
    ['core', { id: 38, step: 3 }],
  ]);
  expect(shell).toHaveBeenCalledExactlyOnceWith('FinishTutorial_newGuide');
  GuideData.instance.completeGuide(guide.getGuide(5, 2));
  // Step 3 is a gap, so there is no step to hand over. The number of reports stays at two, and
  // step 4 is next.
  GuideData.instance.completeGuide(guide.getGuide(5, 3));
  expect(told).toHaveBeenCalledTimes(2);
  expect(guide.getNowGuide(5)?.step).toBe(4);
});

test('steps that do not exist count as done, and so do all if the tutorial is switched off', () => {
  const guide = GuideDefinition.instance;
  expect(guide.getAll(5)[2]).toBeUndefined();
  expect(guide.isGuideStepComplete(5, 3)).toBe(true);
  expect(guide.isGuideStepComplete(5, 1)).toBe(false);
  // An unknown step counts as done, but an unknown group doesn't count as complete: that takes at
  // least one step.
  expect(guide.isGuideStepComplete(6, 1)).toBe(true);
  expect(guide.isGuideComplete(5)).toBe(false);
  expect(guide.isGuideComplete(6)).toBe(false);
  // Group 8 names the same function, but at step 2. Only the first place of a group is compared,
  // so group 9 is found.
  expect(guide.getVo(19)?.group).toBe(9);
  config.mockReturnValue({ guide: 0 });
  expect(guide.isGuideComplete(6)).toBe(true);
  expect(guide.isGuideStepComplete(5, 1)).toBe(true);
});

test('of two equal lines of a talk the first one is said, and a server without a name has a number', () => {
  setTables({
    client_story: [4, 3, 2].map((id) => ({ id, story_id: 1, group: id === 2 ? 2 : 1 })),
    server_name: [{ id: 1, name: '云川渡' }, { id: 2 }],
  });
  // Row 4 stands before row 3 in the table, yet row 3 is found: the lower id wins, not the place
  // in the table.
  expect([1, 2, 3].map((line) => StoryDefinition.instance.getVo(1, line)?.id)).toEqual([3, 2, undefined]);
  expect([1, 2, 3].map((id) => ServiceDefinition.instance.getService(id))).toEqual(['云川渡', 's2', 's3']);
});
