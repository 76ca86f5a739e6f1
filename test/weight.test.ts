import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { soon } from '../content/fonts/letters';
import { serve } from '../server/serve';
import { resources } from '../src/engine/resources';
import { shownTexts } from '../src/engine/sight';
import { Stage } from '../src/engine/stage';
import { play } from './game';
import { Pupil } from './lessons';
import { MOST_MEGABYTES } from './weight';

test('a new player loads only few and small files before the first screens', async () => {
  // There is another player already, as new players are sent to the server with the most players.
  const { server } = await play({ account: 'a neighbour', learns: true });
  await play({ account: 'nobody yet', learns: true, server });
  const { initial, game } = JSON.parse(readFileSync('dist/manifest.json', 'utf8'));
  const files = ['default.res.json', ...resources.needed].map((path) => `resource/${path}`);
  const host = await serve({ port: 0 });
  /** Size of a file in megabytes, as the network carries it. */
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
  // Rare letters are loaded after the first screen.
  expect(files.join()).not.toContain('seldom');
});

test('the first font has every character that a new player reads', async () => {
  const game = await play({ account: 'nobody yet', learns: true });
  const read = new Set<string>();
  const { pass } = game;
  game.pass = async (ms) => {
    await pass.call(game, ms);
    for (const sign of shownTexts(Stage.instance).join('')) if (sign > '\u00a0') read.add(sign);
  };
  // Plays up to the first guest of the tavern. By then the other letters have been loaded, even on a slow network.
  await new Pupil(game).play('103.2');
  const early = soon();
  expect(read.size).toBeGreaterThan(100);
  expect([...read].filter((sign) => !early.has(sign))).toEqual([]);
});
