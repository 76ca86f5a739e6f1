/*
 * Checks which timed events count as running, judged by end times, the server's clock, closed
 * events and the hall table, and which steps a recharge event shows. The tests fill small tables
 * and write the fields of the shared data objects directly, where the game would take messages
 * from the server. Singles are forgotten before each test, so the clock and the lists start
 * afresh.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../../test/tables';
import { ServerClock } from '../../core/time/ServerClock';
import { forgetSingles } from '../../engine/single';
import { DAY, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ActivityData } from '../hub/ActivityData';
import { RBchongzhData } from './RBchongzhData';
import { TimeHdData } from './TimeHdData';

/**
 * In seconds. The clock runs in milliseconds, so the tests multiply by SECOND to set it.
 */
const NOW = 1_800_000_000;

beforeEach(() => {
  forgetSingles();
  // The rows run from 109 down to 107, yet 108 is expected before 109, so the answer must not
  // depend on the order of the rows.
  setTables({ shop_hall: [109, 108, 107].map((id) => ({ id, s_type: 31 })) });
  const activities = ActivityData.instance;
  // 107 ended a second ago, 108 ends in 5 seconds and 109 in 60. The end of 108 is given in
  // milliseconds, and getTime must still answer in seconds.
  activities.actList = {
    107: { shopId: 107, endTime: NOW - 1 },
    108: { shopId: 108, endTime: NOW * SECOND + 5000 },
    109: { shopId: 109, endTime: NOW + 60 },
  };
  activities.actList2 = { 107: { shopid: 107, endTime: NOW + 1 } };
});

test('getBol finds the first event of a kind that still runs', () => {
  const timed = TimeHdData.instance;
  // Nothing runs until the clock has been set, even though some end times lie ahead.
  expect(timed.getBol(31)).toBe(0);
  expect(timed.getBol1(31)).toBe(false);
  expect(timed.getBol2(31)).toBe(false);
  ServerClock.instance.mvcTime = NOW * SECOND;
  expect(timed.getBol(31)).toBe(108);
  expect(timed.getBol1(31)).toBe(true);
  expect(timed.getBol2(31)).toBe(true);
  expect(timed.getBol(32)).toBe(0);
  // An event that is over gives a negative time, while 110, which the server never named, gives
  // false.
  expect([107, 108, 109, 110].map((shop) => ActivityData.instance.getTime(shop))).toEqual([-1, 5, 60, false]);
  // With 107 closed, getBol2 finds nothing, as 107 is the one entry in actList2.
  ActivityData.instance.delArr = [107, 108];
  expect(timed.getBol(31)).toBe(109);
  expect(timed.getBol2(31)).toBe(false);
});

test('an event with fixed days runs without a message from the server, and the daily gifts tell the day', () => {
  setTables({ shop_hall: [{ id: 5, type: 2, open_day: 3, run_day: 2 }] });
  const activities = ActivityData.instance;
  ServerClock.instance.mvcTime = NOW * SECOND;
  // The opening day counts as day 1, so on day 3 the server is two days old. An event with
  // open_day 3 and run_day 2 covers days 3 and 4.
  const runs = [2, 3, 4, 5].map((day) => {
    RoleData.instance.oppenServerTime = NOW - ((day - 1) * DAY) / SECOND;
    return activities.getTime(5);
  });
  expect(runs).toEqual([false, true, true, false]);
  // The offer for 48 sets the day to 5. The one for 50 leaves the day alone, but takes 50 off the
  // closed list.
  activities.close([50, 51]);
  activities.mvcAniu = 2;
  activities.setOffer({ shopid: 48, openServerDay: 5 });
  activities.setOffer({ shopid: 50, openServerDay: 9 });
  expect([activities.mvcDay, activities.mvcAniu]).toEqual([5, 5]);
  expect(activities.delArr).toEqual([51]);
});

test('events of type 1 go on after their end time', () => {
  setTables({ shop_hall: [1, 2].map((id) => ({ id, type: id })) });
  const activities = ActivityData.instance;
  ServerClock.instance.mvcTime = NOW * SECOND;
  activities.actList = { 1: { shopId: 1, endTime: NOW }, 2: { shopId: 2, endTime: NOW } };
  // One running event is enough for a whole list, so [2, 1] gives true although 2 is over.
  expect([[1], [2], [3], [2, 1]].map((shops) => activities.getActState(shops))).toEqual([true, false, false, true]);
});

test('a recharge event shows the steps of the group that the server has named', () => {
  const rows = [
    { id: 1, shop_id: 1012, group: 1 },
    { id: 2, shop_id: 1012, group: 2 },
    { id: 3, shop_id: 107, group: 2 },
  ];
  setTables({ shop_list: rows });
  const recharges = RBchongzhData.instance;
  const shown = (hall: number, told: { group?: number; endTime?: number }) => {
    recharges.setRecharges(hall, [], [], told);
    return recharges.steps(hall).map(({ id }) => id);
  };
  // A group of 0 or none at all falls back to group 1. Without an end time, as in the next check,
  // steps are not filtered, so a step of group 2 shows.
  expect([2, 0, undefined].map((group) => shown(1012, { group, endTime: NOW }))).toEqual([[2], [1], [1]]);
  expect(shown(107, {})).toEqual([3]);
});
