/*
 * Checks how the country's tables and rewards are ordered and looked up, using a few made-up rows.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../test/tables';
import { forgetSingles } from '../engine/single';
import { CountryData } from './CountryData';
import { CountryTrialDefinition } from './tables';
import { CountryWarDefinition } from './war/tables';

// Definitions work out fields such as `stageList` once, when they are built, so they must be built
// anew from each test's tables.
beforeEach(forgetSingles);

const idOf = (row: { id: number } | undefined) => row?.id;

test('claimed rewards of the country stand last, and each chapter of the trial has one reward at most', () => {
  setTables({
    contry: [1, 2, 3, 4, 5].map((id) => ({ id })),
    country_trial: [
      { id: 1, stage: 2, reward_stage: 'first' },
      { id: 2, stage: 2, reward_stage: 'second' },
      { id: 3, stage: 1 },
      { id: 4, stage: 2 },
    ],
    goods: [{ coding: 'gold', goods_type: 1 }],
    country_battle_reward: [{ type: 1, period_type: 2, reward_type: 3, reward: '[gold:-1:5]' }],
  });
  CountryData.instance.countryLvRewarded = [2, 4];
  // Levels 3 and 5 are unclaimed and come first. Level 1 is not listed at all.
  expect(CountryData.instance.getLevelRewards().map(idOf)).toEqual([3, 5, 2, 4]);
  const trial = CountryTrialDefinition.instance;
  expect(trial.stageList).toEqual([2, 1]);
  expect(trial.getStageVos(2).map(idOf)).toEqual([1, 2, 4]);
  // Rows 1 and 2 both name a reward for chapter 2, and the later row wins.
  expect([2, 1].map((chapter) => trial.getStageReward(chapter))).toEqual(['second', undefined]);
  const war = CountryWarDefinition.instance;
  // The second call swaps the first and last key, matches no row and gets an empty list.
  expect([war.getReward(1, 2, 3), war.getReward(3, 2, 1)].map((rewards) => rewards.map(({ num }) => num))).toEqual(
    [[5], []], //
  );
});
