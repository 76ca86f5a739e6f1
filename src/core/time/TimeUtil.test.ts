/*
 * Pins down how durations and dates are written, including how each method rounds, and how
 * `RTimer` catches up after a gap. Short English words stand in the text table, so the expected
 * strings show which units were written. Only the timer test replaces `Date`, and `afterEach`
 * restores it even when that test fails.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import { timeAt } from '../../../test/days';
import { clock } from '../../engine/clock';
import { forgetSingles } from '../../engine/single';
import { DAY, HOUR } from '../../engine/units';
import { setFeatures } from '../feature';
import { RTimer } from './RTimer';
import { ServerClock } from './ServerClock';
import { TimeUtil } from './TimeUtil';

/**
 * `getLastTime` adds the position of a unit to 1000150, so the ids of day, hour, minute and second
 * must follow each other in this order.
 */
const words = {
  1000150: 'd',
  1000151: 'h',
  1000152: 'm',
  1000153: 's',
  1004814: '{0}d {1}h',
  1004835: '{0}d',
  1004312: '{0}d {1}h',
};

beforeEach(() => {
  forgetSingles();
  clock.reset();
  setFeatures([{ rows: () => Object.entries(words).map(([id, value]) => ({ id, value })) }]);
});
afterEach(() => void vi.useRealTimers());

describe('durations', () => {
  // `format` rounds seconds up and `getLastTime` rounds down: 3,599,500 ms is 01:00:00 for one and
  // 59m59s for the other. Negative durations become zero in `format`, and `getLastTime` leaves out
  // counts that aren't above 0.
  it.each([
    [0, '00:00', '00:00:00', ''],
    [1500, '00:02', '00:00:02', '1s'],
    [59_000, '00:59', '00:00:59', '59s'],
    [3_599_500, '01:00:00', '01:00:00', '59m59s'],
    [90_061_000, '01d01:01:01', '01d01:01:01', '1d1h1m1s'],
    [100 * DAY, '100d00:00:00', '100d00:00:00', '100d'],
    [-5000, '00:00', '00:00:00', ''],
  ])('%i ms count down as %s or %s, and are left as %s', (ms, short, long, left) => {
    expect(TimeUtil.format(ms)).toEqual(short);
    expect(TimeUtil.format(ms, true)).toEqual(long);
    expect(TimeUtil.getLastTime(ms)).toEqual(left);
  });

  it('are told in days and hours', () => {
    expect([26, 48].map((hours) => TimeUtil.getLastDayHour(hours * HOUR))).toEqual(['1d 2h', '2d']);
    // The arrow function matters: `map` would otherwise pass the index as the text id.
    const left = [86_401_000, 86_399_000, 59_000].map((ms) => TimeUtil.formatDays(ms));
    expect(left).toEqual(['1d 0h', '23:59:59', '00:00:59']);
  });
});

test('dates are written in full, without the year, or as a time only', () => {
  const time = timeAt('2026-01-05 23:05:09');
  expect(TimeUtil.getTimeStringAll(time)).toBe('2026/01/05 23:05:09');
  expect(TimeUtil.getTimeDayTime(time)).toBe('01/05 23:05:09');
  expect(TimeUtil.getTimeString2(time)).toBe('23:05');
  ServerClock.instance.mvcTime = time + 300;
  // 54 min 50.7 s remain until midnight, and the part of a second is dropped.
  expect(TimeUtil.getZeroTime()).toBe(54 * 60 + 50);
});

test('a timer makes up for the ticks that it has missed, until it is stopped', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  // Moves the date by the full time but the clock by at most 50 ms, as after a pause in which no
  // timers ran.
  const pass = (ms: number) => {
    vi.setSystemTime(Date.now() + ms);
    clock.tick(Math.min(ms, 50));
  };
  const run = vi.fn();
  const timer = new RTimer(50, run);
  timer.start();
  pass(50);
  pass(1000);
  // One run for the first 50 ms, then ceil((1000 - 10) / 50) = 20 for the gap.
  expect(run).toHaveBeenCalledTimes(21);
  // The 22nd run stops the timer, which also ends the remaining rounds of the same tick.
  run.mockImplementationOnce(() => timer.stop());
  pass(1000);
  pass(1000);
  expect(run).toHaveBeenCalledTimes(22);
});
