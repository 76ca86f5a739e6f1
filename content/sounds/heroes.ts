import { dice } from '../figures/paint';
import heroes from '../tables/hero_list';
import { play } from './score';
import { bell, drum, fiddle, finish, flute, horn, room, silence, type Voice, zither } from './synth';

// Every hero has a motif instead of a voice: a few notes that are heard when the player meets or calls the hero.

/** Instruments by job: those who strike, think, heal, guard and shoot. */
const instruments: Record<number, Voice> = { 1: horn, 2: zither, 3: flute, 4: horn, 5: fiddle };
/** Low for guards, high for healers. */
const octaves: Record<number, number> = { 3: 2, 4: 0.5 };
const BASE = 293.66;
const TEMPO = 200;
const RARE = 6;

const openings = ['1 3 5', '5 6 1', '6 5 3', '3 5 6', '1 5 3', '2 3 5', '5 3 1', '6 1 2'];
const endings = ["6:.5 5:.5 1':2", "3':.5 2':.5 1':2", "5:.5 6:.5 3':2", "1':.5 6:.5 5:2", "2':.5 3':.5 5':2"];
const rhythms = [':.5', ':.75', ':.5'];

const gong = bell(2.1, 2.2);

function motif(id: number, job: number, quality: number): Float32Array {
  const roll = dice(`voice of ${id}`);
  const any = <T>(list: T[]): T => list[Math.floor(roll() * list.length)];
  const opening = any(openings)
    .split(' ')
    .map((step, k) => step + rhythms[k]);
  const track = silence(quality >= RARE ? 2.2 : 1.7);
  const base = BASE * (octaves[job] ?? 1) * 2 ** (Math.floor(roll() * 5) / 12);
  play(track, [{ voice: instruments[job], volume: 0.7, notes: [...opening, any(endings)].join(' ') }], {
    tempo: TEMPO,
    base,
    beats: 5,
  });
  if (job === 1 || job === 4) drum(track, 0, 82, 0.4, 0.5);
  if (quality >= RARE) {
    gong(track, 0.82, base / 2, 1.3, 0.5);
    drum(track, 0.82, 58, 0.6, 0.7);
  }
  const sound = finish(room(track, 0.45), 0.5);
  const fade = 6000;
  for (let k = 0; k < fade; k++) sound[sound.length - 1 - k] *= k / fade;
  return sound;
}

/** By the name of the hero's picture. */
export const voices: Record<string, () => Float32Array> = Object.fromEntries(
  heroes.rows.map(({ id, pic, hero_job, quality }) => [pic!, () => motif(id!, hero_job!, quality!)]),
);
