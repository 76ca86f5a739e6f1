/*
 * Checks in which order resources load, how failed loads recover, and how a picture with empty
 * rows gets its place. A fake `picture` function replaces the files. By default it counts its
 * reads and fails while `online` is false. Tests tick `clock` by hand, and give the event loop a
 * turn after each tick so that promises can settle before the next one.
 */
import { setImmediate } from 'node:timers/promises';
import { type Texture, TextureSource } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { forgetClient, keepErrors, takeErrors } from '../../test/traces';
import { clock } from './clock';
import { Image } from './image';
import { type Files, type ResourceConfig, resources } from './resources';

beforeEach(forgetClient);

let online: boolean;
/**
 * Counts attempts to read, including those that fail.
 */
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
    // Queued loads go on in promises. Without this turn, the next tick could come before they have
    // set their next timer.
    await setImmediate();
  }
}

test('a picture with empty rows loads only the others, and shows them in their place', async () => {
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
  // The file holds 300 of the 1336 rows, from row 400 on. The reader gets the size of the file,
  // while the texture keeps the full size and places the rows with `trim`.
  expect(sizes).toEqual([[640, 300]]);
  expect(width).toBe(640);
  expect(height).toBe(1336);
  expect(trim!.y).toBe(400);
  expect(trim!.height).toBe(300);
});

test('resources for later load between the blows of a fight', async () => {
  online = true;
  const entries = ['blow_png', 'blow2_png'].map((name) => ({ name, type: 'image' as const, url: name }));
  resources.addConfig({ groups: [], resources: entries }, '');
  void resources.load('sky', 'soon');
  for (const { name } of entries) {
    await resources.load(name);
    // Five ticks make 500 milliseconds of quiet after each blow. That is more than `QUIET_TIME`,
    // so a load for `soon` gets its turn, but less than `CALM_TIME`.
    for (let k = 0; k < 5; k++) {
      clock.tick(100);
      await setImmediate();
    }
  }
  expect(resources.isLoaded('sky')).toBe(true);
});

test('what loads when idle waits for what is needed soon, and until nothing else is asked for', async () => {
  online = true;
  const names = ['song_png', 'bag_png', 'hero_png'];
  const entries = names.map((name) => ({ name, type: 'image' as const, url: name }));
  resources.addConfig({ groups: [], resources: entries }, '');
  const come: string[] = [];
  void resources.load('song_png', 'idle').then(() => come.push('song'));
  void resources.load('bag_png', 'soon').then(() => come.push('bag'));
  for (let k = 0; k < 3; k++) {
    // A picture that is still loaded wouldn't count as awaited, and the quiet time would run on.
    // Releasing it makes each round start the count again, so `idle` never reaches its 1000
    // milliseconds here.
    resources.release('hero_png');
    await resources.load('hero_png');
    clock.tick(500);
    await setImmediate();
  }
  expect(come).toEqual(['bag']);
  // Together with the last 500 milliseconds this makes 1500, enough for `CALM_TIME`.
  await pass(1);
  expect(come).toEqual(['bag', 'song']);
});

test('a picture that failed to load is shown as soon as the network is back', async () => {
  const [sun, same] = [new Image(), new Image()];
  sun.source = same.source = 'sun_png';
  await pass(7);
  expect(sun.width).toBe(0);
  // Both images name the same file, and loads that overlap share one promise in `loading`. Each
  // attempt is thus one read and one error, which gives three and not six.
  expect(reads).toBe(3);
  expect(takeErrors()).toHaveLength(3);
  online = true;
  await pass(8);
  expect(sun.width).toBe(8);
  expect(same.width).toBe(8);
  expect(reads).toBe(4);
});

test('pictures for later are loaded as soon as the network is back', async () => {
  void resources.load('sky', 'soon');
  await pass(2);
  expect(reads).toBeGreaterThan(0);
  // Each failed read is reported once, however many attempts fit into the two seconds.
  expect(takeErrors().length).toEqual(reads);
  online = true;
  await pass(20);
  expect(resources.isLoaded('sky')).toBe(true);
});
