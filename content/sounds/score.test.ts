/*
 * Checks how `play` reads scores, using a voice that notes down its calls instead of making sound.
 */
import { expect, it } from 'vitest';
import { play } from './score';

/** What a score plays at one beat a second with step 1 at 100 Hz: start, pitch, length. */
function played(notes: string, beats: number, repeat = false) {
  const heard: number[][] = [];
  const voice = (_: Float32Array, start: number, frequency: number, seconds: number) => {
    heard.push([start, Math.round(frequency), seconds]);
  };
  // The track can be empty because this voice never writes to it.
  play(new Float32Array(0), [{ voice, volume: 1, notes, repeat }], { tempo: 60, base: 100, beats });
  return heard;
}

// A comma lowers by an octave: `6,` is 100 * 2^(9/12) / 2 = 84. The rest counts one beat, so 3
// starts at 1.5.
it.each([
  [
    "1 5:2 1'",
    [
      [0, 100, 1],
      [1, 150, 2],
      [3, 200, 1],
    ],
  ],
  [
    '6,:.5 - 3',
    [
      [0, 84, 0.5],
      [1.5, 126, 1],
    ],
  ],
  [
    "1'' |\n 1,,",
    [
      [0, 400, 1],
      [1, 25, 1],
    ],
  ],
])('reads %j', (notes, expected) => {
  expect(played(notes, 8)).toEqual(expected);
});

// In the second case the third note would start at beat 2, where the piece is already over.
it('repeats a figure until the piece is over, and stops there', () => {
  expect(played('1 2', 5, true).map(([start]) => start)).toEqual([0, 1, 2, 3, 4]);
  expect(played('1 2 3', 2)).toHaveLength(2);
});
