import { readFileSync, statSync } from 'node:fs';
import { brotliCompressSync, constants } from 'node:zlib';
import { expect, test } from 'vitest';
import { resources } from '../src/engine/resources';
import { play } from './game';
import { MOST_MEGABYTES } from './weight';

/** As the network carries them. */
const packed = (path: string): number =>
  brotliCompressSync(readFileSync(path), { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }).length;

test('a new player waits for little: scripts, and what the first screens need of the pack', async () => {
  await play({ account: 'nobody yet', learns: true });
  const { initial, game } = JSON.parse(readFileSync('dist/manifest.json', 'utf8'));
  const files = [...resources.needed];
  const sizes = [
    ...[...initial, ...game].map((path) => packed(`dist/${path}`)),
    packed('resource/default.res.json'),
    ...files.map((path) => statSync(`resource/${path}`).size),
  ];
  expect(sizes.reduce((sum, size) => sum + size) / 1e6, files.join('\n')).toBeLessThan(MOST_MEGABYTES);
  expect(files.length).toBeLessThan(30);
});
