import { beforeAll, expect, test } from 'vitest';
import { idleOf, stages, strengthOf } from '../../content/tables/campaign';
import { cityOf } from '../../content/tables/cities';
import { LAST_LEVEL } from '../../content/tables/heroGrowth';
import { RECRUITS_A_DAY } from '../../server/activity/wheels';
import { openingStage } from '../../server/core/gates';
import { rows } from '../../server/core/tables';
import { STAGES } from '../../src/mainscene/campaign/rules';
import { entriesOf } from './bag';
import { duel, type Kind } from './duels';
import { modes } from './parts';
import { Walker } from './walker';
import { type Evening, free, paying, usual, walks } from './walks';

// These tests find mistakes in the curves. To judge them, run `npm run balance`, which prints everything.

/** Twenty minutes in steps of idle time. */
const TWENTY_MINUTES = 4;

/**
 * Several usual players. The goals hold for what most of them meet, as luck and small changes of prices matter for a
 * single one.
 */
let players: ReturnType<typeof walks>;
let [poor, rich]: Evening[][] = [];

// Takes longer than all tests of any other file. As a hook its time counts, so that this file is the first to start.
beforeAll(() => {
  players = walks(free);
  [poor, rich] = [players, walks(paying)].map(usual);
}, 600_000);

test('players who pay nothing reach the last stage in 50 to 70 days, and paying players are always ahead', () => {
  const won = poor.map(({ stage }, day) => stage - (poor[day - 1]?.stage ?? 1));
  expect(Math.min(...won.slice(0, 7))).toBeGreaterThanOrEqual(20);
  // A strong foe may stop a player for a day. It may stop a few players for two days, but none of them twice.
  const stopped = players.map((evenings) => evenings.filter(({ stage }, day) => stage === evenings[day + 2]?.stage));
  expect(stopped.flat().length).toBeLessThan(players.length);
  expect(poor.length).toBeGreaterThanOrEqual(50);
  expect(poor.length).toBeLessThanOrEqual(70);
  expect(rich.filter(({ stage }, day) => stage <= poor[day].stage)).toEqual([]);
});

test('from the second week on, players win at least five stages a day', () => {
  const days = (evenings: readonly Evening[]) =>
    evenings.slice(7, 45).map(({ stage }, day) => stage - evenings[day + 6].stage);
  expect(Math.min(...days(poor))).toBeGreaterThanOrEqual(5);
  // Hardly any player comes back without winning a stage.
  const idle = players.flatMap(days).filter((won) => !won);
  expect(idle.length).toBeLessThanOrEqual(players.length);
});

test('every day brings something noticeable, power grows by a fifth each week, and goods get used', () => {
  // The days until the player has the last level.
  const days = poor.slice(
    0,
    poor.findIndex(({ level }) => level === LAST_LEVEL),
  );
  const notable = days.map(({ felt, news }) => felt + news);
  expect(Math.min(...notable)).toBeGreaterThanOrEqual(3);
  const weeks = days.slice(7).map((_, day) => notable.slice(day + 1, day + 8).reduce((sum, count) => sum + count, 0));
  expect(Math.min(...weeks)).toBeGreaterThanOrEqual(42);
  expect(days.slice(7).filter(({ power }, day) => power < 1.2 * days[day].power)).toEqual([]);
  expect(Math.max(...days.map(({ unused }) => unused))).toBeLessThan(3);
});

test('players draw heroes every week, and a dozen new heroes join the line-up between day 3 and day 30', () => {
  const weeks = players.flatMap((evenings) =>
    evenings
      .slice(0, 24)
      .map((_, day) => evenings.slice(day, day + 7).reduce((sum, { recruits }) => sum + recruits, 0)),
  );
  expect(Math.min(...weeks)).toBeGreaterThan(7 * RECRUITS_A_DAY);
  expect(poor.slice(2, 30).reduce((sum, { fielded }) => sum + fielded, 0)).toBeGreaterThanOrEqual(12);
});

test('daily tasks pay at least twenty minutes’ worth of the idle rewards that they give', () => {
  const tasks = rows<{ type: number; function_id: number; reward: string }>('task_daily');
  const short = poor.flatMap(({ stage }, day) => {
    const open = tasks.all.filter(({ type, function_id }) => type === 1 && openingStage(function_id) < stage);
    const prizes = open.flatMap(({ reward }) => entriesOf(reward));
    return entriesOf(idleOf(stage)).flatMap(([coding, id, count]) => {
      const paid = prizes.filter(([other, of]) => other === coding && of === id).map(([, , much]) => much);
      return paid.length && Math.max(...paid) < TWENTY_MINUTES * count ? `day ${day + 1}: ${coding} ${id}` : [];
    });
  });
  expect(short).toEqual([]);
});

test('after a month every way to grow adds to power, and no side feature adds more than 15 percent', () => {
  const { shares } = poor[29];
  const core = ['levels', 'stars', 'equipment'];
  const off = Object.entries(shares).filter(([name, share]) => share < 0.005 || (!core.includes(name) && share > 0.15));
  expect(off).toEqual([]);
});

