/*
 * Checks `markOf` with powers and gains, each with the expected mark and whether it was passed.
 */
import { expect, test } from 'vitest';
import { markOf } from './powerMarks';

test.each([
  ['a good day passes a round number', 10_565_911, 382_210, 10_500_000, true],
  ['the roundest of several counts', 36_492, 3161, 35_000, true],
  ['a power that is exactly round is passed', 2_000_000, 1, 2_000_000, true],
  ['a small gain has the next number before it', 10_565_911, 10_000, 11_000_000, false],
  ['no gain passes nothing, also at a round number', 2_000_000, 0, 2_050_000, false],
])('%s', (_, power, gain, mark, isPassed) => {
  // With 36492 and 3161, the power before was 33331, so 35000 was passed.
  expect(markOf(power, gain)).toEqual({ mark, isPassed });
});
