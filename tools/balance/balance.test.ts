import { expect, test } from 'vitest';
import { cityOf, idleOf, STAGES, stages, strengthOf } from '../../content/tables/campaign';
import { rows } from '../../server/tables';
import { entriesOf } from './bag';
import { free, paying, walk } from './walks';

// Broken curves, not taste: `npm run balance` prints the walks themselves.

test('who pays nothing gets far every day, and to the end; who pays is ahead', { timeout: 60_000 }, () => {
  const [poor, rich] = [free, paying].map((habits) => walk(habits).map(({ stage }) => stage));
  const won = poor.map((stage, day) => stage - (poor[day - 1] ?? 1));
  expect(Math.min(...won.slice(0, 7))).toBeGreaterThanOrEqual(20);
  expect(Math.min(...won)).toBeGreaterThan(0);
  expect(poor.at(-1)).toBe(stages.length + 1);
  expect(rich.every((stage, day) => stage > poor[day])).toBe(true);
});

interface Stage {
  id: number;
  gk_reward: string;
  city_reward: string;
}
const campaign = rows<Stage>('wf_battle');
const heroes = rows<{ id: number; quality: number }>('hero_list');
const items = rows<{ id: number; quality: number }>('item');

/** What two rewards share must not become less; a thing of its own kind and a better grade may take its place. */
const isLess = (later: string, earlier: string): boolean => {
  const now = new Map(entriesOf(later).map(([coding, id, count]) => [`${coding}:${id}`, count]));
  return entriesOf(earlier).some(([coding, id, count]) => {
    const same = now.get(`${coding}:${id}`);
    if (same !== undefined) return same < count;
    const grade = items.find(id)?.quality ?? 0;
    return !entriesOf(later).some(([other, of]) => other === coding && of > id && items.find(of)!.quality >= grade);
  });
};

test('foes grow, and no reward is worth less than the one before it', () => {
  const falls = stages
    .slice(1)
    .filter((id) => strengthOf(id) <= strengthOf(id - 1) || isLess(idleOf(id), idleOf(id - 1)));
  expect(falls).toEqual([]);
  const chests = campaign.all.filter(({ id, gk_reward }) => gk_reward && cityOf(id) > 1);
  expect(chests.filter(({ id, gk_reward }) => isLess(gk_reward, campaign.find(id - STAGES)!.gk_reward))).toEqual([]);
  const joining = campaign.all.flatMap(({ city_reward }) =>
    entriesOf(city_reward).filter(([coding]) => coding === 'hero'),
  );
  const grades = joining.map(([, id]) => heroes.find(id)!.quality);
  expect(grades).toEqual(grades.toSorted());
});

test.each([
  ['hero_level_exp', 'exp', 'quality'],
  ['hero_star_consume', 'blessing', undefined],
  ['lord', 'exp', undefined],
])('each step of %s costs more than the last', (table, column, group) => {
  const steps = rows<Record<string, number>>(table).all.filter((row) => row[column]);
  const cheaper = steps.filter((row, k) => {
    const last = steps[k - 1];
    return last && (!group || last[group] === row[group]) && row[column] <= last[column];
  });
  expect(steps.length).toBeGreaterThan(20);
  expect(cheaper).toEqual([]);
});
