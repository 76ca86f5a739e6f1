/*
 * Tells the pack tool how to make all sounds: two pieces of music, the effects and the heroes'
 * motifs. Every recipe runs only when its source is built, and its samples are encoded at once.
 */
import type { PackFile, PackSource } from '../../tools/pack/source';
import { effects } from './effects';
import { voices } from './heroes';
import { encode } from './mp3';
import { battle, town } from './music';

/**
 * The name serves both as key and as path: `snd0` gives `snd0_mp3` and `assets/sound/snd0.mp3`.
 */
const sound = (name: string, make: () => Float32Array): PackFile => ({
  key: `${name}_mp3`,
  type: 'sound',
  path: `assets/sound/${name}.mp3`,
  data: encode(make()),
});

const source = (name: string, build: () => PackFile[]): PackSource => ({
  name,
  sources: ['content/sounds'],
  // Being async, it turns an error in a recipe into a rejected promise.
  build: async () => build(),
});

// Music by scene: snd1 in battle, snd0 everywhere else.
export default [
  source('music of the town', () => [sound('snd0', town)]),
  source('music of battle', () => [sound('snd1', battle)]),
  source('sounds', () => Object.entries(effects).map(([name, make]) => sound(name, make))),
  {
    ...source('motifs of heroes', () => Object.entries(voices).map(([name, make]) => sound(name, make))),
    sources: ['content/sounds', 'content/tables/heroRoster.ts'],
  },
];