// Shares of victories in percent, for players with 0.8, 0.9, 1 and 1.1 times the power that is needed.
test.each<[Kind, number[]]>([
  ['campaign', [80, 95, 99, 100]],
  ['end of a city', [57, 86, 98, 100]],
  ['tower, gauntlet', [62, 92, 100, 100]],
  ['boss alone', [65, 97, 100, 100]],
])('%s: a player who is strong enough wins, and one who is a little weaker has a chance', (kind, shares) => {
  const found = [0.8, 0.9, 1, 1.1].map((ratio) => duel(players, kind, ratio));
  const off = found.map(({ wins }, k) => Math.abs(wins * 100 - shares[k]));
  expect(Math.max(...off), found.map(({ wins }) => wins).join()).toBeLessThan(12);
  expect(found[2].seconds).toBeGreaterThan(15);
  expect(found[2].seconds).toBeLessThan(40);
});

test('simulated players play a mode once a day from its opening on, with their free and bought tries', () => {
  const seen: [day: number, tries: number][] = [];
  modes.trial = { fun: 24, tries: 9, day: (walker, tries) => seen.push([walker.day, tries]) };
  const openings = [free, paying].map((habits) => {
    const walker = new Walker(habits);
    for (let day = 0; day < 4; day++) walker.playDay();
    return seen.splice(0);
  });
  delete modes.trial;
  expect(openings).toEqual([[2, 3, 4].map((day) => [day, 30]), [1, 2, 3, 4].map((day) => [day, 33])]);
});

interface Stage {
  id: number;
  gk_reward: string;
  city_reward: string;
}
const campaign = rows<Stage>('wf_battle');
const heroRows = rows<{ id: number; quality: number }>('hero_list');
const items = rows<{ id: number; quality: number }>('item');

const countsOf = (reward: string) =>
  new Map(entriesOf(reward).map(([coding, id, count]) => [`${coding}:${id}`, count]));
/** Whether the later reward has less of something than the earlier one. */
const shrinks = (later: string, earlier: string): boolean => {
  const now = countsOf(later);
  return [...countsOf(earlier)].some(([kind, count]) => (now.get(kind) ?? count) < count);
};
/**
 * Whether the later reward has less of something than the earlier one, or lacks it. Another thing of the same kind with
 * at least the same grade may replace it.
 */
const isLess = (later: string, earlier: string): boolean => {
  const now = countsOf(later);
  const isReplaced = (coding: string, id: number) =>
    entriesOf(later).some(
      ([other, of]) => other === coding && of > id && items.find(of)!.quality >= (items.find(id)?.quality ?? 0),
    );
  return (
    shrinks(later, earlier) ||
    entriesOf(earlier).some(([coding, id]) => !now.has(`${coding}:${id}`) && !isReplaced(coding, id))
  );
};

test('each campaign stage has stronger foes than the one before, and rewards never shrink', () => {
  const falls = stages
    .slice(1)
    .filter((id) => strengthOf(id) <= strengthOf(id - 1) || isLess(idleOf(id), idleOf(id - 1)));
  expect(falls).toEqual([]);
  // The last chest of the first city gives more than usual, as the forge opens there.
  const chests = campaign.all.filter(({ id, gk_reward }) => gk_reward && cityOf(id) > 1 && id !== 2 * STAGES);
  expect(chests.filter(({ id, gk_reward }) => isLess(gk_reward, campaign.find(id - STAGES)!.gk_reward))).toEqual([]);
  const joining = campaign.all.flatMap(({ city_reward }) =>
    entriesOf(city_reward).filter(([coding]) => coding === 'hero'),
  );
  const grades = joining.map(([, id]) => heroRows.find(id)!.quality);
  expect(grades).toEqual(grades.toSorted());
});

/**
 * Rewards that must not fall from row to row. The third entry is a column that separates several series in one table.
 */
test.each([
  ['boss_single', 'reward'],
  ['boss_people', 'play_reward'],
  ['boss_world', 'reward'],
  ['stage_daily', 'reward', 'type'],
  ['stage_expedition', 'reward'],
  ['stage_tower', 'daily_reward'],
  ['stage_tower', 'gold_reward'],
  ['stage_tower', 'boss_reward'],
  ['stage_tower_lord', 'reward'],
  ['ggzj_battle', 'battle_reward'],
  ['ggzj_battle', 'chapter_reward'],
  ['forest_main', 'goldbox_reward'],
  ['contry', 'contry_reward'],
  ['country_trial', 'reward'],
  ['country_trial', 'reward_box'],
  ['position', 'reward'],
  ['vip', 'reward'],
  ['wf_jjc_dw', 'reward'],
  ['hd_levelreward', 'reward'],
  ['hd_everyday_accumulate', 'reward'],
  ['hd_zx', 'reward'],
  ['hd_luckbox', 'reward', 'shop_id'],
  ['hd_play_food', 'reward'],
  ['task_achieve', 'reward', 'group'],
  ['task_box', 'reward', 'type'],
  ['guide_task', 'reward'],
])('%s: %s never shrinks from one row to the next', (table, column, road = '') => {
  const steps = rows<Record<string, string>>(table).all.filter((row) => row[column]);
  const less = steps.filter((row, k) => {
    const last = steps.slice(0, k).findLast((earlier) => earlier[road] === row[road]);
    return last && shrinks(row[column], last[column]);
  });
  expect(steps.length).toBeGreaterThan(4);
  expect(less).toEqual([]);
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
