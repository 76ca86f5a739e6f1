/*
 * Runs SoundManager on a fake platform, where a sound makes no noise but records each channel it
 * starts in `heard`. The engine starts anew before each test, with empty records. The tests ask
 * for sounds, call `arrive` so that the loads can end, and compare what still sounds.
 */
import { setImmediate } from 'node:timers/promises';
import { beforeEach, expect, test } from 'vitest';
import { clock } from '../../engine/clock';
import { type Platform, startEngine } from '../../engine/platform';
import { Resources, resources } from '../../engine/resources';
import { forgetSingles } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { SoundManager } from './SoundManager';

/**
 * Channels in the order of their start. A stopped one stays in the list, so a restart shows up as
 * a second entry.
 */
let heard: { url: string; loops: number; stopped: boolean }[];
let storage: Map<string, string>;
const sounding = () => heard.filter(({ stopped }) => !stopped).map(({ url, loops }) => [url, loops]);

/** Lets effects load, and then music, which waits until nothing else is loading. */
const arrive = async () => {
  await setImmediate();
  clock.tick(1000);
  await setImmediate();
};

const sound = async (url: string) => ({
  play(loops = 1) {
    const channel = { url, loops, stopped: false };
    heard.push(channel);
    return { setVolume() {}, stop: () => void (channel.stopped = true) };
  },
  close: () => heard.filter((channel) => channel.url === url).forEach((channel) => void (channel.stopped = true)),
});

beforeEach(async () => {
  forgetSingles();
  // SoundManager holds this same object through its import, so the fields of a new one are copied
  // into it.
  Object.assign(resources, new Resources());
  [heard, storage] = [[], new Map()];
  const names = ['snd0_mp3', 'snd1_mp3', 'drop_mp3'];
  resources.addConfig({ groups: [], resources: names.map((name) => ({ name, type: 'sound', url: name })) }, '');
  await startEngine({ files: { sound }, storage, show: async () => {} } as unknown as Platform);
});

test('music goes on until another track is asked for, and effects overlap', async () => {
  const { instance } = SoundManager;
  // The second request equals the present music and the third key is unknown, so `playBg` returns
  // early for both.
  for (const name of ['snd0_mp3', 'snd0_mp3', 'none_mp3']) instance.playBg(name);
  instance.play('drop_mp3');
  instance.play('drop_mp3');
  instance.play('none_mp3');
  await arrive();
  // The effects play at once, and the music starts later.
  expect(sounding()).toEqual([
    ['drop_mp3', 1],
    ['drop_mp3', 1],
    ['snd0_mp3', -1],
  ]);
  instance.clearSound('drop_mp3');
  // This track is replaced before it arrives. The callback in `startMusic` then finds another key
  // in `nowBg` and clears it.
  instance.playBg('snd1_mp3');
  instance.playBg('snd0_mp3');
  await arrive();
  expect(sounding()).toEqual([['snd0_mp3', -1]]);
  // Only the music that plays is kept.
  expect(resources.isLoaded('snd1_mp3')).toBe(false);
});

test('nothing plays while sound is off, and the music starts again when it is switched on', async () => {
  const { instance } = SoundManager;
  instance.playBg('snd0_mp3');
  instance.play('drop_mp3');
  instance.bgState = false;
  await arrive();
  // While the sound is off, only the key is noted, so switching on starts this track and not
  // snd0_mp3.
  instance.playBg('snd1_mp3');
  expect(heard).toEqual([]);
  expect(storage.get('soundOpen')).toBe('false');
  instance.bgState = true;
  await arrive();
  expect(sounding()).toEqual([['snd1_mp3', -1]]);
});

test('music stops in the background, and starts again when the player returns', async () => {
  const { instance } = SoundManager;
  instance.playBg('snd0_mp3');
  await arrive();
  Stage.instance.active = false;
  instance.play('drop_mp3');
  await arrive();
  expect(sounding()).toEqual([]);
  Stage.instance.active = true;
  await arrive();
  // The track before the pause, and its new start. The effect asked for in between was dropped,
  // not postponed.
  expect(heard.map(({ stopped }) => stopped)).toEqual([true, false]);
});

test('an effect that is closed while it loads stays silent', async () => {
  const { instance } = SoundManager;
  instance.play('drop_mp3');
  // The key stays in `closed` until the next `play`, so the callback of the load finds it there.
  instance.clearSound('drop_mp3');
  await arrive();
  expect(heard).toEqual([]);
});
