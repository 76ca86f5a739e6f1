import { setImmediate } from 'node:timers/promises';
import { type Texture, TextureSource } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { forgetClient, keepErrors, takeErrors } from '../../test/traces';
import { clock } from './clock';
import { Image } from './image';
import { type Files, type ResourceConfig, resources } from './resources';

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

test('of a picture that is empty above and below only the rest is brought, and lies where it was drawn', async () => {
  const sizes: unknown[] = [];
  const picture: Files['picture'] = async (_, size) => {
    sizes.push(size);
    return new TextureSource({ width: size![0], height: size![1] });
  };
  resources.files = { picture } as Partial<Files> as Files;
  const hills: ResourceConfig['resources'][0] = {
    name: 'hills_png',
    type: 'image',
    url: 'hills.png',
    size: [640, 1336],
  };
  resources.addConfig({ groups: [], resources: [{ ...hills, rows: [400, 300] }] }, '');
  const { width, height, trim } = (await resources.load('hills_png')) as Texture;
  expect([sizes, width, height, trim!.y, trim!.height]).toEqual([[[640, 300]], 640, 1336, 400, 300]);
});

test('what comes later has its turn between the blows of a fight', async () => {
  online = true;
  const entries = ['blow_png', 'blow2_png'].map((name) => ({ name, type: 'image' as const, url: name }));
  resources.addConfig({ groups: [], resources: entries }, '');
  resources.loadGroupLater('sky');
  for (const { name } of entries) {
    await resources.load(name);
    for (let k = 0; k < 5; k++) {
      clock.tick(100);
      await setImmediate();
    }
  }
  expect(resources.isGroupLoaded('sky')).toBe(true);
});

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
