import { setImmediate } from 'node:timers/promises';
import { TextureSource } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { forgetClient, keepErrors, takeErrors } from '../../test/traces';
import { clock } from './clock';
import { Image } from './image';
import { type Files, resources } from './resources';

beforeEach(forgetClient);

let online: boolean;
let reads: number;
beforeEach(() => {
  online = false;
  reads = 0;
  const picture = async () => {
    reads++;
    if (!online) throw new Error('no network');
    return new TextureSource({ width: 8, height: 8 });
  };
  resources.files = { picture } as Partial<Files> as Files;
  const groups = [{ name: 'sky', keys: 'sun_png' }];
  resources.addConfig({ groups, resources: [{ name: 'sun_png', type: 'image', url: 'sun.png' }] }, '');
  keepErrors();
});

async function pass(seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) {
    clock.tick(1000);
    await setImmediate();
  }
}

test('a picture that the network fails to bring is there once it does', async () => {
  const [sun, same] = [new Image(), new Image()];
  sun.source = same.source = 'sun_png';
  await pass(7);
  expect([sun.width, reads, takeErrors().length]).toEqual([0, 3, 3]);
  online = true;
  await pass(8);
  expect([sun.width, same.width, reads]).toEqual([8, 8, 4]);
});

test('so is what will be needed later', async () => {
  resources.loadGroupLater('sky');
  await pass(2);
  expect([reads > 0, takeErrors().length]).toEqual([true, reads]);
  online = true;
  await pass(20);
  expect(resources.isGroupLoaded('sky')).toBe(true);
});
