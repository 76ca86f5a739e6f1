import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { serve } from '../server/serve';
import { resources } from '../src/engine/resources';
import { play } from './game';
import { MOST_MEGABYTES } from './weight';

test('a new player waits for little: scripts, and what the first screens need of the pack', async () => {
  await play({ account: 'nobody yet', learns: true });
  const { initial, game } = JSON.parse(readFileSync('dist/manifest.json', 'utf8'));
  const files = ['default.res.json', ...resources.needed].map((path) => `resource/${path}`);
  const host = await serve({ port: 0 });
  /** As the network carries it. */
  const weigh = async (path: string): Promise<number> => {
    const { headers } = await fetch(`${host.url}/${path}`, { method: 'HEAD', headers: { 'accept-encoding': 'br' } });
    return Number(headers.get('content-length')) / 1e6;
  };
  const sizes = await Promise.all([...initial, ...game, ...files].map(weigh));
  await host.close();
  expect(
    sizes.reduce((sum, size) => sum + size),
    files.join('\n'),
  ).toBeLessThan(MOST_MEGABYTES);
  expect(files.length).toBeLessThan(30);
});
