/*
 * Tries `alone` and `take` on real lock files in one temporary folder, which all tests share and
 * which goes at the end. `take` gives either the `holder` of the lock or a lock to `release`, so
 * the tests look at `holder` before they let go.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { setTimeout as wait } from 'node:timers/promises';
import { afterAll, expect, test } from 'vitest';
import { alone, take } from './lock.mjs';

const folder = mkdtempSync(`${tmpdir()}/lock-`);
const stranger = createServer((socket) => socket.end('hello')).listen(0, '127.0.0.1');
afterAll(() => {
  stranger.close();
  rmSync(folder, { recursive: true });
});

test('work under the same lock never overlaps, also after work that has failed', async () => {
  // No test makes the folder `new`, so the lock has to cope with a missing one.
  const file = `${folder}/new/work`;
  const log: string[] = [];
  const work = (name: string) =>
    alone(file, 'Busy.', async () => {
      log.push(`${name} begins`);
      await wait(30);
      log.push(`${name} ends`);
      if (name === 'a') throw new Error('failed');
    });
  // Waits for b and c even if the call for a rejects.
  await Promise.allSettled(['a', 'b', 'c'].map(work));
  // Without overlap, beginnings stand at even places, in whatever order the three came. Had b
  // begun before a ended, places 0 and 2 would both give a.
  const begun = log.filter((_, k) => k % 2 === 0).map((line) => line[0]);
  expect(begun.toSorted()).toEqual(['a', 'b', 'c']);
  expect(log).toEqual(begun.flatMap((name) => [`${name} begins`, `${name} ends`]));
});

test('the holder of a lock says where it is, until it lets go', async () => {
  const file = `${folder}/game`;
  const first = await take(file, () => 'http://localhost:8080');
  expect((await take(file)).holder).toBe('http://localhost:8080');
  if (first.holder === undefined) first.release();
  expect((await take(file)).holder).toBeUndefined();
});

// The contents are functions, as the table is built before the server is sure to have its port.
test.each([
  ['whose port is free again', () => '1 secret'],
  ['whose port belongs to another program now', () => `${(stranger.address() as AddressInfo).port} secret`],
  ['that was cut off', () => ''],
])('a lock %s does not count', async (_, written) => {
  const file = `${folder}/old`;
  writeFileSync(file, written());
  const lock = await take(file);
  expect(lock.holder).toBeUndefined();
  if (lock.holder === undefined) lock.release();
});

test('a lock that can have no file is an error at once', async () => {
  writeFileSync(`${folder}/file`, '');
  mkdirSync(`${folder}/folder`);
  for (const file of ['file/lock', 'folder']) await expect(take(`${folder}/${file}`)).rejects.toThrow();
});
