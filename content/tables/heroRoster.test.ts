/*
 * Compares the heroes' second skills by their text.
 */
import { expect, test } from 'vitest';
import { skillIds } from './heroes';
import { people } from './heroRoster';
import skills from './skill_list';

/** The highest grade that normal draws bring. */
const COMMON = 5;

test('no two heroes of the same grade that a newcomer can draw have the same skill', () => {
  // The grade is part of the string, so equal texts in different grades pass.
  const told = people
    .filter(({ quality }) => quality <= COMMON)
    .map(({ id, quality }) => `${quality}: ${skills.rows.find((skill) => skill.id === skillIds(id)[1])!.intro}`);
  // Keeps repeats only, so a failure names the doubled skills.
  expect(told.filter((each, k) => told.indexOf(each) !== k)).toEqual([]);
});
