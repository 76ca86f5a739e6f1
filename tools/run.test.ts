/*
 * Starts the real command in a process of its own, and compares its exit code and all that it
 * writes to stderr. One more line there, such as a warning or a stack, fails the test.
 */
import { spawn } from 'node:child_process';
import { expect, test } from 'vitest';

const run = (words: string[], env = {}) =>
  new Promise<{ code: number | null; said: string }>((resolve) => {
    // PORT is added to the inherited environment. The wrong value reaches all the commands, but
    // only `start` is expected to complain about it.
    const child = spawn(process.execPath, ['tools/run.mjs', ...words], { env: { ...process.env, ...env } });
    let said = '';
    child.stderr.on('data', (text) => (said += text));
    // 'close' comes after the streams have ended, so `said` is complete; 'exit' may come earlier.
    child.on('close', (code) => resolve({ code, said }));
  });

test.concurrent.each([
  [['film', '--from', '5000', '--to', '4000'], '--to has to be a whole number from 5001 to 600000, and is "4000".'],
  [
    ['look', '205', '--out', 'nowhere/205.png'],
    '--out has to be a file in a folder that exists, and is "nowhere/205.png".',
  ],
  [['numbers', '--hlep'], 'This command takes no options, so not "--hlep" either.'],
  [
    ['film', '--height', '600', '--cut', '0,0,640,700'],
    '--cut takes x,y,width,height of a part of the screen, which is 640 × 600.',
  ],
  [['start'], 'PORT has to be a whole number from 0 to 65535, and is "80x".'],
])('the command %j is refused in one sentence, with an error code', async (words, sentence) => {
  expect(await run(words, { PORT: '80x' })).toEqual({ code: 1, said: `${sentence}\n` });
});
