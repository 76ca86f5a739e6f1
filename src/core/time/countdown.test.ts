/*
 * Checks the countdowns that depend on the server's time: plain durations, `RunningTime`, and
 * labels that update each second. No server answers here, so the tests set `mvcTime` themselves
 * and then tick the clock that calls the listeners.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../../engine/clock';
import { Component } from '../../engine/component';
import { Label } from '../../engine/label';
import { forgetSingles } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { MINUTE, SECOND } from '../../engine/units';
import { countDown, timeLeft } from './countdown';
import { RunningTime } from './RunningTime';
import { ServerClock } from './ServerClock';

const NOW = 1_800_000_000_000;

beforeEach(() => {
  forgetSingles();
  clock.reset();
  ServerClock.instance.mvcTime = NOW;
});

/**
 * The server's time must move first, because the listeners read it during the tick.
 */
function second(): void {
  ServerClock.instance.mvcTime += 1000;
  clock.tick(1000);
}

test('timeLeft takes an end in seconds or in milliseconds', () => {
  expect([NOW / SECOND + 5, NOW + 5000, NOW / SECOND - 5, NOW - 5000].map(timeLeft)).toEqual([5000, 5000, 0, 0]);
});

test('a running time follows the clock of the server', () => {
  const [rest, played] = [new RunningTime('down'), new RunningTime('up')];
  rest.seconds = 1800;
  played.seconds = 5;
  ServerClock.instance.mvcTime += MINUTE;
  // After 60 s, 1800 - 60 = 1740 are left and 5 + 60 = 65 have passed.
  expect([rest.seconds, played.seconds]).toEqual([1740, 65]);
});

test('each label counts down by itself until its time is up or it has left the stage', () => {
  const window = Stage.instance.addChild(new Component());
  const [short, long] = [new Label(), new Label()].map((label) => window.addChild(label));
  const done = vi.fn();
  countDown(short, NOW / SECOND + 2, { done });
  countDown(long, NOW + 90_000, { text: (left) => `${left / SECOND} s` });
  expect(short.text).toBe('00:02');
  expect(long.text).toBe('90 s');
  second();
  // Replaces the first countdown of this label, including its `text`, so the default format
  // applies from here.
  countDown(long, NOW + MINUTE);
  second();
  second();
  expect(short.text).toBe('00:00');
  expect(long.text).toBe('00:57');
  // The third second comes after the end of `short`. Its countdown has removed itself, so `done`
  // isn't called again.
  expect(done.mock.calls).toHaveLength(1);
  window.removeFromParent();
  // This tick finds the label outside the stage and ends its countdown. Adding the window again
  // doesn't start it, so the text stays at 00:57.
  second();
  Stage.instance.addChild(window);
  second();
  expect(long.text).toBe('00:57');
});
