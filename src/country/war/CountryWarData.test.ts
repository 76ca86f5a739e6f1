/*
 * Checks the calculations of `CountryWarData` without a server: the strip of duels, the duel
 * marked by the clock, the damage table, and the order of countries and matches. Each test fills
 * the single instance with small data, runs one or two methods and reads the fields they leave
 * behind.
 */
import { beforeEach, expect, test } from 'vitest';
import { timeAt } from '../../../test/days';
import { ServerClock } from '../../core/time/ServerClock';
import { forgetSingles } from '../../engine/single';
import { HOUR, SECOND } from '../../engine/units';
import { CountryWarData } from './CountryWarData';

// The tests write to shared single instances, so the stage or lists of one case would otherwise
// leak into the next.
beforeEach(forgetSingles);

// Number 6 of 10 starts the strip two places earlier, at 4. Number 9 would start at 7, but the
// strip is held at 6 so that it still shows five.
test.each([
  [10, 1, [1, 2, 3, 4, 5]],
  [10, 2, [1, 2, 3, 4, 5]],
  [10, 6, [4, 5, 6, 7, 8]],
  [10, 9, [6, 7, 8, 9, 10]],
  [10, 10, [6, 7, 8, 9, 10]],
  [4, 4, [1, 2, 3, 4]],
  [0, 1, []],
])('of %d duels, the strip around number %d shows %j', (count, idx, shown) => {
  const war = CountryWarData.instance;
  war.fightTeamGroup = Array.from({ length: count }, (_, k) => ({ idx: k + 1, runTime: 0, reportId: k, winPid: 0 }));
  war.set5Report(idx, idx);
  expect(war.report5.map((duel) => duel.idx)).toEqual(shown);
  expect(war.getNowTeamInfo()?.idx).toBe(shown.length ? idx : undefined);
});

const side = (pid: string | number, dmg: number, killNum: number) => ({ pid, dmg, killNum });

// With the pause of 4 seconds added to each, the duels end after 64, 98 and 142 seconds. The
// marked duel is the last to have ended, or the first if none has: 70 seconds marks duel 1, 100
// seconds duel 2.
test.each([
  [30, 1, false],
  [70, 1, false],
  [100, 2, false],
  [150, 3, true],
])('%d seconds after the fights have begun, duel %d is marked', (seconds, idx, isEnd) => {
  const war = CountryWarData.instance;
  const midnight = timeAt('2026-01-15 00:00');
  // Stage 3 lets the clock be looked at at all, and equal rounds keep the round from counting as
  // decided. `roundTime` is in seconds, the server clock in milliseconds.
  Object.assign(war, { stage: 3, round: 2, showRound: 2, roundTime: [0, midnight / SECOND] });
  ServerClock.instance.mvcTime = midnight + 20 * HOUR + seconds * SECOND;
  const duels = [60, 30, 40].map((length, k) => ({ runTime: length * SECOND, reportId: k + 1, winPid: 0 }));
  // Works out the marked duel at once, so the clock must be set before.
  war.setMatch({ teamGroups: duels });
  expect(war.nowReportIdx).toEqual(idx);
  expect(war.nowReportId).toEqual(idx);
  expect(war.isEnd).toEqual(isEnd);
  // With duel 2 marked, the states are 4, 3 and 1. After the end all are 4.
  const states = isEnd ? [4, 4, 4] : [1, 2, 3].map((one) => (one < idx ? 4 : one === idx ? 3 : 1));
  expect([1, 2, 3].map((one) => war.getWarState(one))).toEqual(states);
});

test('the damage of all duels is added up, and of equals the one with fewer kills comes first', () => {
  const war = CountryWarData.instance;
  const duel = (atk: ReturnType<typeof side>, def: ReturnType<typeof side>) => ({
    atk,
    def,
    runTime: 0,
    reportId: 0,
    winPid: 0,
  });
  // Player 7 is a number here and text in the duel, yet both must meet. 'gone' is no member and
  // gets no row of damage, but still counts among the defenders.
  war.setMatch({
    members: ['a', 'b', 7].map((pid) => ({ pid, name: String(pid) })),
    teamGroups: [
      duel(side('a', 100, 1), side('b', 600, 0)),
      duel(side('a', 200, 2), side('7', 50, 0)),
      duel(side('a', 300, 2), side('gone', 900, 5)),
    ],
  });
  war.sortHurt();
  // The damage of 'a' is 100 + 200 + 300 = 600, but the kills are the highest single figure, 2,
  // not the sum.
  expect(war.hurtList.map(({ pid, dmg, kill }) => [pid, dmg, kill])).toEqual([
    ['b', 600, 0],
    ['a', 600, 2],
    [7, 50, 0],
  ]);
  expect(war.maxHurt).toBe(600);
  expect(war.atkIds).toEqual(['a']);
  expect(war.defIds).toEqual(['b', '7', 'gone']);
});

test('countries are listed by id and by rank, and missing matches leave gaps in the list', () => {
  const war = CountryWarData.instance;
  war.setInfo({
    round: 2,
    curCountryId: 9,
    countryInfos: [7, 3, 9, 5].map((id, k) => ({ id, name: 'x', rank: [2, 4, 1, 3][k] })),
    teams: {
      1: [1, 2].map((teamId) => ({ teamId, atkCountryId: 3, defCountryId: 9 })),
      2: [{ teamId: 3, atkCountryId: 9, defCountryId: 7 }],
    },
  });
  // `idx` is given after sorting by id, so it does not follow the order sent.
  expect(war.countryList.map(({ id, idx }) => [id, idx])).toEqual([
    [3, 0],
    [5, 1],
    [7, 2],
    [9, 3],
  ]);
  expect(war.countryRankList.map(({ id }) => id)).toEqual([9, 7, 5, 3]);
  // The single match of round 2 is filled up to two places, while round 3, which was not sent,
  // adds none.
  expect(war.teamList).toHaveLength(4);
  expect(war.teamList[3]).toBeUndefined();
  // Country 9 also fights in matches 1 and 2, but those belong to round 1.
  expect(war.getNowTeamId()).toBe(3);
  war.setInfo({});
  expect(war.countryList).toEqual([]);
  expect(war.countryRankList).toEqual([]);
  expect(war.teamList).toEqual([]);
});
