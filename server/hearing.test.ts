/*
 * Checks when a client is held back, on faked clocks: each message adds its cost to the processor
 * time, and the time of day moves only when a test advances it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { indices } from '../src/engine/count';
import { Hearing } from './hearing';

beforeEach(() => void vi.useFakeTimers({ toFake: ['performance', 'setTimeout'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Takes messages that each cost this many milliseconds of processor time. */
function listener(cost: number) {
  let spent = 0;
  // Like the real function, this counts in microseconds and gives the difference from an earlier
  // reading.
  vi.spyOn(process, 'cpuUsage').mockImplementation((since) => ({ user: spent - (since?.user ?? 0), system: 0 }));
  const heard: number[] = [];
  const held: boolean[] = [];
  const hearing = new Hearing(
    ([first]) => {
      heard.push(first);
      spent += cost * 1000;
    },
    (isHeld) => void held.push(isHeld),
  );
  return { heard, held, say: (one: number) => hearing.take(Buffer.from([one])) };
}

const messages = indices(20);

test('a client that keeps the server busy for a second has to wait, and is answered later, in order', () => {
  const { heard, held, say } = listener(150);
  messages.forEach(say);
  // 7 * 150 = 1050 is the first sum above 1000. A wait of 50 / 0.1 = 500 ms follows, then 1500 ms
  // after each further message, so 14 are heard within 10 seconds.
  expect(heard).toEqual(messages.slice(0, 7));
  expect(held).toEqual([true]);
  vi.advanceTimersByTime(10_000);
  expect(heard.length).toBeLessThan(15);
  vi.advanceTimersByTime(20_000);
  expect(heard).toEqual(messages);
  expect(held.at(-1)).toBe(false);
});

test('a client that sends messages at a moderate pace never has to wait', () => {
  const { held, say } = listener(30);
  // Every 400 ms take 40 off the sum, more than the 30 that a message adds, so it never exceeds
  // 30.
  for (let k = 0; k < 1000; k++) {
    say(1);
    vi.advanceTimersByTime(400);
  }
  expect(held).toEqual([]);
});
