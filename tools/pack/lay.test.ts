/*
 * Checks which entries `placed` moves into the joined file of their group, and which keep their
 * own path.
 */
import { expect, test } from 'vitest';
import { placed } from './lay';
import type { Entry } from './plan';

const entry = (key: string, bytes: number, more: Partial<Entry> = {}): Entry => ({
  ...{ key, bytes, type: 'image', path: `${key}.webp`, hash: key, groups: ['205'] },
  ...more,
});

test('the pictures of a group come in one file, unless they are large, alone or needed elsewhere', () => {
  // `bag_png` and `bag_json` share a path, so they count as one file of 22,000 bytes. With `lid`,
  // group 205 has two files to join.
  const entries = [
    entry('bag_png', 20_000, { path: 'bag.bin' }),
    entry('bag_json', 2_000, { path: 'bag.bin', type: 'sheet' }),
    entry('lid', 9_000),
    entry('room', 400_000),
    entry('config', 500, { type: 'json', alone: true }),
    entry('click', 900, { type: 'sound' }),
    entry('coin', 900, { groups: ['205', '206'] }),
    entry('face', 900, { groups: undefined }),
    entry('gate', 900, { groups: ['207'] }),
  ];
  const paths = Object.fromEntries(placed(entries).map(({ key, path }) => [key, path]));
  // `gate` is small and has a single group, but it is the only file of 207, so there is nothing to
  // join it with.
  expect(paths).toEqual({
    bag_png: 'assets/group/205.bin',
    bag_json: 'assets/group/205.bin',
    lid: 'assets/group/205.bin',
    ...Object.fromEntries(['room', 'config', 'click', 'coin', 'face', 'gate'].map((key) => [key, `${key}.webp`])),
  });
});
